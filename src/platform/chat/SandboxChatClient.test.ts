/*
 * Tests SandboxChatClient over real WebSocket connections to a sandbox server. The server starts
 * once and its world is shared by the tests, so conversations and messages of one test can still
 * be there in the next, and tests compare with an earlier state or hide the history first. Each
 * test gets a new client, and the second group adds one for Ann to see what reaches the other
 * side. Promises for events are made before the action that causes them, because an event that
 * comes earlier would be missed.
 */
import { WebSocket } from 'ws';
import { chatToken } from '../../../sandbox/chat/token';
import { startSandbox } from '../../../sandbox/server';
import { SandboxChatClient } from './SandboxChatClient';
import { chatErrorCodes, type ChatListener } from './types';
import { upload } from './upload';

// No file is really uploaded. The test that sends a photo supplies its own implementation.
jest.mock('./upload', () => ({ upload: jest.fn() }));

/** Older versions of Node have no `WebSocket`. This one also lets tests cut the connection. */
const sockets: WebSocket[] = [];
class TestSocket extends WebSocket {
  constructor(url: string) {
    super(url);
    sockets.push(this);
  }
}
// Runs after the imports, so it takes effect for code that looks up `WebSocket` when it connects.
Object.assign(globalThis, { WebSocket: TestSocket });

let server: Awaited<ReturnType<typeof startSandbox>>;
let client: SandboxChatClient;
/**
 * Reads the server's world, so it can be called only after `beforeAll` has started the server.
 */
const getToken = (member: string) => chatToken(server.sandbox.world, member);

beforeAll(async () => {
  server = await startSandbox();
});
afterAll(() => server.stop());
beforeEach(() => {
  client = new SandboxChatClient(`${server.url}/chat`);
});
// Closes the connection, so that none outlives its test.
afterEach(() => client.disconnect());

const waitForEvent = (event: 'onReconnectStarted' | 'onReconnectSucceeded') =>
  new Promise<void>((resolve) => client.addConnectionHandler('test', { [event]: resolve }));

// The tokens are functions because Jest reads this table before the server runs.
test.each([
  ['invalid', () => 'no token'],
  ['another member’s', () => getToken('ann')],
])('rejects a token that is %s', async (_, token) => {
  await expect(client.connect('demo', token())).rejects.toMatchObject({
    code: chatErrorCodes.tokenRefused,
  });
  expect(client.connectionState).toBe('CLOSED');
  // A refused token leaves nothing to reconnect with.
  expect(client.reconnect()).toBe(false);
});

test('reconnects automatically after the connection was lost', async () => {
  await client.connect('demo', getToken('demo'));
  const reconnected = waitForEvent('onReconnectSucceeded');
  // `terminate` cuts the newest socket without a closing handshake, as a lost connection would.
  sockets.at(-1)?.terminate();
  await reconnected;
  expect(client.connectionState).toBe('OPEN');
  // A request that is answered shows that the new connection really works, beyond what its state
  // says.
  expect(await client.updateCurrentUserInfo('New name', '')).toMatchObject({
    userId: 'demo',
    nickname: 'New name',
  });
});

test('closes the connection in the background, and reconnects in the foreground', async () => {
  await client.connect('demo', getToken('demo'));
  client.setBackgroundState();
  // Checked without waiting: the state has to change during the call itself.
  expect(client.connectionState).toBe('CLOSED');
  expect(client.reconnect()).toBe(false);
  const reconnected = waitForEvent('onReconnectSucceeded');
  client.setForegroundState();
  await reconnected;
  expect(client.connectionState).toBe('OPEN');
});

describe('SandboxChatClient with two members', () => {
  let ann: SandboxChatClient;
  const toOptions = (clientId: string) => ({ clientId });
  // The outer `beforeEach` has run by now, so `client` is already the new one of this test.
  beforeEach(async () => {
    ann = new SandboxChatClient(`${server.url}/chat`);
    await client.connect('demo', getToken('demo'));
    await ann.connect('ann', getToken('ann'));
  });
  afterEach(() => ann.disconnect());

  /** Resolves with the arguments of Ann's next event of the given type. */
  const nextEventForAnn = (event: keyof ChatListener) =>
    new Promise<unknown[]>((resolve) => {
      // The listener removes itself on its first event, so later events of the same type don't
      // reach it.
      const removeListener = ann.listen({
        [event]: (...values: unknown[]) => {
          removeListener();
          resolve(values);
        },
      });
    });

  test('delivers a message once, even if it’s sent twice', async () => {
    const { url } = await client.openChannel('ann', 'demo-ann');
    // Earlier tests may have left unread messages in this conversation, so the count is compared
    // with its value before.
    const before = (await ann.getChannel(url)).unreadMessageCount ?? 0;
    const received = nextEventForAnn('onMessageReceived');
    const sent = await client.sendText(url, 'hi there', toOptions('one'));
    // The same clientId marks the message as the same one. The answer equals the first, and the
    // unread count below rises by 1, not 2.
    expect(await client.sendText(url, 'hi there', toOptions('one'))).toEqual(sent);
    expect(await received).toMatchObject([
      url,
      { message: 'hi there', sender: { userId: 'demo' } },
    ]);
    const [newest] = await ann.getChannels();
    expect(newest).toMatchObject({ url, unreadMessageCount: before + 1 });
    await ann.markAsRead(url);
    expect(await ann.getChannel(url)).toMatchObject({ unreadMessageCount: 0 });
  });

  test('loads the history in pages without gaps', async () => {
    const { url } = await client.openChannel('ann', '');
    // Hides what earlier tests have sent, since the exact list from 1 to 45 is expected below.
    await client.hideChannel(url);
    for (let index = 1; index <= 45; index++)
      await ann.sendText(url, `${index}`, toOptions(`${index}`));
    const newest = await client.getMessages(url);
    // The first message of a page is its oldest, so it marks where the page before it ends.
    const middle = await client.getMessages(url, newest.messages[0]);
    const oldest = await client.getMessages(url, middle.messages[0]);
    // 45 messages have to fill three pages, and only the last may say that nothing is left.
    expect([newest, middle, oldest].map(({ hasMore }) => hasMore)).toEqual([true, true, false]);
    expect(
      [oldest, middle, newest].flatMap(({ messages }) => messages.map(({ message }) => message)),
    ).toEqual(Array.from({ length: 45 }, (_, index) => `${index + 1}`));
  });

  test('shows the typing indicator until the message arrives', async () => {
    const { url } = await client.openChannel('ann', '');
    const typingEvents: boolean[] = [];
    const removeListener = ann.listen({ onTyping: (_, isTyping) => typingEvents.push(isTyping) });
    const started = nextEventForAnn('onTyping');
    client.startTyping(url);
    // Waits until the indicator has begun. The end that follows then comes from the message, as
    // `endTyping` is never called.
    await started;
    const arrived = nextEventForAnn('onMessageReceived');
    await client.sendText(url, 'Done', toOptions('typed'));
    await arrived;
    removeListener();
    expect(typingEvents).toEqual([true, false]);
  });

  test('doesn’t deliver messages of a blocked member', async () => {
    const { url } = await client.openChannel('ann', '');
    const { members } = server.sandbox.world;
    // Changes the server's data directly. The entry is taken out again at the end, because later
    // tests use the same members.
    members.ann?.blockedIds.push('demo');
    // The sender gets no error. The message is merely missing from what Ann loads.
    await client.sendText(url, 'Hello?', toOptions('blocked'));
    const { messages } = await ann.getMessages(url);
    expect(messages.map(({ message }) => message)).not.toContain('Hello?');
    members.ann?.blockedIds.pop();
  });

  test('doesn’t send a photo if another member signs in during the upload', async () => {
    const { url } = await client.openChannel('ann', '');
    jest.mocked(upload).mockImplementation(async () => {
      // Signs Ann in on the same client while the upload is still running, so the photo of “demo”
      // must not go out.
      await client.connect('ann', getToken('ann'));
      return 'photo.jpg';
    });
    const photo = { uri: 'file:///photo.jpg', name: 'photo.jpg' };
    await expect(client.sendPhoto(url, { clientId: 'late', photo })).rejects.toThrow('Another');
    // The client is Ann's by now, so this reads the conversation from her side.
    const { messages } = await client.getMessages(url);
    expect(messages.some(({ messageType }) => messageType === 'file')).toBe(false);
  });

  test('opens a new conversation after the other member has left the previous one', async () => {
    const { url } = await client.openChannel('ann', '');
    const changed = nextEventForAnn('onChannelChanged');
    await client.leaveChannel(url);
    // `toMatchObject` compares the length of arrays, so this also proves that “demo” is no longer
    // a member.
    expect(await changed).toMatchObject([{ url, members: [{ userId: 'ann' }] }]);
    const next = await ann.openChannel('demo', '');
    expect(next.url).not.toBe(url);
    // The new conversation has no messages yet, and such a one isn't listed.
    expect((await ann.getChannels()).map((channel) => channel.url)).not.toContain(next.url);
  });
});

test('rejects with a specific code if a push token is no longer registered', async () => {
  await client.connect('demo', getToken('demo'));
  await client.registerPushToken('phone');
  await client.unregisterPushToken('phone');
  // The first removal succeeds and the second finds nothing, which callers can recognise by this
  // code.
  await expect(client.unregisterPushToken('phone')).rejects.toMatchObject({
    code: chatErrorCodes.pushTokenUnknown,
  });
});
