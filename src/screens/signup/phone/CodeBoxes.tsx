/*
 * Spreads a texted code over one input per digit and moves the focus along as digits arrive. The
 * parent owns the digits: a box only reports its raw new text with its index, and the parent
 * decides how to distribute it. The parent can also move or remove the focus through the ref
 * handle.
 */
import { useImperativeHandle, useRef, useState, type Ref } from 'react';
import { TextInput, View, type TextInputInstance } from 'react-native';
import { fieldKinds } from '@/components/forms/textField/fieldKinds';
import { createStyles, useStyleVariables, useTheme } from '@/resources/createStyles';
import { isIOS } from '@/resources/device';
import { qvTestID } from '@/resources/qvTestID';
import { testIds } from '@/resources/testIds';
import { createKeyCollector } from './createKeyCollector';
import { CODE_LENGTH, type CodeDigits } from './textedCode';

export type CodeBoxesHandle = {
  /**
   * Does nothing for an index that has no box.
   */
  focus: (index: number) => void;
  blur: () => void;
};

type Props = {
  ref?: Ref<CodeBoxesHandle>;
  digits: CodeDigits;
  hasError: boolean;
  isEditable: boolean;
  /** Receives the new text of a box. It has several digits after pasting or autofill. */
  onChangeText: (index: number, text: string) => void;
};

/**
 * Matched to the boxes by position, so a longer code needs more entries here.
 */
const boxTestIds = [
  testIds.PHONE_CODE_INPUT_1,
  testIds.PHONE_CODE_INPUT_2,
  testIds.PHONE_CODE_INPUT_3,
  testIds.PHONE_CODE_INPUT_4,
  testIds.PHONE_CODE_INPUT_5,
  testIds.PHONE_CODE_INPUT_6,
];

/** Input for a texted code, with one box per digit. */
export function CodeBoxes({ ref, digits, hasError, isEditable, onChangeText }: Props) {
  const styles = useStyles();
  const theme = useTheme();
  const { $primary } = useStyleVariables();
  const boxes = useRef<(TextInputInstance | null)[]>([]);
  // Kept in a ref because the collector has to remember keys from one press to the next, across
  // renders.
  const collectAutofilledCode = useRef(createKeyCollector());
  const [focusedIndex, setFocusedIndex] = useState<number>();

  useImperativeHandle(ref, () => ({
    focus: (index) => boxes.current[index]?.focus(),
    blur: () => boxes.current.forEach((box) => box?.blur()),
  }));

  const handleChange = (index: number, text: string) => {
    // Counts digits only, so a pasted "12-34" counts as 4. Typing 7 into a box that holds 4 gives
    // "47", which counts as 1 and moves the focus one box on instead of two.
    const digitCount = text.replace(/\D/g, '').length;
    // Two digits in a box that had one: the new digit replaces the old one.
    const filledCount = digitCount === 2 && digits[index] ? 1 : digitCount;
    // Stops at the last box, and stays put when a digit was deleted, as the count is 0 then.
    if (filledCount > 0) boxes.current[Math.min(index + filledCount, CODE_LENGTH - 1)]?.focus();
    onChangeText(index, text); // last, because a complete code removes the focus
  };
  const onKeyPress = (index: number, key: string) => {
    // A filled box just loses its digit; only in an empty one does Backspace step back. The first
    // box has no predecessor, so nothing happens there.
    if (key === 'Backspace' && !digits[index]) boxes.current[index - 1]?.focus();
    const code = isIOS && collectAutofilledCode.current(index, key);
    // Reported for box 0, as if the whole code had been pasted there.
    if (code) onChangeText(0, code);
  };

  return (
    <View style={styles.row}>
      {digits.map((digit, index) => (
        <TextInput
          key={index}
          ref={(box) => {
            // React passes null when a box unmounts, which is why the boxes are read with optional
            // chaining.
            boxes.current[index] = box;
          }}
          {...fieldKinds.smsCode}
          aria-label={`Digit ${index + 1} of ${CODE_LENGTH}`}
          {...{ 'aria-invalid': hasError }} // missing in React Native's types
          value={digit}
          editable={isEditable}
          selectionColor={$primary}
          keyboardAppearance={theme}
          returnKeyType="next"
          maxFontSizeMultiplier={1.5}
          onFocus={() => setFocusedIndex(index)}
          onBlur={() => setFocusedIndex(undefined)}
          onChangeText={(text) => handleChange(index, text)}
          onKeyPress={({ nativeEvent }) => onKeyPress(index, nativeEvent.key)}
          style={[
            styles.box,
            digit ? styles.filled : null,
            index === focusedIndex && styles.focused,
            hasError && styles.wrong,
          ]}
          {...qvTestID(boxTestIds[index])}
        />
      ))}
    </View>
  );
}

const useStyles = createStyles({
  row: { flexDirection: 'row', gap: 12 },
  box: {
    flex: 1,
    minWidth: 0, // otherwise the default width of browser inputs pushes the last boxes out
    minHeight: 56,
    paddingVertical: 8,
    borderBottomWidth: 2,
    borderColor: '$borderGray',
    outlineStyle: 'solid',
    outlineWidth: 0, // the bottom border shows the focus
    fontFamily: '$fontPrimaryMedium',
    fontSize: 28,
    textAlign: 'center',
    color: '$defaultText',
  },
  filled: { borderColor: '$defaultText' },
  focused: { borderColor: '$primary', backgroundColor: '$grayLightBackground' },
  wrong: { borderColor: '$error', color: '$error' },
});
