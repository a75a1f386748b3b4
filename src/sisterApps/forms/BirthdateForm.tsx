import { useEffect, useRef, useState } from 'react';
import { TextInput, View } from 'react-native';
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

const boxes = [
  { label: 'Month', placeholder: monthPlaceholder, length: 2 },
  { label: 'Day', placeholder: dayPlaceholder, length: 2 },
  { label: 'Year', placeholder: yearPlaceholder, length: 4 },
] as const;
type Texts = [month: string, day: string, year: string];

/** "1980-07-04", once all of it is there. */
const dateOf = ([month, day, year]: Texts): string =>
  month.length === 2 && day.length === 2 && year.length === 4 ? `${year}-${month}-${day}` : '';

const errorOf = (birthDate: string): string =>
  FormValidation.errorOf(constants.BIRTH_DATE_VALUE_INPUT_REF, birthDate);

type Props = {
  /** Such as "1980-07-04". */
  birthDate?: string | null;
  onChange?: (birthDate: string) => void;
  onPressNext: (birthDate: string) => void;
  onPressBirthdateHelp: () => void;
};

/** The birth date to type in, where there is no wheel to turn. */
export function BirthdateForm({ birthDate, onChange, onPressNext, onPressBirthdateHelp }: Props) {
  const styles = useStyles();
  const { $error, $grayText } = useStyleVariables();
  const [texts, setTexts] = useState<Texts>(() => {
    const [year = '', month = '', day = ''] = birthDate?.split('-') ?? [];
    return [month, day, year];
  });
  const [error, setError] = useState('');
  const fields = useRef<(TextInput | null)[]>([]);
  // A box is left as soon as it is full, before its last digit has been drawn.
  const latest = useRef(texts);

  useEffect(() => {
    const timer = setTimeout(() => fields.current[0]?.focus(), 500);
    return () => clearTimeout(timer);
  }, []);

  const store = (next: Texts) => {
    latest.current = next;
    setTexts(next);
    const date = dateOf(next);
    setError(date && errorOf(date));
    onChange?.(date);
  };
  const type = (index: number, text: string) => {
    store(latest.current.map((old, place) => (place === index ? text : old)) as Texts);
    if (text.length === boxes[index]?.length) fields.current[index + 1]?.focus();
  };
  /** "7" was meant as "07". */
  const complete = () => {
    const [month, day, year] = latest.current;
    store([month && month.padStart(2, '0'), day && day.padStart(2, '0'), year]);
  };
  const goOn = () => {
    const date = dateOf(texts);
    const message = errorOf(date);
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
          isComplete={dateOf(texts) !== '' && !error}
          onPress={goOn}
          {...qvTestID(testIds.CTA_NEXT_BUTTON)}
        />
      }
    >
      <View style={styles.row}>
        {boxes.map(({ label, placeholder, length }, index) => (
          <View key={label} style={styles.part}>
            {index > 0 && <QVText style={[styles.text, error && { color: $error }]}>/</QVText>}
            <TextInput
              ref={(field) => {
                fields.current[index] = field;
              }}
              aria-label={label}
              value={texts[index]}
              placeholder={placeholder}
              placeholderTextColor={error ? $error : $grayText}
              maxLength={length}
              keyboardType="number-pad"
              autoCorrect={false}
              returnKeyType="next"
              onChangeText={(text) => type(index, text)}
              onSubmitEditing={complete}
              onBlur={index < 2 ? complete : undefined}
              onKeyPress={({ nativeEvent }) => {
                if (nativeEvent.key === 'Backspace' && !texts[index])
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
