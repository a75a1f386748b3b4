import { fireEvent, render, screen } from '@testing-library/react-native';
import { useState, type ComponentProps } from 'react';
import { QVTextField } from './QVTextField';

type Props = ComponentProps<typeof QVTextField>;

/** A form that keeps what is typed. */
function Form({ value = '', onChangeText, ...props }: Props) {
  const [text, setText] = useState(value);
  const change = (next: string) => {
    setText(next);
    onChangeText?.(next);
  };
  return <QVTextField {...props} value={text} onChangeText={change} />;
}

test('says its label, and its error in the place of the help', () => {
  const help = 'At least 10 characters';
  const { rerender } = render(<Form label="Password" help={help} />);
  expect(screen.getByLabelText('Password')).toHaveProp('accessibilityHint', help);
  rerender(<Form label="Password" help={help} error="Minimum 10 characters" />);
  expect(screen.queryByText(help)).toBeNull();
  expect(screen.getByText('Minimum 10 characters')).toBeOnTheScreen();
  expect(screen.getByLabelText('Password')).toHaveProp(
    'accessibilityHint',
    'Minimum 10 characters',
  );
});

test('the alternative label stays once the field was used', () => {
  render(<Form label="Enter your zip code" altLabel="Zip code" />);
  const field = screen.getByLabelText('Enter your zip code');
  fireEvent(field, 'focus');
  fireEvent(field, 'blur');
  expect(screen.getByLabelText('Zip code')).toBe(field);
});

test('a label inside the field leaves for the focus and for a text', () => {
  render(<Form label="Search" showLabelOnFocus={false} />);
  const field = screen.getByPlaceholderText('Search');
  fireEvent(field, 'focus');
  expect(screen.queryByPlaceholderText('Search')).toBeNull();
  fireEvent.changeText(field, 'tam');
  fireEvent(field, 'blur');
  expect(screen.queryByPlaceholderText('Search')).toBeNull();
  fireEvent.changeText(field, '');
  expect(screen.getByPlaceholderText('Search')).toBe(field);
  expect(screen.getByLabelText('Search')).toBe(field);
});

test('every new text is reported once, also one that the form sets', () => {
  const onChangeText = jest.fn();
  const { rerender } = render(<QVTextField label="Zip" value="0" onChangeText={onChangeText} />);
  expect(onChangeText).not.toHaveBeenCalled();
  fireEvent.changeText(screen.getByLabelText('Zip'), '02');
  rerender(<QVTextField label="Zip" value="02" onChangeText={onChangeText} />);
  rerender(<QVTextField label="Zip" value="02139" onChangeText={onChangeText} />);
  expect(onChangeText.mock.calls).toEqual([['02'], ['02139']]);
});

test.each<[string, Props, string, boolean]>([
  ['a filled search field', { isSearch: true, value: 'tam' }, 'Clear', true],
  ['an empty search field', { isSearch: true, value: '' }, 'Clear', false],
  ['an empty clearable field', { showClearButton: true, value: '' }, 'Clear', false],
  ['a password', { isPassword: 3, value: 'abc' }, 'Show password', true],
  ['a visible password', { isPassword: 3, passwordVisible: true }, 'Hide password', true],
  ['an empty password', { isPassword: 0 }, 'Show password', false],
  ['a place', { isLocation: true }, 'Use my location', true],
  [
    'a place being looked for',
    { isLocation: true, animateLocation: true },
    'Use my location',
    false,
  ],
])('%s %j: "%s" %s', (_, props, name, isThere) => {
  const press = jest.fn();
  const handlers = { onClearButtonPressed: press, onPasswordPress: press, onLocationPress: press };
  render(<QVTextField label="Field" {...handlers} {...props} />);
  const button = screen.queryByRole('button', { name });
  expect(Boolean(button)).toBe(isThere);
  if (button) fireEvent.press(button);
  expect(press).toHaveBeenCalledTimes(isThere ? 1 : 0);
});

test('a field that opens a list is one button with its label and answer', () => {
  const open = jest.fn();
  render(<QVTextField label="Country" value="France" isDropdown onPress={open} />);
  fireEvent.press(screen.getByRole('button', { name: 'Country, France' }));
  expect(open).toHaveBeenCalledTimes(1);
});
