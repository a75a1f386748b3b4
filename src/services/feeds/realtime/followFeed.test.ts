/*
 * Tests followFeed against a fake client whose subscriptions are settled by hand. Each subscribe
 * call appends an entry to `lines`, so a test can confirm, refuse or send events on a chosen one
 * and then count cancellations. Fake timers drive the renewals, and the shared state is rebuilt
 * before each test.
 */
import { constants } from '@/resources/constants';
import type { FeedClient } from '@/services/feeds/feedClient';
import { followFeed } from './followFeed';
import type { FeedEvent } from '@/services/feeds/types';

/** The service's side of one subscription. */
interface Line {
  up: () => void;
  fail: (refusal: unknown) => void;
  tell: (event: FeedEvent) => void;
  cancel: jest.Mock;
}

const event: FeedEvent = { new: [], deleted: ['a'] };
let lines: Line[];
let client: FeedClient | null;

beforeEach(() => {
  jest.useFakeTimers();
  lines = [];
  const subscribe = (tell: Line['tell']) => {
    let settle: Pick<Line, 'up' | 'fail'> | undefined;
    const promise = new Promise<void>((up, fail) => {
      settle = { up, fail };
    });
    const cancel = jest.fn();
    // The promise executor runs synchronously, so `settle` is already set here.
    if (settle) lines.push({ ...settle, tell, cancel });
    // As the kit does it: a promise that can be cancelled.
    return Object.assign(promise, { cancel });
  };
  client = { feed: () => ({ subscribe }) } as unknown as FeedClient;
});
afterEach(() => jest.useRealTimers());

const renew = () => jest.advanceTimersByTimeAsync(constants.REALTIME_LISTENER_EXPIRATION);
const cancelled = () => lines.map(({ cancel }) => cancel.mock.calls.length);

test('the former subscription goes on until a new one is up, and none is left behind', async () => {
  const onEvent = jest.fn();
  const onFailure = jest.fn();
  const stop = followFeed({ feedGroup: 'group', client: () => client, onEvent, onFailure });
  lines[0]?.up();
  await renew();
  lines[1]?.fail('refused');
  await renew();
  expect([cancelled(), onFailure.mock.calls.length]).toEqual([[0, 0, 0], 1]);

  lines[0]?.tell(event);
  lines[2]?.up();
  await jest.advanceTimersByTimeAsync(0);
  expect(cancelled()).toEqual([1, 0, 0]);
  lines[0]?.tell(event);
  lines[2]?.tell(event);
  expect(onEvent).toHaveBeenCalledTimes(2);

  stop();
  await renew();
  expect(cancelled()).toEqual([1, 0, 1]);
});

test('a second try after a failure takes over the renewal', async () => {
  followFeed({
    feedGroup: 'group',
    client: () => client,
    onEvent: jest.fn(),
    onFailure: (_, retry) => retry(),
  });
  lines[0]?.fail('refused');
  await jest.advanceTimersByTimeAsync(0);
  lines[1]?.up();
  await renew();
  // The retry cleared the first timer. Otherwise two timers would fire in this interval and there
  // would be four lines.
  expect(lines).toHaveLength(3);
  client = null;
  await renew();
  await renew();
  expect(lines).toHaveLength(3);
});
