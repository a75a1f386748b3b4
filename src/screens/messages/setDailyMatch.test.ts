/*
 * Runs `setDailyMatch` against a test app with mocked responses, and checks what the store holds
 * during and after the requests. The tests share one app and its signed-in member, so each
 * inherits the settings left by the one before.
 */
import { QVAlerts } from '@/platform/dialogs/QVAlerts';
import { member, setAppStore } from '@/services/session/appStore';
import { startTestApp, type TestApp } from '@/store/testApp';
import { setDailyMatch } from './setDailyMatch';

const PATH = '/core/native/userDeviceSetting';

let app: TestApp;
beforeAll(async () => {
  for (const level of ['debug', 'log', 'warn', 'error'] as const)
    jest.spyOn(console, level).mockImplementation();
  app = await startTestApp();
  setAppStore(app.store);
  await app.signIn();
  // `setDailyMatch` passes this id on when it reads the settings back after a request.
  await app.actions.setUserProfile({ isLoggedIn: true, deviceUuid: 'phone' });
  await app.actions.fetchMyProfile();
});
afterAll(() => app.stop());

const getSettings = () => [member().settings.dailyMatch, member().matchPaused];

test('resets both settings if the request fails', async () => {
  // Starts from a saved "on", so that the failing change to "off" differs from it.
  await setDailyMatch(true);
  const before = getSettings();
  const alert = jest.spyOn(QVAlerts, 'showAlert').mockResolvedValue(true);
  await app.mockResponseOnce(PATH, { status: 500 });
  const saving = setDailyMatch(false);
  // Checked before awaiting, because the store must change at once, not after the response.
  expect(getSettings()).toEqual([false, true]);
  await saving;
  expect(getSettings()).toEqual(before);
  expect(alert.mock.calls).toEqual([
    ['There was a problem updating your settings.', 'Please try again'],
  ]);
});

test('saves the last of several quick taps, even if the first response is slow', async () => {
  await app.mockResponseOnce(PATH, { delay: 200 });
  // This call sends the requests for all four taps. The others just replace the unsent choice, so
  // only the last `true` follows the first `false`, and awaiting this call covers both.
  const saving = setDailyMatch(false);
  void setDailyMatch(true);
  void setDailyMatch(false);
  void setDailyMatch(true);
  await saving;
  expect(getSettings()).toEqual([true, false]);
  // Reads the profile again, so a wrong choice saved by the server would show.
  await app.actions.fetchMyProfile();
  expect(getSettings()).toEqual([true, false]);
});

test('saves the choice of the next member while a request of the previous one is pending', async () => {
  await app.mockResponseOnce(PATH, { delay: 300 });
  const saving = setDailyMatch(true);
  app.store.dispatch({ type: 'USER_LOGOUT' });
  await app.signIn();
  await app.actions.setUserProfile({ isLoggedIn: true, deviceUuid: 'phone' });
  const countRequests = async () => (await app.getRequestBodies(PATH)).length;
  const before = await countRequests();
  await setDailyMatch(false);
  // The new session must send its own request instead of leaving its choice to the pending save of
  // the previous one.
  expect(await countRequests()).toBe(before + 1);
  await saving;
});
