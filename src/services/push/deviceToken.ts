import { Platform } from 'react-native';
import { push } from '@/platform/push';
import { analyticsEvents } from '@/resources/analyticsEvents';
import { QVAnalytics } from '@/services/analytics/QVAnalytics';
import { QVErrorTracker } from '@/services/analytics/QVErrorTracker';
import { actions, member } from '@/services/session/appStore';
import { checkPushPermissionStatus, applyPushPermission } from './pushPermission';

/** Returns the token that identifies this device for pushes, or null if it can't receive any. */
export async function getDeviceToken(): Promise<string | null> {
  try {
    return await push.getToken();
  } catch (failure) {
    QVErrorTracker.notify(failure, { operation: `getDeviceToken ${Platform.OS.toUpperCase()}` });
    return null;
  }
}

/** Whether the back end still has to receive the newest token. */
let isTokenUnsent = false;

/** Registers the device's push token with the back end and the chat service. */
export async function handleTokenRegistration(token: string): Promise<void> {
  isTokenUnsent = true;
  try {
    const { oauthId } = member();
    await actions().setUserProfile({ deviceToken: token });
    await actions().updateDeviceToken(oauthId, token);
    isTokenUnsent = false;
    actions().applyChatPushSetting();
    const optIn = { [analyticsEvents.PUSH_OPT_IN_USER_PROPERTY]: true };
    QVAnalytics.setUserProperties(optIn);
    QVAnalytics.registerSuperProperties(optIn);
    await syncOsPushPermission();
  } catch (failure) {
    QVErrorTracker.notify(failure, { operation: 'handleTokenRegistration' });
  }
}

/** Registers the push token if the phone allows notifications. Otherwise, updates the app's settings. */
export async function initializePushToken(): Promise<void> {
  if (!member().isLoggedIn) return;
  const [token, isPermitted] = await Promise.all([getDeviceToken(), checkPushPermissionStatus()]);
  if (!member().isLoggedIn) return;
  if (token && isPermitted) await handleTokenRegistration(token);
  else await applyPushPermission(isPermitted); // `syncOsPushPermission` retries when the app returns to the foreground
}

/**
 * Applies a permission that was changed in the phone's settings. Registers the push token if that is still missing, as after
 * a revoked permission or a failed request.
 */
export async function syncOsPushPermission(): Promise<void> {
  if (!member().isLoggedIn) return;
  const isPermitted = await checkPushPermissionStatus();
  if (!member().isLoggedIn) return;
  await applyPushPermission(isPermitted);
  if (isPermitted && (isTokenUnsent || !member().deviceToken)) void initializePushToken();
}
