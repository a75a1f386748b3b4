/*
 * Tests KitChatClient against a mocked chat kit, without a network. The client under test
 * registers its handlers with `mockService`, which files them in `handlers`, so a test can raise a
 * kit event by calling the handler itself. What the service answers to a sent message is put into
 * the `answers` queue beforehand, one entry for each request. The mock's connection state is
 * shared by the tests, so `beforeEach` sets it back and makes a new client, which loads the kit
 * and registers its handlers anew.
 */
import { NetworkError } from '../request';
import { KitChatClient } from './KitChatClient';
import { ChatError } from './types';

type Told = (...told: unknown[]) => void;
const handlers: Record<string, Record<string, Told>> = {};

/** Stands for the vendor's classes: they do what is documented, and what was seen of them. */
const mockService = {
  currentUser: null as { userId: string } | null,
  connectionState: 'CLOSED',
  /** Asleep, it gets no lost line back. Connecting doesn't wake it. */
  isAwake: true,
  // The parameter is typed `never` because that can be assigned to anything, so the handler goes
  // into the loosely typed record without a cast.
  addConnectionHandler: (_key: string, handler: never) => void (handlers.connection = handler),
  setSessionHandler: (handler: never) => void (handlers.session = handler),
  connect: async (userId: string): Promise<{ userId: string }> => {
    // The user appears only in a later task, so right after the call the old state still holds.
    await new Promise((resolve) => setTimeout(resolve, 0));
    mockService.currentUser = { userId };
    mockService.connectionState = 'OPEN';
    return mockService.currentUser;
  },
  disconnect: async (): Promise<void> => {
    Object.assign(mockService, { currentUser: null, connectionState: 'CLOSED', isAwake: false });
    // The callback comes after a wanted end too, and the user is already gone by then. The client
    // has to tell this end from a lost session itself.
    handlers.session?.onSessionClosed?.();
  },
  /** Begins anew, also when the line was open. */
  reconnect: jest.fn(() => {
    // Without a user, or asleep after `disconnect` or in the background, the call does nothing and
    // says so with false.
    if (!mockService.currentUser || !mockService.isAwake) return false;
    mockService.connectionState = 'CONNECTING';
    return true;
  }),
  setForegroundState() {
    mockService.isAwake = true;
    if (mockService.currentUser) mockService.connectionState = 'OPEN';
  },
  /** A line on its way comes up all the same. */
  setBackgroundState() {
    mockService.isAwake = false;
    // Only an open line is closed here. One that is CONNECTING stays so, and a test can still let
    // it come up.
    if (mockService.connectionState === 'OPEN') mockService.connectionState = 'CLOSED';
  },
  registerAPNSPushTokenForCurrentUser: jest.fn(async (_token: string) => 'success'),
  groupChannel: {
    addGroupChannelHandler: (_key: string, handler: never) => void (handlers.channel = handler),
    getChannel: jest.fn(async () => mockChannel),
  },
};

/**
 * An entry with only a message succeeds. One with a failure fails, and its message, if there is
 * one, is handed over as the one that may be sent again.
 */
const answers: { message?: object; failure?: object }[] = [];
const mockRequest = () => {
  const { message, failure } = answers.shift() ?? {};
  const request = {
    // The callback runs at once, while it is being registered. Returning the request allows
    // `onSucceeded` and `onFailed` to be chained, and just one of them calls back.
    onSucceeded(then: (sent?: object) => void) {
      if (!failure) then(message);
      return request;
    },
    onFailed(then: (failed: object, sent?: object) => void) {
      if (failure) then(failure, message);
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
  // Two messages that differ only in their request id: the first has an empty one, the second has
  // that of `text`.
  createPreviousMessageListQuery: () => ({ load: async () => [{ ...text, reqId: '' }, text] }),
};

// Jest moves this call above the imports and lets the factory use only outer variables whose names
// begin with “mock”. `mockService` is read no earlier than `init`, when it has its value.
jest.mock('./kit', () => {
  class Handler {
    /**
     * Copies the callbacks onto the instance, so that tests can call them by name through
     * `handlers`.
     */
    constructor(told: object) {
      Object.assign(this, told);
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

let client: KitChatClient;
beforeEach(() => {
  // Forgets the recorded calls but keeps the implementations given to `jest.fn`.
  jest.clearAllMocks();
  Object.assign(mockService, { currentUser: null, connectionState: 'CLOSED', isAwake: true });
  client = new KitChatClient('app');
});

const text = { messageId: 1, reqId: '7', messageType: 'user', message: 'Hi', isResendable: true };

// Both listeners are added before `connect` loads the kit, so they have to be kept by the client
// and not by the kit.
test('who listens before the kit is there hears all the same', async () => {
  const heard: unknown[] = [];
  client.listen({ onMessageReceived: (url, { message }) => heard.push(url, message) });
  client.addConnectionHandler('test', { onReconnectSucceeded: () => heard.push('back') });
  await client.connect('ann', 'token');
  handlers.channel?.onMessageReceived?.({ url: 'a' }, text);
  handlers.connection?.onReconnectSucceeded?.();
  expect(heard).toEqual(['a', 'Hi', 'back']);
});

test('a message whose answer was lost is sent again as the same one', async () => {
  await client.connect('ann', 'token');
  const send = () => client.sendText('a', 'Hi', { clientId: 'one' });
  // With both a message and a failure, the client keeps the message under “one”, and the timeout's
  // code turns into a NetworkError.
  answers.push({ message: text, failure: { code: 800180, message: 'No answer' } });
  await expect(send()).rejects.toBeInstanceOf(NetworkError);
  const { messages } = await client.getMessages('a');
  // The empty request id must match nothing. The second message has the id “7” of the kept one and
  // so gets its clientId back.
  expect(messages.map(({ clientId }) => clientId)).toEqual([undefined, 'one']);
  answers.push({ message: text });
  expect(await send()).toMatchObject({ messageId: 1, message: 'Hi', clientId: 'one' });
  // The second attempt goes through `resendMessage` with the kept message, so there is still just
  // one `sendUserMessage`.
  expect(mockChannel.sendUserMessage).toHaveBeenCalledTimes(1);
  expect(mockChannel.resendMessage.mock.calls).toEqual([[text]]);
});

test('a phone’s photo is handed over as the record of its file', async () => {
  await client.connect('ann', 'token');
  answers.push({ message: text });
  const photo = { uri: 'file:///photo.jpg', name: 'photo.jpg' };
  await client.sendPhoto('a', { clientId: 'one', photo });
  // The file is expected with a type, although the caller gave only an address and a name.
  expect(mockChannel.uploadFile).toHaveBeenCalledWith(
    expect.objectContaining({ file: { ...photo, type: 'image/jpeg' } }),
  );
  expect(mockChannel.sendFileMessage).toHaveBeenCalledWith(
    expect.objectContaining({ fileUrl: 'https://files/1' }),
  );
});

test('a photo that only members may see travels with its message', async () => {
  await client.connect('ann', 'token');
  mockChannel.uploadFile.mockResolvedValueOnce({ url: 'https://files/1', requireAuth: true });
  const photo = { uri: 'file:///photo.jpg', name: 'photo.jpg' };
  // The first round learns from the upload's answer that files are locked. The second must skip
  // the upload, which is why one call is expected for two photos.
  for (const clientId of ['one', 'two']) {
    answers.push({ message: text });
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
])('a push token whose registration is “%s” isn’t registered', async (state, failure) => {
  await client.connect('ann', 'token');
  mockService.registerAPNSPushTokenForCurrentUser.mockResolvedValueOnce(state);
  await expect(client.registerPushToken('token')).rejects.toBeInstanceOf(failure);
});

test('a refusal keeps its code and its words', async () => {
  await client.connect('ann', 'token');
  answers.push({ failure: { code: 900050, message: 'It is frozen' } });
  // Catching the error as a value lets both its class and its fields be checked after a single
  // request.
  const refused = await client.sendText('a', 'Hi', { clientId: 'one' }).catch((error) => error);
  expect(refused).toBeInstanceOf(ChatError);
  expect(refused).toMatchObject({ code: 900050, message: 'It is frozen' });
});

test('who signs out while the connection comes up isn’t connected afterwards', async () => {
  const connected = client.connect('ann', 'token');
  // `disconnect` runs while `connect` is still loading the kit, so the attempt is outdated before
  // it reaches the service.
  await client.disconnect();
  await expect(connected).rejects.toThrow('no longer wanted');
  expect(client.currentUser).toBeUndefined();
});

test('with an expired token the member is let go, and somebody is told', async () => {
  // Returns the user as seen at the moment of the call, which proves that the member is gone
  // before the handlers hear of it.
  const onReconnectFailed = jest.fn(() => client.currentUser);
  client.addConnectionHandler('test', { onReconnectFailed });
  await client.connect('ann', 'token');
  const reject = jest.fn();
  handlers.session?.onSessionTokenRequired?.(() => {}, reject);
  // The session is given up without anybody waiting for it, so the test lets the pending promises
  // run first.
  await new Promise((resolve) => setTimeout(resolve, 0));
  expect(reject).toHaveBeenCalledTimes(1);
  expect(onReconnectFailed).toHaveReturnedWith(undefined);
});

test('whoever signs in after a log-out gets a lost line back, and nobody hears of an end that was wanted', async () => {
  const onReconnectFailed = jest.fn();
  client.addConnectionHandler('test', { onReconnectFailed });
  await client.connect('ann', 'token');
  await client.disconnect();
  await client.connect('bea', 'token');
  // Changing the member without a log-out ends Bea's session on the way, and that must not count
  // as a lost one either.
  await client.connect('cleo', 'token');
  expect(client.currentUser).toMatchObject({ userId: 'cleo' });
  expect(onReconnectFailed).not.toHaveBeenCalled();
  mockService.connectionState = 'CLOSED';
  // True only if `connect` has woken the kit again after `disconnect` put it to sleep.
  expect(client.reconnect()).toBe(true);
});

test('an open line is left alone, and none comes up behind another app', async () => {
  const onReconnectSucceeded = jest.fn();
  client.addConnectionHandler('test', { onReconnectSucceeded });
  await client.connect('ann', 'token');
  expect(client.reconnect()).toBe(true);
  expect(mockService.reconnect).not.toHaveBeenCalled();

  mockService.connectionState = 'CONNECTING';
  client.setBackgroundState();
  expect(client.reconnect()).toBe(false);
  mockService.connectionState = 'OPEN';
  // The line that was on its way comes up in the background. The client has to close it again and
  // keep the news to itself.
  handlers.connection?.onReconnectSucceeded?.();
  expect(client.connectionState).toBe('CLOSED');
  expect(onReconnectSucceeded).not.toHaveBeenCalled();
  client.setForegroundState();
  expect(client.connectionState).toBe('OPEN');
});
