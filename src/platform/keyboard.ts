import { Keyboard } from 'react-native';
import { pause } from './pause';

/** Resolves once the keyboard has had the time to begin leaving. */
export async function dismissKeyBoard(): Promise<void> {
  Keyboard.dismiss();
  await pause(50);
}
