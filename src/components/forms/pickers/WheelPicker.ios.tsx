/*
 * Shows the options on a native wheel. The wheel works with strings, so codes are converted on the
 * way in, and the index leads back to the option on the way out.
 */
import { Picker } from '@react-native-picker/picker';
import { useStyleVariables } from '@/resources/createStyles';
import type { WheelProps } from './WheelPicker';

/**
 * Null and undefined share one value, but `false` becomes `'false'`.
 */
const toPickerValue = (code: WheelProps['selectedCode']) => (code == null ? '' : String(code));

export function WheelPicker({ options = [], selectedCode, onChange, testID }: WheelProps) {
  const { $defaultText } = useStyleVariables();
  return (
    <Picker
      testID={testID}
      selectedValue={toPickerValue(selectedCode)}
      onValueChange={(_, index) => {
        // Passes on the original code, such as `true` instead of `'true'`. An index without an
        // option is ignored.
        const option = options[index];
        if (option) onChange(option);
      }}
    >
      {options.map(({ code, text }) => (
        <Picker.Item
          key={toPickerValue(code)}
          label={text}
          value={toPickerValue(code)}
          color={$defaultText}
        />
      ))}
    </Picker>
  );
}
