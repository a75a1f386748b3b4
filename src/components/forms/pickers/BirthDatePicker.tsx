import DateTimePicker from '@react-native-community/datetimepicker';
import { useTheme } from '@/resources/createStyles';
import { FormMessage } from '../FormMessage';
import { earliest, latest, wheelDate, type BirthDatePickerProps } from './birthDates';

/** A date wheel in the page. What it shows is an answer once it was turned. */
export function BirthDatePicker({ birthDate, onDateChange, error, testID }: BirthDatePickerProps) {
  const theme = useTheme();
  return (
    <>
      <DateTimePicker
        mode="date"
        display="spinner"
        themeVariant={theme}
        value={wheelDate(birthDate)}
        minimumDate={earliest}
        maximumDate={latest}
        onValueChange={(_, date) => onDateChange(date)}
        testID={testID}
      />
      <FormMessage error={error} />
    </>
  );
}
