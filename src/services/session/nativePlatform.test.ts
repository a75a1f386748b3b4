/*
 * Exercises the token choice, the token origin and the upload timeout of `nativePlatform`. The
 * member's record is module state that `setUserData` replaces, so the case without a user has to
 * come first.
 */
import { isNetworkError } from '@/platform/request';
import { nativePlatform } from './nativePlatform';

/**
 * Jest hoists `jest.mock` above this line and lets its factory refer to outer variables only if
 * their names start with `mock`.
 */
const mockSetTokens = jest.fn(async () => {});
jest.mock('./appStore', () => ({ actions: () => ({ setUserCoreTokenData: mockSetTokens }) }));

const FIVE_YEARS_MS = 157_680_000_000;

test('returns the core token, or else the token of the legacy service', async () => {
  jest.useFakeTimers({ now: 1000 });
  expect(await nativePlatform.getCoreTokenData()).toEqual({
    accessToken: '',
    accessTokenExpirationTime: 0,
  });

  const expired = { accessToken: 'core', accessTokenExpirationTime: 1 };
  await nativePlatform.setUserData({ accessToken: 'old', coreTokenData: expired });
  // The token expired at 1 and the clock shows 1000, yet the same object comes back: expiration
  // isn't checked here.
  expect(await nativePlatform.getCoreTokenData()).toBe(expired);

  await nativePlatform.setUserData({ accessToken: 'old', coreTokenData: { accessToken: '' } });
  const legacyToken = { accessToken: 'old', accessTokenExpirationTime: 1000 + FIVE_YEARS_MS };
  expect(await nativePlatform.getCoreTokenData()).toEqual(legacyToken);
  // The legacy expiration is computed at each call, so it moves along with the clock.
  jest.advanceTimersByTime(1000);
  expect(await nativePlatform.getCoreTokenData()).toEqual({
    ...legacyToken,
    accessTokenExpirationTime: 2000 + FIVE_YEARS_MS,
  });
});

test('stores new tokens with the app as their origin', async () => {
  await nativePlatform.setCoreTokenData({ accessToken: 'new' });
  expect(mockSetTokens).toHaveBeenCalledWith({ accessToken: 'new', tokenOrigin: 'NATIVE' });
});

test.each([
  ['times out small requests after 30 seconds', '{}', 30_000],
  ['gives photo uploads 10 more seconds per 30 kB', 'x'.repeat(60_000), 50_000],
])('%s', async (_, body, timeout) => {
  jest.useFakeTimers();
  // Never responds, and rejects only once its signal aborts.
  jest.spyOn(globalThis, 'fetch').mockImplementation(
    (_url, init) =>
      new Promise((_resolve, reject) => {
        init?.signal?.addEventListener('abort', () => reject(new Error('aborted')));
      }),
  );
  const onFailure = jest.fn();
  const send = await nativePlatform.getFetch();
  send('https://core.example', { method: 'POST', body }).catch(onFailure);
  // For the photo, 60,000 characters / 3 per ms add 20,000 ms to the base of 30,000.
  await jest.advanceTimersByTimeAsync(timeout - 1);
  expect(onFailure).not.toHaveBeenCalled();
  // Goes well past the limit because `{}` adds a fraction of a millisecond.
  await jest.advanceTimersByTimeAsync(1000);
  expect(onFailure.mock.calls.map(([failure]) => isNetworkError(failure))).toEqual([true]);
});
