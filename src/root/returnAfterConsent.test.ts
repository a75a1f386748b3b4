/*
 * Checks when a saved screen is reopened, using a mocked `openScreen` and records written straight
 * to the device store. Covers the age limit, the wait for the app, the restriction for signed-out
 * users and unreadable records.
 */
import { deviceStore } from '@/platform/stores/deviceStore';
import { openScreen } from '@/services/navigation/goTo';
import { actions, setAppStore } from '@/services/session/appStore';
import { createAppStore } from '@/store';
import { returnAfterConsent } from './returnAfterConsent';

jest.mock('@/services/navigation/goTo', () => ({ openScreen: jest.fn() }));

const STORAGE_KEY = 'consentNavigationState';

// A new store means a signed-out member, which decides what `canStartWith` allows.
beforeEach(() => setAppStore(createAppStore().store));

// The first and last rows enclose the age limit of 5000 ms. In the second row the start takes
// longer than the minimum delay of 500 ms, so the start decides.
test.each([
  [4999, 0, 500, true],
  [4999, 2000, 2000, true],
  [5000, 0, 500, false],
])(
  'saved %i ms ago, start takes %i ms: after %i ms, the screen is reopened: %s',
  async (...values) => {
    const [age, startTime, delay, isReopened] = values;
    jest.clearAllMocks();
    jest.useFakeTimers({ now: 100_000 });
    const params = { onboardingIndex: 1 };
    const record = { screen: 'SignUpContainer', params, timestamp: 100_000 - age };
    await deviceStore.setItem(STORAGE_KEY, JSON.stringify(record));
    // Not awaited, because it can only finish once the fake clock is moved below.
    void returnAfterConsent(new Promise((resolve) => setTimeout(resolve, startTime)));
    // Stops 1 ms early, for example at 499 of 500 ms, to prove that the screen doesn't open too
    // soon.
    await jest.advanceTimersByTimeAsync(delay - 1);
    expect(openScreen).not.toHaveBeenCalled();
    await jest.advanceTimersByTimeAsync(1);
    expect(jest.mocked(openScreen).mock.calls).toEqual(
      isReopened ? [['SignUpContainer', params]] : [],
    );
    // A record that is too old is ignored but stays in the store.
    expect((await deviceStore.getItem(STORAGE_KEY)) === null).toBe(isReopened);
  },
);

test('doesn’t reopen a sign-up step that the restart has ended', async () => {
  jest.clearAllMocks();
  // The tests above leave fake timers on, with which the awaited delay would never end.
  jest.useRealTimers();
  const record = { screen: 'SignUpGenderContainer', params: {}, timestamp: Date.now() };
  await deviceStore.setItem(STORAGE_KEY, JSON.stringify(record));
  await returnAfterConsent(Promise.resolve());
  expect(openScreen).not.toHaveBeenCalled();

  await actions().setUserProfile({ isLoggedIn: true });
  await deviceStore.setItem(STORAGE_KEY, JSON.stringify(record));
  await returnAfterConsent(Promise.resolve());
  expect(openScreen).toHaveBeenCalledWith('SignUpGenderContainer', {});
});

test('ignores an invalid saved record', async () => {
  jest.spyOn(console, 'warn').mockImplementation();
  // Parsing this text throws, and the function must log that instead of rejecting.
  await deviceStore.setItem(STORAGE_KEY, '{');
  await expect(returnAfterConsent(Promise.resolve())).resolves.toBeUndefined();
});
