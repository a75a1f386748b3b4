/*
 * Controls Android's date dialog through a ref handle. The dialog isn't part of the React tree, so
 * refs record whether it is open and which date was chosen last. Choosing a date and dismissing
 * the dialog both reset the flag.
 */
import { DateTimePickerAndroid } from '@react-native-community/datetimepicker';
import { useImperativeHandle, useRef } from 'react';
import { openBirthDateDialog } from './birthDateDialog';
import { formatBirthDate, toDateParts } from './birthDates';
import type { DatePickerModalProps } from './DatePickerModal';

/** Opens Android's date dialog instead of a bottom sheet. Renders nothing itself. */
export function DatePickerModal({ ref, initialDate, onDateChange }: DatePickerModalProps) {
  // Takes precedence over `initialDate`, so the dialog reopens at the last choice.
  const selectedDate = useRef<string>(undefined);
  const isShown = useRef(false);
  useImperativeHandle(ref, () => {
    const hide = () => {
      // The flag keeps this from dismissing a date dialog that was opened elsewhere.
      if (isShown.current) void DateTimePickerAndroid.dismiss('date');
      isShown.current = false;
    };
    const show = () => {
      isShown.current = true;
      openBirthDateDialog(selectedDate.current ?? initialDate, {
        onDateChange: (date) => {
          isShown.current = false;
          selectedDate.current = formatBirthDate(date);
          onDateChange?.(toDateParts(date));
        },
        onDismiss: () => {
          isShown.current = false;
        },
      });
    };
    return {
      toggleDatePicker: () => (isShown.current ? hide() : show()),
      isPickerShown: () => isShown.current,
      hide,
    };
  });
  return null;
}
