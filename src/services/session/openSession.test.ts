import { nativeTestApi } from 'quorvane-mendra-core';
import { QVAlerts } from '@/platform/dialogs/QVAlerts';
import { logOut } from './logOut';
import { isAcceptedAtStart } from './openSession';

jest.mock('quorvane-mendra-core', () => ({
  ...jest.requireActual('quorvane-mendra-core'),
  nativeTestApi: jest.fn(),
}));
jest.mock('./logOut', () => ({ logOut: jest.fn(), onSessionEnd: jest.fn() }));

test('a slow back end keeps nobody from the app, and may still end the session', async () => {
  jest.useFakeTimers();
  jest.spyOn(QVAlerts, 'showAlert').mockResolvedValue(true);
  let refuse = (_reason: unknown) => {};
  jest.mocked(nativeTestApi).mockReturnValue(
    new Promise((_resolve, reject) => {
      refuse = reject;
    }),
  );
  const answer = isAcceptedAtStart();
  await jest.advanceTimersByTimeAsync(2000);
  expect(await answer).toBe(true);
  expect(logOut).not.toHaveBeenCalled();

  refuse({ code: 'INVALID_ACCESS_TOKEN', message: 'Please sign in again.' });
  await jest.advanceTimersByTimeAsync(0);
  expect(logOut).toHaveBeenCalledTimes(1);
});
