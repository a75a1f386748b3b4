import { Keyboard, Platform } from 'react-native';
import { pause } from './pause';

/**
 * `keyboardDismissMode` for lists beside a field. In browsers `on-drag` would blur the field on every scroll event, also when
 * the list scrolls by itself because the keyboard opened.
 */
export const dismissOnDrag = Platform.OS === 'web' ? 'none' : 'on-drag';

/** Resolves once the keyboard has had the time to begin leaving. */
export async function dismissKeyBoard(): Promise<void> {
  Keyboard.dismiss();
  await pause(50);
}
