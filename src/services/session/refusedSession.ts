import { explain } from '@/lib/failures';
import { QVAlerts } from '@/platform/dialogs/QVAlerts';
import { strings } from '@/resources/strings';
import { currentSession } from '@/store/session';
import { member } from './appStore';
import { logOut } from './logOut';

/** The session whose end is known to the member: they were told, or are leaving. */
let known: number | undefined;

/** The back end lets the member in no longer. They are told once, however many requests it refuses, and whatever else shows. */
export async function endRefusedSession(failure: unknown): Promise<void> {
  if (member().isLoggedIn && known !== currentSession()) {
    known = currentSession();
    const title = strings.errors.general;
    QVAlerts.whenFree(() => void QVAlerts.showAlert(title, explain(failure)));
  }
  await logOut({ forgetPushToken: true });
}

/** The member is leaving: there is nothing to tell them. Gives back what to call when they stay after all. */
export function expectEnd(): () => void {
  known = currentSession();
  return () => {
    known = undefined;
  };
}
