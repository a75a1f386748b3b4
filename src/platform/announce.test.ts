import { AccessibilityInfo } from 'react-native';
import { announcePage } from './announce';
import { countOpenModal } from './Modal';

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

test('announces each page once, when it has opened and no modal covers it', () => {
  const announcement = jest.spyOn(AccessibilityInfo, 'announceForAccessibilityWithOptions');
  const show = (title: string, durationMs = 1000) => {
    announcePage(`${title}-1`, () => title);
    jest.advanceTimersByTime(durationMs);
  };
  const getTitles = () => announcement.mock.calls.map(([title]) => title);

  show('Home');
  show('Forums', 300); // a link opens two pages
  show('Thread');
  expect(getTitles()).toEqual(['Home', 'Thread']);
  show('Forums');
  show('Home');
  expect(getTitles()).toEqual(['Home', 'Thread', 'Forums']);

  const onClose = countOpenModal();
  show('Settings');
  show('Profile');
  expect(getTitles()).toHaveLength(3);
  onClose();
  jest.advanceTimersByTime(1000);
  expect(getTitles().slice(3)).toEqual(['Profile']);
});
