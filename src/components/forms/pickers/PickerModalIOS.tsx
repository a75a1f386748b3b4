import { useImperativeHandle, useState, type Ref } from 'react';
import { strings } from '@/resources/strings';
import type { Option } from './OptionList';
import { Sheet } from './Sheet';
import { WheelPicker } from './WheelPicker';

export type PickerModalHandle = { togglePicker: () => void; dismiss: () => void };

type Props = {
  ref?: Ref<PickerModalHandle>;
  options?: readonly Option[];
  /** Chosen when the picker is created. */
  initialValue?: Option['code'];
  /** Called at every turn of the wheel. */
  onChange?: (code: Option['code'], text: string) => void;
  backgroundColor?: string;
  backgroundOpacity?: number;
  /** Of the wheel. */
  testID?: string;
};

/** A wheel of options on a sheet at the bottom of the screen. */
export function PickerModalIOS({
  ref,
  options,
  initialValue,
  onChange,
  testID,
  ...dimming
}: Props) {
  const [isShown, setIsShown] = useState(false);
  const [selectedCode, setSelectedCode] = useState(initialValue);
  const dismiss = () => setIsShown(false);
  useImperativeHandle(ref, () => ({
    togglePicker: () => setIsShown((before) => !before),
    dismiss,
  }));
  return (
    <Sheet label={strings.labels.pleaseSelect} isShown={isShown} onClose={dismiss} {...dimming}>
      <WheelPicker
        options={options}
        selectedCode={selectedCode}
        testID={testID}
        onChange={({ code, text }) => {
          setSelectedCode(code);
          onChange?.(code, text);
        }}
      />
    </Sheet>
  );
}
