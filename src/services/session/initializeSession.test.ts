/*
 * Holds the back end's response open past the start limit of `checkSessionAtStart`, then rejects
 * it, to show that the check outlives the wait.
 */
import { nativeTestApi } from 'quorvane-mendra-core';
import { QVAlerts } from '@/platform/dialogs/QVAlerts';
import { logOut } from './logOut';
import { checkSessionAtStart } from './initializeSession';

jest.mock('quorvane-mendra-core', () => ({
  ...jest.requireActual('quorvane-mendra-core'),
  nativeTestApi: jest.fn(),
}));
jest.mock('./appStore', () => ({ member: () => ({ isLoggedIn: true }) }));
jest.mock('./logOut', () => ({ logOut: jest.fn(), onSessionEnd: jest.fn() }));

test('doesn’t delay the start if the back end is slow, but ends a rejected session later', async () => {
  jest.useFakeTimers();
  jest.spyOn(QVAlerts, 'showAlert').mockResolvedValue(true);
  let rejectRequest = (_reason: unknown) => {};
  jest.mocked(nativeTestApi).mockReturnValue(
    new Promise((_resolve, reject) => {
      rejectRequest = reject;
    }),
  );
  const start = checkSessionAtStart();
  // Exactly the start limit: `start` can resolve now, while the check itself still has 8 of its 10
  // seconds left.
  await jest.advanceTimersByTimeAsync(2000);
  await start;
  expect(logOut).not.toHaveBeenCalled();

  rejectRequest({ code: 'INVALID_ACCESS_TOKEN', message: 'Please sign in again.' });
  // Advancing by 0 ms lets pending promise callbacks run, so the rejection can reach `logOut`
  // before the assertion.
  await jest.advanceTimersByTimeAsync(0);
  expect(logOut).toHaveBeenCalledTimes(1);
});
