import type { RefObject } from 'react';
import type { KeyboardTypeOptions, TextInput } from 'react-native';

export const useKeyboardType = (
  _input: RefObject<TextInput | null>,
  keyboardType?: KeyboardTypeOptions,
): KeyboardTypeOptions | undefined => keyboardType;
