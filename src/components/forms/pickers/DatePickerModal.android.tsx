import { DateTimePickerAndroid } from '@react-native-community/datetimepicker';
import { useImperativeHandle, useRef } from 'react';
import { openBirthDateDialog } from './birthDateDialog';
import { asText, partsOf } from './birthDates';
import type { DatePickerModalProps } from './DatePickerModal';

export function DatePickerModal({ ref, initialDate, onDateChange }: DatePickerModalProps) {
  const chosen = useRef<string>(undefined);
  const isShown = useRef(false);
  useImperativeHandle(ref, () => {
    const hide = () => {
      if (isShown.current) void DateTimePickerAndroid.dismiss('date');
      isShown.current = false;
    };
    const show = () => {
      isShown.current = true;
      openBirthDateDialog(chosen.current ?? initialDate, {
        onDateChange: (date) => {
          isShown.current = false;
          chosen.current = asText(date);
          onDateChange?.(partsOf(date));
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
