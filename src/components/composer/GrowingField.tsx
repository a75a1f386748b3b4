import { useImperativeHandle, useRef } from 'react';
import { TextInput, type TextInputInstance } from 'react-native';
import { KeyboardController } from 'react-native-keyboard-controller';
import { useStyleVariables, useTheme } from '@/resources/createStyles';
import { isAndroid } from '@/resources/device';
import { useGrowingFieldStyles } from './fieldStyles';
import { getPlainText, type GrowingFieldProps } from './fieldTypes';

/** Multiline text field that grows with its text. Parts of the text can be highlighted, such as mentions. */
export function GrowingField({
  ref,
  text,
  placeholder,
  maxHeight,
  minHeight,
  style,
  ...inputProps
}: GrowingFieldProps) {
  const styles = useGrowingFieldStyles();
  const { $feedHeaderSecondaryText, $primary } = useStyleVariables();
  const theme = useTheme();
  const input = useRef<TextInputInstance>(null);
  useImperativeHandle(ref, () => ({
    focus() {
      // After Android's Back button has closed the keyboard, the field still has the focus, so `focus` would do nothing.
      if (isAndroid && input.current?.isFocused()) KeyboardController.setFocusTo('current');
      else input.current?.focus();
    },
  }));

  const hasHighlights = typeof text !== 'string' && text.some((run) => typeof run !== 'string');
  return (
    <TextInput
      multiline
      underlineColorAndroid="transparent"
      textAlignVertical="top"
      keyboardAppearance={theme}
      selectionColor={$primary}
      placeholderTextColor={$feedHeaderSecondaryText}
      aria-label={placeholder}
      {...inputProps}
      ref={input}
      placeholder={placeholder}
      style={[styles.text, styles.padding, { maxHeight, minHeight }, style]}
      // Highlighted parts can only be rendered as children. React Native doesn't accept `value` then.
      {...(!hasHighlights && { value: getPlainText(text) })}
    >
      {hasHighlights ? text : undefined}
    </TextInput>
  );
}
