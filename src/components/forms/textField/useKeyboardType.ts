import type { RefObject } from 'react';
import type { KeyboardTypeOptions, TextInputInstance } from 'react-native';

/** Phones use the keyboard type as it is. Only browsers need a workaround. */
export const useKeyboardType = (
  _input: RefObject<TextInputInstance | null>,
  keyboardType?: KeyboardTypeOptions,
): KeyboardTypeOptions | undefined => keyboardType;
