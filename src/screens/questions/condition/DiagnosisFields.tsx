import { useEffect, useRef } from 'react';
import { TextInput, View, type TextInputProps } from 'react-native';
import { QVText } from '@/components/QVText';
import { createStyles, useStyleVariables, useTheme } from '@/resources/createStyles';
import { useGrowth, useIsNarrow } from '@/resources/device';
import { qvTestID } from '@/resources/qvTestID';
import { strings } from '@/resources/strings';
import { testIds } from '@/resources/testIds';

export type DateField = 'monthDiagnosed' | 'yearDiagnosed';

type Props = {
  /** Without a month only the year is asked for. */
  monthDiagnosed: string | undefined;
  yearDiagnosed: string;
  /** The fields that are wrong. */
  wrong: readonly DateField[];
  /** Opens the keyboard as soon as the page has come in. */
  takesFocus: boolean;
  onChange: (field: DateField, text: string) => void;
  /** The member begins to write a date. */
  onFocus: () => void;
  /** The member has finished with a field. */
  onLeave: (field: DateField) => void;
};

const DELAY = 500;
const typeLimit = 1.5;

/** Month and year, large, in the middle of the page. */
export function DiagnosisFields({
  monthDiagnosed,
  yearDiagnosed,
  wrong,
  takesFocus,
  onChange,
  onFocus,
  onLeave,
}: Props) {
  const styles = useStyles();
  const isNarrow = useIsNarrow();
  const growth = useGrowth(typeLimit);
  const theme = useTheme();
  const { $primary, $feedHeaderSecondaryText } = useStyleVariables();
  const month = useRef<TextInput>(null);
  const year = useRef<TextInput>(null);

  useEffect(() => {
    if (!takesFocus) return undefined;
    const timer = setTimeout(() => {
      // Whoever was quicker writes on where they are.
      if (!month.current?.isFocused() && !year.current?.isFocused()) {
        (month.current ?? year.current)?.focus();
      }
    }, DELAY);
    return () => clearTimeout(timer);
  }, [takesFocus]);

  const common = (field: DateField): TextInputProps => ({
    inputMode: 'numeric',
    returnKeyType: 'next',
    autoCorrect: false,
    selectionColor: $primary,
    placeholderTextColor: $feedHeaderSecondaryText,
    keyboardAppearance: theme,
    maxFontSizeMultiplier: typeLimit,
    onFocus,
    onBlur: () => onLeave(field),
    onSubmitEditing: () => onLeave(field),
    ...{ 'aria-invalid': wrong.includes(field) },
  });
  const look = (field: DateField) => [
    isNarrow && styles.small,
    wrong.includes(field) && styles.wrong,
  ];
  return (
    <View style={styles.row}>
      {monthDiagnosed !== undefined && (
        <>
          <TextInput
            {...common('monthDiagnosed')}
            ref={month}
            aria-label="Month"
            value={monthDiagnosed}
            maxLength={2}
            placeholder={strings.signup.monthPlaceholder}
            onChangeText={(text) => {
              onChange('monthDiagnosed', text);
              if (text.length === 2) year.current?.focus();
            }}
            style={[styles.field, { width: 96 * growth }, look('monthDiagnosed')]}
            {...qvTestID(testIds.SIGN_UP_MONTH_DIAGNOSED_FIELD)}
          />
          <QVText aria-hidden maxFontSizeMultiplier={typeLimit} style={styles.slash}>
            /
          </QVText>
        </>
      )}
      <TextInput
        {...common('yearDiagnosed')}
        ref={year}
        aria-label="Year"
        value={yearDiagnosed}
        maxLength={4}
        placeholder={strings.signup.yearPlaceholder}
        onChangeText={(text) => onChange('yearDiagnosed', text)}
        style={[styles.field, { width: 132 * growth }, look('yearDiagnosed')]}
        {...qvTestID(testIds.SIGN_UP_YEAR_DIAGNOSED_FIELD)}
      />
    </View>
  );
}

const useStyles = createStyles({
  row: { flexDirection: 'row', justifyContent: 'center', alignItems: 'center', gap: 12 },
  field: {
    flexShrink: 1,
    minWidth: 0, // or the browser's own width pushes them out
    minHeight: 60,
    borderBottomWidth: 2,
    borderColor: '$borderGray',
    outlineStyle: 'solid',
    outlineWidth: 0, // the line shows the focus
    fontFamily: '$fontPrimaryMedium',
    fontSize: 34,
    textAlign: 'center',
    color: '$defaultText',
  },
  small: { fontSize: 24 },
  wrong: { borderColor: '$error', color: '$error' },
  slash: { fontSize: 34, lineHeight: 40, color: '$feedHeaderSecondaryText' },
});
