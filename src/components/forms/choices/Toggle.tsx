/*
 * Wraps React Native's `Switch` in the app's colours. It is controlled: `onChange` only reports
 * the wanted value, and the switch goes back to `on` unless the parent updates that prop.
 */
import { Switch } from 'react-native';
import { useStyleVariables } from '@/resources/createStyles';
import { isAndroid } from '@/resources/device';

export type ToggleProps = {
  label?: string;
  on: boolean;
  disabled?: boolean;
  /** Colour of the track while the switch is off. */
  offColor?: string;
  onChange?: (on: boolean) => void;
  testID?: string;
  accessible?: boolean;
};

/**
 * `disabled`, `testID` and `accessible` reach the switch through `props`.
 */
export function Toggle({ label, on, onChange, offColor, ...props }: ToggleProps) {
  const { $lighterGray, $highlight } = useStyleVariables();
  return (
    <Switch
      {...props}
      accessibilityLabel={label} // the native switch ignores `aria-label`
      value={on}
      onValueChange={onChange}
      trackColor={{ false: offColor ?? $lighterGray, true: $highlight }}
      thumbColor={isAndroid ? '#ffffff' : undefined}
      ios_backgroundColor="#ffffff"
    />
  );
}
