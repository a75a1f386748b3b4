/*
 * Checks what the push module makes of the answers of expo-notifications, whose functions are all
 * mocks here. The tests put an answer shaped like that of iOS or Android into a mock, call `push`,
 * and compare the result or the calls that reached the library. The device module stays real
 * except for `isAndroid`, which the last test switches on.
 */
import * as Notifications from 'expo-notifications';
import * as device from '@/resources/device';
import { push } from '.';

// The spread turns the exports into plain properties, which `jest.replaceProperty` can change. It
// doesn't copy `__esModule`, and without that flag `import * as device` would yield a separate
// object, so the replaced value wouldn't reach the push module.
jest.mock('@/resources/device', () => ({
  ...jest.requireActual('@/resources/device'),
  __esModule: true,
}));
jest.mock('expo-notifications', () => ({
  addNotificationReceivedListener: jest.fn(),
  addNotificationResponseReceivedListener: jest.fn(),
  setNotificationHandler: jest.fn(),
  IosAuthorizationStatus: { DENIED: 1, AUTHORIZED: 2, PROVISIONAL: 3, EPHEMERAL: 4 },
  getLastNotificationResponse: jest.fn(),
  getPermissionsAsync: jest.fn(),
  getPresentedNotificationsAsync: jest.fn(),
  setBadgeCountAsync: jest.fn(),
  dismissNotificationAsync: jest.fn(),
  requestPermissionsAsync: jest.fn(),
}));
const notifications = jest.mocked(Notifications);

// On iOS, `ios.status` decides and not the general `status`: 3 is permitted although the general
// one is undetermined, and 4 isn't although it is granted.
test.each([
  ['iOS: authorised', { status: 'granted', ios: { status: 2 } }, true],
  ['iOS: provisional', { status: 'undetermined', ios: { status: 3 } }, true],
  ['iOS: ephemeral', { status: 'granted', ios: { status: 4 } }, false],
  ['iOS: denied', { status: 'denied', ios: { status: 1 } }, false],
  ['Android: granted, or too old to ask', { status: 'granted', android: {} }, true],
  // When pushes are switched off in the settings, Android 13 still reports the permission as granted.
  ['Android: switched off', { status: 'denied', granted: true, android: {} }, false],
])('%s', async (_name, permissions, isPermitted) => {
  notifications.getPermissionsAsync.mockResolvedValue(permissions as never);
  notifications.requestPermissionsAsync.mockResolvedValue(permissions as never);
  await expect(push.isPermitted()).resolves.toBe(isPermitted);
  await expect(push.requestPermission()).resolves.toBe(isPermitted);
});

test('on iOS, takes the data from the payload that the sender sent', async () => {
  const payload = { aps: {}, type: 'mention' };
  const content = { title: 'June', body: 'mentioned you', data: null };
  const request = { identifier: 'id', content, trigger: { type: 'push', payload } };
  // `content.data` is null, so the data must come from `trigger.payload`. The ID joins the
  // identifier and the date: 'id' and 5 become 'id/5'.
  notifications.getLastNotificationResponse.mockReturnValue({
    notification: { date: 5, request },
  } as never);
  await expect(push.getInitialPush()).resolves.toMatchObject({
    id: 'id/5',
    data: payload,
    _data: payload,
    _alert: { body: 'mentioned you' },
    userInteraction: true,
  });
});

test('the phone doesn’t show pushes that the app shows itself', () => {
  push.onPush(() => {});
  expect(notifications.setNotificationHandler).toHaveBeenCalledWith(null);
});

test('on Android, removes only the notifications of chat messages once all are read', async () => {
  // The push module has been imported by now, so it must read `isAndroid` when called, not while
  // loading.
  jest.replaceProperty(device, 'isAndroid', true as never);
  const createNotification = (identifier: string, data: object) => ({
    date: 5,
    request: { identifier, content: { data }, trigger: { type: 'push', remoteMessage: {} } },
  });
  let shown = [
    createNotification('message', { sendbird: '{}', message: 'Hi' }),
    createNotification('mention', { type: 'mention' }),
  ];
  notifications.getPresentedNotificationsAsync.mockImplementation(async () => shown as never);
  notifications.dismissNotificationAsync.mockImplementation(async (id) => {
    shown = shown.filter(({ request }) => request.identifier !== id);
  });
  // Passing 0 on to the library would remove the mention too, so the push module has to dismiss
  // the chat message by its identifier instead.
  notifications.setBadgeCountAsync.mockImplementation(async (count) => {
    if (count === 0) shown = []; // like the native module
    return true;
  });

  await push.setBadgeCount(1);
  expect(shown).toHaveLength(2);
  await push.setBadgeCount(0);
  expect(shown.map(({ request }) => request.identifier)).toEqual(['mention']);
});
