import { push, type PushEnvelope } from '@/platform/push';
import { QVUtil } from '@/platform/QVUtil';
import { analyticsEvents } from '@/resources/analyticsEvents';
import { constants } from '@/resources/constants';
import { isAndroid } from '@/resources/device';
import { strings } from '@/resources/strings';
import { QVAnalytics } from '@/services/analytics/QVAnalytics';
import { QVErrorTracker } from '@/services/analytics/QVErrorTracker';
import { QVDeepLinks } from '@/services/links/QVDeepLinks';
import { member } from '@/services/session/appStore';
import { onSessionEnd } from '@/services/session/logOut';
import {
  getDeviceToken,
  handleTokenRegistration,
  initializePushToken,
  syncOsPushPermission,
} from './deviceToken';
import {
  checkEnableNotificationsBar,
  clearEnableNotificationsBarCounts,
  getEnableNotificationsBarCount,
} from './enableNotificationsBar';
import { handleForegroundNotification, setBanner } from './foregroundPush';
import {
  consumePushNotificationQueue,
  discardPushes,
  checkRecipient,
  processOpenedNotification,
  storeTappedPush,
  unsubscribeFromOpens,
  subscribeToNotificationOpens,
} from './openedPushes';
import { checkPushPermissionStatus, promptPushPermission } from './pushPermission';
import type { InAppNotificationPayload } from './types';

let unsubscribeFromTokens: (() => void) | undefined;
let isListening = false;

/** Android: creates the notification channel, and registers the device with Mixpanel, which sends pushes too. */
async function startOnAndroid(): Promise<void> {
  await push.createChannel(constants.ANDROID_DEFAULT_CHANNEL_ID, strings.appName);
  const { deviceToken, oauthId } = member();
  if (!oauthId) return;
  QVAnalytics.setUserId(oauthId);
  if (deviceToken) QVAnalytics.setPushToken(deviceToken);
  // Initial values. `fetchUserSettings` reports the member's real settings.
  QVAnalytics.setUserProperties({
    [analyticsEvents.SETTINGS.NOTIFICATIONS.MESSAGE]: true,
    [analyticsEvents.SETTINGS.NOTIFICATIONS.NEWS]: true,
  });
}

async function handlePush(envelope: PushEnvelope): Promise<void> {
  if (!checkRecipient(envelope)) return;
  if (envelope.foreground) handleForegroundNotification(envelope);
  try {
    await storeTappedPush(envelope);
  } catch (failure) {
    QVErrorTracker.notify(failure);
  }
}

/** Everything about pushes: token, permission, incoming pushes, and the screens that they open. */
export const PushNotificationService = {
  /** Runs once at app start. From then on, pushes and deep links are handled, even while signed out. */
  setDependencies: (banner: {
    showInAppNotification: (request: InAppNotificationPayload) => void;
  }): void => {
    setBanner(banner.showInAppNotification);
    if (isListening) return;
    isListening = true;
    push.onPush((envelope) => void handlePush(envelope));
    QVDeepLinks.initDeepLinkListener();
  },

  /** Runs after each sign-in or restored session. A second call replaces the first. */
  initialize: async (): Promise<void> => {
    void initializePushToken();
    try {
      unsubscribeFromTokens?.();
      unsubscribeFromTokens = push.onNewToken((token) => void handleTokenRegistration(token));
      if (isAndroid) await startOnAndroid();
    } catch (failure) {
      QVErrorTracker.notify(failure);
    }
  },

  /** Stops the listeners of `initialize` and `subscribeToNotificationOpens`. */
  teardown: (): void => {
    unsubscribeFromTokens?.();
    unsubscribeFromTokens = undefined;
    unsubscribeFromOpens();
  },

  getDeviceToken,
  checkPushPermissionStatus,
  promptPushPermission,
  syncOsPushPermission,
  openSettings: QVUtil.openSettings,

  processOpenedNotification,
  subscribeToNotificationOpens,
  consumePushNotificationQueue,

  checkEnableNotificationsBar,
  getEnableNotificationsBarCount,
  clearEnableNotificationsBarCounts,

  /** Sets the number on the app icon. */
  setBadgeCount: async (count: number): Promise<void> => {
    try {
      await push.setBadgeCount(count);
    } catch (failure) {
      QVErrorTracker.notify(failure);
    }
  },
};

onSessionEnd(() => {
  PushNotificationService.teardown();
  return discardPushes();
});
onSessionEnd(() => push.clearNotifications()); // they may quote messages to the previous member
