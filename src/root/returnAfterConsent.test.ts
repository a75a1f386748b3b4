import { deviceStore } from '@/platform/deviceStore';
import { open } from '@/services/navigation/goTo';
import { returnAfterConsent } from './returnAfterConsent';

jest.mock('@/services/navigation/goTo', () => ({ open: jest.fn() }));

const KEY = 'consentNavigationState';

test.each([
  [4999, true],
  [5000, false],
])('a record %i ms old leads back: %s', async (age, leadsBack) => {
  jest.clearAllMocks();
  jest.useFakeTimers({ now: 100_000 });
  const params = { onboardingIndex: 1 };
  const record = { screen: 'SignUpContainer', params, timestamp: 100_000 - age };
  await deviceStore.setItem(KEY, JSON.stringify(record));
  await returnAfterConsent();
  jest.advanceTimersByTime(499);
  expect(open).not.toHaveBeenCalled();
  jest.advanceTimersByTime(1);
  expect(jest.mocked(open).mock.calls).toEqual(leadsBack ? [['SignUpContainer', params]] : []);
  expect((await deviceStore.getItem(KEY)) === null).toBe(leadsBack);
});

test('a broken record is no reason not to start', async () => {
  jest.spyOn(console, 'warn').mockImplementation();
  await deviceStore.setItem(KEY, '{');
  await expect(returnAfterConsent()).resolves.toBeUndefined();
});
