import { deviceStore } from '@/platform/stores/deviceStore';
import { open } from '@/services/navigation/goTo';
import { actions, setAppStore } from '@/services/session/appStore';
import { createAppStore } from '@/store';
import { returnAfterConsent } from './returnAfterConsent';

jest.mock('@/services/navigation/goTo', () => ({ open: jest.fn() }));

const KEY = 'consentNavigationState';

beforeEach(() => setAppStore(createAppStore().store));

test.each([
  [4999, 0, 500, true],
  [4999, 2000, 2000, true],
  [5000, 0, 500, false],
])('a record %i ms old, a start of %i ms: after %i ms it leads back: %s', async (...values) => {
  const [age, startTime, due, leadsBack] = values;
  jest.clearAllMocks();
  jest.useFakeTimers({ now: 100_000 });
  const params = { onboardingIndex: 1 };
  const record = { screen: 'SignUpContainer', params, timestamp: 100_000 - age };
  await deviceStore.setItem(KEY, JSON.stringify(record));
  void returnAfterConsent(new Promise((resolve) => setTimeout(resolve, startTime)));
  await jest.advanceTimersByTimeAsync(due - 1);
  expect(open).not.toHaveBeenCalled();
  await jest.advanceTimersByTimeAsync(1);
  expect(jest.mocked(open).mock.calls).toEqual(leadsBack ? [['SignUpContainer', params]] : []);
  expect((await deviceStore.getItem(KEY)) === null).toBe(leadsBack);
});

test('a sign-up that the restart has ended isn’t opened in its middle', async () => {
  jest.clearAllMocks();
  jest.useRealTimers();
  const record = { screen: 'SignUpGenderContainer', params: {}, timestamp: Date.now() };
  await deviceStore.setItem(KEY, JSON.stringify(record));
  await returnAfterConsent(Promise.resolve());
  expect(open).not.toHaveBeenCalled();

  await actions().setUserProfile({ isLoggedIn: true });
  await deviceStore.setItem(KEY, JSON.stringify(record));
  await returnAfterConsent(Promise.resolve());
  expect(open).toHaveBeenCalledWith('SignUpGenderContainer', {});
});

test('a broken record is no reason not to start', async () => {
  jest.spyOn(console, 'warn').mockImplementation();
  await deviceStore.setItem(KEY, '{');
  await expect(returnAfterConsent(Promise.resolve())).resolves.toBeUndefined();
});
