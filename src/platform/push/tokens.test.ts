/*
 * Tests the push module's tokens from the native module up to its public functions, mostly on a
 * simulated iPhone. `mockPhone` is the state that the mocks share: a request to the native module
 * registers the phone, unregistering reverts that, and the Firebase mock returns tokens only in
 * between. The iPhone tests call `startApp` first, because the modules look for Firebase while
 * loading and keep a pending request at module level. The last test loads the Android
 * implementation directly instead.
 */
import type { PushPlatform } from './types';

type TokenListener = (token: string) => void;

/** Simulates an iPhone: Firebase throws until the phone has registered with Apple's push service. */
const mockPhone = { isRegistered: false, emitToken: undefined as TokenListener | undefined };

/** Native module that provides the phone's own token, to both libraries and to the app. */
const nativeModule = {
  getDevicePushTokenAsync: jest.fn(async () => {
    mockPhone.isRegistered = true;
    return 'apns';
  }),
};
// `requireNativeModule` looks modules up in this global object, so phoneToken.ts gets the mock
// although `expo` itself isn't mocked.
Object.assign(globalThis.expo.modules, { ExpoPushTokenManager: nativeModule });

jest.mock('expo-notifications', () => ({
  ...jest.requireActual('expo-notifications/build/getDevicePushTokenAsync'),
  IosAuthorizationStatus: {},
  unregisterForNotificationsAsync: async () => {
    mockPhone.isRegistered = false;
  },
}));

// The factory runs again after `jest.resetModules`, so call counts such as that of `deleteToken`
// start at zero with each `startApp`.
jest.mock('@react-native-firebase/messaging', () => {
  const returnToken = (token: string) => async () => {
    if (!mockPhone.isRegistered) throw new Error('You must be registered for remote messages');
    return token;
  };
  return {
    getMessaging: () => ({}),
    getToken: jest.fn(returnToken('firebase')),
    getAPNSToken: returnToken('apns'),
    deleteToken: jest.fn(async () => {}),
    onTokenRefresh: (_messaging: unknown, listener: TokenListener) => {
      mockPhone.emitToken = listener;
      // Unsubscribing does nothing here, so the push module itself must keep later tokens from its
      // former listeners.
      return () => {};
    },
  };
});

/** Loads the app's push module as in a build with or without a Firebase project. */
function startApp({ hasFirebase }: { hasFirebase: boolean }): PushPlatform {
  jest.resetModules();
  // React Native must be loaded again after the reset, or the spy would sit on an instance that
  // the push module doesn't use.
  const { TurboModuleRegistry } = jest.requireActual<typeof import('react-native')>('react-native');
  // Bound before the spy replaces it; otherwise the fallback below would call itself forever.
  const get = TurboModuleRegistry.get.bind(TurboModuleRegistry);
  jest
    .spyOn(TurboModuleRegistry, 'get')
    .mockImplementation((name) =>
      name === 'NativeRNFBTurboMessaging' ? ((hasFirebase ? {} : null) as never) : get(name),
    );
  // Must come after the spy, because tokens.ios.ts looks for the native module while it loads.
  return (jest.requireActual('.') as { push: PushPlatform }).push;
}

const waitForListeners = () => new Promise((resolve) => setTimeout(resolve, 5));

beforeEach(() => Object.assign(mockPhone, { isRegistered: false, emitToken: undefined }));
afterEach(() => jest.restoreAllMocks());

test('returns a Firebase token and an APNs token on iOS, and deletes both', async () => {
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

test('notifies listeners only of changed tokens, and not after they unsubscribe', async () => {
  const push = startApp({ hasFirebase: true });
  const listener = jest.fn();
  const tokenRequest = push.getToken();
  const stop = push.onNewToken(listener);
  // Arrives while the request for the same token is still running, so it must not count as a
  // change.
  mockPhone.emitToken?.('firebase');
  await tokenRequest;
  for (const token of ['firebase', 'second', 'second']) mockPhone.emitToken?.(token);
  await waitForListeners();
  expect(listener.mock.calls).toEqual([['second']]);
  mockPhone.emitToken?.('third');
  stop();
  await waitForListeners();
  expect(listener).toHaveBeenCalledTimes(1);
});

test('returns null, and doesn’t block sign-out, when the phone never responds', async () => {
  const push = startApp({ hasFirebase: true });
  const firebase = jest.requireMock<Record<string, jest.Mock>>('@react-native-firebase/messaging');
  for (const name of ['getToken', 'deleteToken'])
    firebase[name]?.mockReturnValue(new Promise(() => {}));
  // Needed before the calls, so that their time limits run on the fake clock and 5 seconds pass at
  // once.
  jest.useFakeTimers();
  const token = push.getToken();
  const deletion = push.forgetToken().catch(({ name }: Error) => name);
  await jest.advanceTimersByTimeAsync(5000);
  await expect(token).resolves.toBeNull();
  await expect(deletion).resolves.toBe('NetworkError');
  jest.useRealTimers();
});

test('returns a token for the next member after an offline sign-out', async () => {
  const push = startApp({ hasFirebase: true });
  // This one request never settles. `forgetToken` has to drop it, or the next `getToken` would
  // share it and get no token.
  nativeModule.getDevicePushTokenAsync.mockReturnValueOnce(new Promise(() => {}));
  void push.getToken();
  await push.forgetToken();
  await expect(push.getToken()).resolves.toBe('firebase');
});

test('returns null and warns once in a build without Firebase', async () => {
  const warn = jest.spyOn(console, 'warn').mockImplementation(() => undefined);
  const push = startApp({ hasFirebase: false });
  push.onNewToken(() => {})();
  await expect(push.getToken()).resolves.toBeNull();
  await expect(push.getApnsToken()).resolves.toBeNull();
  expect(warn.mock.calls).toEqual([[expect.stringContaining('without a Firebase project')]]);
});

test('on Android, returns undefined without a Firebase project, and rejects for other errors', async () => {
  // The extension selects the Android file; without it, the import would give tokens.ios.ts.
  const android = jest.requireActual('./tokens.ts') as typeof import('./tokens');
  await expect(android.getFirebaseToken()).resolves.toBe('apns');
  nativeModule.getDevicePushTokenAsync.mockRejectedValueOnce(
    new Error(
      'Unable to get Firebase Messaging instance. Did you configure `googleServicesFile` path in app config? Default FirebaseApp is not initialized in this process com.example.',
    ),
  );
  await expect(android.getFirebaseToken()).resolves.toBeUndefined();
  nativeModule.getDevicePushTokenAsync.mockRejectedValueOnce(new Error('SERVICE_NOT_AVAILABLE'));
  await expect(android.getFirebaseToken()).rejects.toThrow('SERVICE_NOT_AVAILABLE');
  // The failed request was cleared from `pendingRequest`, so this call starts a new one.
  await expect(android.getFirebaseToken()).resolves.toBe('apns'); // available now
});
