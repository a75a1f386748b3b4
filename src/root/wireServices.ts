import { setPlatform } from 'quorvane-mendra-core';
import { showInAppNotification } from '@/components/notifications/InAppNotification';
import { QVConfig } from '@/config/QVConfig';
import { codeOf } from '@/lib/failures';
import { chatClient, chatErrorCodes } from '@/platform/chat';
import { startOver } from '@/platform/browser/tabHistory';
import { push } from '@/platform/push';
import { onTaken } from '@/platform/stores/ownership';
import { QVAnalytics } from '@/services/analytics/QVAnalytics';
import { QVErrorTracker } from '@/services/analytics/QVErrorTracker';
import { SendBirdHelper } from '@/services/chat/SendBirdHelper';
import { feedPorts } from '@/services/feeds/feedPorts';
import { navigationRef } from '@/services/navigation/goTo';
import { PushNotificationService } from '@/services/push/PushNotificationService';
import { Api } from '@/services/session/Api';
import { member, setAppStore } from '@/services/session/appStore';
import { connectChat } from '@/services/session/connectChat';
import { nativePlatform } from '@/services/session/nativePlatform';
import { connectServices, type AppStore } from '@/store';

/** A chat that can't be had keeps nobody from leaving. */
async function unregisterPushToken(token: string): Promise<void> {
  if (!chatClient().currentUser && !(await connectChat())) return;
  try {
    await chatClient().unregisterPushToken(token);
  } catch (failure) {
    if (codeOf(failure) !== chatErrorCodes.pushTokenUnknown) throw failure;
  }
}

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
      unregisterPushToken,
    },
    feeds: feedPorts,
    push,
  });
  PushNotificationService.setDependencies({ showInAppNotification });

  nativePlatform.setAppVersion(QVConfig.get('appVersion'));
  const tellMember = () => void nativePlatform.setUserData(store.getState().user);
  tellMember();
  store.subscribe(tellMember);
  setPlatform(nativePlatform);

  // Somebody who signs out in one tab leaves all of them, and all show the member who signs in next. Whoever is about to
  // sign in here may go on.
  onTaken(() => {
    const page = navigationRef.isReady() && navigationRef.getCurrentRoute()?.name;
    if (member().isLoggedIn || page === 'WelcomeScreenContainer') void startOver();
  });
}
