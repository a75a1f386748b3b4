/*
 * Tests subscribeToFeed with a fake client that records each subscription in call order and leaves
 * its outcome to the test. Confirming, failing or emitting on an entry plays the service's part,
 * while fake timers trigger the renewals. The cancel counts then show which subscriptions were
 * given up.
 */
import { constants } from '@/resources/constants';
import type { FeedClient } from '@/services/feeds/feedClient';
import { subscribeToFeed } from './subscribeToFeed';
import type { FeedEvent } from '@/services/feeds/types';

/** A subscription, with control over the service's side. */
interface TestSubscription {
  confirm: () => void;
  fail: (refusal: unknown) => void;
  emit: (event: FeedEvent) => void;
  cancel: jest.Mock;
}

const event: FeedEvent = { new: [], deleted: ['a'] };
let subscriptions: TestSubscription[];
let client: FeedClient | null;

beforeEach(() => {
  jest.useFakeTimers();
  subscriptions = [];
  const subscribe = (emit: TestSubscription['emit']) => {
    let settle: Pick<TestSubscription, 'confirm' | 'fail'> | undefined;
    const promise = new Promise<void>((confirm, fail) => {
      settle = { confirm, fail };
    });
    const cancel = jest.fn();
    if (settle) subscriptions.push({ ...settle, emit, cancel });
    // Like the SDK, returns a promise that can be cancelled.
    return Object.assign(promise, { cancel });
  };
  client = { feed: () => ({ subscribe }) } as unknown as FeedClient;
});
afterEach(() => jest.useRealTimers());

/**
 * The async variant also runs promise callbacks, so a confirmation or failure made just before
 * takes effect during the advance.
 */
const renew = () => jest.advanceTimersByTimeAsync(constants.REALTIME_LISTENER_EXPIRATION);
const cancelCounts = () => subscriptions.map(({ cancel }) => cancel.mock.calls.length);

test('keeps the old subscription until a new one is confirmed, and cancels all at the end', async () => {
  const onEvent = jest.fn();
  const onFailure = jest.fn();
  const stop = subscribeToFeed({ feedGroup: 'group', client: () => client, onEvent, onFailure });
  subscriptions[0]?.confirm();
  await renew();
  subscriptions[1]?.fail('refused');
  await renew();
  // The failed subscription 1 is removed from the list without being cancelled, and subscription 0
  // stays active while 2 is unconfirmed.
  expect([cancelCounts(), onFailure.mock.calls.length]).toEqual([[0, 0, 0], 1]);

  subscriptions[0]?.emit(event);
  subscriptions[2]?.confirm();
  await jest.advanceTimersByTimeAsync(0);
  expect(cancelCounts()).toEqual([1, 0, 0]);
  subscriptions[0]?.emit(event);
  subscriptions[2]?.emit(event);
  expect(onEvent).toHaveBeenCalledTimes(2);

  stop();
  await renew();
  // Still three entries after a full interval, so stopping also ended the renewals. Subscription 0
  // isn't cancelled a second time.
  expect(cancelCounts()).toEqual([1, 0, 1]);
});

test('continues the renewals after a retry', async () => {
  subscribeToFeed({
    feedGroup: 'group',
    client: () => client,
    onEvent: jest.fn(),
    onFailure: (_, retry) => retry(),
  });
  subscriptions[0]?.fail('refused');
  await jest.advanceTimersByTimeAsync(0);
  subscriptions[1]?.confirm();
  await renew();
  expect(subscriptions).toHaveLength(3);
  // The `client` callback reads this variable at each renewal. On null, the renewal returns before
  // it sets another timer, so the count stays at three.
  client = null;
  await renew();
  await renew();
  expect(subscriptions).toHaveLength(3);
});
