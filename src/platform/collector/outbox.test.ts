import { deviceStore } from '@/platform/stores/deviceStore';
import { request } from '../request';
import { createOutbox } from './outbox';

jest.mock('../request', () => ({ request: jest.fn() }));

const send = jest.mocked(request);
const answer = (status: number) => new Response('1', { status });
const sent = () =>
  send.mock.calls.map(([address, init]) => [
    address.replace(/.*\/collect/, ''),
    JSON.parse(init?.body as string),
  ]);
const pass = (time: number) => jest.advanceTimersByTimeAsync(time);

beforeEach(async () => {
  jest.useFakeTimers();
  await deviceStore.clear();
  send.mockReset().mockImplementation(async () => answer(200));
});
afterEach(() => void jest.useRealTimers());

test('records go out together, in their order, once', async () => {
  const outbox = createOutbox('a');
  for (const record of [{ n: 1 }, { n: 2 }]) outbox.add(record, '/x');
  outbox.add({ n: 3 }, '/y');
  outbox.add({ n: 4 }, '/x');
  expect(send).not.toHaveBeenCalled();
  await pass(60_000);
  expect(sent()).toEqual([
    ['/a/x', [{ n: 1 }, { n: 2 }]],
    ['/a/y', [{ n: 3 }]],
    ['/a/x', [{ n: 4 }]],
  ]);
});

test.each([
  ['there is no connection', () => Promise.reject(new Error('offline'))],
  ['the service is down', async () => answer(503)],
])('when %s they wait on the device, also through a restart', async (_, failure) => {
  send.mockImplementation(failure);
  createOutbox('b').add({ n: 1 });
  await pass(1000);

  send.mockReset().mockImplementation(async () => answer(200));
  jest.clearAllTimers(); // the app was closed
  const afterRestart = createOutbox('b');
  afterRestart.add({ n: 2 });
  await pass(60_000);
  expect(sent()).toEqual([['/b', [{ n: 1 }, { n: 2 }]]]);
  expect(await deviceStore.getItem('unsent-b')).toBe('[]');
});

test('a record that is refused for good doesn’t hold up the others', async () => {
  send.mockImplementation(async (_, init) =>
    answer(JSON.stringify(init).includes('bad') ? 400 : 200),
  );
  const outbox = createOutbox('c');
  for (const record of ['bad', 'good']) outbox.add({ record });
  await pass(60_000);
  expect(sent().at(-1)).toEqual(['/c', [{ record: 'good' }]]);
  expect(send).toHaveBeenCalledTimes(2);
});
