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
  forgetPushes,
  isForMember,
  processOpenedNotification,
  rememberPush,
  stopOpenedPushes,
  subscribeToNotificationOpens,
} from './openedPushes';
import { checkPushPermissionStatus, promptPushPermission } from './pushPermission';
import type { InAppNotificationPayload } from './types';

let stopTokens: (() => void) | undefined;
let isReceiving = false;

/** On Android the analytics service sends pushes as well. */
async function startOnAndroid(): Promise<void> {
  await push.createChannel(constants.ANDROID_DEFAULT_CHANNEL_ID, strings.appName);
  const { deviceToken, oauthId } = member();
  if (!oauthId) return;
  QVAnalytics.setUserId(oauthId);
  if (deviceToken) QVAnalytics.setPushToken(deviceToken);
  QVAnalytics.setUserProperties({
    [analyticsEvents.SETTINGS.NOTIFICATIONS.MESSAGE]: true,
    [analyticsEvents.SETTINGS.NOTIFICATIONS.NEWS]: true,
  });
}

async function receive(envelope: PushEnvelope): Promise<void> {
  if (!isForMember(envelope)) return;
  if (envelope.foreground) handleForegroundNotification(envelope);
  try {
    await rememberPush(envelope);
  } catch (failure) {
    QVErrorTracker.notify(failure);
  }
}

/** Everything about pushes: the phone's token and permission, what arrives, and where a tap leads. */
export const PushNotificationService = {
  /** Once, when the app starts: from then on pushes and links reach it, whoever is signed in. */
  setDependencies: (banner: {
    showInAppNotification: (request: InAppNotificationPayload) => void;
  }): void => {
    setBanner(banner.showInAppNotification);
    if (isReceiving) return;
    isReceiving = true;
    push.onPush((envelope) => void receive(envelope));
    QVDeepLinks.initDeepLinkListener();
  },

  /** For each member who signs in or is still signed in. A second call replaces the first. */
  initialize: async (): Promise<void> => {
    void initializePushToken();
    try {
      stopTokens?.();
      stopTokens = push.onNewToken((token) => void handleTokenRegistration(token));
      if (isAndroid) await startOnAndroid();
    } catch (failure) {
      QVErrorTracker.notify(failure);
    }
  },

  /** Ends what `initialize` and `subscribeToNotificationOpens` have started. */
  teardown: (): void => {
    stopTokens?.();
    stopTokens = undefined;
    stopOpenedPushes();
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

  /** The number on the app's icon. */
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
  void PushNotificationService.setBadgeCount(0);
  return forgetPushes();
});
