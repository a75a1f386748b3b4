import { DateTimePickerAndroid } from '@react-native-community/datetimepicker';
import dayjs from 'dayjs';
import { strings } from '@/resources/strings';
import { QVTextField } from '../textField/QVTextField';
import { earliest, latest, wheelDate, type BirthDatePickerProps } from './birthDates';

/** Android's date wheel comes in a dialog: this is the field that opens it. */
export function BirthDatePicker({ birthDate, onDateChange, testID }: BirthDatePickerProps) {
  const open = () =>
    DateTimePickerAndroid.open({
      mode: 'date',
      display: 'spinner',
      value: wheelDate(birthDate),
      minimumDate: earliest,
      maximumDate: latest,
      onValueChange: (_, date) => onDateChange(date),
    });
  return (
    <QVTextField
      label={strings.signup.birthdateFormNavTitle}
      placeholder={strings.labels.pleaseSelect}
      value={birthDate ? dayjs(birthDate).format('MMMM D, YYYY') : ''}
      isDropdown
      onPress={open}
      testID={testID}
    />
  );
}
