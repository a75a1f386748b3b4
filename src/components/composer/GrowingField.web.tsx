import { useImperativeHandle, useLayoutEffect, useRef, useState } from 'react';
import { StyleSheet, TextInput, View, type TextStyle, type TextInputInstance } from 'react-native';
import { QVText } from '@/components/QVText';
import { useStyleVariables } from '@/resources/createStyles';
import { useGrowingFieldStyles } from './fieldStyles';
import { getPlainText, type GrowingFieldProps } from './fieldTypes';

/** Styles that only browsers support. */
const browserStyles = {
  outlineStyle: 'solid',
  outlineWidth: 0,
  scrollbarWidth: 'none',
  resize: 'none',
} as TextStyle;

/**
 * Multiline text field that grows with its text. In browsers, a text field doesn't grow and has a single text style, so there
 * is a copy of the text behind the field. The copy determines the height. If parts of the text are highlighted, the copy is
 * visible instead of the field's own text.
 */
export function GrowingField({
  ref,
  text,
  placeholder,
  maxHeight,
  minHeight,
  style,
  onChangeText,
  onSelectionChange,
  ...inputProps
}: GrowingFieldProps) {
  const styles = useGrowingFieldStyles();
  const { $defaultText, $feedHeaderSecondaryText } = useStyleVariables();
  const input = useRef<TextInputInstance>(null);
  const [scrollTop, setScrollTop] = useState(0);
  const getField = () => input.current as HTMLTextAreaElement | null;
  const value = getPlainText(text);

  // When the app sets a new value, browsers move the cursor to the end. These functions remember the text after the cursor,
  // and put the cursor back before it.
  const textAfterCursor = useRef('');
  const saveCursor = () => {
    const { value: currentValue = '', selectionEnd = 0 } = getField() ?? {};
    textAfterCursor.current = currentValue.slice(selectionEnd);
  };
  const restoreCursor = () => {
    const currentValue = getField()?.value ?? '';
    const lengthAfterCursor = currentValue.endsWith(textAfterCursor.current)
      ? textAfterCursor.current.length
      : 0;
    getField()?.setSelectionRange(
      currentValue.length - lengthAfterCursor,
      currentValue.length - lengthAfterCursor,
    );
  };
  const lastValue = useRef(value);
  useLayoutEffect(() => {
    if (lastValue.current === value) return; // typed by the member, so the cursor is already right
    lastValue.current = value;
    if (document.activeElement === getField()) restoreCursor();
  }, [value]);

  useImperativeHandle(ref, () => ({
    focus() {
      // A closing menu returns the focus to the button that opened it, so this runs afterwards.
      setTimeout(() => {
        if (document.activeElement === getField()) return;
        getField()?.focus();
        restoreCursor();
      });
    },
  }));

  const runs = value && typeof text !== 'string' ? text : [value || placeholder];
  const hasHighlights = runs.some((run) => typeof run !== 'string');
  return (
    <View style={[webStyles.frame, { maxHeight, minHeight }, style]}>
      <View aria-hidden style={[styles.padding, { transform: [{ translateY: -scrollTop }] }]}>
        <QVText style={[styles.text, !hasHighlights && webStyles.hidden]}>
          {runs.map((run, index) =>
            typeof run === 'string' ? (
              run
            ) : (
              <QVText key={run.key ?? index} style={styles.mention}>
                {run.props.children}
              </QVText>
            ),
          )}
          {'\u200b' /* gives an empty last line its height */}
        </QVText>
      </View>
      <TextInput
        multiline
        placeholderTextColor={$feedHeaderSecondaryText}
        aria-label={placeholder}
        {...inputProps}
        ref={input}
        placeholder={placeholder}
        value={value}
        onChangeText={(newText) => {
          saveCursor();
          lastValue.current = newText;
          onChangeText?.(newText);
        }}
        onSelectionChange={(event) => {
          saveCursor();
          onSelectionChange?.(event);
        }}
        onScroll={() => setScrollTop(getField()?.scrollTop ?? 0)}
        style={[
          StyleSheet.absoluteFill,
          styles.text,
          styles.padding,
          browserStyles,
          hasHighlights && ({ color: 'transparent', caretColor: $defaultText } as TextStyle),
        ]}
      />
    </View>
  );
}

const webStyles = StyleSheet.create({
  frame: { overflow: 'hidden' },
  hidden: { visibility: 'hidden' } as TextStyle,
});
