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

const view = jest.mocked(AdView);
const { trackAdEvent } = QVFirebaseAnalytics as unknown as Record<'trackAdEvent', jest.Mock>;
const events = () => trackAdEvent.mock.calls.map(([event]) => event);
const ad = () => view.mock.lastCall?.[0];
const load = () => act(() => ad()?.onLoaded?.());

beforeEach(() => {
  jest.clearAllMocks();
  jest.useFakeTimers();
});
afterEach(() => void jest.useRealTimers());

const member = (showAds: boolean, diseaseTypeCode = 'vdr-iv') => ({
  diseaseTypeCode,
  severity: 3,
  auth: { ...initialState.auth, showAds },
});

test('it is reported when it has loaded, and once a second after it was seen', () => {
  const { rerender } = render(<MR adUnitID="u" user={member(true)} />);
  load();
  act(() => jest.advanceTimersByTime(5000));
  expect(events()).toEqual(['Ad:SlotOnload']);
  for (const isVisible of [true, false, true]) {
    rerender(<MR adUnitID="u" user={member(true)} isVisible={isVisible} />);
  }
  jest.advanceTimersByTime(999);
  expect(events()).toHaveLength(1);
  jest.advanceTimersByTime(9999);
  expect(events()).toEqual(['Ad:SlotOnload', 'Ad:Viewed']);
});

test.each([
  ['the condition', member(true), 'dark-blue', { zrt_stage: 'vdriv', theme: 'darkblue' }],
  ['the severity', member(true, ''), undefined, { zrt_stage: '3', theme: 'light' }],
])('it is chosen by %s', (_, user, theme, targeting) => {
  render(<MR user={user} theme={theme} />);
  expect(ad()?.targeting).toEqual(targeting);
});

test('only the rectangle looks whether the member has ads', () => {
  render(<MR user={member(false)} />);
  expect(view).not.toHaveBeenCalled();
  render(<LB user={member(false)} />);
  expect(view).toHaveBeenCalled();
});

test('a strip that fails is gone and tells its owner', () => {
  const adFailed = jest.fn();
  const giveBackRoom = jest.fn();
  render(
    <LB user={member(true)} adFailed={adFailed} removeAdditionalPaddingForLB={giveBackRoom} />,
  );
  act(() => ad()?.onFailed?.(new Error('none')));
  expect([adFailed, giveBackRoom].map(({ mock }) => mock.calls.length)).toEqual([1, 1]);
  expect(screen.toJSON()).toBeNull();
});

test('a strip over the page can be closed once it is there', () => {
  const giveBackRoom = jest.fn();
  render(
    <LB user={member(true)} stickyLB showCloseButton removeAdditionalPaddingForLB={giveBackRoom} />,
  );
  expect(screen.queryByRole('button')).toBeNull();
  load();
  fireEvent.press(screen.getByRole('button', { name: 'Close' }));
  expect(giveBackRoom).toHaveBeenCalledTimes(1);
  act(() => jest.advanceTimersByTime(600));
  expect(screen.toJSON()).toBeNull();
});
