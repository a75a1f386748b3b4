/*
 * Checks when the composer lets a text be sent or saved, which controls it shows, and how it
 * treats typing around a send. The first tests pass fixed props. The last group wraps the composer
 * in a small stateful page instead, because the text and the `disabled` flag belong to the parent.
 * Fake timers there separate a late autocorrection from newly typed text.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { useState, type ComponentProps } from 'react';
import { strings } from '@/resources/strings';
import { ChatInput } from './ChatInput';

jest.mock('../menus/choosePhoto', () => ({ choosePhoto: jest.fn() }));

type Props = ComponentProps<typeof ChatInput>;
const photo = { uri: 'file:///a.jpg', name: 'a.jpg' };
const getField = () => screen.getByPlaceholderText('Write something...');
const getButton = (name: string) => screen.queryByRole('button', { name });
/**
 * Anything but an explicit `true` counts as enabled, because InputButton passes `undefined`
 * instead of `false`. A button that isn't found counts as enabled too.
 */
const isEnabled = (name: string) => getButton(name)?.props.accessibilityState?.disabled !== true;

// The props of a row are spread last and so override the defaults in `render`. `['Hi']` has two
// characters, but the given `textLength` of 2001 takes precedence.
test.each<[string, Props, boolean]>([
  ['at the limit', { text: 'x'.repeat(2000) }, true],
  ['over the limit', { text: 'x'.repeat(2001) }, false],
  ['over the limit, according to `textLength`', { text: ['Hi'], textLength: 2001 }, false],
  ['while sending', { text: 'Hi', disabled: true }, false],
  ['with nothing to send', { sendButtonDisabled: true }, false],
])('a text can be sent %s: %s', (_, props, expected) => {
  const onSend = jest.fn();
  const { rerender } = render(<ChatInput sendButtonDisabled={false} onSend={onSend} {...props} />);
  fireEvent.press(screen.getByText(strings.labels.post));
  expect(onSend).toHaveBeenCalledTimes(expected ? 1 : 0);
  // Editing replaces the send and photo buttons with Cancel and Save. Save obeys the same
  // condition as sending, while Cancel stays available.
  rerender(<ChatInput sendButtonDisabled={false} editingPost {...props} />);
  expect(isEnabled('Save')).toBe(expected);
  expect(isEnabled('Cancel')).toBe(true);
  expect(getButton(strings.labels.post)).toBeNull();
  expect(getButton('Add a photo')).toBeNull();
});

test('can remove the photo and the reply', () => {
  const setPhoto = jest.fn();
  const onPressReply = jest.fn();
  const replyTo = { id: 'bea', data: { name: 'Bea' } };
  render(<ChatInput {...{ photo, setPhoto, replyTo, onPressReply }} replyToPreviewText=" " />);
  expect(screen.getByText('Replying to Bea')).toBeOnTheScreen();
  expect(getButton('Add a photo')).toBeNull();
  fireEvent.press(screen.getByLabelText('Remove photo'));
  fireEvent.press(screen.getByLabelText('Stop replying'));
  expect(setPhoto.mock.calls).toEqual([[null]]);
  expect(onPressReply.mock.calls).toEqual([[null]]);
});

test('an archived thread is read-only', () => {
  // The notice replaces the whole composer, so `editingPost` and `photo` must not bring back any
  // button.
  render(<ChatInput isReadOnly editingPost photo={photo} text="Hi" />);
  expect(screen.getByText('This thread has been archived')).toBeOnTheScreen();
  expect(screen.queryByRole('button')).toBeNull();
});

describe('after tapping the send button', () => {
  let finishSending: (isSent: boolean) => void;
  function Page() {
    const [text, setText] = useState('Hi');
    const [disabled, setDisabled] = useState(false);
    // Reassigned in each render so that the test can end the send from outside. A failed send
    // keeps the text.
    finishSending = (isSent) => {
      setDisabled(false);
      if (isSent) setText('');
    };
    return (
      <ChatInput
        text={text}
        disabled={disabled}
        sendButtonDisabled={!text}
        onChangeText={setText}
        onSend={() => setDisabled(true)}
      />
    );
  }
  beforeEach(() => jest.useFakeTimers());
  afterEach(() => jest.useRealTimers());

  test.each([
    [true, ''],
    [false, 'Hi'],
  ])('ignores late autocorrections, then accepts new text (sent: %s)', (isSent, expectedText) => {
    render(<Page />);
    fireEvent.press(screen.getByText(strings.labels.post));
    act(() => jest.advanceTimersByTime(5000));
    fireEvent.changeText(getField(), 'Hip');
    act(() => finishSending(isSent));
    // The field has just been unlocked, yet this change must still be dropped. Only 100 ms later
    // is typing accepted again.
    fireEvent.changeText(getField(), 'Hip');
    expect(getField().props.value).toBe(expectedText);
    act(() => jest.advanceTimersByTime(100));
    fireEvent.changeText(getField(), 'Next');
    expect(getField().props.value).toBe('Next');
  });
});
