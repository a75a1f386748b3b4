/*
 * Checks that the notification permission, the member's settings and the push token stay in step,
 * by driving `PushNotificationService` against a test app and a simulated phone. A test changes
 * `phone.isPermitted` or emits a token, calls the service, then reads the request bodies and the
 * user state. The phone is shared by all tests while the app is started anew for each, so changes
 * to the phone must be undone in between.
 */
import { setAppStore } from '@/services/session/appStore';
import { startTestApp, type TestApp } from '@/store/testApp';
import { PushNotificationService } from './PushNotificationService';

// Jest hoists this call above the imports, so the factory has to load the test phone itself. It
// exports `phone` beside `push` so that tests steer the same object that the service calls.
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
/**
 * In the order in which the requests are expected: `toEqual` compares positions too, so a changed
 * order fails, as does a setting sent twice.
 */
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
  (await app.getRequestBodies('/core/native/userDeviceSetting')).map(
    (body) => (body as { propertyName: string }).propertyName,
  );

// Both settings start as off because `applyPushPermission` does nothing if the permission equals
// `osPushPermissions`, and enables nothing if `dailyMatch` is on. With `isPushPermissionKnown:
// false`, the next check counts as the first one.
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

test('enables the four settings one after the other once permission is granted', async () => {
  await expect(promptPushPermission()).resolves.toBe(false);
  await expect(changedSettings()).resolves.toEqual([]);
  phone.isPermitted = true;
  await app.actions.setUserProfile({ matchPaused: true });
  await expect(promptPushPermission()).resolves.toBe(true);
  await expect(changedSettings()).resolves.toEqual(allSettings);
  // `matchPaused` is reset because `dailyMatch` is now on. `osPushPermissions` remains false, as
  // the prompt doesn't write it; `applyPushPermission` does.
  expect(user()).toMatchObject({ matchPaused: false, settings: { osPushPermissions: false } });
});

// One setting was off before and the other on. If both had been off, the test couldn't tell
// restoring the earlier value from simply turning the setting off.
test('a setting that can’t be saved stays as it was', async () => {
  jest.spyOn(console, 'error').mockImplementation(() => undefined);
  await app.actions.setUserSettings({ pushEnabledForNewsAndTips: true });
  await app.mockResponseOnce('/core/native/userDeviceSetting', { status: 500 });
  await app.mockResponseOnce('/core/native/userDeviceSetting', { status: 500 });
  phone.isPermitted = true;
  await promptPushPermission();
  expect(user().settings).toMatchObject({ dailyMatch: false, pushEnabledForNewsAndTips: true });
});

test('enables the settings only once when the permission dialog closes', async () => {
  phone.isPermitted = true;
  await Promise.all([promptPushPermission(), syncOsPushPermission()]);
  await expect(changedSettings()).resolves.toEqual(allSettings);
});

// The first sync finds false, which equals the stored value, so it only records that the
// permission was checked. The second finds a change and enables the settings. The third must add
// no requests, as the stored value is true by then.
test('applies a permission that was granted in the phone’s settings', async () => {
  await syncOsPushPermission();
  phone.isPermitted = true;
  await syncOsPushPermission();
  await syncOsPushPermission();
  await expect(changedSettings()).resolves.toEqual(allSettings);
  expect(user().settings.osPushPermissions).toBe(true);
  expect(QVAnalytics.event).toHaveBeenCalledWith('OS:PushStatus', { Status: true });
});

// No sync came before, so this is the first check: it stores the permission but sends no settings.
test('doesn’t change the member’s settings in a new session if permission was granted before', async () => {
  phone.isPermitted = true;
  await syncOsPushPermission();
  await expect(changedSettings()).resolves.toEqual([]);
  expect(user().settings.osPushPermissions).toBe(true);
});

/**
 * Token requests aren't awaited by the code that starts them, so tests give them 200 ms of real
 * time to arrive.
 */
const waitForRequests = () => new Promise((resolve) => setTimeout(resolve, 200));

test('removes the push token when permission is revoked, and registers it again when it is granted', async () => {
  await app.actions.setUserProfile({ deviceToken: 'token' });
  await app.actions.setUserSettings({ osPushPermissions: true });
  await syncOsPushPermission();
  expect(user()).toMatchObject({ deviceToken: null, settings: { osPushPermissions: false } });
  // Lets the request that removes the token arrive first. The expected list below is ordered:
  // null, then 'token', which is what the test phone's `getToken` returns.
  await waitForRequests();
  phone.isPermitted = true;
  await syncOsPushPermission();
  await waitForRequests();
  const devices = [{ device: { pushToken: null } }, { device: { pushToken: 'token' } }];
  await expect(app.getRequestBodies(devicePath)).resolves.toMatchObject(devices);
});

test('retries a failed token registration when the app returns to the foreground', async () => {
  jest.spyOn(console, 'error').mockImplementation(() => undefined);
  phone.isPermitted = true;
  await app.mockResponseOnce(devicePath, { status: 500 });
  await initialize();
  await waitForRequests();
  await syncOsPushPermission();
  await waitForRequests();
  await syncOsPushPermission();
  // Two requests: the failed one and its retry. The second sync must not add a third.
  await expect(app.getRequestBodies(devicePath)).resolves.toHaveLength(2);
});

test('requests a missing token again only when the app returns to the foreground', async () => {
  await app.actions.setUserProfile({ deviceToken: null });
  phone.isPermitted = true;
  // Works because the service calls this same `platform` object. The token is null, so there is
  // nothing to register, and only the number of calls is checked.
  const getToken = jest.spyOn(phone.platform, 'getToken').mockImplementation(async () => {
    await new Promise((resolve) => setTimeout(resolve, 1));
    return null;
  });
  await initialize();
  await waitForRequests();
  expect(getToken).toHaveBeenCalledTimes(1);
  await syncOsPushPermission();
  await waitForRequests();
  expect(getToken).toHaveBeenCalledTimes(2);
  // `clearAllMocks` forgets calls but keeps implementations, so without this the shared phone
  // would return null in later tests as well.
  getToken.mockRestore();
});

test('registers a new token once, even if initialized twice, and not after log-out', async () => {
  await initialize();
  await initialize();
  phone.renewToken('new');
  await waitForRequests();
  await expect(app.getRequestBodies(devicePath)).resolves.toMatchObject([
    { device: { pushToken: 'new' } },
  ]);
  // `afterEach` calls `teardown` again, so it has to tolerate a second call.
  PushNotificationService.teardown();
  phone.renewToken('newer');
  expect(user().deviceToken).toBe('new');
});
