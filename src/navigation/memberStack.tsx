import { TransitionPresets } from '@react-navigation/stack';
import { isAndroid } from '@/resources/device';
import { commonStack } from './commonStack';
import { createStack, route } from './createStack';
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

const modal = { presentation: 'modal', headerShown: false } as const;
const card = { headerShown: false };

/** All that a member sees: the tabs, and what opens over them. */
export const Tabs = createStack(
  [
    route('Main', TabNavigatorStack, card),
    ...commonStack,
    route('YourProfileModal', YourProfileModalStack, card),
    route('Bookmarks', BookmarksStack, card),
    route('Settings', SettingsStack, card),
    route('AboutMeModal', AboutMeModalStack, modal),
    route('AdTrackingModal', AdTrackingModalStack, modal),
    route('DiscoverWebBrowserModal', DiscoverWebBrowserModalStack, modal),
    route('GroupNotificationsModal', NotificationsModalStack, modal),
    route('PostToGroupModal', PostToGroupModalStack, modal),
    route('PushOptInModal', PushOptInModalStack, modal),
    route('NowPlayingModal', discover.NowPlayingModalContainer, {
      ...TransitionPresets.ModalFadeTransition,
      presentation: 'transparentModal',
      headerShown: false,
    }),
    route('SearchModal', SearchModalStack, modal),
    route('WhatToAddInterstitialModal', WhatToAddInterstitialModalStack, modal),
  ],
  { cardOverlayEnabled: true, ...(isAndroid && TransitionPresets.ModalSlideFromBottomIOS) },
);
