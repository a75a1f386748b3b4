/*
 * Checks on a fake clock when a press counts as meant for the former page. The page counter, the
 * last position and the time of the last change carry over between tests.
 */
import { isForFormerPage, notePage, setPageInFront } from './secondPress';

let page = 0;
setPageInFront(() => String(page));
const openPage = () => {
  page++;
  notePage();
};

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

test.each<[string, boolean, [x: number, y: number], after: number]>([
  ['at the same place, when a page has just opened', true, [102, 98], 200],
  ['later', false, [102, 98], 600],
  ['elsewhere', false, [180, 100], 200],
])('a press %s', (_case, expected, [x, y], after) => {
  isForFormerPage(100, 100);
  jest.advanceTimersByTime(3000); // the page had to wait for the service
  openPage();
  jest.advanceTimersByTime(after);
  expect(isForFormerPage(x, y)).toBe(expected);
});

test('a press comes before the next page is drawn', () => {
  isForFormerPage(100, 100);
  // Without `notePage`, so the second press has to notice the new page itself.
  page++;
  expect(isForFormerPage(100, 100)).toBe(true);
});

test('two presses on the same page both count', () => {
  openPage();
  // Outlasts the 500 ms after a page change, so only the repeated position is left.
  jest.advanceTimersByTime(1000);
  isForFormerPage(100, 100);
  expect(isForFormerPage(100, 100)).toBe(false);
});
