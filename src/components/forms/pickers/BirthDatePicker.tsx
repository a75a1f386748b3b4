import DateTimePicker from '@react-native-community/datetimepicker';
import { useTheme } from '@/resources/createStyles';
import { FormMessage } from '../FormMessage';
import {
  earliestBirthDate,
  latestBirthDate,
  getInitialWheelDate,
  type BirthDatePickerProps,
} from './birthDates';

/** Date wheel inside the page. `onDateChange` isn't called for the initial date, only when the member turns the wheel. */
export function BirthDatePicker({ birthDate, onDateChange, error, testID }: BirthDatePickerProps) {
  const theme = useTheme();
  return (
    <>
      <DateTimePicker
        mode="date"
        display="spinner"
        themeVariant={theme}
        value={getInitialWheelDate(birthDate)}
        minimumDate={earliestBirthDate}
        maximumDate={latestBirthDate}
        onValueChange={(_, date) => onDateChange(date)}
        testID={testID}
      />
      <FormMessage error={error} />
    </>
  );
}
