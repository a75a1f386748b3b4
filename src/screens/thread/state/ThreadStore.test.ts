/*
 * Tests `ThreadStore` against a test feed service that is started anew for each test, so that
 * paging, caching and retries run through real requests. Comments mostly have their number as
 * text, which lets a test compare the visible list with a numeric range. Changes made directly in
 * `service.store` stay unknown to an open thread until it loads them or receives an event.
 * Injected faults make the next requests to a path fail.
 */
import { startTestFeeds, waitUntil } from '@/services/feeds/testFeeds';
import type { FeedActivity, FeedReaction } from '@/services/feeds/types';
import { getCurrentRecord } from '@/services/posts/postCache';
import { ThreadStore } from './ThreadStore';
import type { StartAt } from './threadState';

jest.mock('@/services/analytics/QVAnalytics', () => ({ QVAnalytics: { event: jest.fn() } }));
jest.mock('@/services/analytics/QVErrorTracker', () => ({ QVErrorTracker: { notify: jest.fn() } }));
jest.mock('@/services/session/logOut', () => ({ onSessionEnd: jest.fn() }));
/**
 * Jest moves `jest.mock` calls above the imports, and lets their factories use outer variables
 * only if the name starts with `mock`. The factory below reads this object only when `member()` is
 * called, so `beforeEach` can still fill in the token.
 */
const mockMember = {
  oauthId: 'ann',
  streamToken: '',
  blockedUserIds: ['cleo'],
  blockedByUserIds: [],
  hiddenUserIds: [],
};
jest.mock('@/services/session/appStore', () => ({ member: () => mockMember }));

let service: Awaited<ReturnType<typeof startTestFeeds>>;
let postId: string;
const onFailure = jest.fn();
// The service has to run before it can issue the token. Clearing `onFailure` keeps the call counts
// and `lastCall` separate for each test.
beforeEach(async () => {
  onFailure.mockClear();
  service = await startTestFeeds('ann', 'bea', 'cleo');
  mockMember.streamToken = service.store.token('ann');
  const group = { id: 'tea', name: 'Tea' };
  postId = service.store.addPost({ by: 'ann', group, text: 'How did you get through?' }).id;
});
afterEach(() => service.stop());

const getPost = () => getCurrentRecord<Partial<FeedActivity>>({ id: postId });
/**
 * Numbering restarts at 1 with each call, so two calls yield repeated numbers. The ids are
 * returned from oldest to newest.
 */
const addComments = (count: number, by = 'bea') =>
  Array.from(
    { length: count },
    (_, index) => service.store.addComment({ post: postId }, { by, text: String(index + 1) }).id,
  );

async function openThread(at: StartAt = 'top') {
  const client = service.getClient('ann');
  const thread = new ThreadStore({ postId, client: () => client });
  await thread.enter(at, onFailure);
  return {
    thread,
    getNumbers: () => thread.getState().comments.map(({ data }) => Number(data?.object)),
  };
}
/**
 * Both ends are included: `range(10, 24)` has 15 numbers, which is one full page.
 */
const range = (from: number, to: number) =>
  Array.from({ length: to - from + 1 }, (_, index) => from + index);

// The newest page holds 26 to 40, so the tenth comment isn't in it. The thread therefore reads 15
// comments from the target on, 10 to 24, and prefetches 1 to 9.
test('opened at the tenth of forty comments, loads pages in both directions up to the first and the last', async () => {
  const ids = addComments(40);
  const at = { commentId: ids[9] ?? '' };
  const { thread, getNumbers } = await openThread(at);
  expect(thread.getState()).toMatchObject({ start: { at } });
  expect(getPost()).toMatchObject({ reaction_counts: { comment: 40 } });
  expect(getNumbers()).toEqual(range(10, 24));

  // The two simultaneous calls for newer comments share one page, 25 to 39. If each loaded its
  // own, 40 would be here already.
  await Promise.all([thread.loadNewer(), thread.loadNewer(), thread.loadOlder()]);
  expect(getNumbers()).toEqual(range(1, 39));
  await thread.loadNewer();
  expect(getNumbers()).toEqual(range(1, 40));
  expect(thread.getState()).toMatchObject({ older: null, newer: null });
});

// The thread opens empty, so the first `loadMissed` simply opens it again. The second one has
// visible comments and must continue after the last of them.
test('after a lost connection, loads the missed comments without a gap', async () => {
  const { thread, getNumbers } = await openThread();
  addComments(2);
  await thread.loadMissed();
  expect(getNumbers()).toEqual([1, 2]);

  addComments(20);
  // Two failures are needed, because `loadMissed` reads reactions twice: to refetch the visible
  // comments and to load the newer page.
  await service.injectFault({ path: '/feeds/api/v1.0/reaction', status: 500, times: 2 });
  await thread.loadMissed();
  // This comment arrives while 20 older ones are still missing. Appending it at once would hide
  // the gap, so it has to wait until the pages before it are loaded: 15 comments first, then the
  // remaining 6.
  const last = service.store.addComment({ post: postId }, { by: 'bea', text: '21' });
  thread.receive({ ...last, kind: 'comment', activity_id: postId } as FeedReaction);
  expect(getNumbers()).toEqual([1, 2]);
  await thread.loadNewer();
  await thread.loadNewer();
  expect(getNumbers()).toEqual([1, 2, ...range(1, 21)]);
  expect(getPost().reaction_counts?.comment).toBe(23);
  expect(onFailure).not.toHaveBeenCalled();
});

test('after a lost connection, updates the visible comments and their replies', async () => {
  const [first = '', second = '', third = ''] = addComments(3);
  const addReply = (comment: string, text: string) =>
    service.store.addComment({ comment }, { by: 'bea', text }).id;
  // Both replies are created, but only the id of 'a' is kept.
  const [deletedReply] = [addReply(first, 'a'), addReply(first, 'b')];
  const { thread, getNumbers } = await openThread();
  await thread.loadOlderReplies({ id: first });
  // The two lists are joined as stored: `latest_children` runs from newest to oldest, and
  // `new_comments` follows it. That is why 'b', 'a' is expected before the refetch, but 'b', 'c'
  // after it.
  const getReplyTexts = (index: number) => {
    const { latest_children, new_comments = [] } = thread.getState().comments[index] ?? {};
    return [...(latest_children?.comment ?? []), ...new_comments].map(({ data }) => data?.object);
  };
  expect([getReplyTexts(0), getReplyTexts(1)]).toEqual([['b', 'a'], []]);

  service.store.deleteReaction(deletedReply);
  addReply(first, 'c');
  addReply(second, 'd');
  service.store.addEmojiReaction('love', 'bea', { comment: second });
  service.store.editReactionText(second, '22');
  service.store.deleteReaction(third);
  await thread.loadMissed();
  thread.removeHidden(); // the screen calls this after a deletion
  expect(getNumbers()).toHaveLength(2);
  expect([getReplyTexts(0), getReplyTexts(1)]).toEqual([['b', 'c'], ['d']]);
  // The edit and the counts are checked in the cache, which the refetch updates, and not in the
  // thread's own list.
  expect(getCurrentRecord<Partial<FeedReaction>>({ id: second })).toMatchObject({
    data: { object: '22' },
    children_counts: { love: 1, comment: 1 },
  });
});

// Of 22 comments, the first two both have the text 1, and one of them is deleted or blocked. The
// newest page holds 6 to 20, so the target has to be looked up, and the lookup finds a different
// first comment or none.
test.each([
  ['was deleted', 0, 'bea'],
  ['is by a blocked member', 1, 'cleo'],
])('opens at the top when the comment to start at %s', async (_, index, by) => {
  const ids = [...addComments(1), ...addComments(1, by), ...addComments(20)];
  if (by === 'bea') service.store.deleteReaction(ids[index] ?? '');
  const { thread, getNumbers } = await openThread({ commentId: ids[index] ?? '' });
  expect([thread.getState().start.at, getNumbers()]).toEqual(['top', range(6, 20)]);
  expect(onFailure).not.toHaveBeenCalled();

  // A thread that is already open stays where it is, and its pending pages are still added.
  await Promise.all([thread.loadOlder(), thread.open({ commentId: ids[index] ?? '' })]);
  // `open` gives up before it drops pending pages, so the older page that was requested at the
  // same time still arrives. It adds the remaining comment 1 and then 1 to 5.
  expect(thread.getState()).toMatchObject({ status: 'loaded', olderStatus: 'idle', older: null });
  expect(getNumbers()).toEqual([1, ...range(1, 20)]);
});

// The third of 20 replies has 2 before it and 17 after it. One older page is enough, but the newer
// ones take two: 4 to 18, then 19 and 20.
test('opened at a reply, shows only that one until the replies before and after it are loaded', async () => {
  const [comment = ''] = addComments(1);
  const addReply = (number: number) =>
    service.store.addComment({ comment }, { by: 'bea', text: String(number) }).id;
  const ids = range(1, 20).map(addReply);
  const { thread } = await openThread({ commentId: comment, replyId: ids[2] });
  const getComment = () => thread.getState().comments[0];
  const getNumbers = () =>
    getComment()?.latest_children?.comment?.map(({ data }) => Number(data?.object));
  expect(getNumbers()).toEqual([3]);
  await thread.loadOlderReplies({ id: comment });
  await thread.loadNewerReplies({ id: comment });
  await thread.loadNewerReplies({ id: comment });
  // Replies are stored from newest to oldest, hence the reversed range.
  expect(getNumbers()).toEqual(range(1, 20).toReversed());
  expect([getComment()?.prevOptions, getComment()?.nextOptions]).toEqual([undefined, undefined]);
});

test('finds and keeps replies that newer likes leave no room for in the comment', async () => {
  const { store } = service;
  const [comment = ''] = addComments(1);
  const addReply = (text: string) => store.addComment({ comment }, { by: 'bea', text }).id;
  // The counter runs on between calls, so the second round of likes comes from member10 to
  // member19 and not from the same members again.
  let likes = 0;
  const addLikes = () => {
    for (let i = 0; i < 10; i++) store.addEmojiReaction('love', `member${likes++}`, { comment });
  };
  const getReplyTexts = ({ thread }: Awaited<ReturnType<typeof openThread>>) => {
    const { latest_children, new_comments = [] } = thread.getState().comments[0] ?? {};
    const older = latest_children?.comment?.toReversed() ?? [];
    return [...older, ...new_comments].map(({ data }) => data?.object).join('');
  };
  // Undefined means that there is nothing more to load on that side. An empty object means that
  // there is more, without an id to start from.
  const getBounds = ({ thread }: Awaited<ReturnType<typeof openThread>>) => {
    const { prevOptions, nextOptions } = thread.getState().comments[0] ?? {};
    return [prevOptions, nextOptions];
  };
  const [first] = [addReply('a'), addReply('b')];
  addLikes();

  const opened = await openThread();
  // The comment's reply count shows that replies exist, but none came with it. The older bound is
  // therefore empty, and the next request starts at the newest reply.
  expect([getReplyTexts(opened), getBounds(opened)]).toEqual(['', [{}, undefined]]);
  await opened.thread.loadOlderReplies({ id: comment });
  expect([getReplyTexts(opened), getBounds(opened)]).toEqual(['ab', [undefined, undefined]]);
  await opened.thread.loadMissed();
  opened.thread.removeHidden();
  expect([getReplyTexts(opened), getBounds(opened)]).toEqual(['ab', [undefined, undefined]]);

  // The likes push 'c' out of the refetched comment too. `loadMissed` can only notice that replies
  // are missing, and `loadNewerReplies` then has to fetch them.
  const last = addReply('c');
  addLikes();
  await opened.thread.loadMissed();
  await opened.thread.loadNewerReplies({ id: comment });
  expect([getReplyTexts(opened), getBounds(opened)]).toEqual(['abc', [undefined, undefined]]);

  const openedAtFirst = await openThread({ commentId: comment, replyId: first });
  expect(getBounds(openedAtFirst)).toEqual([undefined, { id_gt: first }]);
  const openedAtLast = await openThread({ commentId: comment, replyId: last });
  expect(getBounds(openedAtLast)).toEqual([{ id_lt: last }, undefined]);
});

test('can retry failed requests, and resets the loading states', async () => {
  const [first = ''] = addComments(20);
  for (const text of ['1', '2']) service.store.addComment({ comment: first }, { by: 'bea', text });
  const path = '/feeds/api/v1.0/reaction';
  await service.injectFault({ path, status: 500 });
  const { thread, getNumbers } = await openThread();
  expect(thread.getState().status).toBe('failed');
  // The third argument of `onFailure` is the retry callback. It is looked up at each call, so it
  // belongs to the latest failure. It returns nothing to await, hence the polling with
  // `waitUntil`.
  const retry = () => onFailure.mock.lastCall[2]();
  retry();
  await waitUntil(() => thread.getState().status === 'loaded');
  expect(getNumbers()).toEqual(range(6, 20));

  await service.injectFault({ path, status: 500 });
  await thread.loadOlder();
  expect(thread.getState().olderStatus).toBe('failed');
  retry();
  await waitUntil(() => thread.getState().olderStatus === 'idle');

  await service.injectFault({ path, status: 500 });
  // `first` is comment 1 of 20, so it only became visible with the older page, 1 to 5, that the
  // previous retry loaded. It shows its newest reply at first, and the second one proves that the
  // retry worked.
  await thread.loadOlderReplies({ id: first });
  expect(thread.getState().comments[0]?.isLoadingPrevious).toBe(false);
  retry();
  await waitUntil(() => thread.getState().comments[0]?.latest_children?.comment?.length === 2);
  expect(onFailure.mock.calls.map(([{ what }]) => what)).toEqual(['comments', 'older', 'replies']);
});

test('rejects a toggle that fails or comes while another is pending, and accepts the next one', async () => {
  addComments(1);
  const { thread } = await openThread();
  const { post, comments } = thread.getState();
  const target = comments[0];
  if (!post || !target) throw new Error('The thread is empty');
  const toggle = (isActive: boolean, record: typeof post | typeof target = target) =>
    thread.toggleReaction('love', record, { level: 2 }, {}, isActive);
  // `target` is a snapshot from before the toggles, so the count has to come from the cache.
  const getLoveCount = () => getCurrentRecord(target).children_counts?.love;

  const [added, parallel] = await Promise.allSettled([toggle(false), toggle(false)]);
  expect([added.status, parallel.status, getLoveCount()]).toEqual(['fulfilled', 'rejected', 1]);
  // The realtime event for the member's own reaction must not count it a second time.
  if (added.status === 'fulfilled' && added.value) thread.receive(added.value);
  expect(getLoveCount()).toBe(1);

  await service.injectFault({ path: '/feeds/api/v1.0/reaction', status: 500 });
  await expect(toggle(true)).rejects.toMatchObject({ response: { status: 500 } });
  expect(getLoveCount()).toBe(1);
  await toggle(true); // `target` is outdated: it doesn't contain the reaction
  // The failed request was a removal, and the retry only runs while the reaction still exists. The
  // toggle above has removed it since.
  onFailure.mock.lastCall[2](); // a retry has no effect any more
  expect(getLoveCount()).toBe(0);
  // A late event for a reaction that has been removed must not bring it back.
  if (added.status === 'fulfilled' && added.value) thread.receive(added.value);
  expect(getLoveCount()).toBe(0);

  await toggle(false, post);
  expect(getPost()).toMatchObject({
    reaction_counts: { love: 1 },
    own_reactions: { love: [{ user_id: 'ann' }] },
  });
  // Only the injected failure is reported. The parallel toggle was rejected without offering a
  // retry.
  expect(onFailure).toHaveBeenCalledTimes(1);
});
