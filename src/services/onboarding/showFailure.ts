import { explainFailure } from '@/lib/failures';
import { QVAlerts } from '@/platform/dialogs/QVAlerts';
import { strings } from '@/resources/strings';
import { AttemptCancelledError } from '@/store/signInAttempt';

/** Lets the page's loading overlay close first. */
const OVERLAY_DELAY_MS = 200;

type Options = {
  delay?: number;
  /** Called when the alert is closed with its only button. Ignored if there is a `choice`. */
  onPress?: () => void;
  /** Text of the button that closes the alert. Ignored if there is a `choice`. */
  buttonText?: string;
  /** An additional button, next to the one that closes the alert. */
  choice?: { text: string; onPress: () => void };
};

/** Shows an alert with the reason of an error, unless the user has left the page. */
export function showFailure(
  title: string,
  failure: unknown,
  { delay = OVERLAY_DELAY_MS, onPress, buttonText, choice }: Options = {},
): void {
  if (failure instanceof AttemptCancelledError) return;
  const message = explainFailure(failure);
  const { ok } = strings.labels;
  setTimeout(() => {
    if (choice) QVAlerts.showAlertWithCancel(title, message, choice.onPress, choice.text, ok);
    else void QVAlerts.showAlert(title, message, onPress, buttonText);
  }, delay);
}
