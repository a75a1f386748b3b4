/*
 * Runs announcePage on fake timers and records the titles passed on to the screen reader.
 */
import { AccessibilityInfo } from 'react-native';
import { announcePage } from './announce';
import { countOpenModal } from './Modal';

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

test('announces the title of each page, once it has opened and no modal covers it', () => {
  const announcement = jest.spyOn(AccessibilityInfo, 'announceForAccessibilityWithOptions');
  const show = (title: string, durationMs = 1000) => {
    announcePage(() => title);
    jest.advanceTimersByTime(durationMs);
  };
  const getTitles = () => announcement.mock.calls.map(([title]) => title);

  show('Home');
  // 300 ms is less than the 700 ms that announcePage waits, so the next call cancels this one and
  // "Forums" is never read.
  show('Forums', 300); // a link opens two pages
  show('Thread');
  expect(getTitles()).toEqual(['Home', 'Thread']);
  show(''); // the search, for example, has no title
  show('Home');
  expect(getTitles()).toEqual(['Home', 'Thread', 'Home']);

  const onClose = countOpenModal();
  show('Settings');
  show('Profile');
  expect(getTitles()).toHaveLength(3);
  onClose();
  jest.advanceTimersByTime(1000);
  // "Profile" replaced "Settings" while the modal was open, so closing it announces only the
  // latest page.
  expect(getTitles().slice(3)).toEqual(['Profile']);
});
