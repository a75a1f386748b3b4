import * as Notifications from 'expo-notifications';
import { push } from '.';

jest.mock('expo-notifications', () => ({
  IosAuthorizationStatus: { DENIED: 1, AUTHORIZED: 2, PROVISIONAL: 3, EPHEMERAL: 4 },
  getLastNotificationResponse: jest.fn(),
  getPermissionsAsync: jest.fn(),
  requestPermissionsAsync: jest.fn(),
}));
const kit = jest.mocked(Notifications);

test.each([
  ['iOS: authorised', { status: 'granted', ios: { status: 2 } }, true],
  ['iOS: provisional', { status: 'undetermined', ios: { status: 3 } }, true],
  ['iOS: ephemeral', { status: 'granted', ios: { status: 4 } }, false],
  ['iOS: denied', { status: 'denied', ios: { status: 1 } }, false],
  ['Android: granted, or too old to ask', { status: 'granted', android: {} }, true],
  // Android 13 calls a permission granted whose pushes were switched off in the settings.
  ['Android: switched off', { status: 'denied', granted: true, android: {} }, false],
])('%s', async (_name, answer, isPermitted) => {
  kit.getPermissionsAsync.mockResolvedValue(answer as never);
  kit.requestPermissionsAsync.mockResolvedValue(answer as never);
  await expect(push.isPermitted()).resolves.toBe(isPermitted);
  await expect(push.requestPermission()).resolves.toBe(isPermitted);
});

test('iOS keeps what the sender sent apart from what the kit makes of it', async () => {
  const sent = { aps: {}, type: 'mention' };
  const content = { title: 'June', body: 'mentioned you', data: null };
  const request = { identifier: 'id', content, trigger: { type: 'push', payload: sent } };
  kit.getLastNotificationResponse.mockReturnValue({ notification: { date: 5, request } } as never);
  await expect(push.getInitialPush()).resolves.toMatchObject({
    id: 'id/5',
    data: sent,
    _data: sent,
    _alert: { body: 'mentioned you' },
    userInteraction: true,
  });
});
