import {
  StackActions,
  useNavigation,
  useRoute,
  type RouteProp,
} from '@react-navigation/native';
import { useHeaderHeight } from '@react-navigation/elements';
import { useEffect, useLayoutEffect, useRef, useState } from 'react';
import { KeyboardAvoidingView, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { NavBarNotificationsButton } from '@/components/buttons/NavBarNotificationsButton';
import { ChatInput } from '@/components/composer/ChatInput';
import { PodcastPlayerButton } from '@/components/header/PodcastPlayerButton';
import { PictureViewer } from '@/components/images/PictureViewer';
import { EnableNotificationsBar, type EnableNotificationsBarHandle } from '@/components/pushOptIn/EnableNotificationsBar';
import { useAppEvent } from '@/platform/eventBus';
import { dismissKeyBoard } from '@/platform/permissions';
import { analyticsEvents } from '@/resources/analyticsEvents';
import { appEvents } from '@/resources/appEvents';
import { constants } from '@/resources/constants';
import { createStyles } from '@/resources/createStyles';
import { strings } from '@/resources/strings';
import { useImpressions } from '@/services/analytics/useImpressions';
import type { SentComment } from '@/services/comments/types';
import type { FeedActivity } from '@/services/feeds/types';
import { goTo } from '@/services/navigation/goTo';
import type { Screens } from '@/services/navigation/routes';
import { PushNotificationService } from '@/services/push/PushNotificationService';
import { useAppSelector } from '@/store';
import { readThreadParams } from './readThreadParams';
import { ThreadList, type ThreadListHandle } from './ThreadList';
import { useThread } from './useThread';
import { useThreadCards } from './useThreadCards';
import { useThreadComposer } from './useThreadComposer';
import { useThreadReports } from './useThreadReports';

type Params = ReturnType<typeof readThreadParams>;

const { GROUP_CHANNEL, GROUP_THREAD } = analyticsEvents.GROUPS_NOTIFICATIONS.FROM;
const { GROUPS_CHAT_PUSH_OPTIN } = constants;

function useThreadHeader({ title, postId, isFromNotifications }: Params): void {
  const navigation = useNavigation();
  useLayoutEffect(() => {
    const openNotifications = async () => {
      await dismissKeyBoard();
      if (isFromNotifications) navigation.dispatch(StackActions.popToTop());
      else goTo('GroupNotificationsModal', { from: postId ? GROUP_THREAD : GROUP_CHANNEL });
    };
    navigation.setOptions({
      title,
      headerRight: () => (
        <View style={{ flexDirection: 'row', alignItems: 'center' }}>
          <PodcastPlayerButton />
          <NavBarNotificationsButton onPress={() => void openNotifications()} />
        </View>
      ),
    });
  }, [navigation, title, postId, isFromNotifications]);
}
