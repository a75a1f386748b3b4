import dayjs from 'dayjs';
import { strings } from '@/resources/strings';
import { QVTextField } from '../textField/QVTextField';
import { openBirthDateDialog } from './birthDateDialog';
import type { BirthDatePickerProps } from './birthDates';

/** Field that opens the date picker in a dialog. */
export const BirthDatePicker = ({
  birthDate,
  onDateChange,
  error,
  testID,
}: BirthDatePickerProps) => (
  <QVTextField
    label={strings.signup.birthdateFormNavTitle}
    placeholder={strings.labels.pleaseSelect}
    value={birthDate ? dayjs(birthDate).format('MMMM D, YYYY') : ''}
    isDropdown
    error={error}
    onPress={() => openBirthDateDialog(birthDate, { onDateChange })}
    testID={testID}
  />
);
