/*
 * Starts the app without rendering it and checks what happens to the session, the chat connection
 * and the data on the device. A restart is simulated by calling `startApp` again in the same
 * process, mostly followed by `restoreSession`. This only works if the state was written to the
 * device before, which `flushState` does. The sandbox plays the back end and the chat server, and
 * its control paths inject faults and list the requests received. Dialogs are mocked, so tests
 * read alerts from the mock's last call and press buttons by calling their handlers.
 */
import { AppState } from 'react-native';
import { WebSocket } from 'ws';
import { sandboxEnvironment } from '@/config/deployment';
import { QVConfig } from '@/config/QVConfig';
import { chatClient } from '@/platform/chat';
import { push } from '@/platform/push';
import { deviceStore } from '@/platform/stores/deviceStore';
import { showDialog, type DialogButton } from '@/platform/dialogs/dialog';
import { notificationEventBus } from '@/platform/eventBus';
import { QVAlerts } from '@/platform/dialogs/QVAlerts';
import { strings } from '@/resources/strings';
import { AccountHelper } from '@/services/session/AccountHelper';
import { actions, appStore, member } from '@/services/session/appStore';
import { QVAuth } from '@/services/session/QVAuth';
import { restoreSession } from '@/services/session/restoreSession';
import { reducer } from '@/store/reducer';
import { startSandbox } from '../../sandbox/server';
import { startApp } from './startApp';

jest.mock('@/platform/dialogs/dialog', () => ({ showDialog: jest.fn() }));

Object.assign(globalThis, { WebSocket }); // missing in older versions of Node

/**
 * Collects the listeners that the app registers, so that `flushState` can call them. It must be
 * installed before the first `startApp`.
 */
const watchAppState = jest.spyOn(AppState, 'addEventListener');
let sandbox: Awaited<ReturnType<typeof startSandbox>>;

const control = (method: string, path: string, body?: object) =>
  fetch(`${sandbox.url}/control${path}`, { method, body: body && JSON.stringify(body) });
/**
 * With 100 repetitions a fault in effect lasts until it is deleted or the sandbox is reset. A test
 * can pass its own `times`, because the fault is spread last.
 */
const injectFault = (fault: object) => control('POST', '/faults', { times: 100, ...fault });

beforeAll(async () => {
  sandbox = await startSandbox();
  QVConfig.config = sandboxEnvironment(sandbox.url);
});
afterAll(async () => {
  await new Promise((resolve) => setTimeout(resolve, 1100)); // the delayed import of the sign-up screens is still pending
  await sandbox.stop();
});

const dialogs = jest.mocked(showDialog);
/** Title, message and button labels of the open alert, or an empty array. */
const getAlert = (): string[] => {
  // No call since the last `mockClear` means that no alert is open.
  const [title, message, buttons = []] = dialogs.mock.lastCall ?? [];
  return title ? [title, message ?? '', ...buttons.map(({ text }) => text)] : [];
};
function pressButton(text: string): void {
  const buttons = dialogs.mock.lastCall?.[2] ?? [];
  // Cleared before the handler runs, because the handler may open the next alert, which clearing
  // afterwards would erase.
  dialogs.mockClear();
  buttons.find((button: DialogButton) => button.text === text)?.onPress?.();
}
/**
 * Tries up to 100 times with 20 ms in between, so for about two seconds. The final call stands
 * outside the `try`, so its failure reaches the test with the real message.
 */
const eventually = async (expectation: () => void): Promise<void> => {
  for (let tries = 0; tries < 100; tries += 1) {
    try {
      return expectation();
    } catch {
      await new Promise((resolve) => setTimeout(resolve, 20));
    }
  }
  expectation();
};
const countCalls = async (path: string) =>
  ((await (await control('GET', `/calls?path=${path}`)).json()) as unknown[]).length;
/** Simulates moving the app to the background, which writes pending state to the device. */
async function flushState(): Promise<void> {
  for (const [, listener] of watchAppState.mock.calls) listener('background');
  // The listeners don't tell when their writes are done, so this allows them a short time.
  await new Promise((resolve) => setTimeout(resolve, 20));
}

beforeEach(async () => {
  for (const level of ['debug', 'warn', 'error'] as const)
    jest.spyOn(console, level).mockImplementation();
  await control('POST', '/reset');
  // Writes what the previous test left pending before the store is cleared. Otherwise a late write
  // could bring old data back after the clearing.
  await flushState();
  await deviceStore.clear();
  dialogs.mockClear();
  await startApp();
  await QVAuth.signInWithEmail('demo@example.com', 'Demo#12345');
  await AccountHelper.onPressConnect();
  actions().setUserLoggedIn();
  // Puts the signed-in session on the device, where the next `startApp` of a test looks for it.
  await flushState();
});

afterEach(() => {
  // Closing one alert can bring up the next, hence the loop. An alert without this button also
  // counts as closed, since `pressButton` clears the mock in any case.
  while (getAlert().length > 0) pressButton(strings.labels.ok);
});

test('signs in with the device id while there is no push token', async () => {
  // Applies to a single call only; later calls get the real implementation again.
  jest.spyOn(push, 'getToken').mockResolvedValueOnce(null);
  await QVAuth.signInWithEmail('demo@example.com', 'Demo#12345');
  const calls = await (await control('GET', '/calls?path=/core/native/login')).json();
  // The sign-in in `beforeEach` is recorded too, so the last call is the one made here.
  const { pushToken, deviceUuid } = calls.at(-1).body.loginRequest;
  expect(pushToken).toBe(deviceUuid);
  expect(member().deviceToken).toBeNull(); // so a token is still requested later
});

const isChatConnected = () => appStore().getState().chat.sendbirdConnected;

test('restores the session after a restart and connects the chat', async () => {
  const { oauthId, coreTokenData } = member();
  await startApp();
  expect(member()).toMatchObject({ isLoggedIn: true, oauthId, coreTokenData });
  // Starting the app brings back the member from the device but doesn't connect the chat. That is
  // left to `restoreSession`.
  expect(isChatConnected()).toBe(false);
  await restoreSession();
  await eventually(() => expect(isChatConnected()).toBe(true));
  expect(getAlert()).toEqual([]);
});

// The rows cover a back end that can't be reached at all, a single request that fails, an error in
// JSON and an error page in HTML.
test.each([
  { path: '/core', offline: true },
  { path: '/core/native/getMyUserInfo', offline: true },
  { path: '/core/native/getMyUserInfo', status: 500, body: {} },
  { path: '/core/native/getMyUserInfo', status: 502, body: '<h1>Bad gateway</h1>' },
])('keeps the session and offers to try again when the back end fails: %j', async (fault) => {
  const { oauthId, coreTokenData } = member();
  await injectFault(fault);
  await startApp();
  await restoreSession();
  // Index 2 is the label of the first button, after the title and the message.
  expect(getAlert()[2]).toBe(strings.errors.tryAgain);
  expect(member()).toMatchObject({ isLoggedIn: true, oauthId, coreTokenData });

  await control('DELETE', '/faults');
  // The button runs the restore again, which succeeds now that the fault is gone.
  pressButton(strings.errors.tryAgain);
  await eventually(() => expect(isChatConnected()).toBe(true));
  expect(member()).toMatchObject({ isLoggedIn: true, oauthId });
});

/**
 * Builds the answer of a server that refuses a request, in contrast to one that is down. Used for
 * the back end as well as the chat.
 */
const rejection = (code: string | number, message = 'No.') => ({
  status: 400,
  body: { code, message, exception: { code } },
});

test('shows an alert when the back end refuses the member, and logs out when it is confirmed', async () => {
  await injectFault({ path: '/core/native/getMyUserInfo', ...rejection('UNKNOWN') });
  await startApp();
  await restoreSession();
  const { dontWorry, loggedOutForMaintenance } = strings.errors;
  expect(getAlert()).toEqual([dontWorry, loggedOutForMaintenance, strings.labels.ok]);
  // The session lasts until the alert is confirmed, not just until it appears.
  expect(member().isLoggedIn).toBe(true);

  pressButton(strings.labels.ok);
  await eventually(() => expect(member()).toMatchObject({ isLoggedIn: false, oauthId: '' }));
});

test('keeps the session when the back end fails only briefly', async () => {
  // Only two requests fail, so the restore has to repeat its request by itself to succeed without
  // an alert.
  await injectFault({
    path: '/core/native/getMyUserInfo',
    status: 502,
    body: '<h1>Bad gateway</h1>',
    times: 2,
  });
  await startApp();
  await restoreSession();
  expect(getAlert()).toEqual([]);
  expect(member().isAutoLoggedIn).toBe(true);
});

test.each([
  ['is unreachable', { path: '/chat/connect', offline: true }],
  ['is down', { path: '/chat/connect', status: 502, body: '<h1>Bad gateway</h1>' }],
  ['rejects every token', { path: '/chat/connect', ...rejection(400302) }],
  ['has no token', { path: '/core/native/refreshSendBirdToken', body: {} }],
])(
  'keeps the session when the chat %s, and connects it when the app returns to the foreground',
  async (_, fault) => {
    // Only the row without a new token needs this: with a saved token the chat could connect
    // without asking the back end for one.
    if (fault.path.startsWith('/core')) await actions().setSendbirdToken('');
    await flushState();
    await injectFault(fault);
    // The connection from `beforeEach` would otherwise still be open and hide the fault.
    await chatClient().disconnect();
    await startApp();
    await restoreSession();
    // A failed chat connection is reported by the result alone. It neither shows an alert nor ends
    // the session.
    expect(await AccountHelper.onPressConnect()).toBe(false);
    expect(getAlert()).toEqual([]);
    expect(member().isLoggedIn).toBe(true);

    await control('DELETE', '/faults');
    notificationEventBus.trigger('APP_MOVED_TO_FOREGROUND');
    await eventually(() => expect(isChatConnected()).toBe(true));
  },
);

test('retries the restore once an open alert is closed, before it shows its own', async () => {
  await startApp();
  // Not awaited, because the alert is closed only further below.
  void QVAlerts.showAlert('First', '');
  await injectFault({ path: '/core', offline: true });
  await restoreSession();
  // The failed restore must not replace the alert that is already open.
  expect(getAlert()[0]).toBe('First');
  pressButton(strings.labels.ok);
  // The back end is still offline at this point, so the repeated restore fails too and now shows
  // its own alert.
  await eventually(() => expect(getAlert()[2]).toBe(strings.errors.tryAgain));

  await control('DELETE', '/faults');
  pressButton(strings.errors.tryAgain);
  await eventually(() => expect(isChatConnected()).toBe(true));
});

test.each(['INVALID_ACCESS_TOKEN', 'NON_EXISTENT_USER', 'REQUEST_REJECTED'])(
  'ends the session before the first render when the back end responds with %s',
  async (code) => {
    // This request belongs to `startApp` itself, so the session ends although `restoreSession` is
    // never called here.
    await injectFault({
      path: '/core/native/testApi',
      ...rejection(code, 'Please sign in again.'),
    });
    await startApp();
    expect(getAlert().slice(0, 2)).toEqual([strings.errors.general, 'Please sign in again.']);
    expect(member()).toMatchObject({ isLoggedIn: false, oauthId: '' });
  },
);

test('ends the session without connecting the chat when the back end rejects it during the restore', async () => {
  await injectFault({ path: '/core/native/getMyUserInfo', ...rejection('INVALID_ACCESS_TOKEN') });
  await startApp();
  // Connecting in `beforeEach` has already been recorded, so only the difference counts.
  const callsBefore = await countCalls('/chat/connect');
  await restoreSession();
  expect(member()).toMatchObject({ isLoggedIn: false, oauthId: '' });
  expect(await countCalls('/chat/connect')).toBe(callsBefore);
  expect(getAlert().slice(0, 2)).toEqual([strings.errors.general, 'No.']);
});

test('replaces a rejected chat token once and saves the new one', async () => {
  await actions().setSendbirdToken('expired');
  // The changed token must be on the device, since the restart reads the session from there.
  await flushState();
  await startApp();
  await restoreSession();
  await eventually(() => expect(isChatConnected()).toBe(true));
  expect(member().sendBirdAccessToken).not.toBe('expired');
  // Exactly one request shows that the new token was accepted and that the refresh doesn't repeat
  // itself.
  expect(await countCalls('/core/native/refreshSendBirdToken')).toBe(1);
});

test('reuses a chat connection that a screen opened before the restore finished', async () => {
  await startApp();
  // Stands for a screen that needs the chat before the restore has run. The restore and the later
  // call must then share this connection.
  expect(await AccountHelper.onPressConnect()).toBe(true);
  const callsBefore = await countCalls('/chat/connect');
  await restoreSession();
  expect(await AccountHelper.onPressConnect()).toBe(true);
  expect(await countCalls('/chat/connect')).toBe(callsBefore);
});

test('replaces a chat token that expired while the app was in the background', async () => {
  // Registered before the token becomes invalid, so the event can't be missed.
  const reconnected = new Promise<void>((resolve) =>
    notificationEventBus.on('SENDBIRD_RECONNECT_SUCCEEDED', resolve),
  );
  const { sendBirdAccessToken } = member();
  chatClient().setBackgroundState();
  sandbox.sandbox.world.secret = 'another'; // invalidates all tokens signed so far
  chatClient().setForegroundState();
  await reconnected;
  expect(chatClient().connectionState).toBe('OPEN');
  expect(member().sendBirdAccessToken).not.toBe(sendBirdAccessToken);
});

test('removes all data of the member from the device on log-out', async () => {
  // The reducer's own initial state serves as the expectation, so fields added later are covered
  // as well.
  const initial = reducer(undefined, { type: 'USER_LOGOUT' });
  // The first two entries belong to the member and must disappear. The saved passkeys must survive
  // the log-out.
  for (const key of ['APP_STARTED', 'UNSENT_MESSAGES', 'saved-passkeys'] as const) {
    await deviceStore.setItem(key, '[]');
  }
  const clearNotifications = jest.spyOn(push, 'clearNotifications');
  await QVAuth.logOut();
  expect(clearNotifications).toHaveBeenCalled();
  // Any write still pending happens now, so leftovers of the member would show up in the checks
  // below.
  await flushState();
  const { deviceUuid } = member();
  const mixpanelDistinctId = expect.stringContaining('$device:');
  // Two fields may differ from the initial state: the id of the device is kept, and the tracking
  // id has to be one for an anonymous device.
  const expected = { ...initial, user: { ...initial.user, deviceUuid, mixpanelDistinctId } };
  expect(appStore().getState()).toEqual(expected);
  expect(await deviceStore.getItem('saved-passkeys')).toBe('[]');
  for (const key of ['APP_STARTED', 'UNSENT_MESSAGES', 'USER_IS_LOGGED_IN'] as const) {
    expect(await deviceStore.getItem(key)).toBeNull();
  }
  // A second look after a restart proves that nothing of the member comes back from the device.
  await startApp();
  expect(appStore().getState()).toEqual(expected);
});

test('deletes the push token at the next start if that failed on log-out', async () => {
  // The first call, made by the log-out, fails. The next line lets all later ones succeed.
  const forgetToken = jest.spyOn(push, 'forgetToken').mockRejectedValueOnce(new Error('Offline'));
  forgetToken.mockResolvedValue();
  await QVAuth.logOut();
  for (const start of ['first start', 'second start']) {
    await startApp();
    await flushState();
    // The count is 2 after both starts: the first start repeats the failed deletion, and the
    // second has nothing left to do. The name of the start is compared too, so that a failure
    // shows which one it was.
    expect([start, forgetToken.mock.calls.length]).toEqual([start, 2]);
  }
});

test('keeps the option lists that the welcome screen has loaded', async () => {
  await QVAuth.logOut();
  await startApp();
  await actions().fetchBaseData();
  // Saving the state of somebody signed out must not empty the lists in memory.
  await flushState();
  expect(member().auth.diseaseTypeOptions.length).toBeGreaterThan(0);
});
