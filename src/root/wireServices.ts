import { setPlatform } from 'quorvane-mendra-core';
import { showInAppNotification } from '@/components/notifications/InAppNotification';
import { QVConfig } from '@/config/QVConfig';
import { setDeviceTokenSource } from '@/lib/userRequest';
import { chatClient } from '@/platform/chat';
import { push } from '@/platform/push';
import { QVAnalytics } from '@/services/analytics/QVAnalytics';
import { QVErrorTracker } from '@/services/analytics/QVErrorTracker';
import { SendBirdHelper } from '@/services/chat/SendBirdHelper';
import { feedPorts } from '@/services/feeds/feedPorts';
import { PushNotificationService } from '@/services/push/PushNotificationService';
import { Api } from '@/services/session/Api';
import { setAppStore } from '@/services/session/appStore';
import { nativePlatform } from '@/services/session/nativePlatform';
import { connectServices, type AppStore } from '@/store';

/** Hands the services to those below them who need them, before anything is asked of either. */
export function wireServices(store: AppStore): void {
  setAppStore(store);
  connectServices({
    api: Api,
    analytics: QVAnalytics,
    errorTracker: QVErrorTracker,
    chat: {
      // Until the chat is connected there is nothing to change: connecting tells it name and picture.
      updateCurrentUserInfo: async (nickname, picture) =>
        chatClient().currentUser && SendBirdHelper.updateCurrentUserInfo(nickname, picture),
      registerPushToken: (token) => chatClient().registerPushToken(token),
      unregisterPushToken: (token) => chatClient().unregisterPushToken(token),
    },
    feeds: feedPorts,
    push,
  });
  setDeviceTokenSource(PushNotificationService.getDeviceToken);
  PushNotificationService.setDependencies({ showInAppNotification });

  nativePlatform.setAppVersion(QVConfig.get('appVersion'));
  const tellMember = () => void nativePlatform.setUserData(store.getState().user);
  tellMember();
  store.subscribe(tellMember);
  setPlatform(nativePlatform);
}
