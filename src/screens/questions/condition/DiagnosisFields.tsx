/*
 * Renders the number inputs for a diagnosis date and reports what happens in them, while the
 * parent owns the values and decides what is valid. Text goes up through onChange and comes back
 * as props, and the red state follows invalidFields. The refs to the two inputs serve the delayed
 * first focus and the jump from month to year. Both inputs share their behaviour through
 * getFieldProps and differ in width, length limit and change handler.
 */
import { useEffect, useRef } from 'react';
import { TextInput, View, type TextInputProps, type TextInputInstance } from 'react-native';
import { QVText } from '@/components/QVText';
import { createStyles, useStyleVariables, useTheme } from '@/resources/createStyles';
import { useLimitedFontScale, useIsNarrow } from '@/resources/device';
import { qvTestID } from '@/resources/qvTestID';
import { strings } from '@/resources/strings';
import { testIds } from '@/resources/testIds';

export type DateField = 'monthDiagnosed' | 'yearDiagnosed';

type Props = {
  /** Undefined hides the month. */
  monthDiagnosed: string | undefined;
  /**
   * An empty string shows the placeholder. Unlike the month, this input is always rendered.
   */
  yearDiagnosed: string;
  invalidFields: readonly DateField[];
  /** Focuses the first field after the page's opening animation. */
  autoFocus: boolean;
  /**
   * Gets the raw text: inputMode only selects a keyboard, so characters other than digits can
   * still arrive here.
   */
  onChange: (field: DateField, text: string) => void;
  onFocus: () => void;
  /** Called when a field is submitted or loses the focus. */
  onLeave: (field: DateField) => void;
};

/** The page's opening animation has ended after this time. */
const OPENING_MS = 500;
/**
 * Used for the text and for the field widths, so that both grow together. At a scale of 1.5, the
 * month is 96 * 1.5 = 144 wide and the year 132 * 1.5 = 198.
 */
const maxFontScale = 1.5;

/** Large inputs for month and year. */
export function DiagnosisFields({
  monthDiagnosed,
  yearDiagnosed,
  invalidFields,
  autoFocus,
  onChange,
  onFocus,
  onLeave,
}: Props) {
  const styles = useStyles();
  const isNarrow = useIsNarrow();
  const fontScale = useLimitedFontScale(maxFontScale);
  const theme = useTheme();
  const { $primary, $feedHeaderSecondaryText } = useStyleVariables();
  const month = useRef<TextInputInstance>(null);
  const year = useRef<TextInputInstance>(null);

  useEffect(() => {
    if (!autoFocus) return undefined;
    const timer = setTimeout(() => {
      // Don't move the focus if the member is already typing.
      if (!month.current?.isFocused() && !year.current?.isFocused()) {
        // The month's ref is null while the month is hidden, and then the year gets the focus.
        (month.current ?? year.current)?.focus();
      }
    }, OPENING_MS);
    // Also runs when autoFocus turns false, so a pending focus is dropped if the parent withdraws
    // it within the 500 ms.
    return () => clearTimeout(timer);
  }, [autoFocus]);

  const getFieldProps = (field: DateField): TextInputProps => ({
    inputMode: 'numeric',
    returnKeyType: 'next',
    autoCorrect: false,
    selectionColor: $primary,
    placeholderTextColor: $feedHeaderSecondaryText,
    keyboardAppearance: theme,
    maxFontSizeMultiplier: maxFontScale,
    onFocus,
    // Submitting normally blurs a single-line input too, so onLeave can run twice for one field
    // and has to tolerate that.
    onBlur: () => onLeave(field),
    onSubmitEditing: () => onLeave(field),
    ...{ 'aria-invalid': invalidFields.includes(field) }, // missing in React Native's types
  });
  // The order matters: the error colours must come after the base style to override its border and
  // text colour.
  const getStyle = (field: DateField) => [
    isNarrow && styles.small,
    invalidFields.includes(field) && styles.wrong,
  ];
  return (
    <View style={styles.row}>
      {monthDiagnosed !== undefined && (
        <>
          <TextInput
            {...getFieldProps('monthDiagnosed')}
            ref={month}
            aria-label="Month"
            value={monthDiagnosed}
            maxLength={2}
            placeholder={strings.signup.monthPlaceholder}
            onChangeText={(text) => {
              onChange('monthDiagnosed', text);
              // After "1" the focus stays, after "12" it moves on. The move blurs the month, which
              // reports it through onLeave.
              if (text.length === 2) year.current?.focus();
            }}
            style={[styles.field, { width: 96 * fontScale }, getStyle('monthDiagnosed')]}
            {...qvTestID(testIds.SIGN_UP_MONTH_DIAGNOSED_FIELD)}
          />
          <QVText aria-hidden maxFontSizeMultiplier={maxFontScale} style={styles.slash}>
            /
          </QVText>
        </>
      )}
      <TextInput
        {...getFieldProps('yearDiagnosed')}
        ref={year}
        aria-label="Year"
        value={yearDiagnosed}
        maxLength={4}
        placeholder={strings.signup.yearPlaceholder}
        onChangeText={(text) => onChange('yearDiagnosed', text)}
        style={[styles.field, { width: 132 * fontScale }, getStyle('yearDiagnosed')]}
        {...qvTestID(testIds.SIGN_UP_YEAR_DIAGNOSED_FIELD)}
      />
    </View>
  );
}

const useStyles = createStyles({
  row: { flexDirection: 'row', justifyContent: 'center', alignItems: 'center', gap: 12 },
  field: {
    flexShrink: 1,
    minWidth: 0, // otherwise the default width of browser inputs pushes them off the screen
    minHeight: 60,
    borderBottomWidth: 2,
    borderColor: '$borderGray',
    outlineStyle: 'solid',
    outlineWidth: 0, // the bottom border shows the focus
    fontFamily: '$fontPrimaryMedium',
    fontSize: 34,
    textAlign: 'center',
    color: '$defaultText',
  },
  small: { fontSize: 24 },
  wrong: { borderColor: '$error', color: '$error' },
  slash: { fontSize: 34, lineHeight: 40, color: '$feedHeaderSecondaryText' },
});
