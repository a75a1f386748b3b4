/*
 * Runs the outbox with fake timers and a mocked `request`, and checks what is sent, in which
 * batches, and what outlasts a restart. A restart is imitated by clearing the timers and creating
 * a second outbox for the same vendor, which reads the records that the first one stored.
 */
import { deviceStore } from '@/platform/stores/deviceStore';
import { request } from '../request';
import { createOutbox, resumeOutboxes } from './outbox';

jest.mock('../request', () => ({ request: jest.fn() }));

const send = jest.mocked(request);
const respondWith = (status: number) => new Response('1', { status });
const sent = () =>
  send.mock.calls.map(([url, init]) => [
    url.replace(/.*\/collect/, ''),
    JSON.parse(init?.body as string),
  ]);
const advance = (ms: number) => jest.advanceTimersByTimeAsync(ms);

beforeEach(async () => {
  jest.useFakeTimers();
  await deviceStore.clear();
  send.mockReset().mockImplementation(async () => respondWith(200));
});
afterEach(() => void jest.useRealTimers());

test('sends records once, in order, batched by path', async () => {
  const outbox = createOutbox('a');
  for (const record of [{ n: 1 }, { n: 2 }]) outbox.add(record, '/x');
  outbox.add({ n: 3 }, '/y');
  outbox.add({ n: 4 }, '/x');
  expect(send).not.toHaveBeenCalled();
  await advance(60_000);
  // Only neighbours with the same path share a batch. Joining record 4 with 1 and 2 would move it
  // ahead of 3.
  expect(sent()).toEqual([
    ['/a/x', [{ n: 1 }, { n: 2 }]],
    ['/a/y', [{ n: 3 }]],
    ['/a/x', [{ n: 4 }]],
  ]);
});

test.each([
  ['there is no connection', () => Promise.reject(new Error('offline'))],
  ['the service is down', async () => respondWith(503)],
])(
  'when %s, keeps the records on the device and sends them after a restart',
  async (_, failure) => {
    send.mockImplementation(failure);
    createOutbox('b').add({ n: 1 });
    // Just long enough for the first attempt, which fails. The next one would follow 10 seconds
    // later.
    await advance(1000);

    send.mockReset().mockImplementation(async () => respondWith(200));
    jest.clearAllTimers(); // the app was closed
    const afterRestart = createOutbox('b');
    afterRestart.add({ n: 2 });
    await advance(60_000);
    expect(sent()).toEqual([['/b', [{ n: 1 }, { n: 2 }]]]);
    expect(await deviceStore.getItem('unsent-b')).toBe('[]');
  },
);

test('sends the records of the last run even if no new ones are added', async () => {
  createOutbox('d').add({ n: 1 });
  // Shorter than the send delay of 1000 ms, so the record is stored but not yet sent.
  await advance(500);
  jest.clearAllTimers(); // the app was restarted
  createOutbox('d');
  // The first outbox stays silent: its `timer` variable is still set, although the timer was
  // cleared, so `schedule` starts no new one.
  resumeOutboxes();
  await advance(60_000);
  expect(sent()).toEqual([['/d', [{ n: 1 }]]]);
});

test('drops a rejected record and sends the others', async () => {
  send.mockImplementation(async (_, init) =>
    respondWith(JSON.stringify(init).includes('bad') ? 400 : 200),
  );
  const outbox = createOutbox('c');
  for (const record of ['bad', 'good']) outbox.add({ record });
  await advance(60_000);
  // The first request holds both records and gets a 400. The outbox then drops the first record,
  // `bad`, and the second request succeeds.
  expect(sent().at(-1)).toEqual(['/c', [{ record: 'good' }]]);
  expect(send).toHaveBeenCalledTimes(2);
});
