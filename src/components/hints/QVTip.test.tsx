/*
 * Checks the timing of `QVTip` with fake timers, often by stopping one millisecond before a change
 * and then stepping onto it. `renderTip` mounts a tip with `autoShow` and returns a mock
 * `onDismiss` and the ref for dismissing it by hand.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { createRef } from 'react';
import { QVText } from '../QVText';
import { QVTip, type QVTipHandle } from './QVTip';

beforeEach(() => void jest.useFakeTimers());
afterEach(() => void jest.useRealTimers());

/**
 * The timers set state, so `act` is needed to render the result before the next assertion.
 */
const advanceTime = (time: number) => act(() => jest.advanceTimersByTime(time));
/**
 * A hidden tip stays mounted but is `aria-hidden`, so this query by role doesn't find it.
 */
const queryTip = () => screen.queryByRole('button', { name: 'Tap to view your profile' });

function renderTip(props: Partial<Parameters<typeof QVTip>[0]> = {}) {
  const onDismiss = jest.fn();
  const tip = createRef<QVTipHandle>();
  render(
    <QVTip ref={tip} autoShow onDismiss={onDismiss} {...props}>
      <QVText>Tap</QVText> to view your profile
    </QVTip>,
  );
  return { onDismiss, tip };
}

test('shows after a second, fades out after ten and then calls onDismiss', () => {
  const { onDismiss } = renderTip();
  advanceTime(999);
  expect(queryTip()).toBeNull();
  advanceTime(1);
  expect(queryTip()).toBeOnTheScreen();
  // From 1000 to 10,399 ms: the fade-out starts at 10,000 and takes 400, so one millisecond is
  // left.
  advanceTime(9000 + 399);
  expect(queryTip()).toBeOnTheScreen();
  expect(onDismiss).not.toHaveBeenCalled();
  advanceTime(1);
  expect(queryTip()).toBeNull();
  expect(onDismiss).toHaveBeenCalledTimes(1);
  advanceTime(60_000);
  expect(onDismiss).toHaveBeenCalledTimes(1);
});

test('a tap dismisses the tip, unless there is an onPress', () => {
  const { onDismiss } = renderTip();
  advanceTime(1000);
  fireEvent.press(queryTip()!);
  advanceTime(400);
  expect(onDismiss).toHaveBeenCalledTimes(1);

  const onPress = jest.fn();
  const pressable = renderTip({ onPress });
  advanceTime(1000);
  fireEvent.press(queryTip()!);
  // As long as a fade-out takes, so a dismissal started by the tap would have ended by now.
  advanceTime(400);
  expect(onPress).toHaveBeenCalledTimes(1);
  expect(pressable.onDismiss).not.toHaveBeenCalled();
  expect(queryTip()).toBeOnTheScreen();
});

test('dismiss resolves immediately if the tip isn’t shown yet, and the tip still shows', async () => {
  const { onDismiss, tip } = renderTip();
  // The phase is still `hidden`, so `dismiss` calls back at once and leaves the timer for showing
  // the tip running.
  await tip.current?.dismiss();
  expect(onDismiss).toHaveBeenCalledTimes(1);
  advanceTime(1000);
  expect(queryTip()).toBeOnTheScreen();
});

test('a second dismiss resolves without waiting for the fade-out', async () => {
  const { onDismiss, tip } = renderTip();
  advanceTime(1000);
  // This call starts the fade-out and stays pending. The next one finds the phase `hiding` and
  // calls back at once, which makes one call now and another when the fade-out ends.
  act(() => void tip.current?.dismiss());
  await tip.current?.dismiss();
  expect(onDismiss).toHaveBeenCalledTimes(1);
  advanceTime(400);
  expect(onDismiss).toHaveBeenCalledTimes(2);
});

test('calls onDismiss after the timeout, even if the tip was unmounted', () => {
  const { onDismiss } = renderTip();
  // Unmounting clears only the timer that shows the tip. The other one fires at 10,000 ms and
  // calls back without a fade-out.
  screen.unmount();
  advanceTime(9999);
  expect(onDismiss).not.toHaveBeenCalled();
  advanceTime(1);
  expect(onDismiss).toHaveBeenCalledTimes(1);
});
