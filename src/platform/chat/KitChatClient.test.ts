import { NetworkError } from '../request';
import { KitChatClient } from './KitChatClient';
import { ChatError } from './types';

type Told = (...told: unknown[]) => void;
const handlers: Record<string, Record<string, Told>> = {};

/** Stands for the vendor's classes, as far as they are documented. */
const mockService = {
  currentUser: null as { userId: string } | null,
  connectionState: 'CLOSED',
  addConnectionHandler: (_key: string, handler: never) => void (handlers.connection = handler),
  setSessionHandler: (handler: never) => void (handlers.session = handler),
  connect: async (userId: string): Promise<{ userId: string }> => {
    mockService.currentUser = { userId };
    return mockService.currentUser;
  },
  disconnect: async (): Promise<void> => {
    mockService.currentUser = null;
  },
  groupChannel: {
    addGroupChannelHandler: (_key: string, handler: never) => void (handlers.channel = handler),
    getChannel: jest.fn(async () => mockChannel),
  },
};

const answers: { message?: object; failure?: object }[] = [];
const mockRequest = () => {
  const { message, failure } = answers.shift() ?? {};
  const request = {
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
  uploadFile: jest.fn(async (_file: object) => ({ url: 'https://files/1' })),
  resendMessage: jest.fn(mockRequest),
};

jest.mock('./kit', () => {
  class Handler {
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
  jest.clearAllMocks();
  mockService.currentUser = null;
  client = new KitChatClient('app');
});

const text = { messageId: 1, messageType: 'user', message: 'Hi', isResendable: true };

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
  answers.push({ message: text, failure: { code: 800180, message: 'No answer' } });
  await expect(send()).rejects.toBeInstanceOf(NetworkError);
  answers.push({ message: text });
  expect(await send()).toMatchObject({ messageId: 1, message: 'Hi', clientId: 'one' });
  expect(mockChannel.sendUserMessage).toHaveBeenCalledTimes(1);
  expect(mockChannel.resendMessage.mock.calls).toEqual([[text]]);
});

test('a phone’s photo is handed over as the record of its file', async () => {
  await client.connect('ann', 'token');
  answers.push({ message: text });
  const photo = { uri: 'file:///photo.jpg', name: 'photo.jpg' };
  await client.sendPhoto('a', { clientId: 'one', photo });
  expect(mockChannel.uploadFile).toHaveBeenCalledWith(
    expect.objectContaining({ file: { ...photo, type: 'image/jpeg' } }),
  );
  expect(mockChannel.sendFileMessage).toHaveBeenCalledWith(
    expect.objectContaining({ fileUrl: 'https://files/1' }),
  );
});

test('a refusal keeps its code and its words', async () => {
  await client.connect('ann', 'token');
  answers.push({ failure: { code: 900050, message: 'It is frozen' } });
  const refused = await client.sendText('a', 'Hi', { clientId: 'one' }).catch((error) => error);
  expect(refused).toBeInstanceOf(ChatError);
  expect(refused).toMatchObject({ code: 900050, message: 'It is frozen' });
});

test('who signs out while the connection comes up isn’t connected afterwards', async () => {
  const connected = client.connect('ann', 'token');
  await client.disconnect();
  await expect(connected).rejects.toThrow('no longer wanted');
  expect(client.currentUser).toBeUndefined();
});

test('with an expired token the member is let go, and somebody is told', async () => {
  const onReconnectFailed = jest.fn(() => client.currentUser);
  client.addConnectionHandler('test', { onReconnectFailed });
  await client.connect('ann', 'token');
  const reject = jest.fn();
  handlers.session?.onSessionTokenRequired?.(() => {}, reject);
  await new Promise((resolve) => setTimeout(resolve, 0));
  expect(reject).toHaveBeenCalledTimes(1);
  expect(onReconnectFailed).toHaveReturnedWith(undefined);
});
