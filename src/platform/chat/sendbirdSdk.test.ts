import type { SendbirdChatWith } from '@sendbird/chat';
import type { GroupChannelModule } from '@sendbird/chat/groupChannel';
import type { MessageRequestHandler, UserMessage } from '@sendbird/chat/message';
import { NetworkError } from '../request';
import { SendbirdChatClient } from './SendbirdChatClient';

// Runs the vendor's SDK with web sockets that only open and close, so that an update can't break what the client relies on.

const sockets: TestSocket[] = [];
const openSockets = () => sockets.filter(({ readyState }) => readyState === 1);

class TestSocket extends EventTarget {
  readyState = 0;

  constructor(readonly url: string) {
    super();
    sockets.push(this);
  }

  /** As on Android, a socket opens even if it was closed before. */
  open(): void {
    this.readyState = 1;
    this.dispatchEvent(new Event('open'));
  }

  /** Emits no event, because that can take minutes on a phone without a connection. */
  close(): void {
    this.readyState = 2;
  }
}

const seconds = (count: number) => jest.advanceTimersByTimeAsync(count * 1000);

let client: SendbirdChatClient;
beforeEach(() => {
  jest.useFakeTimers();
  jest.resetModules(); // otherwise, the tests would share the SDK's only instance
  sockets.length = 0;
  Object.assign(globalThis, { WebSocket: TestSocket });
  client = new SendbirdChatClient('app');
});

/** Starts a login to which the service never responds. */
async function logIn() {
  const onFailure = jest.fn();
  client.connect('ann', 'token').catch(onFailure);
  await seconds(1);
  sockets.at(-1)?.open();
  return onFailure;
}

test('ends a login without a response, and leaves no connection behind', async () => {
  const onFailure = await logIn();
  await seconds(25);
  expect(onFailure).toHaveBeenCalledWith(expect.any(NetworkError));
  await logIn();
  expect(openSockets()).toHaveLength(1);
});

test('closes a connection that opens in the background', async () => {
  client.connect('ann', 'token').catch(() => {});
  await seconds(1);
  client.setBackgroundState();
  sockets[0]?.open();
  expect(openSockets()).toHaveLength(0);
});

test('keeps connections to other services open', async () => {
  await logIn();
  new WebSocket('wss://feeds.example.com/');
  sockets.at(-1)?.open();
  await logIn();
  expect(openSockets()).toHaveLength(2);
});

test('sends messages with the client ID as their request ID', async () => {
  await logIn();
  const { SendbirdChat } = jest.requireActual<typeof import('./sendbird')>('./sendbird');
  const { groupChannel } = SendbirdChat.instance as SendbirdChatWith<[GroupChannelModule]>;
  const channel = groupChannel.buildGroupChannelFromSerializedData({ url: 'a', members: [] });
  const sentMessages: UserMessage[] = [];
  const resendMessage = channel.resendMessage.bind(channel) as (
    message: UserMessage,
  ) => MessageRequestHandler<UserMessage>;
  jest.spyOn(groupChannel, 'getChannel').mockResolvedValue(channel);
  jest
    .spyOn(channel, 'resendMessage')
    .mockImplementation((message: UserMessage) =>
      resendMessage(message).onPending((sentMessage) => sentMessages.push(sentMessage)),
    );
  client.sendText('a', 'Hi', { clientId: 'one', customType: 'icebreaker' }).catch(() => {});
  client.sendPhoto('a', { clientId: 'two', photo: { url: 'https://files/1' } }).catch(() => {});
  await seconds(60);
  expect(sentMessages).toMatchObject([
    { reqId: 'one', message: 'Hi', customType: 'icebreaker', data: '' },
    { reqId: 'two', url: 'https://files/1', customType: '', data: '' },
  ]);
});
