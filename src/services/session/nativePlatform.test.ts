import { isNetworkFailure } from '@/platform/request';
import { nativePlatform } from './nativePlatform';

const mockSetTokens = jest.fn(async () => {});
jest.mock('./appStore', () => ({ actions: () => ({ setUserCoreTokenData: mockSetTokens }) }));

const fiveYears = 157_680_000_000;

test('which token the back end gets', async () => {
  jest.useFakeTimers({ now: 1000 });
  expect(await nativePlatform.getCoreTokenData()).toEqual({
    accessToken: '',
    accessTokenExpirationTime: 0,
  });

  const expired = { accessToken: 'core', accessTokenExpirationTime: 1 };
  await nativePlatform.setUserData({ accessToken: 'old', coreTokenData: expired });
  expect(await nativePlatform.getCoreTokenData()).toBe(expired);

  await nativePlatform.setUserData({ accessToken: 'old', coreTokenData: { accessToken: '' } });
  const ofOldService = { accessToken: 'old', accessTokenExpirationTime: 1000 + fiveYears };
  expect(await nativePlatform.getCoreTokenData()).toEqual(ofOldService);
  jest.advanceTimersByTime(1000);
  expect(await nativePlatform.getCoreTokenData()).toEqual({
    ...ofOldService,
    accessTokenExpirationTime: 2000 + fiveYears,
  });
});

test('new tokens are stored as the app’s own', async () => {
  await nativePlatform.setCoreTokenData({ accessToken: 'new' });
  expect(mockSetTokens).toHaveBeenCalledWith({ accessToken: 'new', tokenOrigin: 'NATIVE' });
});

test.each([
  ['a record ends after half a minute', '{}', 30_000],
  ['a photo gets 10 seconds more for every 100 kB', 'x'.repeat(200_000), 50_000],
])('%s', async (_, body, timeout) => {
  jest.useFakeTimers();
  jest.spyOn(globalThis, 'fetch').mockImplementation(
    (_address, init) =>
      new Promise((_resolve, reject) => {
        init?.signal?.addEventListener('abort', () => reject(new Error('aborted')));
      }),
  );
  const onFailure = jest.fn();
  const send = await nativePlatform.getFetch();
  send('https://core.example', { method: 'POST', body }).catch(onFailure);
  await jest.advanceTimersByTimeAsync(timeout - 1);
  expect(onFailure).not.toHaveBeenCalled();
  await jest.advanceTimersByTimeAsync(1000);
  expect(onFailure.mock.calls.map(([failure]) => isNetworkFailure(failure))).toEqual([true]);
});
