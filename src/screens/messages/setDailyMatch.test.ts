import { QVAlerts } from '@/platform/dialogs/QVAlerts';
import { member, setAppStore } from '@/services/session/appStore';
import { startTestApp, type TestApp } from '@/store/testApp';
import { setDailyMatch } from './setDailyMatch';

const path = '/core/native/userDeviceSetting';

let app: TestApp;
beforeAll(async () => {
  for (const level of ['debug', 'log', 'warn', 'error'] as const)
    jest.spyOn(console, level).mockImplementation();
  app = await startTestApp();
  setAppStore(app.store);
  await app.signIn();
  await app.actions.setUserProfile({ isLoggedIn: true, deviceUuid: 'phone' });
  await app.actions.fetchMyProfile();
});
afterAll(() => app.stop());

const shown = () => [member().settings.dailyMatch, member().matchPaused];

test('a switch that the back end refuses goes back whole', async () => {
  await setDailyMatch(true);
  const before = shown();
  const alert = jest.spyOn(QVAlerts, 'showAlert').mockResolvedValue(true);
  await app.answerOnce(path, { status: 500 });
  const done = setDailyMatch(false);
  expect(shown()).toEqual([false, true]);
  await done;
  expect(shown()).toEqual(before);
  expect(alert.mock.calls).toEqual([
    ['There was a problem updating your settings.', 'Please try again'],
  ]);
});

test('the last of several presses counts, however slow the answers are', async () => {
  await app.answerOnce(path, { delay: 200 });
  const done = setDailyMatch(false);
  void setDailyMatch(true);
  void setDailyMatch(false);
  void setDailyMatch(true);
  await done;
  expect(shown()).toEqual([true, false]);
  await app.actions.fetchMyProfile();
  expect(shown()).toEqual([true, false]);
});
