import { installTestPlatform } from '../platform/testPlatform';
import { clearStreamClient } from '../stream';
import {
  closeEditedPosts,
  deleteNotification,
  initRealtimeEditPost,
  initRealtimeNotificationsListener,
  loadNotificationCount,
  loadThreadComments,
  loadThreadSecondLevelComments,
  packageReducers,
  packageStore,
  resetListeners,
  sendReactionToStreamAction,
  sendThreadReactionToStreamAction,
  type FeedNotification,
  type FeedThread,
} from '.';

const mockFeed = { get: jest.fn(), removeActivity: jest.fn(), subscribe: jest.fn() };
const mockReactions = { filter: jest.fn(), add: jest.fn(), addChild: jest.fn() };
jest.mock('getstream', () => ({
  connect: () => ({ feed: () => mockFeed, reactions: mockReactions }),
}));

const state = () => packageStore.getCurrentState();
let streamToken = 'token';

beforeEach(() => {
  jest.resetAllMocks();
  jest.spyOn(console, 'error').mockImplementation(() => {});
  streamToken = 'token';
  clearStreamClient();
  installTestPlatform(undefined, {
    getCoreTokenData: async () => ({ accessTokenExpirationTime: Date.now() + 60_000 }),
    getStreamToken: async () => streamToken,
    getUserData: async () => undefined,
    setUserData: async () => {},
    getChatGroupData: async () => undefined,
    setChatGroupData: async () => {},
    showErrorMessage: async () => {},
  });
  for (const reducer of Object.values(packageReducers)) packageStore.addReducer(reducer);
  packageStore.dispatch({ type: 'LOGOUT' });
});

describe('notifications', () => {
  const by = (id: string, actor?: string) => ({ id, verb: 'love', actor: actor && { id: actor } });
  const group = (id: string, activities: object[], isKnown = false) => ({
    id,
    verb: 'love',
    activities,
    actor_count: 9,
    is_read: isKnown,
    is_seen: isKnown,
  });
  const page = (...results: object[]) => ({ results, next: '', unread: 5, unseen: 4 });
  const shown = () => state().notificationState.notifications.map((one) => one.notificationId);

  test('what blocked members did goes from the feed, and out of the counts', async () => {
    mockFeed.get.mockResolvedValue(
      page(
        group('mixed', [by('1', 'ann'), by('2', 'eve'), by('3', 'ann')]),
        group('hidden', [by('4', 'eve'), by('5', 'bob')]),
        group('hidden and known', [by('6')], true),
      ),
    );
    mockFeed.removeActivity.mockRejectedValueOnce(new Error('busy')); // the others go all the same
    await loadNotificationCount('me', { blockedByMe: ['eve'], blockedMe: ['bob'] });
    expect(mockFeed.removeActivity.mock.calls.flat()).toEqual(['2', '4', '5', '6']);
    expect(state().notificationState).toMatchObject({
      unreadCount: 4,
      unseenCount: 3,
      notifications: [
        { notificationId: 'mixed', actorCount: 1, activities: [{ userId: 'ann' }, {}] },
      ],
    });
  });

  test('a page that comes after the session has ended is shown to nobody', async () => {
    mockFeed.get.mockImplementation(async () => {
      clearStreamClient();
      return page(group('hers', [by('1', 'ann')]));
    });
    await loadNotificationCount('me');
    expect(shown()).toEqual([]);
    mockReactions.filter.mockImplementation(async () => {
      clearStreamClient();
      return { results: [], next: '' };
    });
    expect(await loadThreadComments('p', { id_lt: 'x' })).toBeUndefined();
  });

  test('of two deleted at once, the one that the service keeps comes back to its place', async () => {
    mockFeed.get.mockResolvedValue(
      page(...['a', 'b', 'c'].map((id) => group(id, [by(id, 'ann')]))),
    );
    await loadNotificationCount('me');
    mockFeed.removeActivity.mockImplementation(async (id: string) => {
      if (id === 'a') throw new Error('busy');
    });
    const [a, b] = state().notificationState.notifications as [FeedNotification, FeedNotification];
    const answers = Promise.all([deleteNotification(a), deleteNotification(b)]);
    expect(shown()).toEqual(['c']);
    expect(await answers).toEqual([{ success: false }, { success: true }]);
    expect(shown()).toEqual(['a', 'c']);
  });
});

test('one page of comments is asked for once at a time, whichever way, and again after a failure', async () => {
  let fail: (error: Error) => void = () => {};
  mockReactions.filter.mockImplementationOnce(
    () => new Promise((_, reject) => void (fail = reject)),
  );
  mockReactions.filter.mockResolvedValue({ results: [], next: '' });
  const first = loadThreadComments('p', { id_lt: 'x' });
  expect(await loadThreadComments('p', { id_gt: 'x' }, true)).toBeNull();
  expect(await loadThreadSecondLevelComments('p', 'p', { id_lt: 'x' })).toBeNull();
  expect(await loadThreadComments('p', { id_lt: 'y' })).toMatchObject({ threadId: 'p' });
  fail(new Error('busy'));
  expect(await first).toBeUndefined();
  expect(await loadThreadComments('p', { id_lt: 'x' })).toMatchObject({
    type: 'LOAD_NEXT_THREAD_COMMENTS',
  });
});

describe('a refused reaction is taken back', () => {
  const counts = { reactionCounts: { love: 2, strong: 0, smile: 0 } };
  const reply = { id: 'r', ...counts };
  const thread = {
    id: 'p',
    ...counts,
    comments: [{ id: 'c', ...counts, responses: [reply] }],
  } as unknown as FeedThread;

  beforeEach(() => {
    mockReactions.add.mockRejectedValue(new Error('no'));
    mockReactions.addChild.mockRejectedValue(new Error('no'));
  });

  test.each([
    [1, { targetId: 'p' }],
    [2, { targetId: 'c' }],
    [3, { targetId: 'r' }],
  ])('at level %i of a thread', async (level, targets) => {
    packageStore.dispatch({ type: 'LOAD_REGISTERED_THREAD', thread });
    const sending = sendThreadReactionToStreamAction('love', 'p', targets, level);
    expect(JSON.stringify(state().threadState)).toContain('"love":3');
    await sending;
    expect(state().threadState.threads.p).toMatchObject(thread);
  });

  test('in a group', async () => {
    const page = { groupId: 'tea', groupFeedItems: [thread], startIndex: 0, pageSize: 25 };
    packageStore.dispatch({ type: 'LOAD_GROUP_FEED', resetItems: true, ...page });
    const first = () => state().feedState.groupFeeds.tea?.items[0];
    const sending = sendReactionToStreamAction('love', 'tea', { targetId: 'p' });
    expect(first()).toMatchObject({ ownReactionCounts: { love: 'temporary' } });
    await sending;
    expect(first()).toMatchObject({ ...counts, ownReactionCounts: { love: null } });
  });
});

test('a feed is never without a subscription while it is renewed', async () => {
  jest.useFakeTimers();
  const subscribe = (answer: Promise<void>) => {
    answer.catch(() => {}); // it waits for its turn
    const subscription = Object.assign(answer, { cancel: jest.fn() });
    mockFeed.subscribe.mockReturnValueOnce(subscription);
    return subscription.cancel;
  };
  const renew = () => jest.advanceTimersByTimeAsync(300_000);
  const first = subscribe(Promise.resolve());
  const refused = subscribe(Promise.reject(new Error('busy')));
  const third = subscribe(Promise.resolve());

  void initRealtimeNotificationsListener('me', undefined, () => {});
  await renew();
  expect(mockFeed.subscribe).toHaveBeenCalledTimes(2);
  expect(first).not.toHaveBeenCalled();
  await renew();
  expect(first).toHaveBeenCalledTimes(1);

  streamToken = ''; // nothing to renew with
  clearStreamClient();
  await renew();
  expect(third).not.toHaveBeenCalled();
  await resetListeners();
  expect(third).toHaveBeenCalledTimes(1);
  await renew();
  expect(mockFeed.subscribe).toHaveBeenCalledTimes(3);
  expect(refused).not.toHaveBeenCalled();
  jest.useRealTimers();
});

test('edited posts come over one connection, which goes with the session', async () => {
  installTestPlatform(undefined, {
    getConfig: async () => ({ editNotificationsUrl: 'wss://edits' }) as never,
  });
  const opened: { close: jest.Mock; onclose?: () => void }[] = [];
  const WebSocket = function connect() {
    const socket = { close: jest.fn() };
    opened.push(socket);
    return socket;
  };
  Object.assign(globalThis, { WebSocket });
  const open = () => initRealtimeEditPost('page', jest.fn(), jest.fn());
  expect(await open()).toBe(await open());
  closeEditedPosts();
  await open();
  expect(opened[0]?.close).toHaveBeenCalledTimes(1);
  opened[0]?.onclose?.(); // late
  await open();
  expect(opened).toHaveLength(2);
});
