import { Keyboard, Platform } from 'react-native';
import { pause } from './pause';

/**
 * `keyboardDismissMode` for lists next to a text field. In browsers, `on-drag` would blur the field on every scroll event, even
 * when the list scrolls by itself because the keyboard has opened.
 */
export const dismissOnDrag = Platform.OS === 'web' ? 'none' : 'on-drag';

/** Hides the keyboard. Resolves once its closing animation has had time to start. */
export async function dismissKeyBoard(): Promise<void> {
  Keyboard.dismiss();
  await pause(50);
}
