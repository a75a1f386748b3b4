import { Picker } from '@react-native-picker/picker';
import { useStyleVariables } from '@/resources/createStyles';
import type { WheelProps } from './WheelPicker';

const valueOf = (code: WheelProps['selectedCode']) => (code == null ? '' : String(code));

export function WheelPicker({ options = [], selectedCode, onChange, testID }: WheelProps) {
  const { $defaultText } = useStyleVariables();
  return (
    <Picker
      testID={testID}
      selectedValue={valueOf(selectedCode)}
      onValueChange={(_, position) => {
        const option = options[position];
        if (option) onChange(option);
      }}
    >
      {options.map(({ code, text }) => (
        <Picker.Item key={valueOf(code)} label={text} value={valueOf(code)} color={$defaultText} />
      ))}
    </Picker>
  );
}
