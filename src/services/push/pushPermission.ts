import { push } from '@/platform/push';
import { analyticsEvents } from '@/resources/analyticsEvents';
import { constants } from '@/resources/constants';
import { QVAnalytics } from '@/services/analytics/QVAnalytics';
import { QVErrorTracker } from '@/services/analytics/QVErrorTracker';
import { actions, member } from '@/services/session/appStore';
import { ports } from '@/store/ports';
import { currentSession } from '@/store/session';
import { grantedSettings } from '@/store/user/settings';

function setProperties(properties: Record<string, unknown>): void {
  QVAnalytics.setUserProperties(properties);
  QVAnalytics.registerSuperProperties(properties);
}

/** Whether the phone lets the app notify. */
export async function checkPushPermissionStatus(): Promise<boolean> {
  try {
    return await push.isPermitted();
  } catch (failure) {
    QVErrorTracker.notify(failure);
    return false;
  }
}

async function switchAllOn(): Promise<void> {
  const user = member();
  const session = currentSession();
  for (const setting of grantedSettings) {
    try {
      // One after the other: each answer brings the member's record up to date.
      // oxlint-disable-next-line no-await-in-loop
      const isSaved = await actions().updateUserSetting(setting, true);
      if (isSaved) QVAnalytics.trackSettingsEvent(setting, true);
    } catch (failure) {
      QVErrorTracker.notify(failure, { setting });
    }
    if (session !== currentSession()) return;
  }
  if (member().settings.dailyMatch) void actions().setUserProfile({ matchPaused: false });
  actions().followMessageSetting();
  QVAnalytics.event(analyticsEvents.MATCH_STATUS, { Status: 'On' });
  setProperties({ [analyticsEvents.MATCH_STATUS]: 'On' });
  ports.feeds.updateUser(user, 'On', true);
}

let running: Promise<void> | undefined;

/** The system's question sends the app away for a moment: its answer and the return are two reasons for one run. */
function enableAllNotifications(): Promise<void> {
  running ??= switchAllOn().finally(() => {
    running = undefined;
  });
  return running;
}

/** Asks the member. Callers show the way to the phone's settings when the answer is no. */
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

/** Takes over that the member has changed it in the phone's settings. */
export async function followPushPermission(isPermitted: boolean): Promise<void> {
  const { deviceToken, isPushPermissionKnown: isKnown, settings } = member();
  if (!isKnown) void actions().setUserProfile({ isPushPermissionKnown: true });
  if (isPermitted === settings.osPushPermissions) return;
  try {
    if (!isPermitted && deviceToken) clearStoredDeviceToken();
    // What the phone has allowed since before this session is no wish of the member's.
    if (isKnown && isPermitted && !settings.dailyMatch) await enableAllNotifications();
    QVAnalytics.event(analyticsEvents.OS_PUSH_STATUS, { Status: isPermitted });
    setProperties({ [analyticsEvents.OS_PUSH_STATUS]: isPermitted });
    await actions().setUserSetting(constants.SETTINGS_OS_PUSH_PERMISSIONS, isPermitted);
  } catch (failure) {
    QVErrorTracker.notify(failure);
  }
}
