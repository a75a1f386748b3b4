import { commonStack } from './commonStack';
import { createModalStack, createStack, route } from './createStack';
import { screens } from './screenTable';

const hidden = { headerShown: false };

export const BirthdateHelpModalStack = createStack(
  [route('BirthdateHelpModal', screens.BirthdateHelpContainer)],
  { ...hidden, presentation: 'modal' },
);

export const NoConnectionModalStack = createModalStack(
  'NoConnectionModal',
  screens.NoConnectionModalContainer,
);

export const DiscoverWebBrowserModalStack = createModalStack(
  'DiscoverWebBrowserModal',
  screens.DiscoverWebBrowserContainer,
);

export const PushOptInModalStack = createModalStack(
  'PushOptInModal',
  screens.PushOptInContainer,
  [],
  hidden,
);

export const PostToGroupModalStack = createModalStack(
  'PostToGroupModal',
  screens.PostToGroupContainer,
  commonStack,
);

export const NotificationsModalStack = createModalStack(
  'GroupNotificationsModal',
  screens.GroupNotificationsContainer,
  commonStack,
);

export const SearchModalStack = createStack([
  route('DiscoverWebBrowserContainer', screens.DiscoverWebBrowserContainer),
  route('GroupFeedContainer', screens.GroupFeedContainer),
  route('ProfileContainer', screens.ProfileContainer),
]);

export const BookmarksStack = createStack([route('Bookmarks', screens.BookmarksContainer)]);

export const SettingsStack = createStack([
  route('SettingsModal', screens.SettingsContainer),
  route('WebBrowserModal', screens.WebBrowser),
]);

export const AdTrackingModalStack = createStack(
  [route('AdTrackingModal', screens.AdTrackingModalContainer)],
  { ...hidden, presentation: 'modal' },
);

export const WhatToAddInterstitialModalStack = createStack(
  [route('WhatToAddInterstitialModal', screens.WhatToAddInterstitialContainer)],
  { ...hidden, presentation: 'modal' },
);
