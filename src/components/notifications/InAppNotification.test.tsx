/*
 * Drives the banner the way a push does, through `showInAppNotification`, which passes the content
 * to the mounted component by way of a module-level observable. Fake timers control both the
 * automatic hiding and the slide-out.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { InAppNotification, showInAppNotification } from './InAppNotification';

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

const show = (message: string, onNotificationPress?: () => void) =>
  act(() => showInAppNotification({ type: 'new_match', message, onNotificationPress }));

/**
 * The slide-out takes 150 ms at most, and until it ends the banner still renders its last content.
 */
const finishSlideOut = () => act(() => jest.advanceTimersByTime(200));

test('hides three seconds after the latest notification', () => {
  render(<InAppNotification />);
  show('Meet Ann');
  act(() => jest.advanceTimersByTime(2000));
  // Replaces the first timer. Ann's would have ended at 3000 ms, Bea's ends at 2000 + 3000 = 5000
  // ms, so she is still there at 4999.
  show('Meet Bea');
  act(() => jest.advanceTimersByTime(2999));
  expect(screen.getByText('Meet Bea')).toBeOnTheScreen();
  act(() => jest.advanceTimersByTime(1));
  finishSlideOut();
  expect(screen.queryByText('Meet Bea')).toBeNull();
});

test('opens the notification on a tap, and only hides on a tap on "Close"', () => {
  const onPress = jest.fn();
  render(<InAppNotification />);
  show('Meet Ann', onPress);
  fireEvent.press(screen.getByLabelText('Close'));
  finishSlideOut();
  expect(screen.queryByText('Meet Ann')).toBeNull();
  expect(onPress).not.toHaveBeenCalled();

  show('Meet Bea');
  fireEvent.press(screen.getByText('Meet Bea'));
  expect(onPress).toHaveBeenCalledTimes(1);
  finishSlideOut();
  expect(screen.queryByText('Meet Bea')).toBeNull();
});

test('doesn’t show a notification from before it was mounted', () => {
  // Nothing observes the content yet, so the call returns before storing it, and mounting finds
  // nothing to show.
  showInAppNotification({ type: 'new_match', message: 'Meet Ann' });
  render(<InAppNotification />);
  expect(screen.queryByText('Meet Ann')).toBeNull();
});
