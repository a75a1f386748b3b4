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

const card = { headerShown: false };

/** All that a member sees: the tabs, and what opens over them. */
export const Tabs = createStack(
  [
    route('Main', TabNavigatorStack, card),
    ...commonStack,
    route('YourProfileModal', YourProfileModalStack, card),
    route('Bookmarks', BookmarksStack, card),
    route('Settings', SettingsStack, card),
    route('AboutMeModal', AboutMeModalStack, modalPage),
    route('AdTrackingModal', AdTrackingModalStack, modalPage),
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
