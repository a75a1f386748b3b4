import { useImperativeHandle, useRef, useState, type Ref } from 'react';
import { TextInput, View } from 'react-native';
import { fieldKinds } from '@/components/forms/textField/fieldKinds';
import { createStyles, useStyleVariables, useTheme } from '@/resources/createStyles';
import { isIOS } from '@/resources/device';
import { qvTestID } from '@/resources/qvTestID';
import { testIds } from '@/resources/testIds';
import { createKeyCollector } from './createKeyCollector';
import { CODE_LENGTH, type CodeDigits } from './textedCode';

export type CodeBoxesHandle = {
  /** Boxes count from 0. */
  focus: (position: number) => void;
  blur: () => void;
};

type Props = {
  ref?: Ref<CodeBoxesHandle>;
  digits: CodeDigits;
  hasError: boolean;
  isEditable: boolean;
  /** A box got this text. Several digits may come at once. */
  onChangeText: (position: number, text: string) => void;
};

const boxIds = [
  testIds.PHONE_CODE_INPUT_1,
  testIds.PHONE_CODE_INPUT_2,
  testIds.PHONE_CODE_INPUT_3,
  testIds.PHONE_CODE_INPUT_4,
  testIds.PHONE_CODE_INPUT_5,
  testIds.PHONE_CODE_INPUT_6,
];

/** One box for each digit of a texted code. */
export function CodeBoxes({ ref, digits, hasError, isEditable, onChangeText }: Props) {
  const styles = useStyles();
  const theme = useTheme();
  const { $primary } = useStyleVariables();
  const boxes = useRef<(TextInput | null)[]>([]);
  const collectKey = useRef(createKeyCollector());
  const [focused, setFocused] = useState<number>();

  useImperativeHandle(ref, () => ({
    focus: (position) => boxes.current[position]?.focus(),
    blur: () => boxes.current.forEach((box) => box?.blur()),
  }));

  const change = (position: number, text: string) => {
    const typed = text.replace(/\D/g, '').length;
    // A digit beside the one that was there has only replaced it.
    const filled = typed === 2 && digits[position] ? 1 : typed;
    if (filled > 0) boxes.current[Math.min(position + filled, CODE_LENGTH - 1)]?.focus();
    onChangeText(position, text); // last, as a whole code takes the focus away
  };
  const onKeyPress = (position: number, key: string) => {
    if (key === 'Backspace' && !digits[position]) boxes.current[position - 1]?.focus();
    const code = isIOS && collectKey.current(position, key);
    if (code) onChangeText(0, code);
  };

  return (
    <View style={styles.row}>
      {digits.map((digit, position) => (
        <TextInput
          key={position}
          ref={(box) => {
            boxes.current[position] = box;
          }}
          {...fieldKinds.textedCode}
          aria-label={`Digit ${position + 1} of ${CODE_LENGTH}`}
          {...{ 'aria-invalid': hasError }}
          value={digit}
          editable={isEditable}
          selectionColor={$primary}
          keyboardAppearance={theme}
          returnKeyType="next"
          maxFontSizeMultiplier={1.5}
          onFocus={() => setFocused(position)}
          onBlur={() => setFocused(undefined)}
          onChangeText={(text) => change(position, text)}
          onKeyPress={({ nativeEvent }) => onKeyPress(position, nativeEvent.key)}
          style={[
            styles.box,
            digit ? styles.filled : null,
            position === focused && styles.focused,
            hasError && styles.wrong,
          ]}
          {...qvTestID(boxIds[position])}
        />
      ))}
    </View>
  );
}

const useStyles = createStyles({
  row: { flexDirection: 'row', gap: 12 },
  box: {
    flex: 1,
    minWidth: 0, // or the browser's own width pushes the last ones out
    minHeight: 56,
    paddingVertical: 8,
    borderBottomWidth: 2,
    borderColor: '$borderGray',
    outlineStyle: 'solid',
    outlineWidth: 0, // the line below it shows the focus
    fontFamily: '$fontPrimaryMedium',
    fontSize: 28,
    textAlign: 'center',
    color: '$defaultText',
  },
  filled: { borderColor: '$defaultText' },
  focused: { borderColor: '$primary', backgroundColor: '$grayLightBackground' },
  wrong: { borderColor: '$error', color: '$error' },
});
