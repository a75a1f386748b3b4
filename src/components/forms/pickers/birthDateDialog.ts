import { DateTimePickerAndroid } from '@react-native-community/datetimepicker';
import { earliest, latest, wheelDate } from './birthDates';

type Handlers = { onDateChange: (date: Date) => void; onDismiss?: () => void };

/** Android shows its date wheel in a dialog. */
export const openBirthDateDialog = (
  birthDate: string | null | undefined,
  { onDateChange, onDismiss }: Handlers,
) =>
  DateTimePickerAndroid.open({
    mode: 'date',
    display: 'spinner',
    value: wheelDate(birthDate),
    minimumDate: earliest,
    maximumDate: latest,
    onValueChange: (_, date) => onDateChange(date),
    onDismiss,
  });
