import { useImperativeHandle, useState, type Ref } from 'react';
import { StyleSheet, View } from 'react-native';
import { strings } from '@/resources/strings';
import { BirthDatePicker } from './BirthDatePicker';
import { asText, partsOf, type DateParts } from './birthDates';
import { Sheet } from './Sheet';

export type DatePickerHandle = {
  toggleDatePicker: () => void;
  isPickerShown: () => boolean;
  hide: () => void;
};

export type DatePickerModalProps = {
  ref?: Ref<DatePickerHandle>;
  /** Such as "1980-07-04". */
  initialDate?: string | null;
  onDateChange?: (parts: DateParts) => void;
  testID?: string;
};

/** Asks for a birth date on a sheet at the bottom of the screen. */
export function DatePickerModal({ ref, initialDate, onDateChange, testID }: DatePickerModalProps) {
  const [isShown, setIsShown] = useState(false);
  const [chosen, setChosen] = useState<string>();
  const hide = () => setIsShown(false);
  useImperativeHandle(ref, () => ({
    toggleDatePicker: () => setIsShown((before) => !before),
    isPickerShown: () => isShown,
    hide,
  }));
  return (
    <Sheet
      label={strings.labels.pleaseSelect}
      isShown={isShown}
      onClose={hide}
      backgroundColor="#000000"
    >
      <View style={styles.content}>
        <BirthDatePicker
          birthDate={chosen ?? initialDate}
          testID={testID}
          onDateChange={(date) => {
            setChosen(asText(date));
            onDateChange?.(partsOf(date));
          }}
        />
      </View>
    </Sheet>
  );
}

const styles = StyleSheet.create({ content: { paddingHorizontal: 16, paddingVertical: 12 } });
