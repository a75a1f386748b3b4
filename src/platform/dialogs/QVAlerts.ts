import { formatString, strings } from '@/resources/strings';
import { observable, useObservable } from '@/platform/observable';
import { showDialog, type DialogButton } from './dialog';
import { showToast } from './toast';

type Callback = (() => void) | null;

const isOpen = observable(false);
/** Whether an alert shows: what it says needn't stand on the page below as well. */
export const useIsAlertOpen = () => useObservable(isOpen);

const waiting: (() => void)[] = [];

/** A button that closes its alert for good. */
const closing = (
  text: string,
  onPress?: Callback,
  style: DialogButton['style'] = 'default',
): DialogButton => ({
  text,
  style,
  onPress: () => {
    isOpen.set(false);
    onPress?.();
    while (!isOpen.get() && waiting.length > 0) waiting.shift()?.(); // some no longer have anything to show
  },
});

/** Shows the alert unless another one is open. Answers whether it shows. */
function show(title: string, message: string, buttons: DialogButton[]): boolean {
  if (isOpen.get()) return false;
  isOpen.set(true);
  showDialog(title, message, buttons);
  return true;
}

/** Two dialogs, one after the other, that count as one alert. */
function confirmTwice(
  first: { title: string; message: string; button: string },
  second: string,
  onConfirm?: Callback,
): boolean {
  const ask = () =>
    showDialog(second, '', [
      closing(strings.labels.no, null, 'cancel'),
      closing(strings.labels.sure, onConfirm, 'destructive'),
    ]);
  return show(first.title, first.message, [
    closing(strings.labels.cancel, null, 'cancel'),
    { text: first.button, style: 'destructive', onPress: ask },
  ]);
}

/**
 * The app's alerts. One shows at a time: a second one is dropped and its callbacks are never called.
 * Every operation answers whether its alert shows, so that nothing waits for a button nobody sees.
 */
export const QVAlerts = {
  TOAST_BOTTOM: -100,

  /** Resolves when the button was pressed (true), or at once when another alert is open (false). */
  showAlert: (
    title: string,
    message: string,
    onPress?: Callback,
    buttonText: string = strings.labels.ok,
  ): Promise<boolean> =>
    new Promise((resolve) => {
      const pressed = () => {
        onPress?.();
        resolve(true);
      };
      if (!show(title, message, [closing(buttonText, pressed)])) resolve(false);
    }),

  showAlertWithCancel: (
    title: string,
    message: string,
    onConfirm?: Callback,
    confirmText: string = strings.labels.view,
    cancelText: string = strings.labels.cancel,
    onCancel?: Callback,
  ): boolean =>
    show(title, message, [
      closing(cancelText, onCancel, 'cancel'),
      closing(confirmText, onConfirm),
    ]),

  showDestructiveAlertWithCancel: (
    title: string,
    message: string,
    destructiveText: string = strings.labels.delete,
    onConfirm?: Callback,
    cancelText: string = strings.labels.cancel,
  ): boolean =>
    show(title, message, [
      closing(cancelText, null, 'cancel'),
      closing(destructiveText, onConfirm, 'destructive'),
    ]),

  showAlertWithRetry: (
    title: string = strings.errors.general,
    message = '',
    onRetry?: Callback,
    onCancel?: Callback,
  ): boolean =>
    show(title, message, [
      closing(strings.labels.cancel, onCancel, 'cancel'),
      closing(strings.labels.retry, onRetry),
    ]),

  showReportAlert: (name: string, onConfirm?: Callback): boolean =>
    confirmTwice(
      {
        title: `Report ${name}`,
        message: strings.alerts.reportMessage,
        button: strings.labels.report,
      },
      `${strings.alerts.reportTitle} ${name}?`,
      onConfirm,
    ),

  showBlockAlert: (name: string, onConfirm?: Callback): boolean =>
    confirmTwice(
      {
        title: `Block ${name}`,
        message: strings.alerts.blockMessage,
        button: formatString(strings.labels.blockMember, name),
      },
      `${strings.alerts.blockTitle} ${name}?`,
      onConfirm,
    ),

  /** Tells what has already happened, so it shows whether or not an alert is open. */
  showBlockSuccess: (name: string, onDone?: () => void): void =>
    showDialog(strings.labels.success, formatString(strings.block.successMessage, name), [
      { text: strings.labels.gotIt, onPress: onDone },
    ]),

  showNewMatchAlert: (title: string, message: string, onView?: Callback): boolean =>
    QVAlerts.showAlertWithCancel(title, message, onView),

  showInactivityMatchAlert: (title: string, message: string, onYes?: Callback): boolean =>
    QVAlerts.showAlertWithCancel(title, message, onYes, strings.labels.yes, strings.labels.no),

  showConnectionAlert: (onRetry?: Callback): Promise<boolean> => {
    const { errors } = strings;
    const [title, message] =
      Math.random() < 0.5
        ? [errors.networkIssueTitle1, errors.networkIssueMessage1]
        : [errors.networkIssueTitle2, errors.networkIssueMessage2];
    return QVAlerts.showAlert(title, message, onRetry, errors.tryAgain);
  },

  /**
   * For an alert whose button carries the next step of the session: shows it now, or as soon as the
   * open one has closed.
   */
  whenFree: (showIt: () => void): void => {
    if (!isOpen.get()) showIt();
    else waiting.push(showIt);
  },

  /** Shows whether or not an alert is open. */
  showToast: (message: string, position = -100): void => showToast(message, position),
};
