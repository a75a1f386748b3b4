import { nativeTestApi } from 'quorvane-mendra-core';
import { isSessionAccepted } from './openSession';

jest.mock('quorvane-mendra-core', () => ({
  ...jest.requireActual('quorvane-mendra-core'),
  nativeTestApi: jest.fn(),
}));

test('a back end that hangs keeps nobody from the app for longer than ten seconds', async () => {
  jest.useFakeTimers();
  jest.mocked(nativeTestApi).mockReturnValue(new Promise(() => {}));
  const answer = isSessionAccepted();
  await jest.advanceTimersByTimeAsync(10_000);
  expect(await answer).toBe(true);
});
