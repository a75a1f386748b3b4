/*
 * Checks that `checkAtStart` settles within 2 seconds without a response, and that a later refusal
 * still logs out once.
 */
import { nativeTestApi } from 'quorvane-mendra-core';
import { QVAlerts } from '@/platform/dialogs/QVAlerts';
import { logOut } from './logOut';
import { checkAtStart } from './openSession';

jest.mock('quorvane-mendra-core', () => ({
  ...jest.requireActual('quorvane-mendra-core'),
  nativeTestApi: jest.fn(),
}));
jest.mock('./appStore', () => ({ member: () => ({ isLoggedIn: true }) }));
jest.mock('./logOut', () => ({ logOut: jest.fn(), onSessionEnd: jest.fn() }));

test('a slow back end keeps nobody from the app, and may still end the session', async () => {
  jest.useFakeTimers();
  jest.spyOn(QVAlerts, 'showAlert').mockResolvedValue(true);
  let refuse = (_reason: unknown) => {};
  jest.mocked(nativeTestApi).mockReturnValue(
    new Promise((_resolve, reject) => {
      // The executor runs as soon as the promise is created, so `refuse` is the real reject
      // function before the check starts.
      refuse = reject;
    }),
  );
  const start = checkAtStart();
  await jest.advanceTimersByTimeAsync(2000);
  // Fake time stands still here, so this would hang if the start still depended on the response.
  await start;
  expect(logOut).not.toHaveBeenCalled();

  refuse({ code: 'INVALID_ACCESS_TOKEN', message: 'Please sign in again.' });
  await jest.advanceTimersByTimeAsync(0);
  expect(logOut).toHaveBeenCalledTimes(1);
});
