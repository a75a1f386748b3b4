import { Alert, AppState } from 'react-native';
import { isIPhone } from '@/resources/device';
import { isAlertClosedByDoublePress, ignoreDoublePress } from '../browser/doublePress';
import { countOpenModal } from '../Modal';
import type { DialogButton } from './dialogTypes';

export type { DialogButton };

/** iOS calls `onPress` only after the alert has faded out. */
const ON_PRESS_DELAY_MS = isIPhone ? 300 : 0;

/** Phones never show an alert that is requested while the app is in the background. */
function runWhenActive(show: () => void): void {
  if (AppState.currentState === 'active') {
    show();
    return;
  }
  const subscription = AppState.addEventListener('change', (state) => {
    if (state !== 'active') return;
    subscription.remove();
    show();
  });
}

/** Shows a dialog that only its buttons can close. Use `QVAlerts` instead, which shows one at a time. */
export function showDialog(title: string, message: string, buttons: DialogButton[]): void {
  const onClose = countOpenModal();
  // Android dismisses a dialog when it recreates the screen, for example after a font size change. That counts as cancelling.
  const onDismiss = () => {
    onClose();
    (buttons.find(({ style }) => style === 'cancel') ?? buttons[0])?.onPress?.();
  };
  const guardedButtons = buttons.map((button) => ({
    ...button,
    onPress() {
      onClose();
      if (isAlertClosedByDoublePress(Date.now() - ON_PRESS_DELAY_MS)) {
        showDialog(title, message, buttons); // the member can't have read it yet
        return;
      }
      ignoreDoublePress();
      button.onPress?.();
    },
  }));
  runWhenActive(() =>
    Alert.alert(title, message, guardedButtons, { cancelable: false, onDismiss }),
  );
}

/** Only needed in browsers: phones render the dialogs themselves. */
export const DialogHost = () => null;
