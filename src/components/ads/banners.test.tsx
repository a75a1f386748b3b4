/*
 * Tests both ad banners without loading real ads. The mocked `AdView` draws nothing but records
 * its props, so a test can call `onLoaded` or `onFailed` in place of the ad platform, then check
 * the tracked events or the rendered output. The mocks are shared by the whole file, so their
 * calls are cleared before each test, and fake timers control the delays.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { AdView } from '@/platform/ads/AdView';
import { QVFirebaseAnalytics } from '@/services/analytics/QVFirebaseAnalytics';
import { initialState } from '@/store/user/initialState';
import { LB } from './LB';
import { MR } from './MR';

jest.mock('@/platform/ads/AdView', () => ({ AdView: jest.fn(() => null) }));
jest.mock('@/services/analytics/QVFirebaseAnalytics', () => ({
  QVFirebaseAnalytics: { trackAdEvent: jest.fn() },
}));

const adView = jest.mocked(AdView);
const { trackAdEvent } = QVFirebaseAnalytics as unknown as Record<'trackAdEvent', jest.Mock>;
const getTrackedEvents = () => trackAdEvent.mock.calls.map(([event]) => event);
const getAdProps = () => adView.mock.lastCall?.[0];
const loadAd = () => act(() => getAdProps()?.onLoaded?.());

beforeEach(() => {
  jest.clearAllMocks();
  jest.useFakeTimers();
});
afterEach(() => void jest.useRealTimers());

const createUser = (showAds: boolean, diseaseTypeCode = 'vdr-iv') => ({
  diseaseTypeCode,
  severity: 3,
  auth: { ...initialState.auth, showAds },
});

test('tracks the load immediately, and one view a second after the ad came into view', () => {
  const { rerender } = render(<MR adUnitID="u" user={createUser(true)} />);
  loadAd();
  act(() => jest.advanceTimersByTime(5000));
  expect(getTrackedEvents()).toEqual(['Ad:SlotOnload']);
  // The ad comes into view, leaves and returns, but this must count as a single view.
  for (const isVisible of [true, false, true]) {
    rerender(<MR adUnitID="u" user={createUser(true)} isVisible={isVisible} />);
  }
  // No time has passed since the ad first came into view, so 999 ms is just too early for the
  // report, and the next step goes well past 1000.
  jest.advanceTimersByTime(999);
  expect(getTrackedEvents()).toHaveLength(1);
  jest.advanceTimersByTime(9999);
  expect(getTrackedEvents()).toEqual(['Ad:SlotOnload', 'Ad:Viewed']);
});

// The disease type wins over the severity, and `vdr-iv` loses its hyphen. With an empty disease
// type, severity 3 is sent as the text "3". A missing theme becomes `light` here.
test.each([
  ['disease type', createUser(true), 'dark-blue', { zrt_stage: 'vdriv', theme: 'darkblue' }],
  ['severity', createUser(true, ''), undefined, { zrt_stage: '3', theme: 'light' }],
])('targets the ad by %s and theme', (_, user, theme, targeting) => {
  render(<MR user={user} theme={theme} />);
  expect(getAdProps()?.targeting).toEqual(targeting);
});

test('only MR checks whether the member sees ads', () => {
  render(<MR user={createUser(false)} />);
  expect(adView).not.toHaveBeenCalled();
  render(<LB user={createUser(false)} />);
  expect(adView).toHaveBeenCalled();
});

test('LB disappears and notifies its parent when the ad fails to load', () => {
  const adFailed = jest.fn();
  const removePadding = jest.fn();
  render(
    <LB user={createUser(true)} adFailed={adFailed} removeAdditionalPaddingForLB={removePadding} />,
  );
  act(() => getAdProps()?.onFailed?.(new Error('none')));
  expect([adFailed, removePadding].map(({ mock }) => mock.calls.length)).toEqual([1, 1]);
  expect(screen.toJSON()).toBeNull();
});

test('a sticky LB can be closed once the ad has loaded', () => {
  const removePadding = jest.fn();
  render(
    <LB
      user={createUser(true)}
      stickyLB
      showCloseButton
      removeAdditionalPaddingForLB={removePadding}
    />,
  );
  expect(screen.queryByRole('button')).toBeNull();
  loadAd();
  fireEvent.press(screen.getByRole('button', { name: 'Close' }));
  expect(removePadding).toHaveBeenCalledTimes(1);
  // The banner is removed only when its slide of 500 ms has ended, so 600 ms is enough.
  act(() => jest.advanceTimersByTime(600));
  expect(screen.toJSON()).toBeNull();
});
