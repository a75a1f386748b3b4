import { fireEvent, render, screen } from '@testing-library/react-native';
import { QVConfig } from '@/config/QVConfig';
import { strings } from '@/resources/strings';
import { CommunityGuidelines } from './CommunityGuidelines';

const mockReport = jest.fn();
jest.mock('@/services/analytics/QVAnalytics', () => ({
  QVAnalytics: {
    event: (...report: unknown[]) => mockReport('event', ...report),
    trackIterableEvent: (...report: unknown[]) => mockReport('iterable', ...report),
  },
}));

test('reads as one sentence and leads to both pages', () => {
  const open = jest.fn();
  render(<CommunityGuidelines onPressLearnMore={open} />);
  expect(
    screen.getByText(
      'Follow our Community Guidelines to help keep the app safe for all. For more help, visit our FAQ page.',
    ),
  ).toBeOnTheScreen();

  fireEvent.press(screen.getByRole('link', { name: 'Community Guidelines' }));
  expect(mockReport).not.toHaveBeenCalled();
  fireEvent.press(screen.getByRole('link', { name: 'FAQ page' }));
  expect(open.mock.calls).toEqual([
    [strings.groups.guidelinesUrl, 'Community Guidelines'],
    [`${QVConfig.get('kindrelWebUrl')}/faq/?hideHeader=1`, 'Learn more with our FAQ'],
  ]);
  const viewed = ['FAQ:Viewed', { From: 'GroupsHome' }];
  expect(mockReport.mock.calls).toEqual([
    ['event', ...viewed],
    ['iterable', ...viewed],
  ]);
});

test('alone, only the guidelines are linked', () => {
  render(<CommunityGuidelines linkOnly onPressLearnMore={() => {}} />);
  expect(screen.getAllByRole('link')).toHaveLength(1);
  expect(screen.getByRole('link', { name: 'View Community Guidelines' })).toBeOnTheScreen();
});
