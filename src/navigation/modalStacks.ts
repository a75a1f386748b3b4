/*
 * Creates the small stacks that other navigators register as single routes, such as those of the
 * member stack. Each opens with the first route in its list, which also receives the parameters
 * passed to the stack. They are created once, at module level, because a navigator created during
 * rendering would be a new component each time and lose its state.
 */
import { AdTrackingModalContainer } from '@/screens/adTracking/AdTrackingModalContainer';
import { NoConnectionModalContainer } from '@/screens/help/NoConnectionModalContainer';
import { PushOptInContainer } from '@/screens/pushOptIn/PushOptInContainer';
import { commonStack } from './commonStack';
import { createModalStack, createStack, route } from './createStack';
import { community, discover, settings, profile, questions } from './screens';
import { withLoadedProfile } from './withLoadedProfile';

const noHeader = { headerShown: false };

/**
 * These options are spread after the defaults of `createStack`, so `modal` replaces `card` here.
 */
export const BirthdateHelpModalStack = createStack(
  [route('BirthdateHelpModal', questions.BirthdateHelpContainer)],
  { ...noHeader, presentation: 'modal' },
);

/** The "about me" question of the profile editor, for a deep link that opens it directly. */
export const AboutMeModalStack = createModalStack(
  'AboutMeModal',
  withLoadedProfile(questions.SignUpFormAboutMeContainer),
);

export const NoConnectionModalStack = createModalStack(
  'NoConnectionModal',
  NoConnectionModalContainer,
);

export const DiscoverWebBrowserModalStack = createModalStack(
  'DiscoverWebBrowserModal',
  community.DiscoverWebBrowserContainer,
);

/**
 * The fourth argument applies to this one route, whereas the second argument of `createStack`
 * covers all its screens.
 */
export const PushOptInModalStack = createModalStack(
  'PushOptInModal',
  PushOptInContainer,
  [],
  noHeader,
);

/**
 * With the common routes inside, a profile can open within the modal, and going back returns to
 * the unfinished post.
 */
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

/**
 * The web page comes first, so it is what opens by default and what receives the parameters of the
 * stack.
 */
export const SearchModalStack = createStack([
  route('DiscoverWebBrowserContainer', community.DiscoverWebBrowserContainer),
  route('GroupFeedContainer', community.GroupFeedContainer),
  route('ProfileContainer', community.ProfileContainer),
]);

/**
 * React Navigation hands a route that this stack doesn't list to the enclosing navigator, so a
 * podcast opens above the whole stack.
 */
export const BookmarksStack = createStack([route('Bookmarks', discover.BookmarksContainer)]);

/**
 * The first route is `SettingsModal`, although the member stack registers this stack as
 * `Settings`.
 */
export const SettingsStack = createStack([
  route('SettingsModal', settings.SettingsContainer),
  route('WebBrowserModal', community.WebBrowser),
]);

export const AdTrackingModalStack = createStack(
  [route('AdTrackingModal', AdTrackingModalContainer)],
  { ...noHeader, presentation: 'modal' },
);

export const WhatToAddInterstitialModalStack = createStack(
  [route('WhatToAddInterstitialModal', profile.WhatToAddInterstitialContainer)],
  { ...noHeader, presentation: 'modal' },
);
