import { followFeed } from '@/services/feeds/realtime/followFeed';
import { reactionsIn } from '@/services/feeds/realtime/reactionsIn';
import { startTestFeeds, until } from '../testFeeds';
import { currentRecord } from '@/services/posts/posts';
import type { FeedActivity, FeedOptions } from '../types';
import { FeedReactions } from './FeedReactions';
import { FeedStore } from './FeedStore';

jest.mock('@/services/analytics/QVAnalytics', () => ({ QVAnalytics: { event: jest.fn() } }));
jest.mock('@/services/analytics/QVErrorTracker', () => ({ QVErrorTracker: { notify: jest.fn() } }));
jest.mock('@/services/session/logOut', () => ({ onSessionEnd: jest.fn() }));
const mockMember = {
  oauthId: 'bea',
  blockedUserIds: ['cleo'],
  blockedByUserIds: [],
  hiddenUserIds: [],
};
jest.mock('@/services/session/appStore', () => ({ member: () => mockMember }));

let service: Awaited<ReturnType<typeof startTestFeeds>>;
const onError = jest.fn();
beforeEach(async () => {
  onError.mockClear();
  service = await startTestFeeds('ann', 'bea', 'cleo');
  service.store.openGroup('tea');
});
afterEach(() => service.stop());

const write = (texts: string, by = 'ann') =>
  texts
    .split('')
    .map((text) => service.store.addPost({ by, group: { id: 'tea', name: 'Tea' }, text }).id);

function openFeed(options: FeedOptions = { limit: 3 }) {
  const client = service.clientOf('bea');
  const feed = new FeedStore({
    client,
    feedGroup: 'group',
    feedId: 'tea',
    options,
    onError,
  });
  const shown = () => {
    const { activityOrder, activities } = feed.getState();
    return activityOrder
      .map((id) => activities[id])
      .map((entry) => (entry && 'object' in entry ? (entry.object as string) : '?'))
      .join('');
  };
  return { feed, shown };
}

test('reads on to the end, and again from the top, whatever page is still on its way', async () => {
  write('123456789');
  const { feed, shown } = openFeed();
  await feed.refresh();
  await Promise.all([feed.loadNextPage(), feed.loadNextPage()]);
  expect(shown()).toBe('987654');

  await service.order({ path: '/feeds/api/v1.0/enrich/feed', delay: 150 });
  const late = feed.loadNextPage();
  await new Promise((resolve) => setTimeout(resolve, 30));
  write('x');
  await feed.refresh();
  await late;
  expect(shown()).toBe('x98');
  for (let i = 0; i < 4; i++) await feed.loadNextPage();
  expect([shown(), feed.getState().older]).toEqual(['x987654321', null]);
});

test('a list whose new rows still end nearby has the next ones at once', async () => {
  write('123456789');
  const { feed, shown } = openFeed();
  await feed.refresh();
  // Lists look how near their end is when they have drawn what came.
  feed.subscribe(() => queueMicrotask(() => void feed.loadNextPage()));
  await feed.loadNextPage();
  await until(() => feed.getState().older === null);
  expect(shown()).toBe('987654321');
});

test('a refresh in place leaves no reader without the rows they came to', async () => {
  write('123456789');
  const { feed, shown } = openFeed();
  await feed.refresh();
  await feed.loadNextPage();
  write('x');
  await feed.refreshInPlace();
  expect(shown()).toBe('x98765');
  await feed.loadNextPage();
  expect(shown()).toBe('x98765432');
  const [first] = feed.getState().activityOrder;
  const refresh = feed.refreshInPlace(first);
  expect(shown()).toBe('98765432'); // without waiting
  await refresh;
});

test('opened at a post, it goes on to both ends', async () => {
  const ids = write('123456789');
  const { feed, shown } = openFeed({ limit: 3, id_lte: ids[3] });
  await feed.refresh();
  expect(shown()).toBe('432');
  await Promise.all([feed.loadReverseNextPage(), feed.loadReverseNextPage(), feed.loadNextPage()]);
  expect(shown()).toBe('7654321');
  await feed.loadReverseNextPage();
  await feed.loadReverseNextPage();
  expect([shown(), feed.getState().newer]).toEqual(['987654321', null]);
});

test('a page of blocked members does not end the list', async () => {
  write('12');
  write('xyz', 'cleo');
  const { feed, shown } = openFeed();
  await feed.refresh();
  expect(shown()).toBe('21');
});

test('a failure is told once and the rows stay', async () => {
  write('12');
  const { feed, shown } = openFeed();
  await service.order({ path: '/feeds/api/v1.0/enrich/feed', status: 500 });
  await feed.refresh();
  expect(feed.getState()).toMatchObject({ status: 'failed', refreshing: false });
  await feed.refresh();
  await service.order({ path: '/feeds/api/v1.0/enrich/feed', status: 500 });
  await feed.refresh();
  expect([shown(), feed.getState().status]).toEqual(['21', 'loaded']);
  expect(onError.mock.calls.map(([, operation]) => operation)).toEqual(['get-feed', 'get-feed']);
});

test('shows what others write and delete, before and after a lost connection', async () => {
  const [first = ''] = write('1');
  const { feed, shown } = openFeed();
  await feed.refresh();
  const client = service.clientOf('bea');
  const stop = followFeed({
    feedGroup: 'group',
    feedId: 'tea',
    client: () => client,
    onEvent: feed.applyEvent,
  });
  // Nobody tells when the channel is open.
  const isTold = (text: string) => {
    write(text);
    return shown().includes(text);
  };
  await until(() => isTold('a'));
  write('x', 'cleo');
  write('2');
  await until(() => shown().startsWith('2'));
  service.store.deleteActivity(first);
  await until(() => !shown().includes('1'));

  await service.cut();
  await service.restore();
  await until(() => isTold('b'));
  expect(shown()).not.toContain('x');
  stop();
}, 30_000);

test('a heart counts once, although the channel tells of it as well', async () => {
  const [post = ''] = write('1');
  const { feed } = openFeed({ withRecentReactions: true, withOwnReactions: true });
  await feed.refresh();
  const { onToggleReaction } = new FeedReactions(feed);
  const row = () => currentRecord<FeedActivity>({ id: post, verb: 'post', time: '' });
  const love = () => [row().reaction_counts?.love, row().own_reactions?.love?.length];

  const told: string[] = [];
  const client = service.clientOf('bea');
  const stop = followFeed({
    feedGroup: 'activity_reactions',
    feedId: 'all-reactions',
    client: () => client,
    onEvent(event) {
      const { added, removed } = reactionsIn(event);
      for (const { kind, reaction, post: on } of added) {
        feed.onInsertReaction(kind, on, reaction);
        told.push(`${reaction.user_id} ${kind}`);
      }
      for (const { reactionId } of removed) {
        feed.onDeleteReaction('love', post, reactionId);
        told.push('gone');
      }
    },
  });
  await until(() => {
    service.store.addFeeling('smile', 'cleo', { post });
    return told.length > 0;
  });

  await service.order({ path: '/feeds/api/v1.0/reaction', delay: 50 });
  const options = { targetFeeds: ['activity_reactions:all-reactions'] };
  const pressed = onToggleReaction('love', row(), { level: 1 }, options, false);
  await expect(onToggleReaction('love', row(), {}, options, false)).rejects.toThrow('earlier');
  expect(love()).toEqual([undefined, undefined]);
  expect(await pressed).toMatchObject({ kind: 'love', user_id: 'bea' });
  await until(() => told.includes('bea love'));
  expect(love()).toEqual([1, 1]);

  expect(await onToggleReaction('love', row(), {}, options, true)).toBeUndefined();
  await until(() => told.includes('gone'));
  expect(love()).toEqual([0, 0]);
  expect(service.store.counts(post)).toMatchObject({ love: 0 });
  stop();

  await service.order({ path: '/feeds/api/v1.0/reaction', status: 500 });
  await expect(onToggleReaction('love', row())).rejects.toThrow('500');
  expect(onError).toHaveBeenCalledWith(
    expect.anything(),
    'add-reaction',
    expect.objectContaining({ kind: 'love' }),
  );
  expect(love()).toEqual([0, 0]);
});

test('reads on in the comments of a post, from either end, and counts a heart on one', async () => {
  const [post = ''] = write('1');
  const comments = '0123456789abc'
    .split('')
    .map((text) => service.store.addComment({ post }, { by: 'cleo', text }).id);
  const { feed } = openFeed({ withRecentReactions: true });
  await feed.refresh();
  const reactions = new FeedReactions(feed);
  const listed = (order: 'latest_reactions' | 'oldest_reactions') =>
    currentRecord<Partial<FeedActivity>>({ id: post })[order]?.comment ?? [];
  const texts = (order: Parameters<typeof listed>[0]) =>
    listed(order)
      .map(({ data }) => data?.object)
      .join('');
  await reactions.loadNextReactions(post, 'comment');
  expect(texts('latest_reactions')).toBe('cba9876543210');
  await reactions.loadNextReactions(post, 'comment', undefined, true);
  expect(texts('oldest_reactions')).toBe('0123456789');

  const [oldest] = listed('oldest_reactions');
  if (!oldest) throw new Error('The comment is missing');
  await reactions.onToggleReaction('love', oldest, { level: 2 });
  expect(service.store.counts(comments[0] ?? '')).toEqual({ love: 1 });
  expect(currentRecord(oldest)).toMatchObject({ children_counts: { love: 1 } });
});
