import { Platform } from 'react-native';
import { push } from '@/platform/push';
import { analyticsEvents } from '@/resources/analyticsEvents';
import { QVAnalytics } from '@/services/analytics/QVAnalytics';
import { QVErrorTracker } from '@/services/analytics/QVErrorTracker';
import { actions, member } from '@/services/session/appStore';
import { checkPushPermissionStatus, followPushPermission } from './pushPermission';

/** By this token the phone is reached. Null when it can't be. */
export async function getDeviceToken(): Promise<string | null> {
  try {
    return await push.getToken();
  } catch (failure) {
    QVErrorTracker.notify(failure, { operation: `getDeviceToken ${Platform.OS.toUpperCase()}` });
    return null;
  }
}

/** The back end hasn't heard of the newest token yet. */
let isOverdue = false;

/** Tells the back end and the chat service where to send the member's pushes. */
export async function handleTokenRegistration(token: string): Promise<void> {
  isOverdue = true;
  try {
    const { oauthId } = member();
    await actions().setUserProfile({ deviceToken: token });
    await actions().updateDeviceToken(oauthId, token);
    isOverdue = false;
    actions().followMessageSetting();
    const optIn = { [analyticsEvents.PUSH_OPT_IN_USER_PROPERTY]: true };
    QVAnalytics.setUserProperties(optIn);
    QVAnalytics.registerSuperProperties(optIn);
    await syncOsPushPermission();
  } catch (failure) {
    QVErrorTracker.notify(failure, { operation: 'handleTokenRegistration' });
  }
}

export async function initializePushToken(): Promise<void> {
  if (!member().isLoggedIn) return;
  const [token, isPermitted] = await Promise.all([getDeviceToken(), checkPushPermissionStatus()]);
  if (!member().isLoggedIn) return;
  if (token && isPermitted) await handleTokenRegistration(token);
  else await followPushPermission(isPermitted); // whoever comes back asks again
}

/**
 * Takes over what the member has changed in the phone's settings. A token that was given back with the permission, or
 * that couldn't be had or told before, is registered now.
 */
export async function syncOsPushPermission(): Promise<void> {
  if (!member().isLoggedIn) return;
  const isPermitted = await checkPushPermissionStatus();
  if (!member().isLoggedIn) return;
  await followPushPermission(isPermitted);
  if (isPermitted && (isOverdue || !member().deviceToken)) void initializePushToken();
}
