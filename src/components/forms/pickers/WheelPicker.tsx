import { StyleSheet } from 'react-native';
import { OptionList, type Option } from './OptionList';

export type WheelProps = {
  options?: readonly Option[];
  selectedCode?: Option['code'];
  onChange: (option: Option) => void;
  testID?: string;
};

/** Picker for one of several options: a wheel on iPhones, a list elsewhere. */
export const WheelPicker = ({ onChange, ...props }: WheelProps) => (
  <OptionList {...props} onSelect={onChange} style={styles.list} />
);

const styles = StyleSheet.create({ list: { height: 300 } });
