import { useEffect, type RefObject } from 'react';
import type { KeyboardTypeOptions, TextInput } from 'react-native';

/**
 * An e-mail field of the browser's own kind drops the blanks around its text before a form can see
 * them. This one only gets the keyboard.
 */
export function useKeyboardType(
  input: RefObject<TextInput | null>,
  keyboardType?: KeyboardTypeOptions,
): KeyboardTypeOptions | undefined {
  const isEmail = keyboardType === 'email-address';
  useEffect(() => {
    const element: unknown = input.current;
    if (isEmail && element instanceof HTMLElement) element.setAttribute('inputmode', 'email');
  }, [input, isEmail]);
  return isEmail ? undefined : keyboardType;
}
