import { setPlatform } from 'quorvane-mendra-core';
import { showInAppNotification } from '@/components/notifications/InAppNotification';
import { QVConfig } from '@/config/QVConfig';
import { getErrorCode } from '@/lib/failures';
import { chatClient, chatErrorCodes } from '@/platform/chat';
import { restartWithNewHistory } from '@/platform/browser/tabHistory';
import { push } from '@/platform/push';
import { onOwnerChange } from '@/platform/stores/ownership';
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

/** Unregistering needs a chat connection. Resolves without one, so that a chat outage doesn't block sign-out. */
async function unregisterPushToken(token: string): Promise<void> {
  if (!chatClient().currentUser && !(await connectChat())) return;
  try {
    await chatClient().unregisterPushToken(token);
  } catch (failure) {
    if (getErrorCode(failure) !== chatErrorCodes.pushTokenUnknown) throw failure;
  }
}

/** Injects services into lower layers, which must not import them. Runs before any service is used. */
export function wireServices(store: AppStore): void {
  setAppStore(store);
  connectServices({
    api: Api,
    analytics: QVAnalytics,
    errorTracker: QVErrorTracker,
    chat: {
      // Not needed while disconnected: connecting sends the current name and photo anyway.
      updateCurrentUserInfo: async (nickname, photoUrl) =>
        chatClient().currentUser && SendBirdHelper.updateCurrentUserInfo(nickname, photoUrl),
      registerPushToken: (token) => chatClient().registerPushToken(token),
      unregisterPushToken,
    },
    feeds: feedPorts,
    push,
  });
  PushNotificationService.setDependencies({ showInAppNotification });

  nativePlatform.setAppVersion(QVConfig.get('appVersion'));
  const updateUserData = () => void nativePlatform.setUserData(store.getState().user);
  updateUserData();
  store.subscribe(updateUserData);
  setPlatform(nativePlatform);

  // Another tab has signed out or signed in another member: reload, to follow it. Don't interrupt a sign-in or sign-up
  // that is in progress in this tab.
  onOwnerChange(() => {
    const routeName = navigationRef.isReady() && navigationRef.getCurrentRoute()?.name;
    if (member().isLoggedIn || routeName === 'WelcomeScreenContainer') void restartWithNewHistory();
  });
}
