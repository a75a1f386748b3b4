import { render } from '@testing-library/react-native';
import { createRef } from 'react';
import { TextInput } from 'react-native';
import { KeyboardController } from 'react-native-keyboard-controller';
import * as device from '@/resources/device';
import type { FieldHandle } from './fieldTypes';
import { GrowingField } from './GrowingField';

test('opens the keyboard again after Back has closed it on Android', () => {
  jest.replaceProperty(device, 'isAndroid', true as never);
  const ref = createRef<FieldHandle>();
  render(<GrowingField ref={ref} text="" placeholder="Write something..." />);
  const { focus, isFocused } = TextInput.prototype;
  // Like React Native, which ignores `focus` if the field has the focus.
  jest.mocked(focus).mockImplementation(() => jest.mocked(isFocused).mockReturnValue(true));
  ref.current?.focus();
  expect(KeyboardController.setFocusTo).not.toHaveBeenCalled();
  ref.current?.focus();
  expect(focus).toHaveBeenCalledTimes(1);
  expect(KeyboardController.setFocusTo).toHaveBeenCalledWith('current');
});
