import { currentSession } from '@/lib/session';
import { QVAlerts } from '@/platform/dialogs/QVAlerts';
import { strings } from '@/resources/strings';

/** The page's overlay is gone by then. */
const DELAY = 200;

/**
 * Nobody may go away believing that the team has been told, so this waits its turn if another alert is open. Who has gone on to
 * another page is told what it was `about`.
 */
export function sayNotSent(title: string, about: string, isInFront: () => boolean): void {
  const session = currentSession();
  const show = () => {
    if (session !== currentSession()) return;
    if (isInFront()) void QVAlerts.showAlert(title, strings.labels.tryAgain);
    else void QVAlerts.showAlert(about, title);
  };
  setTimeout(() => QVAlerts.whenFree(show), DELAY);
}
