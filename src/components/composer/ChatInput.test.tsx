import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { useState, type ComponentProps } from 'react';
import { strings } from '@/resources/strings';
import { ChatInput } from './ChatInput';

jest.mock('../menus/choosePhoto', () => ({ choosePhoto: jest.fn() }));

type Props = ComponentProps<typeof ChatInput>;
const photo = { uri: 'file:///a.jpg', name: 'a.jpg' };
const field = () => screen.getByPlaceholderText('Write something...');
const button = (name: string) => screen.queryByRole('button', { name });
const isEnabled = (name: string) => button(name)?.props.accessibilityState?.disabled !== true;

test.each<[string, Props, boolean]>([
  ['at the limit', { text: 'x'.repeat(2000) }, true],
  ['over the limit', { text: 'x'.repeat(2001) }, false],
  ['over the limit by the count of its page', { text: ['Hi'], textLength: 2001 }, false],
  ['while it is on its way', { text: 'Hi', disabled: true }, false],
  ['with nothing to send', { sendButtonDisabled: true }, false],
])('a text %s can be sent: %s', (_, props, expected) => {
  const onSend = jest.fn();
  const { rerender } = render(<ChatInput sendButtonDisabled={false} onSend={onSend} {...props} />);
  fireEvent.press(screen.getByText(strings.labels.post));
  expect(onSend).toHaveBeenCalledTimes(expected ? 1 : 0);
  rerender(<ChatInput sendButtonDisabled={false} editingPost {...props} />);
  expect(isEnabled('Save')).toBe(expected);
  expect(isEnabled('Cancel')).toBe(true);
  expect(button(strings.labels.post)).toBeNull();
  expect(button('Add a photo')).toBeNull();
});

test('what waits to be sent can be taken back', () => {
  const setPhoto = jest.fn();
  const onPressReply = jest.fn();
  const replyTo = { id: 'bea', data: { name: 'Bea' } };
  render(<ChatInput {...{ photo, setPhoto, replyTo, onPressReply }} replyToPreviewText=" " />);
  expect(screen.getByText('Replying to Bea')).toBeOnTheScreen();
  expect(button('Add a photo')).toBeNull();
  fireEvent.press(screen.getByLabelText('Remove photo'));
  fireEvent.press(screen.getByLabelText('Stop replying'));
  expect(setPhoto.mock.calls).toEqual([[null]]);
  expect(onPressReply.mock.calls).toEqual([[null]]);
});

test('an archived thread can only be read', () => {
  render(<ChatInput isReadOnly editingPost photo={photo} text="Hi" />);
  expect(screen.getByText('This thread has been archived')).toBeOnTheScreen();
  expect(screen.queryByRole('button')).toBeNull();
});

describe('after the press', () => {
  let end: (isSent: boolean) => void;
  function Page() {
    const [text, setText] = useState('Hi');
    const [disabled, setDisabled] = useState(false);
    end = (isSent) => {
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
  ])('late corrections are ignored, then typing goes on (sent: %s)', (isSent, left) => {
    render(<Page />);
    fireEvent.press(screen.getByText(strings.labels.post));
    act(() => jest.advanceTimersByTime(5000));
    fireEvent.changeText(field(), 'Hip');
    act(() => end(isSent));
    fireEvent.changeText(field(), 'Hip');
    expect(field().props.value).toBe(left);
    act(() => jest.advanceTimersByTime(100));
    fireEvent.changeText(field(), 'Next');
    expect(field().props.value).toBe('Next');
  });
});
