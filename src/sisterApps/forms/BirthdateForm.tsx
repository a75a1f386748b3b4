/*
 * Collects a birthdate in three text fields and reports it as one string. Each edit goes through
 * `updateParts`, which stores the parts in a ref and in the state, validates the date once it is
 * complete and calls `onChange`. The ref serves handlers that may run before the next render,
 * while the state drives what is displayed and what "Next" submits. Focus moves forward when a
 * field is full and back on Backspace in an empty one.
 */
import { useEffect, useRef, useState } from 'react';
import { TextInput, View, type TextInputInstance } from 'react-native';
import { FormButton } from '@/components/forms/FormButton';
import { FormMessage } from '@/components/forms/FormMessage';
import { FormPage } from '@/components/forms/FormPage';
import { FormValidation } from '@/components/forms/FormValidation';
import { QVText } from '@/components/QVText';
import { constants } from '@/resources/constants';
import { createStyles, useStyleVariables } from '@/resources/createStyles';
import { qvTestID } from '@/resources/qvTestID';
import { strings } from '@/resources/strings';
import { testIds } from '@/resources/testIds';
import { BirthdateHelpButton } from '@/components/forms/profile/BirthdateHelpButton';

const { monthPlaceholder, dayPlaceholder, yearPlaceholder } = strings.signup;

/**
 * The order must match `DateParts`, since the index of a field is also the index of its part.
 * `length` limits the input and decides when the focus moves on.
 */
const partSettings = [
  { label: 'Month', placeholder: monthPlaceholder, length: 2 },
  { label: 'Day', placeholder: dayPlaceholder, length: 2 },
  { label: 'Year', placeholder: yearPlaceholder, length: 4 },
] as const;
type DateParts = [month: string, day: string, year: string];

/** Returns a date such as "1980-07-04", or an empty string if a part is incomplete. */
const toDate = ([month, day, year]: DateParts): string =>
  month.length === 2 && day.length === 2 && year.length === 4 ? `${year}-${month}-${day}` : '';

/**
 * An empty string gets a message too, which `handleNext` relies on for incomplete dates.
 */
const getError = (birthDate: string): string =>
  FormValidation.errorOf(constants.BIRTH_DATE_VALUE_INPUT_REF, birthDate);

type Props = {
  /** A date such as "1980-07-04". */
  birthDate?: string | null;
  /**
   * Called on every edit and every padding, with an empty string as long as a part is incomplete.
   */
  onChange?: (birthDate: string) => void;
  /**
   * Called only with a complete date that has passed validation.
   */
  onPressNext: (birthDate: string) => void;
  onPressBirthdateHelp: () => void;
};

/** Form with text fields for month, day and year, for apps without a date picker. */
export function BirthdateForm({ birthDate, onChange, onPressNext, onPressBirthdateHelp }: Props) {
  const styles = useStyles();
  const { $error, $grayText } = useStyleVariables();
  // Read on the first render only, so a later change of `birthDate` doesn't reach the fields.
  // "1980-07-04" becomes ["07", "04", "1980"], and null becomes three empty strings.
  const [parts, setParts] = useState<DateParts>(() => {
    const [year = '', month = '', day = ''] = birthDate?.split('-') ?? [];
    return [month, day, year];
  });
  const [error, setError] = useState('');
  const fields = useRef<(TextInputInstance | null)[]>([]);
  // When an input is full, the next one gets the focus. The `onBlur` of the full input runs before its last digit is in the
  // state, so it reads this ref instead.
  const latestParts = useRef(parts);

  // Focuses the month field half a second after mounting. The cleanup stops the timer if the form
  // is left earlier.
  useEffect(() => {
    const timer = setTimeout(() => fields.current[0]?.focus(), 500);
    return () => clearTimeout(timer);
  }, []);

  const updateParts = (newParts: DateParts) => {
    // Must be set before anything moves the focus, because the blur handler reads it right away.
    latestParts.current = newParts;
    setParts(newParts);
    const date = toDate(newParts);
    // An incomplete date clears the error, so nobody sees a message halfway through typing.
    setError(date && getError(date));
    onChange?.(date);
  };
  const handleChange = (index: number, text: string) => {
    // Starts from the ref and not from `parts`, so that a change made since the last render isn't
    // lost.
    updateParts(latestParts.current.map((part, i) => (i === index ? text : part)) as DateParts);
    // A single "7" leaves the focus where it is, and "07" moves it to the day. After the year
    // there is no next field, and nothing happens.
    if (text.length === partSettings[index]?.length) fields.current[index + 1]?.focus();
  };
  /** Pads "7" to "07". */
  const padParts = () => {
    // An empty part stays empty. Padding it would give "00", which `toDate` would accept as a
    // filled-in part.
    const [month, day, year] = latestParts.current;
    updateParts([month && month.padStart(2, '0'), day && day.padStart(2, '0'), year]);
  };
  const handleNext = () => {
    // If a part is missing, `date` is empty and validation supplies the message, so pressing
    // "Next" on an incomplete form explains what is wrong.
    const date = toDate(parts);
    const message = getError(date);
    setError(message);
    if (!message) onPressNext(date);
  };

  return (
    <FormPage
      heading={strings.signup.birthdateFormHeaderTitle}
      headingButton={<BirthdateHelpButton onPress={onPressBirthdateHelp} />}
      {...qvTestID(testIds.PROFILE_BIRTHDATE_QUESTION)}
      buttons={
        <FormButton
          text={strings.labels.next}
          isComplete={toDate(parts) !== '' && !error}
          onPress={handleNext}
          {...qvTestID(testIds.CTA_NEXT_BUTTON)}
        />
      }
    >
      <View style={styles.row}>
        {partSettings.map(({ label, placeholder, length }, index) => (
          <View key={label} style={styles.part}>
            {index > 0 && <QVText style={[styles.text, error && { color: $error }]}>/</QVText>}
            <TextInput
              ref={(field) => {
                fields.current[index] = field;
              }}
              aria-label={label}
              value={parts[index]}
              placeholder={placeholder}
              placeholderTextColor={error ? $error : $grayText}
              maxLength={length}
              keyboardType="number-pad"
              autoCorrect={false}
              returnKeyType="next"
              onChangeText={(text) => handleChange(index, text)}
              onSubmitEditing={padParts}
              onBlur={index < 2 ? padParts : undefined} // only month and day are padded
              onKeyPress={({ nativeEvent }) => {
                // The part is still empty before this key press, so there is nothing to delete
                // here. In the first field the index is -1, which finds no field.
                if (nativeEvent.key === 'Backspace' && !parts[index])
                  fields.current[index - 1]?.focus();
              }}
              style={[styles.text, styles.box, error && { color: $error }]}
            />
          </View>
        ))}
      </View>
      <FormMessage error={error} style={styles.message} />
    </FormPage>
  );
}

const useStyles = createStyles({
  row: { flexDirection: 'row', justifyContent: 'center' },
  message: { marginTop: 12, textAlign: 'center' },
  part: { flexDirection: 'row', alignItems: 'center' },
  text: { fontFamily: '$fontPrimary', fontSize: 28, color: '$defaultText' },
  box: { minWidth: 64, minHeight: 52, paddingHorizontal: 8, textAlign: 'center' },
});
