/*
 * Tests how presses are matched across page changes and alerts, with fake timers that also drive
 * `Date.now()`. The module under test keeps its state between cases, so each one first records the
 * press or page change it depends on.
 */
import {
  ignoreDoublePress,
  isAlertClosedByDoublePress,
  isForPreviousPage,
  ignoreDoublePressAfterPageChange,
  setFocusedPageSource,
} from './doublePress';

/**
 * Never reset: each increment yields a key that differs from the last one.
 */
let page = 0;
setFocusedPageSource(() => String(page));
const openPage = () => {
  page++;
  ignoreDoublePressAfterPageChange();
};

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

test.each<[string, boolean, [x: number, y: number], delayMs: number]>([
  ['blocks a press at the same position just after a page has opened', true, [102, 98], 200],
  ['allows a later press', false, [102, 98], 600],
  ['allows a press at another position', false, [180, 100], 200],
])('%s', (_case, expected, [x, y], delayMs) => {
  // Records the first press. (102, 98) is about 3 away, within the limit of 48, while (180, 100)
  // is 80 away.
  isForPreviousPage(100, 100);
  jest.advanceTimersByTime(3000); // the page waits for a response before it opens
  openPage();
  jest.advanceTimersByTime(delayMs);
  expect(isForPreviousPage(x, y)).toBe(expected);
});

test('blocks a press that arrives before the next page has rendered', () => {
  isForPreviousPage(100, 100);
  // Nothing announces the change here, so `isForPreviousPage` must notice it by itself.
  page++;
  expect(isForPreviousPage(100, 100)).toBe(true);
});

test.each([
  ['blocks the second press of a double press on an alert', true, 200],
  ['allows a later press', false, 400],
])('%s, wherever it is on the page below', (_case, expected, delayMs) => {
  isForPreviousPage(100, 100);
  jest.advanceTimersByTime(3000);
  // After 3000 ms this is no double press, but it replaces the stored press with one without a
  // position, so only time counts below.
  expect(isAlertClosedByDoublePress(Date.now())).toBe(false);
  ignoreDoublePress();
  jest.advanceTimersByTime(delayMs);
  expect(isForPreviousPage(200, 500)).toBe(expected);
});

test('allows two presses on the same page', () => {
  openPage();
  jest.advanceTimersByTime(1000);
  isForPreviousPage(100, 100);
  expect(isForPreviousPage(100, 100)).toBe(false);
});
