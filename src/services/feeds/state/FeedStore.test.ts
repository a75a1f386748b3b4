/*
 * Runs `FeedStore` and `FeedReactions` against a test feed service that is started before each
 * test and stopped after it. Posts are written directly to the service's store, while bea's client
 * reads them through a `FeedStore`, so requests, paging and realtime events take part in the
 * result. Most checks compare a string with one letter per row, from the top of the list down.
 * Likes and comments are read from the post cache instead, because the list state keeps posts as
 * they were received. Injected faults delay or fail a request to produce overlaps and errors.
 */
import { subscribeToFeed } from '@/services/feeds/realtime/subscribeToFeed';
import { getReactionChanges } from '@/services/feeds/realtime/getReactionChanges';
import { startTestFeeds, waitUntil } from '../testFeeds';
import { getCurrentRecord } from '@/services/posts/postCache';
import type { FeedActivity, FeedOptions } from '../types';
import { FeedReactions } from './FeedReactions';
import { FeedStore } from './FeedStore';

jest.mock('@/services/analytics/QVAnalytics', () => ({ QVAnalytics: { event: jest.fn() } }));
jest.mock('@/services/analytics/QVErrorTracker', () => ({ QVErrorTracker: { notify: jest.fn() } }));
jest.mock('@/services/session/logOut', () => ({ onSessionEnd: jest.fn() }));
/**
 * The signed-in member. Posts by cleo must stay out of the list because she is blocked here. Jest
 * moves `jest.mock` calls above other statements, and its Babel plugin accepts an outer variable
 * in a factory if the name starts with `mock`. The factory reads the object only when `member()`
 * is called, after this constant has its value.
 */
const mockMember = {
  oauthId: 'bea',
  blockedUserIds: ['cleo'],
  blockedByUserIds: [],
  hiddenUserIds: [],
};
jest.mock('@/services/session/appStore', () => ({ member: () => mockMember }));

let service: Awaited<ReturnType<typeof startTestFeeds>>;
const onError = jest.fn();
// `onError` is shared by the tests, so its calls must be cleared: one test compares the exact list
// of reported operations.
beforeEach(async () => {
  onError.mockClear();
  service = await startTestFeeds('ann', 'bea', 'cleo');
  service.store.createGroup('tea');
});
afterEach(() => service.stop());

/** Adds a post for each letter. */
const addPosts = (texts: string, by = 'ann') =>
  texts
    .split('')
    .map((text) => service.store.addPost({ by, group: { id: 'tea', name: 'Tea' }, text }).id);

/**
 * The small default limit lets nine posts fill three pages. Each call makes a new store, but the
 * post cache is a module shared by the stores.
 */
function openFeed(options: FeedOptions = { limit: 3 }) {
  const client = service.getClient('bea');
  const feed = new FeedStore({
    client,
    feedGroup: 'group',
    feedId: 'tea',
    options,
    onError,
  });
  // Joins the rows in list order. A row without an `object` field becomes `?`, so an unexpected
  // row shows up in the comparison instead of vanishing.
  const getTexts = () => {
    const { activityOrder, activities } = feed.getState();
    return activityOrder
      .map((id) => activities[id])
      .map((row) => (row && 'object' in row ? (row.object as string) : '?'))
      .join('');
  };
  return { feed, getTexts };
}

test('loads pages to the end, and ignores a pending page after a refresh', async () => {
  addPosts('123456789');
  const { feed, getTexts } = openFeed();
  await feed.refresh();
  // Two simultaneous calls must load one page: 987 becomes 987654, not 987654321.
  await Promise.all([feed.loadNextPage(), feed.loadNextPage()]);
  expect(getTexts()).toBe('987654');

  await service.injectFault({ path: '/feeds/api/v1.0/enrich/feed', delay: 150 });
  const pendingPage = feed.loadNextPage();
  // Gives the page request time to reach the service first, so that the delay applies to it and
  // not to the refresh below.
  await new Promise((resolve) => setTimeout(resolve, 30));
  addPosts('x');
  await feed.refresh();
  await pendingPage;
  // The delayed page holds 321. If it were still applied, those rows would follow x98 and leave a
  // gap where 7654 belongs.
  expect(getTexts()).toBe('x98');
  // The pages 765, 432 and 1 complete the list. The fourth call must add nothing.
  for (let i = 0; i < 4; i++) await feed.loadNextPage();
  expect([getTexts(), feed.getState().older]).toEqual(['x987654321', null]);
});

test('loads another page if the end of the list is still near after rendering', async () => {
  addPosts('123456789');
  const { feed, getTexts } = openFeed();
  await feed.refresh();
  // Lists check how near their end is after rendering new rows.
  feed.subscribe(() => queueMicrotask(() => void feed.loadNextPage()));
  // The only direct call, which brings 654. The rest must come from the subscriber, whose calls
  // follow state changes and so can arrive just as a load is finishing.
  await feed.loadNextPage();
  await waitUntil(() => feed.getState().older === null);
  expect(getTexts()).toBe('987654321');
});

test('refreshInPlace keeps the number of rows', async () => {
  addPosts('123456789');
  const { feed, getTexts } = openFeed();
  await feed.refresh();
  await feed.loadNextPage();
  addPosts('x');
  // Six rows are listed, so the refresh asks for six instead of three. The new post pushes 4 off
  // the end.
  await feed.refreshInPlace();
  expect(getTexts()).toBe('x98765');
  // Further pages use the original limit again, so this adds 432 and not six rows.
  await feed.loadNextPage();
  expect(getTexts()).toBe('x98765432');
  const [first] = feed.getState().activityOrder;
  // The promise is kept so that the next check runs before any response. It is awaited afterwards,
  // so that the request doesn't outlive the test.
  const refresh = feed.refreshInPlace(first);
  expect(getTexts()).toBe('98765432'); // before the response
  await refresh;
});

test('a list that starts at a post loads pages in both directions', async () => {
  const ids = addPosts('123456789');
  // `ids[3]` is the post 4, and `id_lte` includes it, so the first page is 432.
  const { feed, getTexts } = openFeed({ limit: 3, id_lte: ids[3] });
  await feed.refresh();
  expect(getTexts()).toBe('432');
  // The two newer loads must count as one and add 765 at the top, while the older load adds 1 at
  // the bottom.
  await Promise.all([feed.loadReverseNextPage(), feed.loadReverseNextPage(), feed.loadNextPage()]);
  expect(getTexts()).toBe('7654321');
  await feed.loadReverseNextPage();
  await feed.loadReverseNextPage();
  expect([getTexts(), feed.getState().newer]).toEqual(['987654321', null]);
});

test('a page with only posts of blocked members does not end the list', async () => {
  addPosts('12');
  // These three are the newest posts and fill the whole first page. After hiding them no row is
  // left, so `refresh` itself must go on to the next page.
  addPosts('xyz', 'cleo');
  const { feed, getTexts } = openFeed();
  await feed.refresh();
  expect(getTexts()).toBe('21');
});

test('reports each failure once, and keeps the rows', async () => {
  addPosts('12');
  const { feed, getTexts } = openFeed();
  await service.injectFault({ path: '/feeds/api/v1.0/enrich/feed', status: 500 });
  await feed.refresh();
  // `refresh` doesn't reject, so the failure is visible only in the state and through `onError`.
  expect(feed.getState()).toMatchObject({ status: 'failed', refreshing: false });
  await feed.refresh();
  await service.injectFault({ path: '/feeds/api/v1.0/enrich/feed', status: 500 });
  await feed.refresh();
  // A failure after a successful load keeps both the rows and the status `loaded`, unlike the
  // first failure with an empty list.
  expect([getTexts(), feed.getState().status]).toEqual(['21', 'loaded']);
  expect(onError.mock.calls.map(([, operation]) => operation)).toEqual(['get-feed', 'get-feed']);
});

test('applies realtime changes, also after a lost connection', async () => {
  const [first = ''] = addPosts('1');
  const { feed, getTexts } = openFeed();
  await feed.refresh();
  const client = service.getClient('bea');
  const stop = subscribeToFeed({
    feedGroup: 'group',
    feedId: 'tea',
    client: () => client,
    onEvent: feed.applyEvent,
  });
  // There is no event when the subscription is active, so this adds posts until one arrives.
  const addAndCheck = (text: string) => {
    // The post added here arrives later, so the check normally succeeds in a later round, thanks
    // to an earlier post.
    addPosts(text);
    return getTexts().includes(text);
  };
  await waitUntil(() => addAndCheck('a'));
  // Added before 2, so that once 2 is listed, the event for x has had its turn and its absence
  // means something.
  addPosts('x', 'cleo');
  addPosts('2');
  await waitUntil(() => getTexts().startsWith('2'));
  service.store.deleteActivity(first);
  await waitUntil(() => !getTexts().includes('1'));

  await service.disconnect();
  await service.reconnect();
  await waitUntil(() => addAndCheck('b'));
  expect(getTexts()).not.toContain('x');
  stop();
}, 30_000);

// A like reaches the cache twice, through the response to the request and through the realtime
// event. The test applies both and expects a count of 1, then does the same for the removal and
// expects 0, not -1.
test('counts a like once, although it also arrives as a realtime event', async () => {
  const [post = ''] = addPosts('1');
  const { feed } = openFeed({ withRecentReactions: true, withOwnReactions: true });
  await feed.refresh();
  const { onToggleReaction } = new FeedReactions(feed);
  const getPost = () => getCurrentRecord<FeedActivity>({ id: post, verb: 'post', time: '' });
  const getLikeCounts = () => [
    getPost().reaction_counts?.love,
    getPost().own_reactions?.love?.length,
  ];

  const events: string[] = [];
  const client = service.getClient('bea');
  const stop = subscribeToFeed({
    feedGroup: 'activity_reactions',
    feedId: 'all-reactions',
    client: () => client,
    onEvent(event) {
      const { added, removed } = getReactionChanges(event);
      for (const { kind, reaction, post: reactedPost } of added) {
        feed.onInsertReaction(kind, reactedPost, reaction);
        events.push(`${reaction.user_id} ${kind}`);
      }
      for (const { reactionId } of removed) {
        feed.onDeleteReaction('love', post, reactionId);
        events.push('gone');
      }
    },
  });
  // Repeats until an event proves that the subscription is active. The kind is `smile`, so the
  // `love` counts stay undefined.
  await waitUntil(() => {
    service.store.addEmojiReaction('smile', 'cleo', { post });
    return events.length > 0;
  });

  // Keeps the first like pending, so that the second one meets it and is rejected.
  await service.injectFault({ path: '/feeds/api/v1.0/reaction', delay: 50 });
  // Sends the reaction also to the feed subscribed to above. Without it, the event awaited below
  // wouldn't come.
  const options = { targetFeeds: ['activity_reactions:all-reactions'] };
  const pendingLike = onToggleReaction('love', getPost(), { level: 1 }, options, false);
  await expect(onToggleReaction('love', getPost(), {}, options, false)).rejects.toThrow('earlier');
  // Nothing is counted before the service has answered.
  expect(getLikeCounts()).toEqual([undefined, undefined]);
  expect(await pendingLike).toMatchObject({ kind: 'love', user_id: 'bea' });
  // The count is checked only after both routes have delivered the like, or a double count could
  // be missed.
  await waitUntil(() => events.includes('bea love'));
  expect(getLikeCounts()).toEqual([1, 1]);

  expect(await onToggleReaction('love', getPost(), {}, options, true)).toBeUndefined();
  await waitUntil(() => events.includes('gone'));
  expect(getLikeCounts()).toEqual([0, 0]);
  expect(service.store.countReactions(post)).toMatchObject({ love: 0 });
  stop();

  await service.injectFault({ path: '/feeds/api/v1.0/reaction', status: 500 });
  // The error must reach the caller as well as `onError`, since `withErrorReport` rethrows it.
  await expect(onToggleReaction('love', getPost())).rejects.toThrow('500');
  expect(onError).toHaveBeenCalledWith(
    expect.anything(),
    'add-reaction',
    expect.objectContaining({ kind: 'love' }),
  );
  expect(getLikeCounts()).toEqual([0, 0]);
});

test('loads the comments of a post from either end, and counts a like on a comment', async () => {
  const [post = ''] = addPosts('1');
  const comments = '0123456789abc'
    .split('')
    .map((text) => service.store.addComment({ post }, { by: 'cleo', text }).id);
  const { feed } = openFeed({ withRecentReactions: true });
  await feed.refresh();
  const reactions = new FeedReactions(feed);
  const getComments = (order: 'latest_reactions' | 'oldest_reactions') =>
    getCurrentRecord<Partial<FeedActivity>>({ id: post })[order]?.comment ?? [];
  const getCommentTexts = (order: Parameters<typeof getComments>[0]) =>
    getComments(order)
      .map(({ data }) => data?.object)
      .join('');
  await reactions.loadNextReactions(post, 'comment');
  // One page holds ten comments, as the check of the other order shows. Thirteen appear after a
  // single call because the refreshed post already brought the newest ones, and loading continues
  // below the last of them.
  expect(getCommentTexts('latest_reactions')).toBe('cba9876543210');
  await reactions.loadNextReactions(post, 'comment', undefined, true);
  // The two orders are separate lists, so the comments loaded above don't fill this one.
  expect(getCommentTexts('oldest_reactions')).toBe('0123456789');

  const [oldest] = getComments('oldest_reactions');
  if (!oldest) throw new Error('The comment is missing');
  // The target is a comment, so the like must be counted on the comment's own record, both at the
  // service and in the cache.
  await reactions.onToggleReaction('love', oldest, { level: 2 });
  expect(service.store.countReactions(comments[0] ?? '')).toEqual({ love: 1 });
  expect(getCurrentRecord(oldest)).toMatchObject({ children_counts: { love: 1 } });
});
