import { AdTrackingModalContainer } from '@/screens/adTracking/AdTrackingModalContainer';
import { NoConnectionModalContainer } from '@/screens/help/NoConnectionModalContainer';
import { PushOptInContainer } from '@/screens/pushOptIn/PushOptInContainer';
import { commonStack } from './commonStack';
import { createModalStack, createStack, route } from './createStack';
import { community, discover, own, profile, questions } from './screens';
import { withRecord } from './withRecord';

const hidden = { headerShown: false };

export const BirthdateHelpModalStack = createStack(
  [route('BirthdateHelpModal', questions.BirthdateHelpContainer)],
  { ...hidden, presentation: 'modal' },
);

/** Home asks for it by itself. */
export const AboutMeModalStack = createModalStack(
  'AboutMeModal',
  withRecord(questions.SignUpFormAboutMeContainer),
);

export const NoConnectionModalStack = createModalStack(
  'NoConnectionModal',
  NoConnectionModalContainer,
);

export const DiscoverWebBrowserModalStack = createModalStack(
  'DiscoverWebBrowserModal',
  community.DiscoverWebBrowserContainer,
);

export const PushOptInModalStack = createModalStack(
  'PushOptInModal',
  PushOptInContainer,
  [],
  hidden,
);

export const PostToGroupModalStack = createModalStack(
  'PostToGroupModal',
  community.PostToGroupContainer,
  commonStack,
);

export const NotificationsModalStack = createModalStack(
  'GroupNotificationsModal',
  community.GroupNotificationsContainer,
  commonStack,
);

export const SearchModalStack = createStack([
  route('DiscoverWebBrowserContainer', community.DiscoverWebBrowserContainer),
  route('GroupFeedContainer', community.GroupFeedContainer),
  route('ProfileContainer', community.ProfileContainer),
]);

export const BookmarksStack = createStack([route('Bookmarks', discover.BookmarksContainer)]);

export const SettingsStack = createStack([
  route('SettingsModal', own.SettingsContainer),
  route('WebBrowserModal', community.WebBrowser),
]);

export const AdTrackingModalStack = createStack(
  [route('AdTrackingModal', AdTrackingModalContainer)],
  { ...hidden, presentation: 'modal' },
);

export const WhatToAddInterstitialModalStack = createStack(
  [route('WhatToAddInterstitialModal', profile.WhatToAddInterstitialContainer)],
  { ...hidden, presentation: 'modal' },
);
