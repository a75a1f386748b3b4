import { startTestFeeds, until } from '@/services/feeds/testFeeds';
import type { FeedActivity, FeedReaction } from '@/services/feeds/types';
import { currentRecord } from '@/services/posts/posts';
import { ThreadStore } from './ThreadStore';
import type { StartAt } from './threadState';

jest.mock('@/services/analytics/QVAnalytics', () => ({ QVAnalytics: { event: jest.fn() } }));
jest.mock('@/services/analytics/QVErrorTracker', () => ({ QVErrorTracker: { notify: jest.fn() } }));
jest.mock('@/services/session/logOut', () => ({ onSessionEnd: jest.fn() }));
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
beforeEach(async () => {
  onFailure.mockClear();
  service = await startTestFeeds('ann', 'bea', 'cleo');
  mockMember.streamToken = service.store.token('ann');
  const group = { id: 'tea', name: 'Tea' };
  postId = service.store.addPost({ by: 'ann', group, text: 'How did you get through?' }).id;
});
afterEach(() => service.stop());

const postNow = () => currentRecord<Partial<FeedActivity>>({ id: postId });
const write = (count: number, by = 'bea') =>
  Array.from(
    { length: count },
    (_, place) => service.store.addComment({ post: postId }, { by, text: String(place + 1) }).id,
  );

async function openThread(at: StartAt = 'top') {
  const client = service.clientOf('ann');
  const thread = new ThreadStore({ postId, client: () => client });
  await thread.enter(at, onFailure);
  return {
    thread,
    numbers: () => thread.getState().comments.map(({ data }) => Number(data?.object)),
  };
}
const range = (from: number, to: number) =>
  Array.from({ length: to - from + 1 }, (_, place) => from + place);

test('forty comments, opened at the tenth: read on in both directions to the real ends', async () => {
  const ids = write(40);
  const at = { commentId: ids[9] ?? '' };
  const { thread, numbers } = await openThread(at);
  expect(thread.getState()).toMatchObject({ start: { at } });
  expect(postNow()).toMatchObject({ reaction_counts: { comment: 40 } });
  expect(numbers()).toEqual(range(10, 24));

  await Promise.all([thread.loadNewer(), thread.loadNewer(), thread.loadOlder()]);
  expect(numbers()).toEqual(range(1, 39));
  await thread.loadNewer();
  expect(numbers()).toEqual(range(1, 40));
  expect(thread.getState()).toMatchObject({ older: null, newer: null });
});

test('what nobody told of is read after a lost connection, without a gap', async () => {
  const { thread, numbers } = await openThread();
  write(2);
  await thread.loadMissed();
  expect(numbers()).toEqual([1, 2]);

  write(20);
  await service.order({ path: '/feeds/api/v1.0/reaction', status: 500, times: 2 });
  await thread.loadMissed();
  const last = service.store.addComment({ post: postId }, { by: 'bea', text: '21' });
  thread.receive({ ...last, kind: 'comment', activity_id: postId } as FeedReaction);
  expect(numbers()).toEqual([1, 2]);
  await thread.loadNewer();
  await thread.loadNewer();
  expect(numbers()).toEqual([1, 2, ...range(1, 21)]);
  expect(postNow().reaction_counts?.comment).toBe(23);
  expect(onFailure).not.toHaveBeenCalled();
});

test('what became of the comments on screen meanwhile is read again as well', async () => {
  const [first = '', second = '', third = ''] = write(3);
  const reply = (comment: string, text: string) =>
    service.store.addComment({ comment }, { by: 'bea', text }).id;
  const [gone] = [reply(first, 'a'), reply(first, 'b')];
  const { thread, numbers } = await openThread();
  await thread.loadOlderReplies({ id: first });
  const texts = (place: number) => {
    const { latest_children, new_comments = [] } = thread.getState().comments[place] ?? {};
    return [...(latest_children?.comment ?? []), ...new_comments].map(({ data }) => data?.object);
  };
  expect([texts(0), texts(1)]).toEqual([['b', 'a'], []]);

  service.store.deleteReaction(gone);
  reply(first, 'c');
  reply(second, 'd');
  service.store.addFeeling('love', 'bea', { comment: second });
  service.store.editReactionText(second, '22');
  service.store.deleteReaction(third);
  await thread.loadMissed();
  thread.sift(); // as the page does it when something has gone
  expect(numbers()).toHaveLength(2);
  expect([texts(0), texts(1)]).toEqual([['b', 'c'], ['d']]);
  expect(currentRecord<Partial<FeedReaction>>({ id: second })).toMatchObject({
    data: { object: '22' },
    children_counts: { love: 1, comment: 1 },
  });
});

test.each([
  ['is gone', 0, 'bea'],
  ['was written by somebody blocked', 1, 'cleo'],
])('the thread opens as usual when the comment %s', async (_, place, by) => {
  const ids = [...write(1), ...write(1, by), ...write(20)];
  if (by === 'bea') service.store.deleteReaction(ids[place] ?? '');
  const { thread, numbers } = await openThread({ commentId: ids[place] ?? '' });
  expect([thread.getState().start.at, numbers()]).toEqual(['top', range(6, 20)]);
  expect(onFailure).not.toHaveBeenCalled();

  // An open one stays where it is, and goes on with what it was about.
  await Promise.all([thread.loadOlder(), thread.open({ commentId: ids[place] ?? '' })]);
  expect(thread.getState()).toMatchObject({ status: 'loaded', olderStatus: 'idle', older: null });
  expect(numbers()).toEqual([1, ...range(1, 20)]);
});

test('opened at a reply, which shows alone until its neighbours are asked for', async () => {
  const [comment = ''] = write(1);
  const reply = (place: number) =>
    service.store.addComment({ comment }, { by: 'bea', text: String(place) }).id;
  const ids = range(1, 20).map(reply);
  const { thread } = await openThread({ commentId: comment, replyId: ids[2] });
  const row = () => thread.getState().comments[0];
  const texts = () => row()?.latest_children?.comment?.map(({ data }) => Number(data?.object));
  expect(texts()).toEqual([3]);
  await thread.loadOlderReplies({ id: comment });
  await thread.loadNewerReplies({ id: comment });
  await thread.loadNewerReplies({ id: comment });
  expect(texts()).toEqual(range(1, 20).toReversed());
  expect([row()?.prevOptions, row()?.nextOptions]).toEqual([undefined, undefined]);
});

test('what failed can be tried again, and nothing stays marked as loading', async () => {
  const [first = ''] = write(20);
  for (const text of ['1', '2']) service.store.addComment({ comment: first }, { by: 'bea', text });
  const path = '/feeds/api/v1.0/reaction';
  await service.order({ path, status: 500 });
  const { thread, numbers } = await openThread();
  expect(thread.getState().status).toBe('failed');
  const retry = () => onFailure.mock.lastCall[2]();
  retry();
  await until(() => thread.getState().status === 'loaded');
  expect(numbers()).toEqual(range(6, 20));

  await service.order({ path, status: 500 });
  await thread.loadOlder();
  expect(thread.getState().olderStatus).toBe('failed');
  retry();
  await until(() => thread.getState().olderStatus === 'idle');

  await service.order({ path, status: 500 });
  await thread.loadOlderReplies({ id: first });
  expect(thread.getState().comments[0]?.isLoadingPrevious).toBe(false);
  retry();
  await until(() => thread.getState().comments[0]?.latest_children?.comment?.length === 2);
  expect(onFailure.mock.calls.map(([{ what }]) => what)).toEqual(['comments', 'older', 'replies']);
});

test('a press that fails or comes too early is rejected, and the button lives on', async () => {
  write(1);
  const { thread } = await openThread();
  const { post, comments } = thread.getState();
  const target = comments[0];
  if (!post || !target) throw new Error('The thread is empty');
  const press = (isActive: boolean, record: typeof post | typeof target = target) =>
    thread.toggle('love', record, { level: 2 }, {}, isActive);
  const loves = () => currentRecord(target).children_counts?.love;

  const [added, early] = await Promise.allSettled([press(false), press(false)]);
  expect([added.status, early.status, loves()]).toEqual(['fulfilled', 'rejected', 1]);
  if (added.status === 'fulfilled' && added.value) thread.receive(added.value);
  expect(loves()).toBe(1);

  await service.order({ path: '/feeds/api/v1.0/reaction', status: 500 });
  await expect(press(true)).rejects.toMatchObject({ response: { status: 500 } });
  expect(loves()).toBe(1);
  await press(true); // with the record as it was before the like
  onFailure.mock.lastCall[2](); // "Retry" comes too late
  expect(loves()).toBe(0);
  if (added.status === 'fulfilled' && added.value) thread.receive(added.value);
  expect(loves()).toBe(0);

  await press(false, post);
  expect(postNow()).toMatchObject({
    reaction_counts: { love: 1 },
    own_reactions: { love: [{ user_id: 'ann' }] },
  });
  expect(onFailure).toHaveBeenCalledTimes(1);
});
