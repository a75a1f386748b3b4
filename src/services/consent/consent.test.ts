/*
 * Checks which values initializeComScore passes on, and how QVConsent reads the member's choice,
 * reports its withdrawal and restarts the app. Requests and the restart are mocked, while the
 * consent module works on the entry "consent" in the device store. That store is emptied before
 * each consent test, so a test without a stored choice starts with a missing answer.
 */
import { ComScoreModule } from '@/platform/collector/comScore';
import { deviceStore } from '@/platform/stores/deviceStore';
import { request } from '@/platform/request';
import { restartApp } from '@/platform/restart';
import { initializeComScore } from './initializeComScore';
import { QVConsent } from './QVConsent';

jest.mock('@/platform/restart', () => ({ restartApp: jest.fn() }));
jest.mock('@/platform/request', () => ({
  ...jest.requireActual('@/platform/request'),
  request: jest.fn(),
}));
jest.mock('@/platform/collector/recorder', () => ({ createRecorder: () => () => {} }));

const ann = { oauthId: 'ann', genderCode: 'vdr-female', birthDate: '1980-05-17' };

// For the woman, 19800517, 00 and the gender digit 1 form 19800517001, and adding 19991999999
// gives 39792517000. Without gender and birth date only the constant remains. An invalid date
// becomes zeros but keeps the gender digit, hence 19992000000.
test.each([
  ['a woman', ann, ['ann', 'li', '39792517000', '01']],
  ['a man', { ...ann, genderCode: 'vdr-male' }, ['ann', 'li', '39792517001', '01']],
  ['another gender', { ...ann, genderCode: 'vdr-x' }, ['ann', 'li', '39792517002', '01']],
  [
    'a member without gender and birth date',
    { ...ann, genderCode: '', birthDate: '' },
    ['ann', 'li', '19991999999', '01'],
  ],
  ['an invalid birth date', { ...ann, birthDate: 'May 1980' }, ['ann', 'li', '19992000000', '01']],
  ['a signed-out user', { ...ann, oauthId: '' }, ['', '', '', '']],
])('initializes comScore for %s', (_, member, values) => {
  const start = jest.spyOn(ComScoreModule, 'initializeComScore');
  initializeComScore(member, true);
  expect(start).toHaveBeenLastCalledWith('1', ...values);
});

describe('consent', () => {
  const changes: boolean[] = [];
  beforeEach(async () => {
    // Fixes Date.now() at 1000, the timestamp expected below, and lets the test step through the
    // restart delay.
    jest.useFakeTimers({ now: 1000 });
    await deviceStore.clear();
    jest.mocked(request).mockResolvedValue(new Response('1'));
    // Replaces the listener of the previous test, so a change is recorded once.
    await QVConsent.enableListeners((isGiven) => changes.push(isGiven));
    changes.length = 0;
  });
  afterEach(() => void jest.useRealTimers());

  test('treats a missing answer as no consent, so rejecting changes nothing', async () => {
    expect(await QVConsent.getConsentStatus()).toBe(false);
    await QVConsent.rejectAll();
    expect(changes).toEqual([]);
  });

  test('notifies listeners and updates the web page script when consent is withdrawn', async () => {
    // Written directly to the store, so that the listener only hears of the withdrawal.
    await deviceStore.setItem('consent', '{"status":1,"date":"today"}');
    expect(await QVConsent.getConsentStatus()).toBe(true);
    expect(await QVConsent.getConsentScript()).toBe(
      'window.OTExternalConsent = {"consentedDate":"today","groups":"C0004:1"}',
    );
    await QVConsent.rejectAll();
    expect(changes).toEqual([false]);
    expect(await QVConsent.getConsentStatus()).toBe(false);
    expect(await QVConsent.getConsentScript()).toContain('C0004:0');
  });

  test('stores the current screen and restarts the app, but doesn’t restart if storing fails', async () => {
    // The user is an object and is left out of the stored parameters; the address is a string and
    // stays.
    await QVConsent.enforceConsent('Settings', { url: '/choices', user: { id: 'ann' } });
    expect(JSON.parse((await deviceStore.getItem('consentNavigationState')) ?? '')).toEqual({
      screen: 'Settings',
      params: { url: '/choices', onboardingIndex: 1, from: 'consent_flow' },
      timestamp: 1000,
    });
    // The restart is due after 500 ms, so it must not happen at 499.
    jest.advanceTimersByTime(499);
    expect(restartApp).not.toHaveBeenCalled();
    jest.advanceTimersByTime(1);
    expect(restartApp).toHaveBeenCalledTimes(1);

    jest.mocked(deviceStore.setItem).mockRejectedValueOnce(new Error('full'));
    // enforceConsent returns before it sets the timer, so the count stays at 1 from the first
    // restart.
    await QVConsent.enforceConsent('Settings');
    jest.advanceTimersByTime(5000);
    expect(restartApp).toHaveBeenCalledTimes(1);
  });
});
