import { QVAlerts } from '@/platform/dialogs/QVAlerts';
import { constants } from '@/resources/constants';
import { strings } from '@/resources/strings';
import { QVErrorTracker } from '@/services/analytics/QVErrorTracker';
import { actions, member } from '@/services/session/appStore';
import { currentSession } from '@/store/session';

interface Switch {
  dailyMatch: boolean;
  matchPaused: boolean | undefined;
}

const { SETTINGS_DAILY_MATCH } = constants;

function show({ dailyMatch, matchPaused }: Switch): void {
  void actions().setUserSetting(SETTINGS_DAILY_MATCH, dailyMatch);
  void actions().setUserProfile({ matchPaused });
}
const turned = (on: boolean): Switch => ({ dailyMatch: on, matchPaused: !on });

async function readBack(): Promise<void> {
  const { oauthId = '', deviceUuid } = member();
  try {
    await Promise.all([
      actions().fetchMyProfile(oauthId),
      actions().fetchUserSettings(oauthId, deviceUuid),
    ]);
  } catch (failure) {
    console.log('The daily match was not read back', failure);
  }
}

/** What the member has switched and the back end doesn't know yet. */
let wanted: boolean | undefined;
let isSaving = false;

/**
 * Turns the daily match on or off at once, and back if the back end refuses. Requests go out one after the other: the
 * last press counts, however slow the answers are.
 */
export async function setDailyMatch(on: boolean): Promise<void> {
  const { settings, matchPaused } = member();
  let known: Switch = { dailyMatch: settings.dailyMatch, matchPaused };
  wanted = on;
  show(turned(on));
  if (isSaving) return;
  isSaving = true;
  const session = currentSession();
  while (wanted !== undefined && session === currentSession()) {
    const next: boolean = wanted;
    wanted = undefined;
    try {
      if (!(await actions().updateUserSetting(SETTINGS_DAILY_MATCH, next))) break; // the session has ended
      known = turned(next);
    } catch (failure) {
      if (session !== currentSession()) break;
      wanted = undefined;
      show(known);
      QVErrorTracker.notify(failure);
      void QVAlerts.showAlert(strings.errors.settings, strings.labels.tryAgain);
    }
    await readBack();
    if (wanted !== undefined) show(turned(wanted));
  }
  wanted = undefined;
  isSaving = false;
}
