import dayjs from 'dayjs';
import { useId, useState, type CSSProperties } from 'react';
import { StyleSheet } from 'react-native';
import { QVText } from '@/components/QVText';
import { useStyleVariables, useTheme } from '@/resources/createStyles';
import { strings } from '@/resources/strings';
import { FieldFrame } from '../textField/FieldFrame';
import { asText, earliest, latest, type BirthDatePickerProps } from './birthDates';

/** The browser's own date field. */
export function BirthDatePicker({ birthDate, onDateChange, error, testID }: BirthDatePickerProps) {
  const theme = useTheme();
  const { $defaultText, $feedHeaderSecondaryText, $fontPrimary, $white } = useStyleVariables();
  const messageId = useId();
  const [isFocused, setIsFocused] = useState(false);
  // While a date is being typed the field holds parts of it, which are no answer yet.
  const [typed, setTyped] = useState<string | null>(null);
  const [isIncomplete, setIsIncomplete] = useState(false);

  const change = (text: string) => {
    setTyped(text);
    const date = dayjs(text || null);
    if (date.isValid() && date.year() >= 1000) onDateChange(date.toDate());
  };
  const value = typed ?? birthDate ?? '';
  const isBlank = !value && !isFocused && !isIncomplete;
  const style: CSSProperties = {
    flex: 1,
    minWidth: 0,
    alignSelf: 'stretch',
    boxSizing: 'border-box',
    padding: '0 12px',
    border: 0,
    outline: 0,
    borderRadius: 7,
    // Safari mixes the colour of what is still to be filled in with this one. On nothing it would look like an answer.
    background: $white,
    font: `16px ${$fontPrimary}`,
    color: isBlank ? 'transparent' : $defaultText,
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
        min={asText(earliest)}
        max={asText(latest)}
        value={value}
        onChange={(event) => change(event.target.value)}
        onFocus={() => setIsFocused(true)}
        // Safari emits no `focusin`, and React no focus event, for a click beside the date's parts.
        onClick={() => setIsFocused(true)}
        onBlur={({ target }) => {
          setIsFocused(false);
          setTyped(null);
          setIsIncomplete(target.validity.badInput);
        }}
        style={style}
      />
      {isBlank && (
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
