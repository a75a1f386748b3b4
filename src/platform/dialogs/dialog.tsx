import { Alert } from 'react-native';
import { isIPhone } from '@/resources/device';
import { isAlertClosedTooSoon, noteChange } from '../browser/secondPress';
import type { DialogButton } from './dialogTypes';

export type { DialogButton };

/** An iPhone reports the tapped button only after the alert has faded out. */
const REPORT_DELAY_MS = isIPhone ? 300 : 0;

/** Only its buttons close it. Screens ask through `QVAlerts`, which shows one at a time. */
export function showDialog(title: string, message: string, buttons: DialogButton[]): void {
  // Android takes a dialog away with the page it stands on, after a change of the type size for
  // example: that counts as thinking better of it.
  const onDismiss = () =>
    (buttons.find(({ style }) => style === 'cancel') ?? buttons[0])?.onPress?.();
  const guardedButtons = buttons.map((button) => ({
    ...button,
    onPress() {
      if (isAlertClosedTooSoon()) {
        showDialog(title, message, buttons); // nobody could read it
        return;
      }
      noteChange(Date.now() - REPORT_DELAY_MS);
      button.onPress?.();
    },
  }));
  noteChange(Date.now() + REPORT_DELAY_MS);
  Alert.alert(title, message, guardedButtons, { cancelable: false, onDismiss });
}

/** Draws the dialogs where the system has none. */
export const DialogHost = () => null;
