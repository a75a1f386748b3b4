import { formatString, strings } from '@/resources/strings';
import { observable, useObservable } from '@/platform/observable';
import { showDialog, type DialogButton } from './dialog';
import { showToast } from './toast';

type Callback = (() => void) | null;

const isOpen = observable(false);
/** Whether an alert is open. Pages use it to avoid showing the same message twice. */
export const useIsAlertOpen = () => useObservable(isOpen);

const queuedAlerts: (() => void)[] = [];

/** Button that closes its alert and shows the next queued one. */
const closingButton = (
  text: string,
  onPress?: Callback,
  style: DialogButton['style'] = 'default',
): DialogButton => ({
  text,
  style,
  onPress: () => {
    isOpen.set(false);
    onPress?.();
    // A queued function may find that its alert is no longer needed. Then the next one follows.
    while (!isOpen.get() && queuedAlerts.length > 0) queuedAlerts.shift()?.();
  },
});

/** Shows the alert unless another one is open. Returns whether it is shown. */
function show(title: string, message: string, buttons: DialogButton[]): boolean {
  if (isOpen.get()) return false;
  isOpen.set(true);
  showDialog(title, message, buttons);
  return true;
}

/** Shows two dialogs in a row that count as one alert. */
function showTwoStepAlert(
  first: { title: string; message: string; button: string },
  secondTitle: string,
  onConfirm?: Callback,
): boolean {
  const showSecond = () =>
    showDialog(secondTitle, '', [
      closingButton(strings.labels.no, null, 'cancel'),
      closingButton(strings.labels.sure, onConfirm, 'destructive'),
    ]);
  return show(first.title, first.message, [
    closingButton(strings.labels.cancel, null, 'cancel'),
    { text: first.button, style: 'destructive', onPress: showSecond },
  ]);
}

/**
 * The app's alerts. Only one is open at a time: a second one is dropped, and its callbacks are never called. The functions return
 * whether the alert is shown, so that callers don't wait for a button that never appears.
 */
export const QVAlerts = {
  TOAST_BOTTOM: -100, // 100 points above the bottom edge, see `showToast`

  /** Resolves with true once the button is tapped, or immediately with false if another alert is open. */
  showAlert: (
    title: string,
    message: string,
    onPress?: Callback,
    buttonText: string = strings.labels.ok,
  ): Promise<boolean> =>
    new Promise((resolve) => {
      const handlePress = () => {
        onPress?.();
        resolve(true);
      };
      if (!show(title, message, [closingButton(buttonText, handlePress)])) resolve(false);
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
      closingButton(cancelText, onCancel, 'cancel'),
      closingButton(confirmText, onConfirm),
    ]),

  showDestructiveAlertWithCancel: (
    title: string,
    message: string,
    destructiveText: string = strings.labels.delete,
    onConfirm?: Callback,
    cancelText: string = strings.labels.cancel,
  ): boolean =>
    show(title, message, [
      closingButton(cancelText, null, 'cancel'),
      closingButton(destructiveText, onConfirm, 'destructive'),
    ]),

  showAlertWithRetry: (
    title: string = strings.errors.general,
    message = '',
    onRetry?: Callback,
    onCancel?: Callback,
  ): boolean =>
    show(title, message, [
      closingButton(strings.labels.cancel, onCancel, 'cancel'),
      closingButton(strings.labels.retry, onRetry),
    ]),

  showReportAlert: (name: string, onConfirm?: Callback): boolean =>
    showTwoStepAlert(
      {
        title: `Report ${name}`,
        message: strings.alerts.reportMessage,
        button: strings.labels.report,
      },
      `${strings.alerts.reportTitle} ${name}?`,
      onConfirm,
    ),

  showBlockAlert: (name: string, onConfirm?: Callback): boolean =>
    showTwoStepAlert(
      {
        title: `Block ${name}`,
        message: strings.alerts.blockMessage,
        button: formatString(strings.labels.blockMember, name),
      },
      `${strings.alerts.blockTitle} ${name}?`,
      onConfirm,
    ),

  /** Confirms a finished action, so it is shown even if an alert is open. */
  showBlockSuccess: (name: string, onDone?: () => void): void =>
    showDialog(strings.labels.success, formatString(strings.block.successMessage, name), [
      { text: strings.labels.gotIt, onPress: onDone },
    ]),

  /** Not called by this app, but kept for its sister apps, which share this code. */
  showNewMatchAlert: (title: string, message: string, onView?: Callback): boolean =>
    QVAlerts.showAlertWithCancel(title, message, onView),

  /**
   * Asks a member who hasn't used the app for a while a yes-or-no question about a match. Not called by this app, but kept for its
   * sister apps.
   */
  showInactivityMatchAlert: (title: string, message: string, onYes?: Callback): boolean =>
    QVAlerts.showAlertWithCancel(title, message, onYes, strings.labels.yes, strings.labels.no),

  /** The title and the message are one of two variants, chosen at random. */
  showConnectionAlert: (onRetry?: Callback): Promise<boolean> => {
    const { errors } = strings;
    const [title, message] =
      Math.random() < 0.5
        ? [errors.networkIssueTitle1, errors.networkIssueMessage1]
        : [errors.networkIssueTitle2, errors.networkIssueMessage2];
    return QVAlerts.showAlert(title, message, onRetry, errors.tryAgain);
  },

  /** For alerts that must not be dropped. Calls `showAlert` now, or once the open alert has closed. */
  whenFree: (showAlert: () => void): void => {
    if (!isOpen.get()) showAlert();
    else queuedAlerts.push(showAlert);
  },

  /** Shown even if an alert is open. */
  showToast: (message: string, position = -100): void => showToast(message, position),
};
