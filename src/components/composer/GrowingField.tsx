import { useImperativeHandle, useLayoutEffect, useRef } from 'react';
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
  cursor,
  onChangeText,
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

  const value = getPlainText(text);
  const hasHighlights = typeof text !== 'string' && text.some((run) => typeof run !== 'string');
  /** The text that the member sees and edits. It differs from `value` if the app has changed what they typed. */
  const nativeText = useRef(value);
  useLayoutEffect(() => {
    const lengthChange = value.length - nativeText.current.length;
    if (nativeText.current === value) return;
    nativeText.current = value;
    if (!isAndroid || cursor === undefined) return;
    // A `value` is already in the field now. Highlighted text follows later, and moves the cursor by the difference in length.
    const position = hasHighlights ? cursor - lengthChange : cursor;
    input.current?.setSelection(position, position);
  }, [value, hasHighlights, cursor]);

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
      onChangeText={(newText) => {
        nativeText.current = newText;
        onChangeText?.(newText);
      }}
      ref={input}
      placeholder={placeholder}
      style={[styles.text, styles.padding, { maxHeight, minHeight }, style]}
      // Highlighted parts can only be rendered as children. React Native doesn't accept `value` then.
      {...(!hasHighlights && { value })}
    >
      {hasHighlights ? text : undefined}
    </TextInput>
  );
}
