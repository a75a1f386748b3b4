import { useImperativeHandle, useLayoutEffect, useRef, useState } from 'react';
import { StyleSheet, TextInput, View, type TextStyle } from 'react-native';
import { QVText } from '@/components/QVText';
import { useStyleVariables } from '@/resources/createStyles';
import { useFieldStyles } from './fieldStyles';
import { plainTextOf, type GrowingFieldProps } from './fieldTypes';

/** What only browsers know of a field. */
const bare = {
  outlineStyle: 'solid',
  outlineWidth: 0,
  scrollbarWidth: 'none',
  resize: 'none',
} as TextStyle;

/**
 * A browser's field has one style for all of its text and keeps its height. So the text stands behind it once more: that
 * copy gives the height, and shows the text when some of it is styled.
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
  const styles = useFieldStyles();
  const { $defaultText, $feedHeaderSecondaryText } = useStyleVariables();
  const input = useRef<TextInput>(null);
  const [scrolled, setScrolled] = useState(0);
  const field = () => input.current as HTMLTextAreaElement | null;
  const value = plainTextOf(text);

  // A text that is set leaves the cursor at its end. On phones it stays before what followed it.
  const following = useRef('');
  const noteCursor = () => {
    const { value: shown = '', selectionEnd = 0 } = field() ?? {};
    following.current = shown.slice(selectionEnd);
  };
  const placeCursor = () => {
    const shown = field()?.value ?? '';
    const after = shown.endsWith(following.current) ? following.current.length : 0;
    field()?.setSelectionRange(shown.length - after, shown.length - after);
  };
  const typed = useRef(value);
  useLayoutEffect(() => {
    if (typed.current === value) return;
    typed.current = value;
    if (document.activeElement === field()) placeCursor();
  }, [value]);

  useImperativeHandle(ref, () => ({
    focus() {
      // A menu that closes gives the focus back to where it came from.
      setTimeout(() => {
        if (document.activeElement === field()) return;
        field()?.focus();
        placeCursor();
      });
    },
  }));

  const runs = value && typeof text !== 'string' ? text : [value || placeholder];
  const isStyled = runs.some((run) => typeof run !== 'string');
  return (
    <View style={[webStyles.frame, { maxHeight, minHeight }, style]}>
      <View aria-hidden style={[styles.padding, { transform: [{ translateY: -scrolled }] }]}>
        <QVText style={[styles.text, !isStyled && webStyles.hidden]}>
          {runs.map((run, place) =>
            typeof run === 'string' ? (
              run
            ) : (
              <QVText key={run.key ?? place} style={styles.mention}>
                {run.props.children}
              </QVText>
            ),
          )}
          {'\u200b' /* or an empty last line has no height */}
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
        onChangeText={(changed) => {
          noteCursor();
          typed.current = changed;
          onChangeText?.(changed);
        }}
        onSelectionChange={(event) => {
          noteCursor();
          onSelectionChange?.(event);
        }}
        onScroll={() => setScrolled(field()?.scrollTop ?? 0)}
        style={[
          StyleSheet.absoluteFill,
          styles.text,
          styles.padding,
          bare,
          isStyled && ({ color: 'transparent', caretColor: $defaultText } as TextStyle),
        ]}
      />
    </View>
  );
}

const webStyles = StyleSheet.create({
  frame: { overflow: 'hidden' },
  hidden: { visibility: 'hidden' } as TextStyle,
});
