import { explainFailure } from '@/lib/failures';
import { QVAlerts } from '@/platform/dialogs/QVAlerts';
import { strings } from '@/resources/strings';
import { currentSession } from '@/store/session';
import { member } from './appStore';
import { logOut } from './logOut';

/** The session for which no alert is needed: the member has already seen one, or is logging out. */
let silentSession: number | undefined;

/** Ends a session that the back end has rejected. Shows only one alert, however many requests were rejected. */
export async function endRejectedSession(failure: unknown): Promise<void> {
  if (member().isLoggedIn && silentSession !== currentSession()) {
    silentSession = currentSession();
    const title = strings.errors.general;
    QVAlerts.whenFree(() => void QVAlerts.showAlert(title, explainFailure(failure)));
  }
  await logOut({ forgetTokenInAnalytics: true });
}

/** Suppresses the alert about a rejected session while the member logs out. Returns a function that allows the alert again. */
export function suppressRejectionAlert(): () => void {
  silentSession = currentSession();
  return () => {
    silentSession = undefined;
  };
}
