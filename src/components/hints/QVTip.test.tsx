import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { createRef } from 'react';
import { QVText } from '../QVText';
import { QVTip, type QVTipHandle } from './QVTip';

beforeEach(() => void jest.useFakeTimers());
afterEach(() => void jest.useRealTimers());

const pass = (time: number) => act(() => jest.advanceTimersByTime(time));
const hint = () => screen.queryByRole('button', { name: 'Tap to view your profile' });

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

test('shows after a second, fades from the tenth and then tells its owner', () => {
  const { onDismiss } = renderTip();
  pass(999);
  expect(hint()).toBeNull();
  pass(1);
  expect(hint()).toBeOnTheScreen();
  pass(9000 + 399);
  expect(hint()).toBeOnTheScreen();
  expect(onDismiss).not.toHaveBeenCalled();
  pass(1);
  expect(hint()).toBeNull();
  expect(onDismiss).toHaveBeenCalledTimes(1);
  pass(60_000);
  expect(onDismiss).toHaveBeenCalledTimes(1);
});

test('a tap dismisses it, unless the owner has something better to do', () => {
  const { onDismiss } = renderTip();
  pass(1000);
  fireEvent.press(hint()!);
  pass(400);
  expect(onDismiss).toHaveBeenCalledTimes(1);

  const onPress = jest.fn();
  const busy = renderTip({ onPress });
  pass(1000);
  fireEvent.press(hint()!);
  pass(400);
  expect(onPress).toHaveBeenCalledTimes(1);
  expect(busy.onDismiss).not.toHaveBeenCalled();
  expect(hint()).toBeOnTheScreen();
});

test('dismissed before it shows it answers at once, and still shows', async () => {
  const { onDismiss, tip } = renderTip();
  await tip.current?.dismiss();
  expect(onDismiss).toHaveBeenCalledTimes(1);
  pass(1000);
  expect(hint()).toBeOnTheScreen();
});

test('a second dismissal doesn’t wait for the first one’s fade', async () => {
  const { onDismiss, tip } = renderTip();
  pass(1000);
  act(() => void tip.current?.dismiss());
  await tip.current?.dismiss();
  expect(onDismiss).toHaveBeenCalledTimes(1);
  pass(400);
  expect(onDismiss).toHaveBeenCalledTimes(2);
});

test('an owner that took it away learns that its time is up', () => {
  const { onDismiss } = renderTip();
  screen.unmount();
  pass(9999);
  expect(onDismiss).not.toHaveBeenCalled();
  pass(1);
  expect(onDismiss).toHaveBeenCalledTimes(1);
});
