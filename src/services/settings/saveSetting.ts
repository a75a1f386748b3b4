import { QVAlerts } from '@/platform/dialogs/QVAlerts';
import { constants } from '@/resources/constants';
import { strings } from '@/resources/strings';
import { QVAnalytics } from '@/services/analytics/QVAnalytics';
import { QVErrorTracker } from '@/services/analytics/QVErrorTracker';
import { actions, member } from '@/services/session/appStore';
import { onSessionEnd } from '@/services/session/logOut';
import type { SettingName } from '@/store';
import { currentSession } from '@/store/session';

const { errors, labels } = strings;
const reportError = (failure: unknown) => QVErrorTracker.notify(failure);

/** Changes by the member that the back end hasn't confirmed yet. */
const pendingChanges = new Map<SettingName, boolean>();
let pendingLoad: Promise<unknown> = Promise.resolve();
onSessionEnd(() => {
  pendingChanges.clear();
  pendingLoad = Promise.resolve(); // the next member's first change must not wait for it
});

/** Refreshes the settings from the back end. Keeps changes that are still pending. */
export function loadSettings(): void {
  const { oauthId, deviceUuid } = member();
  if (!oauthId) return;
  pendingLoad = actions()
    .fetchUserSettings(oauthId, deviceUuid)
    .catch(reportError)
    .then(() =>
      pendingChanges.forEach((isOn, setting) => void actions().setUserSetting(setting, isOn)),
    );
}

/**
 * Switches chat pushes at the chat service, after the back end has saved the setting. If the chat service fails, reverts the
 * setting in the back end.
 */
async function toggleChatPushes(setting: SettingName, isOn: boolean): Promise<void> {
  if (!member().deviceToken) return;
  const { disableUserMessageNotificationsForToken, enableUserMessageNotificationsForToken } =
    actions();
  const session = currentSession();
  try {
    await (isOn
      ? enableUserMessageNotificationsForToken()
      : disableUserMessageNotificationsForToken());
  } catch (failure) {
    if (session !== currentSession()) return;
    reportError(failure);
    void QVAlerts.showAlert(errors.messagesNotifications, labels.tryAgain);
    void actions().setUserSetting(setting, !isOn);
    actions().updateUserSetting(setting, !isOn).catch(reportError);
    QVAnalytics.trackSettingsEvent(setting, !isOn);
  }
}

async function saveToBackEnd(setting: SettingName, isOn: boolean): Promise<void> {
  try {
    if (!(await actions().updateUserSetting(setting, isOn))) return; // the session has ended
  } catch (failure) {
    reportError(failure);
    void actions().setUserSetting(setting, !isOn);
    loadSettings(); // the back end may have saved it anyway. Show the real value: it can affect the member's privacy
    void QVAlerts.showAlert(errors.settings, labels.tryAgain);
    return;
  }
  const newestValue = pendingChanges.get(setting);
  if (newestValue !== undefined && newestValue !== isOn) {
    void actions().setUserSetting(setting, newestValue);
    await saveToBackEnd(setting, newestValue);
    return;
  }
  if (setting === constants.SETTINGS_MESSAGE_NOTIFICATIONS) void toggleChatPushes(setting, isOn);
  QVAnalytics.trackSettingsEvent(setting, isOn);
}

/**
 * Changes a setting optimistically and reverts it if the back end fails. Requests for the same setting run one after the
 * other, so that the last tap wins even if responses are slow.
 */
export async function saveSetting(setting: SettingName, isOn: boolean): Promise<void> {
  const isSaving = pendingChanges.has(setting);
  pendingChanges.set(setting, isOn);
  void actions().setUserSetting(setting, isOn);
  if (isSaving) return;
  const session = currentSession();
  await pendingLoad;
  if (session !== currentSession()) return;
  await saveToBackEnd(setting, pendingChanges.get(setting) ?? isOn);
  if (session !== currentSession()) return;
  pendingChanges.delete(setting);
  QVAnalytics.setUserPropertySettings(member().settings);
}
