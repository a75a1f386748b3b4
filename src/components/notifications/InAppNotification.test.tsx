import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { InAppNotification, showInAppNotification } from './InAppNotification';

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

const show = (message: string, onNotificationPress?: () => void) =>
  act(() => showInAppNotification({ type: 'new_match', message, onNotificationPress }));

/** It slides out. */
const leave = () => act(() => jest.advanceTimersByTime(200));

test('the banner goes by itself after three seconds, counted from the latest push', () => {
  render(<InAppNotification />);
  show('Meet Ann');
  act(() => jest.advanceTimersByTime(2000));
  show('Meet Bea');
  act(() => jest.advanceTimersByTime(2999));
  expect(screen.getByText('Meet Bea')).toBeOnTheScreen();
  act(() => jest.advanceTimersByTime(1));
  leave();
  expect(screen.queryByText('Meet Bea')).toBeNull();
});

test('a tap follows the push and closes the banner; the cross only closes it', () => {
  const follow = jest.fn();
  render(<InAppNotification />);
  show('Meet Ann', follow);
  fireEvent.press(screen.getByLabelText('Close'));
  leave();
  expect(screen.queryByText('Meet Ann')).toBeNull();
  expect(follow).not.toHaveBeenCalled();

  show('Meet Bea');
  fireEvent.press(screen.getByText('Meet Bea'));
  expect(follow).toHaveBeenCalledTimes(1);
  leave();
  expect(screen.queryByText('Meet Bea')).toBeNull();
});

test('a push that nobody could see is not shown later', () => {
  showInAppNotification({ type: 'new_match', message: 'Meet Ann' });
  render(<InAppNotification />);
  expect(screen.queryByText('Meet Ann')).toBeNull();
});
