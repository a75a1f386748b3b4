/*
 * Tests both ad components against mocked platform ads that render nothing. The tests read the
 * props that the ad mocks received and call their callbacks by hand, which stands in for an ad
 * that opens or fails. Mock calls are cleared before each test, but the modules and what they
 * remember stay loaded for the whole run.
 */
import { act, render, screen } from '@testing-library/react-native';
import { AdView } from '@/platform/ads/AdView';
import { InterstitialAd } from '@/platform/ads/InterstitialAd';
import { QVFirebaseAnalytics } from '@/services/analytics/QVFirebaseAnalytics';
import { initialState } from '@/store/user/initialState';
import { FeedAd } from './FeedAd';
import { Interstitial } from './Interstitial';

jest.mock('@/platform/ads/AdView', () => ({ AdView: jest.fn(() => null) }));
jest.mock('@/platform/ads/InterstitialAd', () => ({ InterstitialAd: jest.fn(() => null) }));
jest.mock('@/services/analytics/QVFirebaseAnalytics', () => ({
  QVFirebaseAnalytics: { trackAdEvent: jest.fn() },
}));

const { trackAdEvent } = QVFirebaseAnalytics as unknown as Record<'trackAdEvent', jest.Mock>;
const interstitial = jest.mocked(InterstitialAd);
const adView = jest.mocked(AdView);
beforeEach(() => jest.clearAllMocks());

const member = (fields: object = {}) => ({
  ...initialState,
  isAutoLoggedIn: true,
  auth: { ...initialState.auth, showAds: true },
  diseaseTypeCode: 'vdr-iv',
  severity: 3,
  ...fields,
});

// The first row turns 'vdr-iv' into 'vdriv'. Nothing is left of '--' without its hyphens, so the
// severity 3 is sent as '3' instead. An empty code gives no targeting at all.
test.each([
  ['with a restored session', {}, { zrt_stage: 'vdriv', theme: 'light' }],
  [
    'whose condition consists of hyphens',
    { diseaseTypeCode: '--' },
    { zrt_stage: '3', theme: 'light' },
  ],
  ['without a condition', { diseaseTypeCode: '' }, undefined],
])('shows an interstitial to a member %s', (_, fields, targeting) => {
  render(<Interstitial user={member(fields)} />);
  expect(interstitial.mock.lastCall?.[0]).toMatchObject({
    requestNonPersonalizedAdsOnly: true,
    targeting,
  });
});

test.each([
  ['has just signed in', { isAutoLoggedIn: false }],
  ['has no ads', { auth: initialState.auth }],
])('shows no interstitial to a member who %s', (_, fields) => {
  render(<Interstitial user={member(fields)} />);
  expect(interstitial).not.toHaveBeenCalled();
});

// Fake timers must be on before the ad opens, because the viewed event waits for a timer of one
// second.
test('tracks the interstitial when it opens, and as viewed a second later', () => {
  jest.useFakeTimers();
  render(<Interstitial user={member()} />);
  interstitial.mock.lastCall?.[0].onOpened?.();
  const events = () => trackAdEvent.mock.calls.map(([name]) => name);
  expect(events()).toEqual(['Ad:SlotOnload']);
  jest.advanceTimersByTime(1000);
  expect(events()).toEqual(['Ad:SlotOnload', 'Ad:Viewed']);
  jest.useRealTimers();
});

test('reserves space for an ad in the feed, and hides the slot after a failed request', () => {
  const ad = { activity: { type: 'ad_300x50' } as const, user: member() };
  const { rerender } = render(<FeedAd {...ad} show={false} />);
  const isSlotShown = () => screen.toJSON() !== null;
  // The slot takes up space while `show` is false, although no ad has been requested yet.
  expect([isSlotShown(), adView.mock.calls.length]).toEqual([true, 0]);
  rerender(<FeedAd {...ad} show />);
  act(() => adView.mock.lastCall?.[0].onFailed?.(new Error('none')));
  expect(isSlotShown()).toBe(true);
  // A failure leaves the mounted slot in place. Only a new mount renders nothing, so the failure
  // has to outlive the component.
  screen.unmount();
  render(<FeedAd {...ad} show />);
  expect(isSlotShown()).toBe(false);
});
