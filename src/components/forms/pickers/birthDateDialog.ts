/*
 * Opens the Android date dialog at the known birth date or a default one, limited to the
 * selectable range. Nothing is rendered: the choice arrives through the handlers.
 */
import { DateTimePickerAndroid } from '@react-native-community/datetimepicker';
import { earliestBirthDate, latestBirthDate, getInitialWheelDate } from './birthDates';

type Handlers = { onDateChange: (date: Date) => void; onDismiss?: () => void };

/** Opens the dialog in which Android shows its date wheel. */
export const openBirthDateDialog = (
  birthDate: string | null | undefined,
  { onDateChange, onDismiss }: Handlers,
) =>
  DateTimePickerAndroid.open({
    mode: 'date',
    display: 'spinner',
    value: getInitialWheelDate(birthDate),
    minimumDate: earliestBirthDate,
    maximumDate: latestBirthDate,
    // The event comes first and isn't needed.
    onValueChange: (_, date) => onDateChange(date),
    onDismiss,
  });
