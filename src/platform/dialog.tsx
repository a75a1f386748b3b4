import { Alert } from 'react-native';
import type { DialogButton } from './dialogTypes';

export type { DialogButton };

/** Only its buttons close it. Screens ask through `QVAlerts`, which shows one at a time. */
export function showDialog(title: string, message: string, buttons: DialogButton[]): void {
  Alert.alert(title, message, buttons, { cancelable: false });
}

/** Draws the dialogs where the system has none. */
export const DialogHost = () => null;
