/*
 * Runs the notification, comment, reaction and realtime functions against the package's own store,
 * with the `getstream` client replaced by two shared mock objects. A test typically queues mock
 * answers, calls a function, and then checks the returned action, the store or the recorded mock
 * calls. Because the store and the mocks outlive a single test, the outer `beforeEach` prepares
 * both again. Several tests deliberately hold a promise without awaiting it, so that they can
 * check the state between the optimistic change and the answer of the service.
 */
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

/**
 * The `mock` prefix matters: Jest moves `jest.mock` above the imports and only lets its factory
 * refer to outer variables named this way. The factory reads them inside functions, so they are
 * initialised by the time a client connects.
 */
const mockFeed = { get: jest.fn(), removeActivity: jest.fn(), subscribe: jest.fn() };
const mockReactions = { filter: jest.fn(), add: jest.fn(), addChild: jest.fn() };
jest.mock('getstream', () => ({
  connect: () => ({ feed: () => mockFeed, reactions: mockReactions }),
}));

const state = () => packageStore.getCurrentState();
/**
 * The platform stub reads this variable on each call, so a test can take the token away halfway.
 */
let streamToken = 'token';

beforeEach(() => {
  // Has to come first, since it also drops implementations, including the one that the next line
  // gives to `console.error`.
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
  const createActivity = (id: string, actor?: string) => ({
    id,
    verb: 'love',
    actor: actor && { id: actor },
  });
  const createGroup = (id: string, activities: object[], isSeen = false) => ({
    id,
    verb: 'love',
    activities,
    actor_count: 9,
    is_read: isSeen,
    is_seen: isSeen,
  });
  const createPage = (...results: object[]) => ({ results, next: '', unread: 5, unseen: 4 });
  const getShownIds = () =>
    state().notificationState.notifications.map((notification) => notification.notificationId);

  // The service reports 5 unread and 4 unseen. Group `hidden` loses both activities and was
  // unseen, so the counts drop to 4 and 3. The group that was already seen disappears without
  // lowering them. In `mixed`, two activities by ann remain, so the actor count becomes 1 instead
  // of the reported 9.
  test('removes activities of blocked members from the feed, and does not count them', async () => {
    mockFeed.get.mockResolvedValue(
      createPage(
        createGroup('mixed', [
          createActivity('1', 'ann'),
          createActivity('2', 'eve'),
          createActivity('3', 'ann'),
        ]),
        createGroup('hidden', [createActivity('4', 'eve'), createActivity('5', 'bob')]),
        createGroup('hidden and known', [createActivity('6')], true),
      ),
    );
    mockFeed.removeActivity.mockRejectedValueOnce(new Error('busy')); // the others are still removed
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

  test('ignores responses that arrive after the session has ended', async () => {
    // Ends the session while the request is still running, so the page arrives for a session that
    // no longer exists.
    mockFeed.get.mockImplementation(async () => {
      clearStreamClient();
      return createPage(createGroup('hers', [createActivity('1', 'ann')]));
    });
    await loadNotificationCount('me');
    expect(getShownIds()).toEqual([]);
    mockReactions.filter.mockImplementation(async () => {
      clearStreamClient();
      return { results: [], next: '' };
    });
    expect(await loadThreadComments('p', { id_lt: 'x' })).toBeUndefined();
  });

  test('restores a notification at its old position if deleting it fails', async () => {
    mockFeed.get.mockResolvedValue(
      createPage(...['a', 'b', 'c'].map((id) => createGroup(id, [createActivity(id, 'ann')]))),
    );
    await loadNotificationCount('me');
    mockFeed.removeActivity.mockImplementation(async (id: string) => {
      if (id === 'a') throw new Error('busy');
    });
    const [a, b] = state().notificationState.notifications as [FeedNotification, FeedNotification];
    // Not awaited yet: the next check must see both notifications gone before either request
    // settles.
    const results = Promise.all([deleteNotification(a), deleteNotification(b)]);
    expect(getShownIds()).toEqual(['c']);
    expect(await results).toEqual([{ success: false }, { success: true }]);
    // `a` returns in front of `c`, although `b` was deleted in the meantime.
    expect(getShownIds()).toEqual(['a', 'c']);
  });
});

test('loads a page of comments only once at a time, and again after an error', async () => {
  let rejectFirst: (error: Error) => void = () => {};
  mockReactions.filter.mockImplementationOnce(
    () => new Promise((_, reject) => void (rejectFirst = reject)),
  );
  mockReactions.filter.mockResolvedValue({ results: [], next: '' });
  const first = loadThreadComments('p', { id_lt: 'x' });
  // Null means that a page at this cursor is already loading. Neither the direction nor the
  // comment level makes a difference: `x` is busy for the thread, while `y` below loads normally.
  expect(await loadThreadComments('p', { id_gt: 'x' }, true)).toBeNull();
  expect(await loadThreadSecondLevelComments('p', 'p', { id_lt: 'x' })).toBeNull();
  expect(await loadThreadComments('p', { id_lt: 'y' })).toMatchObject({ threadId: 'p' });
  rejectFirst(new Error('busy'));
  // A failed load gives undefined, not null, and frees the cursor `x` for the retry below.
  expect(await first).toBeUndefined();
  expect(await loadThreadComments('p', { id_lt: 'x' })).toMatchObject({
    type: 'LOAD_NEXT_THREAD_COMMENTS',
  });
});

describe('removes a reaction that the service rejected', () => {
  const counts = { reactionCounts: { love: 2, strong: 0, smile: 0 } };
  const reply = { id: 'r', ...counts };
  const thread = {
    id: 'p',
    ...counts,
    comments: [{ id: 'c', ...counts, responses: [reply] }],
  } as unknown as FeedThread;

  // Runs after the outer `beforeEach`, so the reset there doesn't remove these rejections.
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
    // Every count of `love` starts at 2, so a 3 at any depth shows that the target was raised
    // before the service answered. After the rejection, all levels must be back at 2.
    expect(JSON.stringify(state().threadState)).toContain('"love":3');
    await sending;
    expect(state().threadState.threads.p).toMatchObject(thread);
  });

  test('in a group', async () => {
    const page = { groupId: 'tea', groupFeedItems: [thread], startIndex: 0, pageSize: 25 };
    packageStore.dispatch({ type: 'LOAD_GROUP_FEED', resetItems: true, ...page });
    // A function, because reducers return new state objects and an item kept from before would be
    // outdated.
    const first = () => state().feedState.groupFeeds.tea?.items[0];
    const sending = sendReactionToStreamAction('love', 'tea', { targetId: 'p' });
    expect(first()).toMatchObject({ ownReactionCounts: { love: 'temporary' } });
    await sending;
    expect(first()).toMatchObject({ ...counts, ownReactionCounts: { love: null } });
  });
});

test('keeps the old subscription to a feed until the new one is active', async () => {
  jest.useFakeTimers();
  // The result is both a promise and an object with `cancel`, as the listener awaits it and later
  // cancels it.
  const mockSubscription = (promise: Promise<void>) => {
    promise.catch(() => {}); // prevents an unhandled rejection before `subscribe` returns it
    const subscription = Object.assign(promise, { cancel: jest.fn() });
    mockFeed.subscribe.mockReturnValueOnce(subscription);
    return subscription.cancel;
  };
  const renew = () => jest.advanceTimersByTimeAsync(300_000);
  const first = mockSubscription(Promise.resolve());
  const rejected = mockSubscription(Promise.reject(new Error('busy')));
  const third = mockSubscription(Promise.resolve());

  void initRealtimeNotificationsListener('me', undefined, () => {});
  await renew();
  expect(mockFeed.subscribe).toHaveBeenCalledTimes(2);
  // The second subscription was rejected, so the first must stay active. It is cancelled only once
  // the third succeeds.
  expect(first).not.toHaveBeenCalled();
  await renew();
  expect(first).toHaveBeenCalledTimes(1);

  streamToken = ''; // without a token, the subscription can't be renewed
  clearStreamClient();
  await renew();
  expect(third).not.toHaveBeenCalled();
  await resetListeners();
  expect(third).toHaveBeenCalledTimes(1);
  await renew();
  // Still three: neither the renewal without a token nor the time after the reset led to another
  // subscription.
  expect(mockFeed.subscribe).toHaveBeenCalledTimes(3);
  expect(rejected).not.toHaveBeenCalled();
  jest.useRealTimers();
});

test('shares one connection for edited posts, and closes it when the session ends', async () => {
  installTestPlatform(undefined, {
    getConfig: async () => ({ editNotificationsUrl: 'wss://edits' }) as never,
  });
  const sockets: { close: jest.Mock; onclose?: () => void }[] = [];
  // A regular function, since arrow functions can't be called with `new`. The object it returns
  // becomes the result of `new`, so handlers set by the code end up on the recorded socket.
  const WebSocket = function connect() {
    const socket = { close: jest.fn() };
    sockets.push(socket);
    return socket;
  };
  Object.assign(globalThis, { WebSocket });
  const open = () => initRealtimeEditPost('page', jest.fn(), jest.fn());
  expect(await open()).toBe(await open());
  closeEditedPosts();
  await open();
  expect(sockets[0]?.close).toHaveBeenCalledTimes(1);
  // The late event of the first socket must not discard the second connection, otherwise the next
  // call would open a third.
  sockets[0]?.onclose?.(); // arrives after the next connection was opened
  await open();
  expect(sockets).toHaveLength(2);
});
