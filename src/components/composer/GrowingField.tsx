import { useImperativeHandle, useLayoutEffect, useRef } from 'react';
import { AppState, TextInput, type TextInputInstance } from 'react-native';
import { KeyboardController } from 'react-native-keyboard-controller';
import { openModalCount } from '@/platform/Modal';
import { useStyleVariables, useTheme } from '@/resources/createStyles';
import { isAndroid } from '@/resources/device';
import { useGrowingFieldStyles } from './fieldStyles';
import { getPlainText, type GrowingFieldProps } from './fieldTypes';

/** By then, a menu has closed and Android has given the focus back to the app's window. */
const WINDOW_FOCUS_TIMEOUT_MS = 1000;

/** Calls the function as soon as the app's window has the focus. */
function onWindowFocus(callback: () => void): void {
  const subscription = AppState.addEventListener('focus', () => {
    subscription.remove();
    callback();
  });
  setTimeout(() => subscription.remove(), WINDOW_FOCUS_TIMEOUT_MS);
}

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
      const openKeyboard = () => KeyboardController.setFocusTo('current');
      if (isAndroid && input.current?.isFocused()) openKeyboard();
      else input.current?.focus();
      // The window of a menu that is closing still has the focus. Until then, Android opens no keyboard for the field.
      if (isAndroid && openModalCount.get() > 0) onWindowFocus(openKeyboard);
    },
  }));

  const value = getPlainText(text);
  const hasHighlights = typeof text !== 'string' && text.some((run) => typeof run !== 'string');
  /** What the member has typed since the last render. It differs from `value` if the app has changed it. */
  const typedText = useRef<string>(undefined);
  useLayoutEffect(() => {
    const typed = typedText.current;
    typedText.current = undefined;
    if (!isAndroid || cursor === undefined || typed === undefined || typed === value) return;
    // A `value` is already in the field now. Highlighted text follows later, and moves the cursor by the difference in length.
    const position = hasHighlights ? cursor - (value.length - typed.length) : cursor;
    input.current?.setSelection(position, position);
  });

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
        typedText.current = newText;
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
