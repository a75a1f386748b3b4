/*
 * Covers the Android workarounds of GrowingField: opening the keyboard when a plain `focus` isn't
 * enough, and putting the cursor back after the app has changed the typed text. The native side is
 * imitated with mocks on the prototype of TextInput and on KeyboardController. The cursor tests
 * depend on order: a change event records what was typed, and the next render compares it with the
 * new text.
 */
import { fireEvent, render, screen } from '@testing-library/react-native';
import { createRef } from 'react';
import { AppState, Text, TextInput } from 'react-native';
import { KeyboardController } from 'react-native-keyboard-controller';
import { countOpenModal } from '@/platform/Modal';
import * as device from '@/resources/device';
import type { FieldHandle } from './fieldTypes';
import { GrowingField } from './GrowingField';

beforeEach(() => void jest.replaceProperty(device, 'isAndroid', true as never));

test('opens the keyboard again after Back has closed it on Android', () => {
  const ref = createRef<FieldHandle>();
  render(<GrowingField ref={ref} text="" placeholder="Write something..." />);
  const { focus, isFocused } = TextInput.prototype;
  // Like React Native, which ignores `focus` if the field has the focus.
  jest.mocked(focus).mockImplementation(() => jest.mocked(isFocused).mockReturnValue(true));
  ref.current?.focus();
  expect(KeyboardController.setFocusTo).not.toHaveBeenCalled();
  // The field has kept the focus, so this call must go to the keyboard controller instead of
  // `focus`.
  ref.current?.focus();
  expect(focus).toHaveBeenCalledTimes(1);
  expect(KeyboardController.setFocusTo).toHaveBeenCalledWith('current');
});

test.each([
  ['the only mention', '!', []],
  ['one of two mentions', '!', [<Text key="Bea">@Bea</Text>]],
])('puts the cursor where %s was removed', (_, end, mentions) => {
  let cursor = 4; // in "Hi @nn!", after the "A" was deleted
  const setSelection = jest.fn((start: number) => (cursor = start));
  Object.assign(TextInput.prototype, { setSelection });
  const props = { placeholder: 'Write something...', cursor: 3 };
  const { rerender } = render(
    <GrowingField {...props} text={['Hi ', <Text key="Ann">@Ann</Text>, end, ...mentions]} />,
  );
  const typedText = `Hi @nn!${mentions.length > 0 ? '@Bea' : ''}`;
  fireEvent.changeText(screen.getByLabelText(props.placeholder), typedText);
  rerender(<GrowingField {...props} text={['Hi ', end, ...mentions]} />);
  // Android replaces highlighted text after the call, and keeps the cursor's distance from the end of the text.
  if (mentions.length > 0) cursor -= '@nn'.length;
  expect(cursor).toBe(3);
});

test('leaves the cursor to Android if the member hasn’t typed, such as after an edit was cancelled', () => {
  const setSelection = jest.fn();
  Object.assign(TextInput.prototype, { setSelection });
  const props = { placeholder: 'Write something...', cursor: 4 };
  const { rerender } = render(
    <GrowingField {...props} text={['Yes ', <Text key="Ann">@Ann</Text>]} />,
  );
  // No change event came before this render, so there is no typed text to compare and the given
  // `cursor` is ignored.
  rerender(<GrowingField {...props} text="Next" />);
  expect(setSelection).not.toHaveBeenCalled();
});

test('opens the keyboard once the window of a closing menu has given the focus back', () => {
  const addListener = jest.spyOn(AppState, 'addEventListener');
  const ref = createRef<FieldHandle>();
  render(<GrowingField ref={ref} text="" placeholder="Write something..." />);
  // Makes the field believe that a menu is open. It is closed again at the end so that the count
  // doesn't carry over into other tests.
  const closeMenu = countOpenModal();
  ref.current?.focus();
  // `focus` may already have opened the keyboard directly, so earlier calls are forgotten and only
  // the listener can satisfy the last expectation.
  jest.mocked(KeyboardController.setFocusTo).mockClear();
  const [event, listener] = addListener.mock.lastCall ?? [];
  expect(event).toBe('focus');
  (listener as (() => void) | undefined)?.();
  expect(KeyboardController.setFocusTo).toHaveBeenCalledWith('current');
  closeMenu();
});
