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
