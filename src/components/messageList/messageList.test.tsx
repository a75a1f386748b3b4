/*
 * Checks when the controls around a message list appear, disappear and report back. The floating
 * bar and the arrow button are driven through refs, the banner and the header through props and
 * taps. Fake timers stand in for the clock in each test, so an expectation placed before
 * `advanceTime` sees the state at the very start of a fade.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { createRef } from 'react';
import { showActionSheet } from '../menus/bottomSheet';
import { FeedHeader } from './FeedHeader';
import { FloatingMessageBar, type FloatingMessageBarHandle } from './FloatingMessageBar';
import { ScrollArrowButton, type ScrollArrowButtonHandle } from './ScrollArrowButton';
import { TodaysMessagesBanner } from './TodaysMessagesBanner';

// Jest hoists this call above the imports, so the header's menu goes to the mock, whose arguments
// the last test reads.
jest.mock('../menus/bottomSheet', () => ({ showActionSheet: jest.fn() }));

beforeEach(() => void jest.useFakeTimers());
afterEach(() => void jest.useRealTimers());

/**
 * The async `act` also flushes promises, so callbacks that wait for a fade to resolve have run by
 * the next expectation.
 */
const advanceTime = (duration: number) => act(async () => jest.advanceTimersByTime(duration));
const button = (name: string) => screen.queryByRole('button', { name });

describe('FloatingMessageBar', () => {
  function renderBar(label?: string) {
    const bar = createRef<FloatingMessageBarHandle>();
    const onPressed = jest.fn();
    const onDismissed = jest.fn();
    render(<FloatingMessageBar ref={bar} {...{ label, onPressed, onDismissed }} />);
    // Runs a method of the handle inside `act`, so that its state updates are rendered before the
    // next line looks at the screen.
    const call = (name: keyof FloatingMessageBarHandle) => act(() => bar.current?.[name]());
    return { call, onPressed, onDismissed };
  }

  test('can’t be tapped while hidden, and calls `onDismissed` after fading out', async () => {
    const { call, onPressed, onDismissed } = renderBar('');
    expect(button('Go to your reply')).toBeNull();
    call('show');
    fireEvent.press(button('Go to your reply')!);
    expect(onPressed).toHaveBeenCalledTimes(1);
    // The button goes as soon as it is pressed, but `onDismissed` must wait for the fade: not yet
    // at 150 ms, done by 250 ms.
    expect(button('Go to your reply')).toBeNull();
    await advanceTime(150);
    expect(onDismissed).not.toHaveBeenCalled();
    await advanceTime(100);
    expect(onDismissed).toHaveBeenCalledTimes(1);
    // Dismissing a bar that is already hidden still reports back, which takes the count from 1 to
    // 2.
    call('dismiss');
    await advanceTime(250);
    expect(onDismissed).toHaveBeenCalledTimes(2);
  });

  test('stays visible if it is shown again while fading out', async () => {
    const { call, onPressed, onDismissed } = renderBar('See new replies');
    call('show');
    fireEvent.press(button('Close')!);
    // 100 ms is still within the fade, so the next `show` has to interrupt it.
    await advanceTime(100);
    call('show');
    await advanceTime(1000);
    expect(button('See new replies')).toBeOnTheScreen();
    // Joins the calls of both mocks. A late `onDismissed` would make `useMessageBar` or
    // `useOffers` clear the notice that has just been shown again.
    expect([onPressed, onDismissed].flatMap(({ mock }) => mock.calls)).toEqual([]);
  });
});

test('ScrollArrowButton scrolls in the direction of its arrow, and resolves when hidden', async () => {
  const arrow = createRef<ScrollArrowButtonHandle>();
  const onPressScrollDown = jest.fn();
  const onPressScrollUp = jest.fn();
  render(<ScrollArrowButton ref={arrow} {...{ onPressScrollDown, onPressScrollUp }} />);
  const press = () => fireEvent.press(screen.getByRole('button'));
  expect(screen.queryByRole('button')).toBeNull();

  // Without an argument, the arrow points down.
  act(() => arrow.current?.fadeIn());
  press();
  expect(onPressScrollDown).toHaveBeenCalledTimes(1);
  act(() => arrow.current?.fadeIn('scrolling-up'));
  press();
  act(() => arrow.current?.animateToDown());
  press();
  act(() => arrow.current?.animateToUp());
  press();
  // Presses one and three go down, two and four go up, hence two calls each.
  expect([onPressScrollDown, onPressScrollUp].map(({ mock }) => mock.calls.length)).toEqual([2, 2]);

  const onHidden = jest.fn();
  // `void` keeps the promise from `act`, which would otherwise turn asynchronous. The next line
  // can then check that the button is gone while the fade is still running.
  act(() => void arrow.current?.fadeOut().then(onHidden));
  expect(screen.queryByRole('button')).toBeNull();
  expect(onHidden).not.toHaveBeenCalled();
  await advanceTime(300);
  expect(onHidden).toHaveBeenCalledTimes(1);
});

describe('TodaysMessagesBanner', () => {
  const text = '14 new messages today';

  test('marks itself as shown, and hides after ten seconds', async () => {
    const setTodaysMessagesFlag = jest.fn();
    render(<TodaysMessagesBanner todaysMessageCount={14} {...{ setTodaysMessagesFlag }} />);
    expect(setTodaysMessagesFlag).toHaveBeenCalledTimes(1);
    fireEvent.press(screen.getByText(text)); // without `onPress`, a tap does nothing
    await advanceTime(9999);
    expect(screen.queryByText(text)).toBeOnTheScreen();
    expect(button('Close')).toBeOnTheScreen();
    // 9999 + 1 ms makes exactly ten seconds.
    await advanceTime(1);
    expect(button('Close')).toBeNull();
  });

  // The number is how often `onPress` is expected: a tap on the text calls it once, "Close" only
  // hides the banner.
  test.each([
    [text, 1],
    ['Close', 0],
  ])('hides on a tap on "%s"', (name, calls) => {
    const onPress = jest.fn();
    render(<TodaysMessagesBanner todaysMessageCount={14} onPress={onPress} />);
    fireEvent.press(button(name)!);
    expect(onPress).toHaveBeenCalledTimes(calls);
    expect(button('Close')).toBeNull();
  });
});

test('FeedHeader offers all sort orders, including the current one', () => {
  const onSortChanged = jest.fn();
  render(<FeedHeader selectedSortOption="popular" onSortChanged={onSortChanged} />);
  fireEvent.press(screen.getByRole('button', { name: 'Sort by: Popular' }));
  // The first argument of the latest call holds the menu entries. The defaults let a menu that
  // never opened fail on the labels below.
  const [entries = []] = jest.mocked(showActionSheet).mock.lastCall ?? [];
  expect(entries.map(({ label }) => label)).toEqual(['New', 'Popular']);
  // Runs the entries in menu order. "Popular" is already selected, yet choosing it must still
  // report `popular`.
  for (const { action } of entries) action();
  expect(onSortChanged.mock.calls).toEqual([['new'], ['popular']]);
});
