import { Alert } from 'react-native';
import type { DialogButton } from './dialogTypes';

export type { DialogButton };

/** Only its buttons close it. Screens ask through `QVAlerts`, which shows one at a time. */
export function showDialog(title: string, message: string, buttons: DialogButton[]): void {
  // Android takes a dialog away with the page it stands on, after a change of the type size for
  // example: that counts as thinking better of it.
  const onDismiss = () =>
    (buttons.find(({ style }) => style === 'cancel') ?? buttons[0])?.onPress?.();
  Alert.alert(title, message, buttons, { cancelable: false, onDismiss });
}

/** Draws the dialogs where the system has none. */
export const DialogHost = () => null;
