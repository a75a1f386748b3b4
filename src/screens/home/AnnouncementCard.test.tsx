/*
 * Checks how the card reacts to taps and which headers it shows. Analytics and deep links are
 * replaced by mocks, so the tests read the recorded calls instead of opening anything. Fake timers
 * control the clock that the card compares its taps with.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { QVAnalytics } from '@/services/analytics/QVAnalytics';
import { QVErrorTracker } from '@/services/analytics/QVErrorTracker';
import { QVDeepLinks } from '@/services/links/QVDeepLinks';
import { AnnouncementCard } from './AnnouncementCard';

jest.mock('@/services/analytics/QVAnalytics', () => ({ QVAnalytics: { event: jest.fn() } }));
jest.mock('@/services/links/QVDeepLinks', () => ({ QVDeepLinks: { handleDeepLink: jest.fn() } }));

const { event } = QVAnalytics as unknown as Record<'event', jest.Mock>;

describe('AnnouncementCard', () => {
  const card = {
    foreign_id: 'card:1',
    title: 'Awake again?',
    body: 'Somebody is up.',
    button: { text: 'See who', link: 'groups/1' },
    sortOrder: 'new',
  };
  // The async `act` also waits for the promises that a tap starts, so the analytics calls made
  // after the link has opened are already recorded.
  const press = () => act(async () => fireEvent.press(screen.getByRole('button')));
  const getEvents = () => event.mock.calls;
  beforeEach(() => {
    jest.clearAllMocks();
    jest.useFakeTimers();
  });
  afterEach(() => void jest.useRealTimers());

  test('opens its link once when tapped repeatedly', async () => {
    render(<AnnouncementCard {...card} />);
    // The taps come at 0, 300, 1200 and 2100 ms. Each gap is under 1000 ms, so only the first tap
    // counts, although the third comes more than a second after it.
    for (const delayMs of [0, 300, 900, 900]) {
      jest.advanceTimersByTime(delayMs);
      await press();
    }
    expect(jest.mocked(QVDeepLinks.handleDeepLink).mock.calls).toEqual([
      [{ deeplink: 'groups/1', from: 'Announcement' }],
    ]);
    const clicked = { componentType: 'Card', contentType: 'See who', clickType: 'CTA Click' };
    expect(getEvents()).toEqual([
      ['AnnouncementCard:Tapped', { cardID: 'card:1' }],
      ['Feed:Click', { ...clicked, sortOrder: 'new' }],
    ]);
    // A gap of exactly 1000 ms is no longer a repeated tap, so the link opens again.
    jest.advanceTimersByTime(1000);
    await press();
    expect(QVDeepLinks.handleDeepLink).toHaveBeenCalledTimes(2);
  });

  test('tracks no tap if the link can’t be opened', async () => {
    jest.mocked(QVDeepLinks.handleDeepLink).mockRejectedValueOnce(new Error('offline'));
    const notify = jest.spyOn(QVErrorTracker, 'notify').mockImplementation(() => {});
    render(<AnnouncementCard {...card} />);
    await press();
    // The failure is reported once, and neither of the two analytics events is sent.
    expect([getEvents(), notify.mock.calls.length]).toEqual([[], 1]);
  });

  test.each([
    ['announcement', []],
    ['expert', ['Ask an Expert']],
    ['sponsored', ['Ask an Expert', 'Sponsored by']],
  ])('with the type "%s" shows the headers %j', (card_type, headers) => {
    // The matched texts come in render order, so the expert header has to come before the sponsor
    // header.
    render(<AnnouncementCard {...card} card_type={card_type} />);
    expect(screen.queryAllByText(/Expert|Sponsored/).map(({ props }) => props.children)).toEqual(
      headers,
    );
  });
});
