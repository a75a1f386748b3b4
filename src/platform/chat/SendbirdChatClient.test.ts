/*
 * Tests the client against a mock of the SDK that keeps a small state machine: who is signed in,
 * whether the connection is open, and whether the app is in the foreground. The client registers
 * its callbacks with the mock when it first connects, and tests call them through `handlers` to
 * imitate events of the service. Requests take their outcome from the queue `results`, or succeed
 * if it's empty. Tests simulate a lost network by setting `isOnline` to false and calling
 * `openConnection`. `beforeEach` resets the shared state and creates a new client.
 */
import { NetworkError } from '../request';
import { SendbirdChatClient } from './SendbirdChatClient';
import { ChatError } from './types';

type Callback = (...args: unknown[]) => void;
/**
 * Callbacks by kind of handler. They aren't reset between tests, but the next client replaces them
 * when it loads the SDK in `connect`.
 */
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
    // Leaves a moment in which a test can act while the connection is pending. With fake timers,
    // it lasts until the test advances them.
    await new Promise((resolve) => setTimeout(resolve, 0));
    mockService.currentUser = { userId };
    // Opens even in the background, so the client has to close the connection itself afterwards.
    mockService.connectionState = 'OPEN';
    return mockService.currentUser;
  },
  disconnect: async (): Promise<void> => {
    Object.assign(mockService, {
      currentUser: null,
      connectionState: 'CLOSED',
      appState: 'inactive',
    });
    // Reported for an intended disconnect too, which the client has to tell apart from a session
    // that the service has closed.
    handlers.session?.onSessionClosed?.();
  },
  setForegroundState() {
    // This is why the client calls `setBackgroundState` before it connects a member after a
    // disconnect: that call leaves the inactive state.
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
    // Imitates the socket of a failed attempt. The client passes its handler for failed attempts
    // to `adaptChatSockets`, and has to enter the background state within the next 500 ms to avoid
    // the delay.
    new WebSocket('wss://ws-app.sendbird.com/').dispatchEvent(new Event('close'));
    setTimeout(() => {
      mockService.isDelayed = mockService.appState === 'foreground';
    }, 500);
  },
  registerAPNSPushTokenForCurrentUser: jest.fn(async (_token: string) => 'success'),
  groupChannel: {
    addGroupChannelHandler: (_key: string, handler: never) => void (handlers.channel = handler),
    getChannel: jest.fn(async () => mockChannel),
    createMyGroupChannelListQuery: () => ({ next: () => new Promise(() => {}) }), // never responds
  },
  message: { buildMessageFromSerializedData: (data: object) => ({ ...data }) },
};

/**
 * Outcomes of the next requests, in order. One is taken only if the connection is open when the
 * request responds.
 */
const results: { message?: object; failure?: object }[] = [];
/** Responds after a moment. Without a connection, the request fails. */
const mockRequest = (_message: object) => {
  const response = new Promise<{ message?: object; failure?: object }>((resolve) => {
    setTimeout(() => {
      // Read when the response is due, not when the request starts, so a connection that is closed
      // in between makes the request fail.
      const isConnected = mockService.connectionState === 'OPEN';
      resolve(isConnected ? (results.shift() ?? { message: text }) : { failure: { code: 800101 } });
    }, 0);
  });
  // Both methods return the request, because the client chains them. Only one of the callbacks is
  // called.
  const request = {
    onSucceeded(callback: (sent?: object) => void) {
      void response.then(({ message, failure }) => !failure && callback(message));
      return request;
    },
    onFailed(callback: (failed: object) => void) {
      void response.then(({ failure }) => failure && callback(failure));
      return request;
    },
  };
  return request;
};
const mockChannel = {
  url: 'a',
  channelType: 'group',
  uploadFile: jest.fn(async (_params: { uploadStartedHandler: (id: string) => void }) => ({
    url: 'https://files/1',
  })),
  cancelUploadingFileMessage: jest.fn(async (_id: string) => true),
  resendMessage: jest.fn(mockRequest),
  createPreviousMessageListQuery: () => ({ load: async () => [{ ...text, reqId: '' }, text] }),
};

// Jest moves this call above the imports, and only lets the factory refer to outer variables whose
// names start with “mock”. `init` reads `mockService` when it's called, by which time it has been
// assigned.
jest.mock('./sendbird', () => {
  class Handler {
    constructor(callbacks: object) {
      // Puts the callbacks on the instance, where tests find them through `handlers`.
      Object.assign(this, callbacks);
    }
  }
  return {
    SendbirdChat: { init: () => mockService },
    GroupChannelModule: class {},
    ConnectionHandler: Handler,
    SessionHandler: Handler,
    GroupChannelHandler: Handler,
    GroupChannelListOrder: {},
    SendbirdErrorCode: {
      ACK_TIMEOUT: 800180,
      CONNECTION_REQUIRED: 800101,
      NETWORK_ERROR: 800120,
    },
  };
});

/**
 * Opens no real connection. As an EventTarget, it can receive the close event that
 * `openConnection` dispatches.
 */
class TestSocket extends EventTarget {
  close(): void {}
}

let client: SendbirdChatClient;
beforeEach(() => {
  // Some tests switch to fake timers, with which `connect` in the next test would wait forever.
  jest.useRealTimers();
  jest.clearAllMocks();
  // With the status 200, an uploaded photo counts as public.
  jest.spyOn(globalThis, 'fetch').mockResolvedValue(new Response(''));
  Object.assign(globalThis, { WebSocket: TestSocket });
  results.length = 0;
  Object.assign(mockService, {
    currentUser: null,
    connectionState: 'CLOSED',
    appState: 'foreground',
    isDelayed: false,
    isOnline: true,
  });
  client = new SendbirdChatClient('app');
});

const text = { messageId: 1, reqId: 'one', messageType: 'user', message: 'Hi' };
const photo = { uri: 'file:///photo.jpg', name: 'photo.jpg' };
/** Content and request ID of each message that was passed to the SDK. */
const sentMessages = () =>
  mockChannel.resendMessage.mock.calls.map(([message]) => {
    // The client sets `messageParams` on the message that the mock has built from the serialized
    // data.
    const { reqId, messageParams } = message as { reqId: string; messageParams: object };
    return { reqId, ...messageParams };
  });

test('notifies listeners that were added before the SDK has loaded', async () => {
  const events: unknown[] = [];
  // The emitter exists as soon as the client does, whereas the SDK's handlers are only registered
  // during `connect`.
  client.listen({ onMessageReceived: (url, { message }) => events.push(url, message) });
  client.addConnectionHandler('test', { onReconnectSucceeded: () => events.push('back') });
  await client.connect('ann', 'token');
  handlers.channel?.onMessageReceived?.({ url: 'a' }, text);
  handlers.connection?.onReconnectSucceeded?.();
  expect(events).toEqual(['a', 'Hi', 'back']);
});

test('sends a message again with the same ID, by which it’s recognized in the conversation', async () => {
  await client.connect('ann', 'token');
  const send = () => client.sendText('a', 'Hi', { clientId: 'one' });
  // The code is the mock's ACK_TIMEOUT: the service may have stored the message although no answer
  // came. The second call finds the queue empty and succeeds.
  results.push({ failure: { code: 800180, message: 'No answer' } });
  await expect(send()).rejects.toBeInstanceOf(NetworkError);
  expect(await send()).toMatchObject({ messageId: 1, message: 'Hi', clientId: 'one' });
  const message = { reqId: 'one', message: 'Hi', customType: '', data: '' };
  expect(sentMessages()).toMatchObject([message, message]);
  const { messages } = await client.getMessages('a');
  expect(messages.map(({ clientId }) => clientId)).toEqual([undefined, 'one']);
});

test('sends a message before it closes the connection in the background', async () => {
  await client.connect('ann', 'token');
  const message = client.sendText('a', 'Hi', { clientId: 'one' });
  // `sendText` has already marked the message as pending before its first wait, so the connection
  // stays open here. It's closed once the message has been sent.
  client.setBackgroundState();
  expect(await message).toMatchObject({ message: 'Hi' });
  expect(client.connectionState).toBe('CLOSED');
});

test('opens a connection in the background to send a message again', async () => {
  await client.connect('ann', 'token');
  // Closes the connection at once, since no message is pending.
  client.setBackgroundState();
  expect(await client.sendText('a', 'Hi', { clientId: 'one' })).toMatchObject({ message: 'Hi' });
  expect(client.connectionState).toBe('CLOSED');
});

test('keeps no connection in the background for an upload, nor for a member who has signed out', async () => {
  await client.connect('ann', 'token');
  let endUpload = (_file: { url: string }) => {};
  mockChannel.uploadFile.mockReturnValueOnce(new Promise((resolve) => (endUpload = resolve)));
  const message = client.sendPhoto('a', { clientId: 'one', photo });
  // Lets `sendPhoto` get as far as the upload, which takes the message off the list of those that
  // need the connection.
  await new Promise((resolve) => setTimeout(resolve, 0));
  client.setBackgroundState();
  expect(client.connectionState).toBe('CLOSED');
  await client.disconnect();
  await client.connect('bea', 'token');
  expect(client.connectionState).toBe('CLOSED');
  // The upload ends during the session of another member, so the message must not be sent.
  endUpload({ url: 'https://files/1' });
  await expect(message).rejects.toBeInstanceOf(NetworkError);
  expect(sentMessages()).toEqual([]);
});

test.each([
  [false, 200],
  [true, 403],
])('sends a photo with requireAuth %s if its URL responds with %d', async (requireAuth, status) => {
  jest.spyOn(globalThis, 'fetch').mockResolvedValue(new Response('', { status }));
  await client.connect('ann', 'token');
  // Fails the message after its photo has been uploaded, so that the second call can show that it
  // reuses the file: `uploadFile` is called just once.
  results.push({ failure: { code: 800180, message: 'No answer' } });
  const send = () => client.sendPhoto('a', { clientId: 'one', photo });
  await expect(send()).rejects.toBeInstanceOf(NetworkError);
  await send();
  const message = { reqId: 'one', fileUrl: 'https://files/1', requireAuth };
  expect(sentMessages()).toMatchObject([message, message]);
  expect(mockChannel.uploadFile.mock.calls).toMatchObject([
    [{ file: { ...photo, type: 'image/jpeg' } }],
  ]);
});

test('gives up requests and uploads that get no response', async () => {
  await client.connect('ann', 'token');
  // Only now, because the mock's `connect` needs a real timer.
  jest.useFakeTimers();
  mockChannel.uploadFile.mockImplementationOnce(({ uploadStartedHandler }) => {
    uploadStartedHandler('upload');
    return new Promise(() => {});
  });
  const onFailure = jest.fn();
  client.getChannels().catch(onFailure);
  client.sendPhoto('a', { clientId: 'one', photo }).catch(onFailure);
  // Reaches the timeout of `getChannels`. The upload has a longer one, so there is one failure so
  // far; it follows within the next 90 seconds.
  await jest.advanceTimersByTimeAsync(30_000);
  expect(onFailure.mock.calls).toEqual([[expect.any(NetworkError)]]);
  await jest.advanceTimersByTimeAsync(90_000);
  expect(onFailure).toHaveBeenCalledTimes(2);
  expect(mockChannel.cancelUploadingFileMessage).toHaveBeenCalledWith('upload');
});

test.each([
  ['pending', NetworkError],
  ['error', ChatError],
])('rejects if the registration of a push token is “%s”', async (state, failure) => {
  await client.connect('ann', 'token');
  // The SDK resolves with these states instead of throwing. The mock only has the method for iOS,
  // so `Platform.OS` has to be `ios` here.
  mockService.registerAPNSPushTokenForCurrentUser.mockResolvedValueOnce(state);
  await expect(client.registerPushToken('token')).rejects.toBeInstanceOf(failure);
});

test('keeps the code and message of a rejected request', async () => {
  await client.connect('ann', 'token');
  // The code isn't among those that the client converts to a NetworkError.
  results.push({ failure: { code: 900050, message: 'It is frozen' } });
  const rejection = await client.sendText('a', 'Hi', { clientId: 'one' }).catch((error) => error);
  expect(rejection).toBeInstanceOf(ChatError);
  expect(rejection).toMatchObject({ code: 900050, message: 'It is frozen' });
});

test('doesn’t connect a member who signs out while the connection is pending', async () => {
  const connection = client.connect('ann', 'token');
  // Raises the session number from 1 to 2 while `connect` still loads the SDK. `connect` then
  // compares the numbers and throws before it calls the SDK's own `connect`.
  await client.disconnect();
  await expect(connection).rejects.toThrow('no longer wanted');
  expect(client.currentUser).toBeUndefined();
});

test('disconnects and notifies the app when the token has expired', async () => {
  // Returns the member at the time of the event, which proves that the session has ended before
  // the app is notified.
  const onReconnectFailed = jest.fn(() => client.currentUser);
  client.addConnectionHandler('test', { onReconnectFailed });
  await client.connect('ann', 'token');
  const reject = jest.fn();
  handlers.session?.onSessionTokenRequired?.(() => {}, reject);
  // The handler doesn't return the promise of the disconnect, so the test waits a moment for it.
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
  // Connects without a disconnect in between, so the client has to end the previous member's
  // session itself.
  await client.connect('cleo', 'token');
  expect(client.currentUser).toMatchObject({ userId: 'cleo' });
  expect(onReconnectFailed).not.toHaveBeenCalled();
  mockService.connectionState = 'CLOSED';
  // The mock would ignore this if it were still inactive after the disconnects.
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
  // Attempts fail after 0, 1, 4 and 10 seconds, and the next would follow after 22. At 20 seconds,
  // `reconnect` has to open the connection without waiting for it.
  await jest.advanceTimersByTimeAsync(20_000);
  mockService.isOnline = true;
  client.reconnect();
  expect(client.connectionState).toBe('OPEN');

  // Without a call of `reconnect`, it also tries by itself.
  mockService.isOnline = false;
  mockService.openConnection();
  // `reconnect` has reset the count, so attempts fail after 0 and 1 seconds. The next one comes
  // after 4, when the network is back.
  await jest.advanceTimersByTimeAsync(2000);
  mockService.isOnline = true;
  await jest.advanceTimersByTimeAsync(3000);
  expect(client.connectionState).toBe('OPEN');
  expect(onReconnectFailed).not.toHaveBeenCalled();

  mockService.isOnline = false;
  mockService.openConnection();
  // The mock doesn't report a successful reconnect, so the two failures above still count. The
  // remaining delays are 6 + 12 + 24 = 42 seconds; with a new count, all five would take 46.
  await jest.advanceTimersByTimeAsync(60_000);
  expect(onReconnectFailed).toHaveBeenCalledTimes(1);
});

test('without a network, a message fails soon, and callers see that the next attempt will follow', async () => {
  await client.connect('ann', 'token');
  jest.useFakeTimers();
  mockService.isOnline = false;
  mockService.openConnection();
  const onFailure = jest.fn();
  client.sendText('a', 'Hi', { clientId: 'one' }).catch(onFailure);
  // Far less than the 10 seconds that a message waits for a connection, because a failed attempt
  // ends the wait.
  await jest.advanceTimersByTimeAsync(600);
  expect(onFailure).toHaveBeenCalledWith(expect.any(NetworkError));
  expect(client.connectionState).toBe('CONNECTING');
  await client.disconnect();
  expect(client.connectionState).toBe('CLOSED'); // otherwise, the next member's chat would wait for that attempt
});

test('keeps an open connection, and opens none in the background', async () => {
  const onReconnectSucceeded = jest.fn();
  client.addConnectionHandler('test', { onReconnectSucceeded });
  await client.connect('ann', 'token');
  expect(client.reconnect()).toBe(true);
  expect(client.connectionState).toBe('OPEN');

  // Imitates an attempt that is pending when the app goes to the background. It opens below
  // nevertheless, and the client has to close it without notifying the app.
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
