import { useEffect, type RefObject } from 'react';
import type { KeyboardTypeOptions, TextInputInstance } from 'react-native';

/**
 * Browsers trim the text of e-mail fields before a form can read it. So the field stays a text field, and this only makes
 * it open the keyboard for e-mail addresses.
 */
export function useKeyboardType(
  input: RefObject<TextInputInstance | null>,
  keyboardType?: KeyboardTypeOptions,
): KeyboardTypeOptions | undefined {
  const isEmail = keyboardType === 'email-address';
  useEffect(() => {
    const element: unknown = input.current;
    if (isEmail && element instanceof HTMLElement) element.setAttribute('inputmode', 'email');
  }, [input, isEmail]);
  return isEmail ? undefined : keyboardType;
}
