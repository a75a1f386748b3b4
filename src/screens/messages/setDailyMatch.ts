import { QVAlerts } from '@/platform/dialogs/QVAlerts';
import { constants } from '@/resources/constants';
import { strings } from '@/resources/strings';
import { QVErrorTracker } from '@/services/analytics/QVErrorTracker';
import { actions, member } from '@/services/session/appStore';
import { currentSession } from '@/store/session';

interface MatchSettings {
  dailyMatch: boolean;
  matchPaused: boolean | undefined;
}

const { SETTINGS_DAILY_MATCH } = constants;

function updateStore({ dailyMatch, matchPaused }: MatchSettings): void {
  void actions().setUserSetting(SETTINGS_DAILY_MATCH, dailyMatch);
  void actions().setUserProfile({ matchPaused });
}
const toSettings = (isOn: boolean): MatchSettings => ({ dailyMatch: isOn, matchPaused: !isOn });

async function refetchSettings(): Promise<void> {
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

/** The pending requests of a session. `unsentChoice` is the member's latest choice, until its request starts. */
let currentSave: { session: number; unsentChoice?: boolean } | undefined;

/**
 * Turns the daily match on or off. The store is updated immediately, and reset if the request fails. Requests are sent
 * one after the other, so that the last tap wins.
 */
export async function setDailyMatch(isOn: boolean): Promise<void> {
  const { settings, matchPaused } = member();
  let confirmedSettings: MatchSettings = { dailyMatch: settings.dailyMatch, matchPaused };
  const session = currentSession();
  updateStore(toSettings(isOn));
  if (currentSave?.session === session) {
    currentSave.unsentChoice = isOn;
    return;
  }
  const ownSave: typeof currentSave = { session, unsentChoice: isOn };
  currentSave = ownSave;
  while (ownSave.unsentChoice !== undefined && session === currentSession()) {
    const choice: boolean = ownSave.unsentChoice;
    ownSave.unsentChoice = undefined;
    try {
      if (!(await actions().updateUserSetting(SETTINGS_DAILY_MATCH, choice))) break; // the session has ended
      confirmedSettings = toSettings(choice);
    } catch (failure) {
      if (session !== currentSession()) break;
      ownSave.unsentChoice = undefined; // if the member has tapped again during the request, that choice is dropped as well
      updateStore(confirmedSettings);
      QVErrorTracker.notify(failure);
      void QVAlerts.showAlert(strings.errors.settings, strings.labels.tryAgain);
    }
    await refetchSettings();
    // If the member has tapped again meanwhile, the refetched settings have replaced that choice in the store.
    if (ownSave.unsentChoice !== undefined) updateStore(toSettings(ownSave.unsentChoice));
  }
  if (currentSave === ownSave) currentSave = undefined;
}
