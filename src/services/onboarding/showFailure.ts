import { explain } from '@/lib/failures';
import { QVAlerts } from '@/platform/dialogs/QVAlerts';
import { strings } from '@/resources/strings';
import { AttemptOver } from '@/store/attempt';

/** Long enough for the overlay of a page to be gone. */
const DELAY = 200;

type Options = {
  delay?: number;
  onPress?: () => void;
  buttonText?: string;
  /** Another way on, beside the button that closes the alert. */
  choice?: { text: string; onPress: () => void };
};

/** Says why something didn't work, as soon as the page is free again. Whoever has left it needn't know. */
export function showFailure(
  title: string,
  failure: unknown,
  { delay = DELAY, onPress, buttonText, choice }: Options = {},
): void {
  if (failure instanceof AttemptOver) return;
  const message = explain(failure);
  const { ok } = strings.labels;
  setTimeout(() => {
    if (choice) QVAlerts.showAlertWithCancel(title, message, choice.onPress, choice.text, ok);
    else void QVAlerts.showAlert(title, message, onPress, buttonText);
  }, delay);
}
