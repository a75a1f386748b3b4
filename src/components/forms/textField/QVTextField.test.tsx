/*
 * Checks the text field through what users and screen readers get: its names, hints, placeholder
 * and buttons. Most tests that type or focus use a small form that feeds the text back as `value`,
 * while others render the field directly to control its props. The Android case swaps a flag of
 * the device module, which is why that module is mocked with its own real contents.
 */
import { fireEvent, render, screen } from '@testing-library/react-native';
import { useState, type ComponentProps } from 'react';
import * as device from '@/resources/device';
import { QVTextField } from './QVTextField';

// The spread gives a plain object whose properties a test can replace. `__esModule` makes `import
// * as device` return this same object instead of a copy.
jest.mock('@/resources/device', () => ({
  ...jest.requireActual<object>('@/resources/device'),
  __esModule: true,
}));
// This also undoes `replaceProperty`, so the Android flag doesn't leak into the next test.
afterEach(() => jest.restoreAllMocks());

type Props = ComponentProps<typeof QVTextField>;

/** Renders the field with its text in the state, like a form. */
function Form({ value = '', onChangeText, ...props }: Props) {
  // `value` only sets the initial text. A later `value` from `rerender` would not reach the field.
  const [text, setText] = useState(value);
  const handleChange = (next: string) => {
    setText(next);
    onChangeText?.(next);
  };
  return <QVTextField {...props} value={text} onChangeText={handleChange} />;
}

test('uses the label as accessible name, and the error or else the help as hint', () => {
  const help = 'At least 10 characters';
  const { rerender } = render(<Form label="Password" help={help} />);
  expect(screen.getByLabelText('Password')).toHaveProp('accessibilityHint', help);
  rerender(<Form label="Password" help={help} error="Minimum 10 characters" />);
  expect(screen.queryByText(help)).toBeNull();
  expect(screen.getByText('Minimum 10 characters')).toHaveProp('accessibilityLiveRegion', 'polite');
  expect(screen.getByLabelText('Password')).toHaveProp(
    'accessibilityHint',
    'Minimum 10 characters',
  );
});

test('connects a filled field with its label on Android, where its accessible name is ignored', () => {
  jest.replaceProperty(device, 'isAndroid', true as never);
  render(<Form label="Name" />);
  const field = screen.getByLabelText('Name');
  // A function, because the prop has to be read again after the text has changed.
  const getLabelId = () => field.props.accessibilityLabelledBy as string | undefined;
  expect(getLabelId()).toBeUndefined();
  fireEvent.changeText(field, 'Maya Lind');
  expect(getLabelId()).toBeDefined();
  // The query ignores hidden texts, and so does Android.
  expect(screen.getByText('Name')).toHaveProp('nativeID', getLabelId());
});

test('shows the alternative label after the field was focused', () => {
  render(<Form label="Enter your zip code" altLabel="Zip code" />);
  const field = screen.getByLabelText('Enter your zip code');
  fireEvent(field, 'focus');
  // The blur shows that the field remembers its use: the alternative label stays without focus or
  // text.
  fireEvent(field, 'blur');
  expect(screen.getByLabelText('Zip code')).toBe(field);
});

test('a label inside the field disappears while the field is focused or filled', () => {
  render(<Form label="Search" showLabelOnFocus={false} />);
  const field = screen.getByPlaceholderText('Search');
  fireEvent(field, 'focus');
  expect(screen.queryByPlaceholderText('Search')).toBeNull();
  fireEvent.changeText(field, 'tam');
  fireEvent(field, 'blur');
  expect(screen.queryByPlaceholderText('Search')).toBeNull();
  fireEvent.changeText(field, '');
  expect(screen.getByPlaceholderText('Search')).toBe(field);
  // The accessible name doesn't depend on the placeholder, so it is there in either state.
  expect(screen.getByLabelText('Search')).toBe(field);
});

test('calls onChangeText once for each new text, also if the form sets it', () => {
  const onChangeText = jest.fn();
  const { rerender } = render(<QVTextField label="Zip" value="0" onChangeText={onChangeText} />);
  // The initial value counts as already reported, so mounting the field doesn't call the handler.
  expect(onChangeText).not.toHaveBeenCalled();
  fireEvent.changeText(screen.getByLabelText('Zip'), '02');
  // The form only echoes the typed text here. It equals the last reported text, so there is no
  // second call.
  rerender(<QVTextField label="Zip" value="02" onChangeText={onChangeText} />);
  // This text was never typed, so the field's effect reports it.
  rerender(<QVTextField label="Zip" value="02139" onChangeText={onChangeText} />);
  expect(onChangeText.mock.calls).toEqual([['02'], ['02139']]);
});

// Each row has a description, the props, the button's name and whether it is expected. For
// passwords, `isPassword` decides and not `value`: 3 shows the button even without a value, and 0
// hides it.
test.each<[string, Props, string, boolean]>([
  ['a filled search field', { isSearch: true, value: 'tam' }, 'Clear', true],
  ['an empty search field', { isSearch: true, value: '' }, 'Clear', false],
  ['an empty clearable field', { showClearButton: true, value: '' }, 'Clear', false],
  ['a password', { isPassword: 3, value: 'abc' }, 'Show password', true],
  ['a visible password', { isPassword: 3, passwordVisible: true }, 'Hide password', true],
  ['an empty password', { isPassword: 0 }, 'Show password', false],
  ['a location field', { isLocation: true }, 'Use my location', true],
  [
    'a location field while locating',
    { isLocation: true, animateLocation: true },
    'Use my location',
    false,
  ],
])('%s %j has the button "%s": %s', (_, props, name, isExpected) => {
  // One mock serves all three handlers, so the count of 1 also shows that a press doesn't trigger
  // two of them.
  const press = jest.fn();
  const handlers = { onClearButtonPressed: press, onPasswordPress: press, onLocationPress: press };
  render(<QVTextField label="Field" {...handlers} {...props} />);
  const button = screen.queryByRole('button', { name });
  expect(Boolean(button)).toBe(isExpected);
  if (button) fireEvent.press(button);
  expect(press).toHaveBeenCalledTimes(isExpected ? 1 : 0);
});

// With `onPress`, the field renders a `Pressable` instead of a text input, and joins label and
// value with a comma to name it.
test('a dropdown field is one button, named after its label and value', () => {
  const open = jest.fn();
  render(<QVTextField label="Country" value="France" isDropdown onPress={open} />);
  fireEvent.press(screen.getByRole('button', { name: 'Country, France' }));
  expect(open).toHaveBeenCalledTimes(1);
});
