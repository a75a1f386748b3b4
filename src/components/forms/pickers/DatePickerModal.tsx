/*
 * Shows `BirthDatePicker` in a bottom sheet that the parent opens and closes through a ref handle.
 * A picked date is stored here and passed on as parts right away, without a step to confirm it,
 * and the sheet stays open.
 */
import { useImperativeHandle, useState, type Ref } from 'react';
import { StyleSheet, View } from 'react-native';
import { strings } from '@/resources/strings';
import { BirthDatePicker } from './BirthDatePicker';
import { formatBirthDate, toDateParts, type DateParts } from './birthDates';
import { PickerSheet } from './PickerSheet';

export type DatePickerHandle = {
  toggleDatePicker: () => void;
  isPickerShown: () => boolean;
  hide: () => void;
};

export type DatePickerModalProps = {
  ref?: Ref<DatePickerHandle>;
  /** In the format "1980-07-04". */
  initialDate?: string | null;
  onDateChange?: (parts: DateParts) => void;
  testID?: string;
};

/** Bottom sheet with a picker for the birth date. */
export function DatePickerModal({ ref, initialDate, onDateChange, testID }: DatePickerModalProps) {
  const [isShown, setIsShown] = useState(false);
  // Once set, it overrides `initialDate`, so later changes of that prop have no effect on the
  // picker.
  const [selectedDate, setSelectedDate] = useState<string>();
  const hide = () => setIsShown(false);
  // Without a dependency list, the handle is rebuilt after each render. With an empty list,
  // `isPickerShown` would keep returning the `false` of the first render.
  useImperativeHandle(ref, () => ({
    toggleDatePicker: () => setIsShown((wasShown) => !wasShown),
    isPickerShown: () => isShown,
    hide,
  }));
  return (
    <PickerSheet
      label={strings.labels.pleaseSelect}
      isShown={isShown}
      onClose={hide}
      backgroundColor="#000000"
    >
      <View style={styles.content}>
        <BirthDatePicker
          birthDate={selectedDate ?? initialDate}
          testID={testID}
          onDateChange={(date) => {
            setSelectedDate(formatBirthDate(date));
            onDateChange?.(toDateParts(date));
          }}
        />
      </View>
    </PickerSheet>
  );
}

const styles = StyleSheet.create({ content: { paddingHorizontal: 16, paddingVertical: 12 } });
