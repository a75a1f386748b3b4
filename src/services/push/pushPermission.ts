import { push } from '@/platform/push';
import { analyticsEvents } from '@/resources/analyticsEvents';
import { constants } from '@/resources/constants';
import { QVAnalytics } from '@/services/analytics/QVAnalytics';
import { QVErrorTracker } from '@/services/analytics/QVErrorTracker';
import { actions, member } from '@/services/session/appStore';
import { ports } from '@/store/ports';
import { currentSession } from '@/store/session';
import { settingsEnabledWithPermission } from '@/store/user/settings';

function setAnalyticsProperties(properties: Record<string, unknown>): void {
  QVAnalytics.setUserProperties(properties);
  QVAnalytics.registerSuperProperties(properties);
}

/** Whether the operating system allows notifications. */
export async function checkPushPermissionStatus(): Promise<boolean> {
  try {
    return await push.isPermitted();
  } catch (failure) {
    QVErrorTracker.notify(failure);
    return false;
  }
}

/** Turns on all settings that need the permission, one after the other. Also resumes paused daily matches. */
async function enableSettings(): Promise<void> {
  const user = member();
  const session = currentSession();
  for (const setting of settingsEnabledWithPermission) {
    const wasOn = member().settings[setting];
    try {
      // Sequential: each response updates the member's record.
      // oxlint-disable-next-line no-await-in-loop
      const isSaved = await actions().updateUserSetting(setting, true);
      if (isSaved) QVAnalytics.trackSettingsEvent(setting, true);
    } catch (failure) {
      QVErrorTracker.notify(failure, { setting });
      // `updateUserSetting` has turned it off, as if it had been off before.
      if (session === currentSession()) void actions().setUserSetting(setting, wasOn);
    }
    if (session !== currentSession()) return;
  }
  if (member().settings.dailyMatch) void actions().setUserProfile({ matchPaused: false });
  actions().applyChatPushSetting();
  QVAnalytics.event(analyticsEvents.MATCH_STATUS, { Status: 'On' });
  setAnalyticsProperties({ [analyticsEvents.MATCH_STATUS]: 'On' });
  ports.feeds.updateUser(user, 'On', true);
}

let pendingEnable: { session: number; request: Promise<void> } | undefined;

/**
 * Enables all settings for notifications. Simultaneous calls share the requests: when the permission dialog closes, one call
 * comes from its result, and another because the app returns to the foreground.
 */
function enableAllNotifications(): Promise<void> {
  const session = currentSession();
  if (pendingEnable?.session === session) return pendingEnable.request;
  const request = enableSettings().finally(() => {
    if (pendingEnable?.request === request) pendingEnable = undefined;
  });
  pendingEnable = { session, request };
  return request;
}

/** Asks for the system's permission. If it is given, enables notifications in the app's settings and returns true. */
export async function promptPushPermission(): Promise<boolean> {
  try {
    if (!(await push.requestPermission())) return false;
    await enableAllNotifications();
    return true;
  } catch (failure) {
    QVErrorTracker.notify(failure);
    return false;
  }
}

function clearStoredDeviceToken(): void {
  const { oauthId } = member();
  actions()
    .updateDeviceToken(oauthId, null)
    .catch((failure: unknown) => QVErrorTracker.notify(failure));
  void actions().setUserProfile({ deviceToken: null });
}

/** Updates the app's settings if the system's permission has changed. Also runs for the first check after a sign-in. */
export async function applyPushPermission(isPermitted: boolean): Promise<void> {
  const { deviceToken, isPushPermissionKnown: wasCheckedBefore, settings } = member();
  if (!wasCheckedBefore) void actions().setUserProfile({ isPushPermissionKnown: true });
  if (isPermitted === settings.osPushPermissions) return;
  try {
    if (!isPermitted && deviceToken) clearStoredDeviceToken();
    // The first check may find a permission that another member gave on this phone, so it doesn't enable anything. `dailyMatch`
    // stands for all settings that need the permission: if it is on, they stay as they are.
    if (wasCheckedBefore && isPermitted && !settings.dailyMatch) await enableAllNotifications();
    QVAnalytics.event(analyticsEvents.OS_PUSH_STATUS, { Status: isPermitted });
    setAnalyticsProperties({ [analyticsEvents.OS_PUSH_STATUS]: isPermitted });
    await actions().setUserSetting(constants.SETTINGS_OS_PUSH_PERMISSIONS, isPermitted);
  } catch (failure) {
    QVErrorTracker.notify(failure);
  }
}
