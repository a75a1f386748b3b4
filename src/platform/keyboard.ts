import { Keyboard } from 'react-native';

/** Resolves once the keyboard has had the time to begin leaving. */
export async function dismissKeyBoard(): Promise<void> {
  Keyboard.dismiss();
  await new Promise((resolve) => setTimeout(resolve, 50));
}
