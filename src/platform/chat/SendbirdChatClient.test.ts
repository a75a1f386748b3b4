import { NetworkError } from '../request';
import { SendbirdChatClient } from './SendbirdChatClient';
import { ChatError } from './types';

type Callback = (...args: unknown[]) => void;
const handlers: Record<string, Record<string, Callback>> = {};

/** Mock of the vendor's SDK, which follows its documentation and its observed behaviour. */
const mockService = {
  currentUser: null as { userId: string } | null,
  connectionState: 'CLOSED',
  isOnline: true,
  /** The SDK only restores a lost connection in the foreground. After `disconnect`, it's inactive. `connect` changes nothing. */
  appState: 'foreground',
  /** True between two attempts to connect. Then, the SDK ignores `setForegroundState`. */
  isDelayed: false,
  addConnectionHandler: (_key: string, handler: never) => void (handlers.connection = handler),
  setSessionHandler: (handler: never) => void (handlers.session = handler),
  connect: async (userId: string): Promise<{ userId: string }> => {
    await new Promise((resolve) => setTimeout(resolve, 0));
    mockService.currentUser = { userId };
    mockService.connectionState = 'OPEN';
    return mockService.currentUser;
  },
  disconnect: async (): Promise<void> => {
    Object.assign(mockService, {
      currentUser: null,
      connectionState: 'CLOSED',
      appState: 'inactive',
    });
    handlers.session?.onSessionClosed?.();
  },
  setForegroundState() {
    if (mockService.appState === 'inactive' || mockService.isDelayed) return;
    mockService.appState = 'foreground';
    if (mockService.currentUser && mockService.connectionState !== 'OPEN')
      mockService.openConnection();
  },
  /** A connection that is still pending will open anyway. */
  setBackgroundState() {
    mockService.appState = 'background';
    if (mockService.connectionState === 'OPEN') mockService.connectionState = 'CLOSED';
  },
  /** If the attempt fails, the SDK delays the next one, unless it's in the background state by then. */
  openConnection() {
    mockService.connectionState = mockService.isOnline ? 'OPEN' : 'CONNECTING';
    if (mockService.isOnline) return;
    new WebSocket('wss://ws-app.sendbird.com/').dispatchEvent(new Event('close'));
    setTimeout(() => {
      mockService.isDelayed = mockService.appState === 'foreground';
    }, 500);
  },
  registerAPNSPushTokenForCurrentUser: jest.fn(async (_token: string) => 'success'),
  groupChannel: {
    addGroupChannelHandler: (_key: string, handler: never) => void (handlers.channel = handler),
    getChannel: jest.fn(async () => mockChannel),
  },
};

const results: { message?: object; failure?: object }[] = [];
const mockRequest = () => {
  const { message, failure } = results.shift() ?? {};
  const request = {
    onSucceeded(callback: (sent?: object) => void) {
      if (!failure) callback(message);
      return request;
    },
    onFailed(callback: (failed: object, sent?: object) => void) {
      if (failure) callback(failure, message);
      return request;
    },
  };
  return request;
};
const mockChannel = {
  url: 'a',
  sendUserMessage: jest.fn(mockRequest),
  sendFileMessage: jest.fn(mockRequest),
  uploadFile: jest.fn(async (_file: object) => ({ url: 'https://files/1', requireAuth: false })),
  resendMessage: jest.fn(mockRequest),
  createPreviousMessageListQuery: () => ({ load: async () => [{ ...text, reqId: '' }, text] }),
};

jest.mock('./sendbird', () => {
  class Handler {
    constructor(callbacks: object) {
      Object.assign(this, callbacks);
    }
  }
  return {
    SendbirdChat: { init: () => mockService },
    GroupChannelModule: class {},
    ConnectionHandler: Handler,
    SessionHandler: Handler,
    GroupChannelHandler: Handler,
    SendbirdErrorCode: { ACK_TIMEOUT: 800180, NETWORK_ERROR: 800120 },
  };
});

class TestSocket extends EventTarget {
  close(): void {}
}

let client: SendbirdChatClient;
beforeEach(() => {
  jest.useRealTimers();
  jest.clearAllMocks();
  Object.assign(globalThis, { WebSocket: TestSocket });
  Object.assign(mockService, {
    currentUser: null,
    connectionState: 'CLOSED',
    appState: 'foreground',
    isDelayed: false,
    isOnline: true,
  });
  client = new SendbirdChatClient('app');
});

const text = { messageId: 1, reqId: '7', messageType: 'user', message: 'Hi', isResendable: true };

test('notifies listeners that were added before the SDK has loaded', async () => {
  const events: unknown[] = [];
  client.listen({ onMessageReceived: (url, { message }) => events.push(url, message) });
  client.addConnectionHandler('test', { onReconnectSucceeded: () => events.push('back') });
  await client.connect('ann', 'token');
  handlers.channel?.onMessageReceived?.({ url: 'a' }, text);
  handlers.connection?.onReconnectSucceeded?.();
  expect(events).toEqual(['a', 'Hi', 'back']);
});

test('resends a message without creating a duplicate when its response was lost', async () => {
  await client.connect('ann', 'token');
  const send = () => client.sendText('a', 'Hi', { clientId: 'one' });
  results.push({ message: text, failure: { code: 800180, message: 'No answer' } });
  await expect(send()).rejects.toBeInstanceOf(NetworkError);
  const { messages } = await client.getMessages('a');
  expect(messages.map(({ clientId }) => clientId)).toEqual([undefined, 'one']);
  results.push({ message: text });
  expect(await send()).toMatchObject({ messageId: 1, message: 'Hi', clientId: 'one' });
  expect(mockChannel.sendUserMessage).toHaveBeenCalledTimes(1);
  expect(mockChannel.resendMessage.mock.calls).toEqual([[text]]);
});

test('passes a photo on a phone to the SDK as a file object', async () => {
  await client.connect('ann', 'token');
  results.push({ message: text });
  const photo = { uri: 'file:///photo.jpg', name: 'photo.jpg' };
  await client.sendPhoto('a', { clientId: 'one', photo });
  expect(mockChannel.uploadFile).toHaveBeenCalledWith(
    expect.objectContaining({ file: { ...photo, type: 'image/jpeg' } }),
  );
  expect(mockChannel.sendFileMessage).toHaveBeenCalledWith(
    expect.objectContaining({ fileUrl: 'https://files/1' }),
  );
});

test('sends a photo together with its message if only members may see it', async () => {
  await client.connect('ann', 'token');
  mockChannel.uploadFile.mockResolvedValueOnce({ url: 'https://files/1', requireAuth: true });
  const photo = { uri: 'file:///photo.jpg', name: 'photo.jpg' };
  for (const clientId of ['one', 'two']) {
    results.push({ message: text });
    await client.sendPhoto('a', { clientId, photo });
    expect(mockChannel.sendFileMessage).toHaveBeenLastCalledWith(
      expect.objectContaining({ file: { ...photo, type: 'image/jpeg' } }),
    );
  }
  expect(mockChannel.uploadFile).toHaveBeenCalledTimes(1);
});

test.each([
  ['pending', NetworkError],
  ['error', ChatError],
])('rejects if the registration of a push token is “%s”', async (state, failure) => {
  await client.connect('ann', 'token');
  mockService.registerAPNSPushTokenForCurrentUser.mockResolvedValueOnce(state);
  await expect(client.registerPushToken('token')).rejects.toBeInstanceOf(failure);
});

test('keeps the code and message of a rejected request', async () => {
  await client.connect('ann', 'token');
  results.push({ failure: { code: 900050, message: 'It is frozen' } });
  const rejection = await client.sendText('a', 'Hi', { clientId: 'one' }).catch((error) => error);
  expect(rejection).toBeInstanceOf(ChatError);
  expect(rejection).toMatchObject({ code: 900050, message: 'It is frozen' });
});

test('doesn’t connect a member who signs out while the connection is pending', async () => {
  const connection = client.connect('ann', 'token');
  await client.disconnect();
  await expect(connection).rejects.toThrow('no longer wanted');
  expect(client.currentUser).toBeUndefined();
});

test('disconnects and notifies the app when the token has expired', async () => {
  const onReconnectFailed = jest.fn(() => client.currentUser);
  client.addConnectionHandler('test', { onReconnectFailed });
  await client.connect('ann', 'token');
  const reject = jest.fn();
  handlers.session?.onSessionTokenRequired?.(() => {}, reject);
  await new Promise((resolve) => setTimeout(resolve, 0));
  expect(reject).toHaveBeenCalledTimes(1);
  expect(onReconnectFailed).toHaveReturnedWith(undefined);
});

test('can reconnect the next member, and reports no failure after an intended disconnect', async () => {
  const onReconnectFailed = jest.fn();
  client.addConnectionHandler('test', { onReconnectFailed });
  await client.connect('ann', 'token');
  await client.disconnect();
  await client.connect('bea', 'token');
  await client.connect('cleo', 'token');
  expect(client.currentUser).toMatchObject({ userId: 'cleo' });
  expect(onReconnectFailed).not.toHaveBeenCalled();
  mockService.connectionState = 'CLOSED';
  expect(client.reconnect()).toBe(true);
  expect(client.connectionState).toBe('OPEN');
});

test('restores a lost connection as soon as the network has returned', async () => {
  const onReconnectFailed = jest.fn();
  client.addConnectionHandler('test', { onReconnectFailed });
  await client.connect('ann', 'token');
  jest.useFakeTimers();
  mockService.isOnline = false;
  mockService.openConnection();
  await jest.advanceTimersByTimeAsync(20_000);
  mockService.isOnline = true;
  client.reconnect();
  expect(client.connectionState).toBe('OPEN');

  // Without a call of `reconnect`, it also tries by itself.
  mockService.isOnline = false;
  mockService.openConnection();
  await jest.advanceTimersByTimeAsync(2000);
  mockService.isOnline = true;
  await jest.advanceTimersByTimeAsync(3000);
  expect(client.connectionState).toBe('OPEN');
  expect(onReconnectFailed).not.toHaveBeenCalled();

  mockService.isOnline = false;
  mockService.openConnection();
  await jest.advanceTimersByTimeAsync(60_000);
  expect(onReconnectFailed).toHaveBeenCalledTimes(1);
});

test('keeps an open connection, and opens none in the background', async () => {
  const onReconnectSucceeded = jest.fn();
  client.addConnectionHandler('test', { onReconnectSucceeded });
  await client.connect('ann', 'token');
  expect(client.reconnect()).toBe(true);
  expect(client.connectionState).toBe('OPEN');

  mockService.connectionState = 'CONNECTING';
  client.setBackgroundState();
  expect(client.reconnect()).toBe(false);
  mockService.connectionState = 'OPEN';
  handlers.connection?.onReconnectSucceeded?.();
  expect(client.connectionState).toBe('CLOSED');
  expect(onReconnectSucceeded).not.toHaveBeenCalled();
  client.setForegroundState();
  expect(client.connectionState).toBe('OPEN');
});
