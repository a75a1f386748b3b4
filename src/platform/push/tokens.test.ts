import type { PushPlatform } from './types';

type Tell = (token: string) => void;

/** An iPhone as both kits see it: Firebase refuses to answer before Apple's service knows the phone. */
const mockPhone = { isRegistered: false, tell: undefined as Tell | undefined };

/** Where both kits and the app ask for the phone's own token. */
const source = {
  getDevicePushTokenAsync: jest.fn(async () => {
    mockPhone.isRegistered = true;
    return 'apns';
  }),
};
Object.assign(globalThis.expo.modules, { ExpoPushTokenManager: source });

jest.mock('expo-notifications', () => ({
  ...jest.requireActual('expo-notifications/build/getDevicePushTokenAsync'),
  IosAuthorizationStatus: {},
  unregisterForNotificationsAsync: async () => {
    mockPhone.isRegistered = false;
  },
}));

jest.mock('@react-native-firebase/messaging', () => {
  const answer = (token: string) => async () => {
    if (!mockPhone.isRegistered) throw new Error('You must be registered for remote messages');
    return token;
  };
  return {
    getMessaging: () => ({}),
    getToken: jest.fn(answer('firebase')),
    getAPNSToken: answer('apns'),
    deleteToken: jest.fn(async () => {}),
    onTokenRefresh: (_messaging: unknown, listener: Tell) => {
      mockPhone.tell = listener;
      return () => {};
    },
  };
});

/** An app that was built with a Firebase project, or without one. */
function startApp({ hasFirebase }: { hasFirebase: boolean }): PushPlatform {
  jest.resetModules();
  const { TurboModuleRegistry } = jest.requireActual<typeof import('react-native')>('react-native');
  const get = TurboModuleRegistry.get.bind(TurboModuleRegistry);
  jest
    .spyOn(TurboModuleRegistry, 'get')
    .mockImplementation((name) =>
      name === 'NativeRNFBTurboMessaging' ? ((hasFirebase ? {} : null) as never) : get(name),
    );
  return (jest.requireActual('.') as { push: PushPlatform }).push;
}

const settled = () => new Promise((resolve) => setTimeout(resolve, 5));

beforeEach(() => Object.assign(mockPhone, { isRegistered: false, tell: undefined }));
afterEach(() => jest.restoreAllMocks());

test('an iPhone has a token of Firebase, and one of Apple’s own service', async () => {
  const push = startApp({ hasFirebase: true });
  await expect(push.getToken()).resolves.toBe('firebase');
  await expect(push.getApnsToken()).resolves.toBe('apns');
  await push.forgetToken();
  const { deleteToken } = jest.requireMock<{ deleteToken: jest.Mock }>(
    '@react-native-firebase/messaging',
  );
  expect(mockPhone.isRegistered).toBe(false);
  expect(deleteToken).toHaveBeenCalledTimes(1);
});

test('only a token that has changed is news, and none once nobody listens', async () => {
  const push = startApp({ hasFirebase: true });
  const listener = jest.fn();
  const asked = push.getToken();
  const stop = push.onNewToken(listener);
  mockPhone.tell?.('firebase');
  await asked;
  for (const token of ['firebase', 'second', 'second']) mockPhone.tell?.(token);
  await settled();
  expect(listener.mock.calls).toEqual([['second']]);
  mockPhone.tell?.('third');
  stop();
  await settled();
  expect(listener).toHaveBeenCalledTimes(1);
});

test('a phone that never answers has no token, and keeps nobody waiting who forgets it', async () => {
  const push = startApp({ hasFirebase: true });
  const kit = jest.requireMock<Record<string, jest.Mock>>('@react-native-firebase/messaging');
  for (const name of ['getToken', 'deleteToken']) kit[name]?.mockReturnValue(new Promise(() => {}));
  jest.useFakeTimers();
  const token = push.getToken();
  const forgotten = push.forgetToken().catch(({ name }: Error) => name);
  await jest.advanceTimersByTimeAsync(5000);
  await expect(token).resolves.toBeNull();
  await expect(forgotten).resolves.toBe('NetworkError');
  jest.useRealTimers();
});

test('whoever signs in after a log-out without a connection gets a token all the same', async () => {
  const push = startApp({ hasFirebase: true });
  source.getDevicePushTokenAsync.mockReturnValueOnce(new Promise(() => {}));
  void push.getToken();
  await push.forgetToken();
  await expect(push.getToken()).resolves.toBe('firebase');
});

test('a build without Firebase starts, has no token, and says so once', async () => {
  const warn = jest.spyOn(console, 'warn').mockImplementation(() => undefined);
  const push = startApp({ hasFirebase: false });
  push.onNewToken(() => {})();
  await expect(push.getToken()).resolves.toBeNull();
  await expect(push.getApnsToken()).resolves.toBeNull();
  expect(warn.mock.calls).toEqual([[expect.stringContaining('without a Firebase project')]]);
});

test('Android’s own kit says that there is no Firebase project, or no token yet', async () => {
  const android = jest.requireActual('./tokens.ts') as typeof import('./tokens');
  await expect(android.getFirebaseToken()).resolves.toBe('apns');
  source.getDevicePushTokenAsync.mockRejectedValueOnce(
    new Error(
      'Unable to get Firebase Messaging instance. Did you configure `googleServicesFile` path in app config? Default FirebaseApp is not initialized in this process com.example.',
    ),
  );
  await expect(android.getFirebaseToken()).resolves.toBeUndefined();
  source.getDevicePushTokenAsync.mockRejectedValueOnce(new Error('SERVICE_NOT_AVAILABLE'));
  await expect(android.getFirebaseToken()).rejects.toThrow('SERVICE_NOT_AVAILABLE');
  await expect(android.getFirebaseToken()).resolves.toBe('apns'); // there is one by now
});
