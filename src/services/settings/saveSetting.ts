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
const report = (failure: unknown) => QVErrorTracker.notify(failure);

/** What the member has switched and the back end doesn't know yet. */
const waiting = new Map<SettingName, boolean>();
onSessionEnd(() => waiting.clear());
let loading: Promise<unknown> = Promise.resolve();

/** Brings the switches up to date. What was switched meanwhile stays as it is. */
export function loadSettings(): void {
  const { oauthId, deviceUuid } = member();
  if (!oauthId) return;
  loading = actions()
    .fetchUserSettings(oauthId, deviceUuid)
    .catch(report)
    .then(() => waiting.forEach((on, setting) => void actions().setUserSetting(setting, on)));
}

/** The back end has the new value; if the chat service doesn't take it, it gets the former one back. */
async function toggleChatPushes(setting: SettingName, on: boolean): Promise<void> {
  if (!member().deviceToken) return;
  const { disableUserMessageNotificationsForToken, enableUserMessageNotificationsForToken } =
    actions();
  const session = currentSession();
  try {
    await (on
      ? enableUserMessageNotificationsForToken()
      : disableUserMessageNotificationsForToken());
  } catch (failure) {
    if (session !== currentSession()) return;
    report(failure);
    void QVAlerts.showAlert(errors.messagesNotifications, labels.tryAgain);
    void actions().setUserSetting(setting, !on);
    actions().updateUserSetting(setting, !on).catch(report);
    QVAnalytics.trackSettingsEvent(setting, !on);
  }
}

async function send(setting: SettingName, on: boolean): Promise<void> {
  try {
    if (!(await actions().updateUserSetting(setting, on))) return; // the session has ended
  } catch (failure) {
    report(failure);
    void actions().setUserSetting(setting, !on);
    loadSettings(); // it may have been done all the same, and nobody should be seen who thinks they aren't
    void QVAlerts.showAlert(errors.settings, labels.tryAgain);
    return;
  }
  const next = waiting.get(setting);
  if (next !== undefined && next !== on) {
    void actions().setUserSetting(setting, next);
    await send(setting, next);
    return;
  }
  if (setting === constants.SETTINGS_MESSAGE_NOTIFICATIONS) void toggleChatPushes(setting, on);
  QVAnalytics.trackSettingsEvent(setting, on);
}

/**
 * Turns a switch at once, and back if the back end refuses. Requests about one switch go out one after the other: the
 * last press counts, however slow the answers are.
 */
export async function saveSetting(setting: SettingName, on: boolean): Promise<void> {
  const isOnItsWay = waiting.has(setting);
  waiting.set(setting, on);
  void actions().setUserSetting(setting, on);
  if (isOnItsWay) return;
  const session = currentSession();
  await loading;
  if (session !== currentSession()) return;
  await send(setting, waiting.get(setting) ?? on);
  if (session !== currentSession()) return;
  waiting.delete(setting);
  QVAnalytics.setUserPropertySettings(member().settings);
}
