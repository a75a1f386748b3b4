import {
  isForPreviousPage,
  ignoreDoublePressAfterPageChange,
  setFocusedPageSource,
} from './doublePress';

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
  isForPreviousPage(100, 100);
  jest.advanceTimersByTime(3000); // the page waits for a response before it opens
  openPage();
  jest.advanceTimersByTime(delayMs);
  expect(isForPreviousPage(x, y)).toBe(expected);
});

test('blocks a press that arrives before the next page has rendered', () => {
  isForPreviousPage(100, 100);
  page++;
  expect(isForPreviousPage(100, 100)).toBe(true);
});

test('allows two presses on the same page', () => {
  openPage();
  jest.advanceTimersByTime(1000);
  isForPreviousPage(100, 100);
  expect(isForPreviousPage(100, 100)).toBe(false);
});
