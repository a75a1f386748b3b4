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

Object.assign(globalThis, { WebSocket }); // Node has none of its own yet

const watchAppState = jest.spyOn(AppState, 'addEventListener');
let sandbox: Awaited<ReturnType<typeof startSandbox>>;

const control = (method: string, path: string, body?: object) =>
  fetch(`${sandbox.url}/control${path}`, { method, body: body && JSON.stringify(body) });
const order = (fault: object) => control('POST', '/faults', { times: 100, ...fault });

beforeAll(async () => {
  sandbox = await startSandbox();
  QVConfig.config = sandboxEnvironment(sandbox.url);
});
afterAll(async () => {
  await new Promise((resolve) => setTimeout(resolve, 1100)); // the code that sign-up needs next is still on its way
  await sandbox.stop();
});

const dialogs = jest.mocked(showDialog);
/** What stands on the alert that shows, or nothing. */
const alert = (): string[] => {
  const [title, message, buttons = []] = dialogs.mock.lastCall ?? [];
  return title ? [title, message ?? '', ...buttons.map(({ text }) => text)] : [];
};
function press(text: string): void {
  const buttons = dialogs.mock.lastCall?.[2] ?? [];
  dialogs.mockClear();
  buttons.find((button: DialogButton) => button.text === text)?.onPress?.();
}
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
const callsOf = async (path: string) =>
  ((await (await control('GET', `/calls?path=${path}`)).json()) as unknown[]).length;
/** The system takes the app away for a moment: whatever still waits to be saved is saved at once. */
async function saved(): Promise<void> {
  for (const [, listener] of watchAppState.mock.calls) listener('background');
  await new Promise((resolve) => setTimeout(resolve, 20));
}

beforeEach(async () => {
  for (const level of ['debug', 'warn', 'error'] as const)
    jest.spyOn(console, level).mockImplementation();
  await control('POST', '/reset');
  await saved();
  await deviceStore.clear();
  dialogs.mockClear();
  await startApp();
  await QVAuth.signInWithEmail('demo@example.com', 'Demo#12345');
  await AccountHelper.onPressConnect();
  actions().setUserLoggedIn();
  await saved();
});

afterEach(() => {
  while (alert().length > 0) press(strings.labels.ok);
});

test('a device that no push reaches yet signs in under its id', async () => {
  jest.spyOn(push, 'getToken').mockResolvedValueOnce(null);
  await QVAuth.signInWithEmail('demo@example.com', 'Demo#12345');
  const calls = await (await control('GET', '/calls?path=/core/native/login')).json();
  const { pushToken, deviceUuid } = calls.at(-1).body.loginRequest;
  expect(pushToken).toBe(deviceUuid);
  expect(member().deviceToken).toBeNull(); // so that one is still asked for
});

const isConnected = () => appStore().getState().chat.sendbirdConnected;

test('a member is back after a restart, with the chat connected', async () => {
  const { oauthId, coreTokenData } = member();
  await startApp();
  expect(member()).toMatchObject({ isLoggedIn: true, oauthId, coreTokenData });
  expect(isConnected()).toBe(false);
  await restoreSession();
  await eventually(() => expect(isConnected()).toBe(true));
  expect(alert()).toEqual([]);
});

test.each(['/core', '/core/native/getMyUserInfo'])(
  'when %s can’t be reached the session stays, and the member can try again',
  async (path) => {
    const { oauthId, coreTokenData } = member();
    await order({ path, offline: true });
    await startApp();
    await restoreSession();
    expect(alert()[2]).toBe(strings.errors.tryAgain);
    expect(member()).toMatchObject({ isLoggedIn: true, oauthId, coreTokenData });

    await control('DELETE', '/faults');
    press(strings.errors.tryAgain);
    await eventually(() => expect(isConnected()).toBe(true));
    expect(member()).toMatchObject({ isLoggedIn: true, oauthId });
  },
);

const refusal = (code: string | number, message = 'No.') => ({
  status: 400,
  body: { code, message, exception: { code } },
});

test('when the back end is down the member learns of it and is logged out by the button', async () => {
  await order({ path: '/core/native/getMyUserInfo', status: 500, body: {} });
  await startApp();
  await restoreSession();
  const { dontWorry, loggedOutForMaintenance } = strings.errors;
  expect(alert()).toEqual([dontWorry, loggedOutForMaintenance, strings.labels.ok]);
  expect(member().isLoggedIn).toBe(true);

  press(strings.labels.ok);
  await eventually(() => expect(member()).toMatchObject({ isLoggedIn: false, oauthId: '' }));
});

test('a back end that fails for a moment costs nobody the session', async () => {
  await order({
    path: '/core/native/getMyUserInfo',
    status: 502,
    body: '<h1>Bad gateway</h1>',
    times: 2,
  });
  await startApp();
  await restoreSession();
  expect(alert()).toEqual([]);
  expect(member().isAutoLoggedIn).toBe(true);
});

test.each([
  ['can’t be reached', { path: '/chat/connect', offline: true }],
  ['is down', { path: '/chat/connect', status: 502, body: '<h1>Bad gateway</h1>' }],
  ['refuses every token', { path: '/chat/connect', ...refusal(400302) }],
  ['has no token to give', { path: '/core/native/refreshSendBirdToken', body: {} }],
])('a chat that %s costs only the chat, and is there when the app comes back', async (_, fault) => {
  if (fault.path.startsWith('/core')) await actions().setSendbirdToken('');
  await saved();
  await order(fault);
  await chatClient().disconnect();
  await startApp();
  await restoreSession();
  expect(await AccountHelper.onPressConnect()).toBe(false);
  expect(alert()).toEqual([]);
  expect(member().isLoggedIn).toBe(true);

  await control('DELETE', '/faults');
  notificationEventBus.trigger('APP_MOVED_TO_FOREGROUND');
  await eventually(() => expect(isConnected()).toBe(true));
});

test('behind an open alert the restore is tried once more before it says anything', async () => {
  await startApp();
  void QVAlerts.showAlert('First', '');
  await order({ path: '/core', offline: true });
  await restoreSession();
  expect(alert()[0]).toBe('First');
  press(strings.labels.ok);
  await eventually(() => expect(alert()[2]).toBe(strings.errors.tryAgain));

  await control('DELETE', '/faults');
  press(strings.errors.tryAgain);
  await eventually(() => expect(isConnected()).toBe(true));
});

test.each(['INVALID_ACCESS_TOKEN', 'NON_EXISTENT_USER', 'REQUEST_REJECTED'])(
  'the session ends before anything is drawn when the back end answers %s',
  async (code) => {
    await order({ path: '/core/native/testApi', ...refusal(code, 'Please sign in again.') });
    await startApp();
    expect(alert().slice(0, 2)).toEqual([strings.errors.general, 'Please sign in again.']);
    expect(member()).toMatchObject({ isLoggedIn: false, oauthId: '' });
  },
);

test('a session that is refused during the restore ends there: no chat is connected', async () => {
  await order({ path: '/core/native/getMyUserInfo', ...refusal('INVALID_ACCESS_TOKEN') });
  await startApp();
  const before = await callsOf('/chat/connect');
  await restoreSession();
  expect(member()).toMatchObject({ isLoggedIn: false, oauthId: '' });
  expect(await callsOf('/chat/connect')).toBe(before);
  expect(alert().slice(0, 2)).toEqual([strings.errors.general, 'No.']);
});

test('a refused chat token is replaced once, and the new one is kept', async () => {
  await actions().setSendbirdToken('expired');
  await saved();
  await startApp();
  await restoreSession();
  await eventually(() => expect(isConnected()).toBe(true));
  expect(member().sendBirdAccessToken).not.toBe('expired');
  expect(await callsOf('/core/native/refreshSendBirdToken')).toBe(1);
});

test('a page that connects the chat before the restore is through keeps its connection', async () => {
  await startApp();
  expect(await AccountHelper.onPressConnect()).toBe(true);
  const before = await callsOf('/chat/connect');
  await restoreSession();
  expect(await AccountHelper.onPressConnect()).toBe(true);
  expect(await callsOf('/chat/connect')).toBe(before);
});

test('a chat token that expires while the app sleeps is replaced when it wakes up', async () => {
  const cameBack = new Promise<void>((resolve) =>
    notificationEventBus.on('SENDBIRD_RECONNECT_SUCCEEDED', resolve),
  );
  const { sendBirdAccessToken } = member();
  chatClient().setBackgroundState();
  sandbox.sandbox.world.secret = 'another'; // signs the tokens
  chatClient().setForegroundState();
  await cameBack;
  expect(chatClient().connectionState).toBe('OPEN');
  expect(member().sendBirdAccessToken).not.toBe(sendBirdAccessToken);
});

test('a log-out leaves nothing of the member on the device', async () => {
  const initial = reducer(undefined, { type: 'USER_LOGOUT' });
  for (const key of ['APP_STARTED', 'UNSENT_MESSAGES', 'saved-passkeys'] as const) {
    await deviceStore.setItem(key, '[]');
  }
  await QVAuth.logOut();
  await saved();
  const { deviceUuid } = member();
  const mixpanelDistinctId = expect.stringContaining('$device:');
  const expected = { ...initial, user: { ...initial.user, deviceUuid, mixpanelDistinctId } };
  expect(appStore().getState()).toEqual(expected);
  expect(await deviceStore.getItem('saved-passkeys')).toBe('[]');
  for (const key of ['APP_STARTED', 'UNSENT_MESSAGES', 'USER_IS_LOGGED_IN'] as const) {
    expect(await deviceStore.getItem(key)).toBeNull();
  }
  await startApp();
  expect(appStore().getState()).toEqual(expected);
});

test('a phone that could not let go of its push token does so at the next start', async () => {
  const forget = jest.spyOn(push, 'forgetToken').mockRejectedValueOnce(new Error('Offline'));
  forget.mockResolvedValue();
  await QVAuth.logOut();
  for (const start of ['the next one', 'another']) {
    await startApp();
    await saved();
    expect([start, forget.mock.calls.length]).toEqual([start, 2]);
  }
});

test('somebody signed out keeps the lists that the first screen has loaded', async () => {
  await QVAuth.logOut();
  await startApp();
  await actions().fetchBaseData();
  await saved();
  expect(member().auth.diseaseTypeOptions.length).toBeGreaterThan(0);
});
