import { getFocusedRouteNameFromRoute } from '@react-navigation/native';
import { TransitionPresets } from '@react-navigation/stack';
import { isAndroid } from '@/resources/device';
import { commonStack } from './commonStack';
import { createStack, modalPage, route } from './createStack';
import {
  AboutMeModalStack,
  AdTrackingModalStack,
  BookmarksStack,
  DiscoverWebBrowserModalStack,
  NotificationsModalStack,
  PostToGroupModalStack,
  PushOptInModalStack,
  SearchModalStack,
  SettingsStack,
  WhatToAddInterstitialModalStack,
} from './modalStacks';
import { YourProfileModalStack } from './profileStacks';
import { discover } from './screens';
import { TabNavigatorStack } from './TabNavigatorStack';

const noHeader = { headerShown: false };

/** Root stack of signed-in members: the tabs, and everything that opens on top of them. */
export const Tabs = createStack(
  [
    route('Main', TabNavigatorStack, noHeader),
    ...commonStack,
    route('YourProfileModal', YourProfileModalStack, ({ route: profileRoute }) => ({
      headerShown: false,
      // The editor has no swipe back. Without this, the swipe would close the whole profile.
      ...(getFocusedRouteNameFromRoute(profileRoute) === 'EditProfileModal' && {
        gestureEnabled: false,
      }),
    })),
    route('Bookmarks', BookmarksStack, noHeader),
    route('Settings', SettingsStack, noHeader),
    route('AboutMeModal', AboutMeModalStack, modalPage),
    // Without the swipe, the page only closes with its buttons, which open the system's question.
    route('AdTrackingModal', AdTrackingModalStack, { ...modalPage, gestureEnabled: false }),
    route('DiscoverWebBrowserModal', DiscoverWebBrowserModalStack, modalPage),
    route('GroupNotificationsModal', NotificationsModalStack, modalPage),
    route('PostToGroupModal', PostToGroupModalStack, modalPage),
    route('PushOptInModal', PushOptInModalStack, modalPage),
    route('NowPlayingModal', discover.NowPlayingModalContainer, {
      ...TransitionPresets.ModalFadeTransition,
      presentation: 'transparentModal',
      headerShown: false,
    }),
    route('SearchModal', SearchModalStack, modalPage),
    route('WhatToAddInterstitialModal', WhatToAddInterstitialModalStack, modalPage),
  ],
  { cardOverlayEnabled: true, ...(isAndroid && TransitionPresets.ModalSlideFromBottomIOS) },
);
