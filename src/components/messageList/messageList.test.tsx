import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { createRef } from 'react';
import { showActionSheet } from '../menus/bottomSheet';
import { FeedHeader } from './FeedHeader';
import { FloatingMessageBar, type FloatingMessageBarHandle } from './FloatingMessageBar';
import { ScrollArrowButton, type ScrollArrowButtonHandle } from './ScrollArrowButton';
import { TodaysMessagesBanner } from './TodaysMessagesBanner';

jest.mock('../menus/bottomSheet', () => ({ showActionSheet: jest.fn() }));

beforeEach(() => void jest.useFakeTimers());
afterEach(() => void jest.useRealTimers());

const pass = (time: number) => act(async () => jest.advanceTimersByTime(time));
const button = (name: string) => screen.queryByRole('button', { name });

describe('the floating bar', () => {
  function renderBar(label?: string) {
    const bar = createRef<FloatingMessageBarHandle>();
    const onPressed = jest.fn();
    const onDismissed = jest.fn();
    render(<FloatingMessageBar ref={bar} {...{ label, onPressed, onDismissed }} />);
    const order = (name: keyof FloatingMessageBarHandle) => act(() => bar.current?.[name]());
    return { order, onPressed, onDismissed };
  }

  test('can’t be touched until it shows, and tells when it has faded away', async () => {
    const { order, onPressed, onDismissed } = renderBar('');
    expect(button('Go to your reply')).toBeNull();
    order('show');
    fireEvent.press(button('Go to your reply')!);
    expect(onPressed).toHaveBeenCalledTimes(1);
    expect(button('Go to your reply')).toBeNull();
    await pass(150);
    expect(onDismissed).not.toHaveBeenCalled();
    await pass(100);
    expect(onDismissed).toHaveBeenCalledTimes(1);
    order('dismiss');
    await pass(250);
    expect(onDismissed).toHaveBeenCalledTimes(2);
  });

  test('shown again while it fades it stays', async () => {
    const { order, onPressed, onDismissed } = renderBar('See new replies');
    order('show');
    fireEvent.press(button('Close')!);
    await pass(100);
    order('show');
    await pass(1000);
    expect(button('See new replies')).toBeOnTheScreen();
    expect([onPressed, onDismissed].flatMap(({ mock }) => mock.calls)).toEqual([]);
  });
});

test('the arrow leads where it points, and says when it is hidden', async () => {
  const arrow = createRef<ScrollArrowButtonHandle>();
  const onPressScrollDown = jest.fn();
  const onPressScrollUp = jest.fn();
  render(<ScrollArrowButton ref={arrow} {...{ onPressScrollDown, onPressScrollUp }} />);
  const press = () => fireEvent.press(screen.getByRole('button'));
  expect(screen.queryByRole('button')).toBeNull();

  act(() => arrow.current?.fadeIn());
  press();
  expect(onPressScrollDown).toHaveBeenCalledTimes(1);
  act(() => arrow.current?.fadeIn('scrolling-up'));
  press();
  act(() => arrow.current?.animateToDown());
  press();
  act(() => arrow.current?.animateToUp());
  press();
  expect([onPressScrollDown, onPressScrollUp].map(({ mock }) => mock.calls.length)).toEqual([2, 2]);

  const onHidden = jest.fn();
  act(() => void arrow.current?.fadeOut().then(onHidden));
  expect(screen.queryByRole('button')).toBeNull();
  expect(onHidden).not.toHaveBeenCalled();
  await pass(300);
  expect(onHidden).toHaveBeenCalledTimes(1);
});

describe('the banner of today’s messages', () => {
  const text = '14 new messages today';

  test('is counted as shown, and goes after ten seconds', async () => {
    const setTodaysMessagesFlag = jest.fn();
    render(<TodaysMessagesBanner todaysMessageCount={14} {...{ setTodaysMessagesFlag }} />);
    expect(setTodaysMessagesFlag).toHaveBeenCalledTimes(1);
    fireEvent.press(screen.getByText(text)); // there is nowhere to go
    await pass(9999);
    expect(screen.queryByText(text)).toBeOnTheScreen();
    expect(button('Close')).toBeOnTheScreen();
    await pass(1);
    expect(button('Close')).toBeNull();
  });

  test.each([
    [text, 1],
    ['Close', 0],
  ])('"%s" takes it away at once', (name, calls) => {
    const onPress = jest.fn();
    render(<TodaysMessagesBanner todaysMessageCount={14} onPress={onPress} />);
    fireEvent.press(button(name)!);
    expect(onPress).toHaveBeenCalledTimes(calls);
    expect(button('Close')).toBeNull();
  });
});

test('the order of posts is chosen from a menu, also the one in force', () => {
  const onSortChanged = jest.fn();
  render(<FeedHeader selectedSortOption="popular" onSortChanged={onSortChanged} />);
  fireEvent.press(screen.getByRole('button', { name: 'Sort by: Popular' }));
  const [entries = []] = jest.mocked(showActionSheet).mock.lastCall ?? [];
  expect(entries.map(({ label }) => label)).toEqual(['New', 'Popular']);
  for (const { action } of entries) action();
  expect(onSortChanged.mock.calls).toEqual([['new'], ['popular']]);
});
