import { setAppStore } from '@/services/session/appStore';
import { startTestApp, type TestApp } from '@/store/testApp';
import { PushNotificationService } from './PushNotificationService';

jest.mock('@/platform/push', () => {
  const phone = jest.requireActual('./testPhone').createTestPhone();
  return { push: phone.platform, phone };
});
jest.mock('@/services/analytics/QVAnalytics', () => ({
  QVAnalytics: {
    event: jest.fn(),
    registerSuperProperties: jest.fn(),
    setUserProperties: jest.fn(),
    trackSettingsEvent: jest.fn(),
  },
}));
jest.mock('@/services/analytics/QVErrorTracker', () => ({ QVErrorTracker: { notify: jest.fn() } }));
const { phone } = jest.requireMock<{
  phone: ReturnType<(typeof import('./testPhone'))['createTestPhone']>;
}>('@/platform/push');

const { QVAnalytics } = jest.requireMock<{ QVAnalytics: Record<string, jest.Mock> }>(
  '@/services/analytics/QVAnalytics',
);

const { initialize, promptPushPermission, syncOsPushPermission } = PushNotificationService;
const allSettings = [
  'dailyMatch',
  'pushEnabledForNewsAndTips',
  'pushEnabledForGroupsMarketing',
  'pushEnabledForUserInitiatedActions',
];
const devicePath = '/core/devices/addOrUpdateDevice';

let app: TestApp;
const user = () => app.store.getState().user;
const changedSettings = async () =>
  (await app.sentTo('/core/native/userDeviceSetting')).map(
    (body) => (body as { propertyName: string }).propertyName,
  );

beforeEach(async () => {
  jest.clearAllMocks();
  jest.spyOn(console, 'warn').mockImplementation(() => undefined);
  phone.isPermitted = false;
  app = await startTestApp();
  setAppStore(app.store);
  await app.actions.setUserProfile({ deviceUuid: 'phone', isPushPermissionKnown: false });
  await app.signIn();
  app.actions.setUserLoggedIn();
  await app.actions.setUserSettings({ dailyMatch: false, osPushPermissions: false });
});
afterEach(async () => {
  PushNotificationService.teardown();
  await app.stop();
});

test('a grant switches the four settings on, one after the other', async () => {
  await expect(promptPushPermission()).resolves.toBe(false);
  await expect(changedSettings()).resolves.toEqual([]);
  phone.isPermitted = true;
  await app.actions.setUserProfile({ matchPaused: true });
  await expect(promptPushPermission()).resolves.toBe(true);
  await expect(changedSettings()).resolves.toEqual(allSettings);
  expect(user()).toMatchObject({ matchPaused: false, settings: { osPushPermissions: false } });
});

test('coming back from the system’s question switches nothing on twice', async () => {
  phone.isPermitted = true;
  await Promise.all([promptPushPermission(), syncOsPushPermission()]);
  await expect(changedSettings()).resolves.toEqual(allSettings);
});

test('a permission given in the settings of the phone is taken over', async () => {
  await syncOsPushPermission();
  phone.isPermitted = true;
  await syncOsPushPermission();
  await syncOsPushPermission();
  await expect(changedSettings()).resolves.toEqual(allSettings);
  expect(user().settings.osPushPermissions).toBe(true);
  expect(QVAnalytics.event).toHaveBeenCalledWith('OS:PushStatus', { Status: true });
});

test('a new session leaves the member’s switches alone, whatever the phone has allowed before', async () => {
  phone.isPermitted = true;
  await syncOsPushPermission();
  await expect(changedSettings()).resolves.toEqual([]);
  expect(user().settings.osPushPermissions).toBe(true);
});

const afterAnswers = () => new Promise((resolve) => setTimeout(resolve, 200));

test('without permission the phone gives its token back, and has it again with the permission', async () => {
  await app.actions.setUserProfile({ deviceToken: 'token' });
  await app.actions.setUserSettings({ osPushPermissions: true });
  await syncOsPushPermission();
  expect(user()).toMatchObject({ deviceToken: null, settings: { osPushPermissions: false } });
  await afterAnswers();
  phone.isPermitted = true;
  await syncOsPushPermission();
  await afterAnswers();
  const devices = [{ device: { pushToken: null } }, { device: { pushToken: 'token' } }];
  await expect(app.sentTo(devicePath)).resolves.toMatchObject(devices);
});

test('a token that couldn’t be told is told when the member comes back', async () => {
  jest.spyOn(console, 'error').mockImplementation(() => undefined);
  phone.isPermitted = true;
  await app.answerOnce(devicePath, { status: 500 });
  await initialize();
  await afterAnswers();
  await syncOsPushPermission();
  await afterAnswers();
  await syncOsPushPermission();
  await expect(app.sentTo(devicePath)).resolves.toHaveLength(2);
});

test('a phone that has no token is asked for it again when the member comes back, and not before', async () => {
  await app.actions.setUserProfile({ deviceToken: null });
  phone.isPermitted = true;
  const getToken = jest.spyOn(phone.platform, 'getToken').mockImplementation(async () => {
    await new Promise((resolve) => setTimeout(resolve, 1));
    return null;
  });
  await initialize();
  await afterAnswers();
  expect(getToken).toHaveBeenCalledTimes(1);
  await syncOsPushPermission();
  await afterAnswers();
  expect(getToken).toHaveBeenCalledTimes(2);
  getToken.mockRestore();
});

test('a new token is registered once, however often the service was started, and not after log-out', async () => {
  await initialize();
  await initialize();
  phone.renewToken('new');
  await afterAnswers();
  await expect(app.sentTo(devicePath)).resolves.toMatchObject([{ device: { pushToken: 'new' } }]);
  PushNotificationService.teardown();
  phone.renewToken('newer');
  expect(user().deviceToken).toBe('new');
});
