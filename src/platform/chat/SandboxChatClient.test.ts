import { WebSocket } from 'ws';
import { chatToken } from '../../../sandbox/chat/token';
import { startSandbox } from '../../../sandbox/server';
import { SandboxChatClient } from './SandboxChatClient';
import { chatErrorCodes, type ChatListener } from './types';
import { upload } from './upload';

jest.mock('./upload', () => ({ upload: jest.fn() }));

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

describe('between two members', () => {
  let ann: SandboxChatClient;
  const text = (clientId: string) => ({ clientId });
  beforeEach(async () => {
    ann = new SandboxChatClient(`${server.url}/chat`);
    await client.connect('demo', tokenOf('demo'));
    await ann.connect('ann', tokenOf('ann'));
  });
  afterEach(() => ann.disconnect());

  /** The next call of that kind which Ann gets. */
  const heardByAnn = (event: keyof ChatListener) =>
    new Promise<unknown[]>((resolve) => {
      const end = ann.listen({
        [event]: (...told: unknown[]) => {
          end();
          resolve(told);
        },
      });
    });

  test('a message reaches the other one, once, however often it is sent', async () => {
    const { url } = await client.openChannel('ann', 'demo-ann');
    const before = (await ann.getChannel(url)).unreadMessageCount ?? 0;
    const heard = heardByAnn('onMessageReceived');
    const sent = await client.sendText(url, 'hi there', text('one'));
    expect(await client.sendText(url, 'hi there', text('one'))).toEqual(sent);
    expect(await heard).toMatchObject([url, { message: 'hi there', sender: { userId: 'demo' } }]);
    const [newest] = await ann.getChannels();
    expect(newest).toMatchObject({ url, unreadMessageCount: before + 1 });
    await ann.markAsRead(url);
    expect(await ann.getChannel(url)).toMatchObject({ unreadMessageCount: 0 });
  });

  test('the history comes in pages without a gap', async () => {
    const { url } = await client.openChannel('ann', '');
    await client.hideChannel(url);
    for (let index = 1; index <= 45; index++) await ann.sendText(url, `${index}`, text(`${index}`));
    const newest = await client.getMessages(url);
    const middle = await client.getMessages(url, newest.messages[0]);
    const oldest = await client.getMessages(url, middle.messages[0]);
    expect([newest, middle, oldest].map(({ hasMore }) => hasMore)).toEqual([true, true, false]);
    expect(
      [oldest, middle, newest].flatMap(({ messages }) => messages.map(({ message }) => message)),
    ).toEqual(Array.from({ length: 45 }, (_, index) => `${index + 1}`));
  });

  test('typing is heard until the message is there', async () => {
    const { url } = await client.openChannel('ann', '');
    const heard: boolean[] = [];
    const end = ann.listen({ onTyping: (_, isTyping) => heard.push(isTyping) });
    const begun = heardByAnn('onTyping');
    client.startTyping(url);
    await begun;
    const arrived = heardByAnn('onMessageReceived');
    await client.sendText(url, 'Done', text('typed'));
    await arrived;
    end();
    expect(heard).toEqual([true, false]);
  });

  test('what a blocked member writes goes nowhere', async () => {
    const { url } = await client.openChannel('ann', '');
    const { members } = server.sandbox.world;
    members.ann?.blockedIds.push('demo');
    await client.sendText(url, 'Hello?', text('blocked'));
    const { messages } = await ann.getMessages(url);
    expect(messages.map(({ message }) => message)).not.toContain('Hello?');
    members.ann?.blockedIds.pop();
  });

  test('a photo that takes its time isn’t sent by the member who comes next', async () => {
    const { url } = await client.openChannel('ann', '');
    jest.mocked(upload).mockImplementation(async () => {
      await client.connect('ann', tokenOf('ann'));
      return 'photo.jpg';
    });
    const photo = { uri: 'file:///photo.jpg', name: 'photo.jpg' };
    await expect(client.sendPhoto(url, { clientId: 'late', photo })).rejects.toThrow('Another');
    const { messages } = await client.getMessages(url);
    expect(messages.some(({ messageType }) => messageType === 'file')).toBe(false);
  });

  test('who was left gets another conversation', async () => {
    const { url } = await client.openChannel('ann', '');
    const changed = heardByAnn('onChannelChanged');
    await client.leaveChannel(url);
    expect(await changed).toMatchObject([{ url, members: [{ userId: 'ann' }] }]);
    const next = await ann.openChannel('demo', '');
    expect(next.url).not.toBe(url);
    expect((await ann.getChannels()).map((channel) => channel.url)).not.toContain(next.url);
  });
});

test('a push token that is already gone is told apart', async () => {
  await client.connect('demo', tokenOf('demo'));
  await client.registerPushToken('phone');
  await client.unregisterPushToken('phone');
  await expect(client.unregisterPushToken('phone')).rejects.toMatchObject({
    code: chatErrorCodes.pushTokenUnknown,
  });
});
