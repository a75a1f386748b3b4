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
const view = jest.mocked(AdView);
beforeEach(() => jest.clearAllMocks());

const member = (fields: object = {}) => ({
  ...initialState,
  isAutoLoggedIn: true,
  auth: { ...initialState.auth, showAds: true },
  diseaseTypeCode: 'vdr-iv',
  severity: 3,
  ...fields,
});

test.each([
  ['who comes back', {}, { zrt_stage: 'vdriv', theme: 'light' }],
  [
    'whose condition is only hyphens',
    { diseaseTypeCode: '--' },
    { zrt_stage: '3', theme: 'light' },
  ],
  ['without a condition', { diseaseTypeCode: '' }, undefined],
])('a member %s gets an ad over the screen', (_, fields, targeting) => {
  render(<Interstitial user={member(fields)} />);
  expect(interstitial.mock.lastCall?.[0]).toMatchObject({
    requestNonPersonalizedAdsOnly: true,
    targeting,
  });
});

test.each([
  ['has just signed in', { isAutoLoggedIn: false }],
  ['has no ads', { auth: initialState.auth }],
])('a member who %s gets none', (_, fields) => {
  render(<Interstitial user={member(fields)} />);
  expect(interstitial).not.toHaveBeenCalled();
});

test('an ad over the screen is reported when it opens, and as seen a second later', () => {
  jest.useFakeTimers();
  render(<Interstitial user={member()} />);
  interstitial.mock.lastCall?.[0].onOpened?.();
  const events = () => trackAdEvent.mock.calls.map(([name]) => name);
  expect(events()).toEqual(['Ad:SlotOnload']);
  jest.advanceTimersByTime(1000);
  expect(events()).toEqual(['Ad:SlotOnload', 'Ad:Viewed']);
  jest.useRealTimers();
});

test('a place between the posts is kept, and stays closed once it had no ad', () => {
  const ad = { activity: { type: 'ad_300x50' } as const, user: member() };
  const { rerender } = render(<FeedAd {...ad} show={false} />);
  const kept = () => screen.toJSON() !== null;
  expect([kept(), view.mock.calls.length]).toEqual([true, 0]);
  rerender(<FeedAd {...ad} show />);
  act(() => view.mock.lastCall?.[0].onFailed?.(new Error('none')));
  expect(kept()).toBe(true);
  screen.unmount();
  render(<FeedAd {...ad} show />);
  expect(kept()).toBe(false);
});
