import dayjs from 'dayjs';
import { useImperativeHandle, useState, type Ref } from 'react';
import { View } from 'react-native';
import { BirthDatePicker } from './BirthDatePicker';
import { Sheet } from './Sheet';

/** The English name of the month, the day and the year. */
export type DateParts = [month: string, day: number, year: number];

export type DatePickerHandle = {
  toggleDatePicker: () => void;
  isPickerShown: () => boolean;
  hide: () => void;
};

type Props = {
  ref?: Ref<DatePickerHandle>;
  /** Such as "1980-07-04". */
  initialDate?: string | null;
  onDateChange?: (parts: DateParts) => void;
};

/** Asks for a birth date on a sheet at the bottom of the screen. */
export function DatePickerModal({ ref, initialDate, onDateChange }: Props) {
  const [isShown, setIsShown] = useState(false);
  const [date, setDate] = useState(initialDate);
  const hide = () => setIsShown(false);
  useImperativeHandle(ref, () => ({
    toggleDatePicker: () => setIsShown((before) => !before),
    isPickerShown: () => isShown,
    hide,
  }));
  return (
    <Sheet isShown={isShown} onClose={hide} backgroundColor="#000000">
      <View style={{ paddingHorizontal: 16, paddingVertical: 12 }}>
        <BirthDatePicker
          birthDate={date}
          onDateChange={(chosen) => {
            const day = dayjs(chosen);
            setDate(day.format('YYYY-MM-DD'));
            onDateChange?.([day.format('MMMM'), day.date(), day.year()]);
          }}
        />
      </View>
    </Sheet>
  );
}
