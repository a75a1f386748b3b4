import dayjs from 'dayjs';
import { useId, useState, type CSSProperties } from 'react';
import { StyleSheet } from 'react-native';
import { QVText } from '@/components/QVText';
import { useStyleVariables, useTheme } from '@/resources/createStyles';
import { strings } from '@/resources/strings';
import { FieldFrame } from '../textField/FieldFrame';
import {
  formatBirthDate,
  earliestBirthDate,
  latestBirthDate,
  type BirthDatePickerProps,
} from './birthDates';

/** The browser's own date field. */
export function BirthDatePicker({ birthDate, onDateChange, error, testID }: BirthDatePickerProps) {
  const theme = useTheme();
  const { $defaultText, $feedHeaderSecondaryText, $fontPrimary, $white } = useStyleVariables();
  const messageId = useId();
  const [isFocused, setIsFocused] = useState(false);
  // The field's value while the member is typing. It may be incomplete, but `birthDate` only changes to complete dates.
  const [typedText, setTypedText] = useState<string | null>(null);
  const [isIncomplete, setIsIncomplete] = useState(false);

  const handleChange = (text: string) => {
    setTypedText(text);
    const date = dayjs(text || null);
    // While "1980" is being typed, the year is 1, 19 and 198 first.
    if (date.isValid() && date.year() >= 1000) onDateChange(date.toDate());
  };
  const value = typedText ?? birthDate ?? '';
  const showsPlaceholder = !value && !isFocused && !isIncomplete;
  const style: CSSProperties = {
    flex: 1,
    minWidth: 0,
    alignSelf: 'stretch',
    boxSizing: 'border-box',
    padding: '0 12px',
    border: 0,
    outline: 0,
    borderRadius: 7,
    // Safari blends the text colour of the date's empty parts with this background. On a transparent one, they look filled in.
    background: $white,
    font: `16px ${$fontPrimary}`,
    color: showsPlaceholder ? 'transparent' : $defaultText,
    colorScheme: theme,
  };
  const label = strings.signup.birthdateFormNavTitle;
  return (
    <FieldFrame label={label} error={error} messageId={messageId} isFocused={isFocused}>
      <input
        type="date"
        required
        aria-label={label}
        aria-describedby={messageId}
        aria-invalid={Boolean(error)}
        autoComplete="bday"
        data-testid={testID}
        min={formatBirthDate(earliestBirthDate)}
        max={formatBirthDate(latestBirthDate)}
        value={value}
        onChange={(event) => handleChange(event.target.value)}
        onFocus={() => setIsFocused(true)}
        // After a click beside the date's parts, Safari emits no `focusin` event, so React doesn't call `onFocus`.
        onClick={() => setIsFocused(true)}
        onBlur={({ target }) => {
          setIsFocused(false);
          setTypedText(null);
          setIsIncomplete(target.validity.badInput);
        }}
        style={style}
      />
      {showsPlaceholder && (
        <QVText
          aria-hidden
          numberOfLines={1}
          style={[styles.placeholder, { color: $feedHeaderSecondaryText }]}
        >
          {strings.labels.pleaseSelect}
        </QVText>
      )}
    </FieldFrame>
  );
}

const styles = StyleSheet.create({
  placeholder: { position: 'absolute', left: 12, pointerEvents: 'none' },
});
