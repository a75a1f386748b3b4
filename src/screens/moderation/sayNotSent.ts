import { QVAlerts } from '@/platform/dialogs/QVAlerts';
import { strings } from '@/resources/strings';

/** The page's overlay is gone by then. */
const DELAY = 200;

/** Nobody may go away believing that the team has been told, so this waits its turn if another alert is open. */
export function sayNotSent(title: string): void {
  const show = () => void QVAlerts.showAlert(title, strings.labels.tryAgain);
  setTimeout(() => QVAlerts.whenFree(show), DELAY);
}
