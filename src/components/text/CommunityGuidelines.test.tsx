/*
 * Renders the component, presses its links, and checks the URL and title passed to
 * `onPressLearnMore` along with the analytics reports that a press sends.
 */
import { fireEvent, render, screen } from '@testing-library/react-native';
import { QVConfig } from '@/config/QVConfig';
import { strings } from '@/resources/strings';
import { CommunityGuidelines } from './CommunityGuidelines';

/**
 * Both analytics methods report to this one mock, with the channel as the first argument, so the
 * test can also check their relative order. The wrappers look it up only when called, which
 * matters because Jest moves `jest.mock` above the imports.
 */
const mockTrackEvent = jest.fn();
jest.mock('@/services/analytics/QVAnalytics', () => ({
  QVAnalytics: {
    event: (...report: unknown[]) => mockTrackEvent('event', ...report),
    trackIterableEvent: (...report: unknown[]) => mockTrackEvent('iterable', ...report),
  },
}));

test('reads as one sentence and links to both pages', () => {
  const open = jest.fn();
  render(<CommunityGuidelines onPressLearnMore={open} />);
  expect(
    screen.getByText(
      'Follow our Community Guidelines to help keep the app safe for all. For more help, visit our FAQ page.',
    ),
  ).toBeOnTheScreen();

  fireEvent.press(screen.getByRole('link', { name: 'Community Guidelines' }));
  // Only the FAQ link reports to analytics, so this check must come before the second press.
  expect(mockTrackEvent).not.toHaveBeenCalled();
  fireEvent.press(screen.getByRole('link', { name: 'FAQ page' }));
  expect(open.mock.calls).toEqual([
    [strings.groups.guidelinesUrl, 'Community Guidelines'],
    [`${QVConfig.get('kindrelWebUrl')}/faq/?hideHeader=1`, 'Learn more with our FAQ'],
  ]);
  const viewed = ['FAQ:Viewed', { From: 'GroupsHome' }];
  expect(mockTrackEvent.mock.calls).toEqual([
    ['event', ...viewed],
    ['iterable', ...viewed],
  ]);
});

test('with linkOnly, shows only the link to the guidelines', () => {
  render(<CommunityGuidelines linkOnly onPressLearnMore={() => {}} />);
  expect(screen.getAllByRole('link')).toHaveLength(1);
  expect(screen.getByRole('link', { name: 'View Community Guidelines' })).toBeOnTheScreen();
});
