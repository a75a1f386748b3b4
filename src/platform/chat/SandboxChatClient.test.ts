import { WebSocket } from 'ws';
import { chatToken } from '../../../sandbox/chat/token';
import { startSandbox } from '../../../sandbox/server';
import { SandboxChatClient } from './SandboxChatClient';
import { chatErrorCodes } from './types';

/** Node has no web socket of its own yet. This one lets a test cut the connection. */
const sockets: WebSocket[] = [];
class CutableSocket extends WebSocket {
  constructor(address: string) {
    super(address);
    sockets.push(this);
  }
}
Object.assign(globalThis, { WebSocket: CutableSocket });

let server: Awaited<ReturnType<typeof startSandbox>>;
let client: SandboxChatClient;
const tokenOf = (member: string) => chatToken(server.sandbox.world, member);

beforeAll(async () => {
  server = await startSandbox();
});
afterAll(() => server.stop());
beforeEach(() => {
  client = new SandboxChatClient(`${server.url}/chat`);
});
afterEach(() => client.disconnect());

const untilTold = (event: 'onReconnectStarted' | 'onReconnectSucceeded') =>
  new Promise<void>((resolve) => client.addConnectionHandler('test', { [event]: resolve }));

test.each([
  ['made up', () => 'no token'],
  ['another member’s', () => tokenOf('ann')],
])('a token that is %s is refused', async (_, token) => {
  await expect(client.connect('demo', token())).rejects.toMatchObject({
    code: chatErrorCodes.tokenRefused,
  });
  expect(client.connectionState).toBe('CLOSED');
  expect(client.reconnect()).toBe(false);
});

test('a lost connection comes back by itself', async () => {
  await client.connect('demo', tokenOf('demo'));
  const cameBack = untilTold('onReconnectSucceeded');
  sockets.at(-1)?.terminate();
  await cameBack;
  expect(client.connectionState).toBe('OPEN');
  expect(await client.updateCurrentUserInfo('New name', '')).toMatchObject({
    userId: 'demo',
    nickname: 'New name',
  });
});

test('in the background the connection rests', async () => {
  await client.connect('demo', tokenOf('demo'));
  client.setBackgroundState();
  expect(client.connectionState).toBe('CLOSED');
  expect(client.reconnect()).toBe(false);
  const cameBack = untilTold('onReconnectSucceeded');
  client.setForegroundState();
  await cameBack;
  expect(client.connectionState).toBe('OPEN');
});

test('a push token that is already gone is told apart', async () => {
  await client.connect('demo', tokenOf('demo'));
  await client.registerPushToken('phone');
  await client.unregisterPushToken('phone');
  await expect(client.unregisterPushToken('phone')).rejects.toMatchObject({
    code: chatErrorCodes.pushTokenUnknown,
  });
});
