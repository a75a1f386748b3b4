import { useImperativeHandle, useState, type Ref } from 'react';
import { strings } from '@/resources/strings';
import type { Option } from './OptionList';
import { PickerSheet } from './PickerSheet';
import { WheelPicker } from './WheelPicker';

export type PickerModalHandle = { togglePicker: () => void; dismiss: () => void };

type Props = {
  ref?: Ref<PickerModalHandle>;
  options?: readonly Option[];
  /** Code of the option that is selected at first. */
  initialValue?: Option['code'];
  /** Called each time the wheel stops at another option. */
  onChange?: (code: Option['code'], text: string) => void;
  backgroundColor?: string;
  backgroundOpacity?: number;
  /** Test id of the wheel. */
  testID?: string;
};

/** Bottom sheet with options to choose from: a wheel on iPhones, a list elsewhere. */
export function PickerModalIOS({
  ref,
  options,
  initialValue,
  onChange,
  testID,
  ...backdropProps
}: Props) {
  const [isShown, setIsShown] = useState(false);
  const [selectedCode, setSelectedCode] = useState(initialValue);
  const dismiss = () => setIsShown(false);
  useImperativeHandle(ref, () => ({
    togglePicker: () => setIsShown((wasShown) => !wasShown),
    dismiss,
  }));
  return (
    <PickerSheet
      label={strings.labels.pleaseSelect}
      isShown={isShown}
      onClose={dismiss}
      {...backdropProps}
    >
      <WheelPicker
        options={options}
        selectedCode={selectedCode}
        testID={testID}
        onChange={({ code, text }) => {
          setSelectedCode(code);
          onChange?.(code, text);
        }}
      />
    </PickerSheet>
  );
}
