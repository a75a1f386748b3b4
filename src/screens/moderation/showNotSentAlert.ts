import { currentSession } from '@/lib/session';
import { QVAlerts } from '@/platform/dialogs/QVAlerts';
import { strings } from '@/resources/strings';

/** Alerts can't open before the page's loading overlay has closed. */
const ALERT_DELAY_MS = 200;

/**
 * Tells the member that a report wasn't sent. If another alert is open, waits until it is closed, so that the member can't miss this
 * one. If they have left the page, the title is `titleWithContext`, which says which report failed.
 */
export function showNotSentAlert(
  title: string,
  titleWithContext: string,
  isFocused: () => boolean,
): void {
  const session = currentSession();
  const show = () => {
    if (session !== currentSession()) return;
    if (isFocused()) void QVAlerts.showAlert(title, strings.labels.tryAgain);
    else void QVAlerts.showAlert(titleWithContext, title);
  };
  setTimeout(() => QVAlerts.whenFree(show), ALERT_DELAY_MS);
}
