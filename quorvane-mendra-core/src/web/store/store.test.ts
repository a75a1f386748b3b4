/*
 * Checks how chains of actions change the state of the store. The reducer tests use `run`, which
 * starts from a new initial state and hands the result of each action to the next, so nothing is
 * dispatched and the tests don't influence each other. Small factories build incomplete records
 * with just the fields that the reducers need. The last two tests use the shared `packageStore`
 * itself with an installed test platform, so they unregister the reducer or subscriber that they
 * added.
 */
import { installTestPlatform } from '../../platform/testPlatform';
import type { FeedComment, FeedThread } from '../feeds';
import {
  appReducer,
  chatGroupReducer,
  feedReducer,
  getSaveRegistrationDataAction,
  loginReducer,
  packageStore,
  threadReducer,
  userReducer,
  type FeedTargets,
  type PackageAction,
  type PackageState,
} from '.';

const reducers = [
  appReducer,
  chatGroupReducer,
  feedReducer,
  loginReducer,
  threadReducer,
  userReducer,
];
/**
 * The outer loop goes through the actions, the inner one passes the state through each reducer in
 * turn. One action can thus change several parts of the state: `BLOCK_USER` changes both the
 * account and the group feeds.
 */
const run = (...actions: PackageAction[]): PackageState =>
  actions.reduce(
    (state, action) => reducers.reduce((next, reduce) => reduce(action, next), state),
    packageStore.getInitialState(),
  );

/**
 * `more` is spread last, so it can replace the defaults, as the edit test does with `responses`.
 */
const comment = (id: string, userId = 'ann', more = {}) =>
  ({ id, userId, type: 'comment', responses: [], ...more }) as unknown as FeedComment;
/**
 * The zeros matter: a reaction is only counted if its kind is already a key of `reactionCounts`.
 * With an empty record, `love` would stay uncounted.
 */
const post = (id: string, userId = 'bea', comments: FeedComment[] = []) =>
  ({
    id,
    userId,
    type: 'activity',
    comments,
    groupId: 'tea',
    reactionCounts: { love: 0, smile: 0, strong: 0 },
    ownReactionCounts: {},
  }) as unknown as FeedThread;
const page = { startIndex: 0, pageSize: 25 };

/**
 * Post 2 is both in the list and pinned, so a reducer that simply put the pinned post in front
 * would show it twice. Eve wrote post 1 and the comment on post 3, which covers both places where
 * a blocked member can appear.
 */
const pinned: PackageAction = {
  type: 'LOAD_GROUP_FEED',
  groupId: 'tea',
  groupFeedItems: [post('1', 'eve'), post('2'), post('3', 'bea', [comment('c', 'eve')])],
  pinnedActivity: post('2'),
  ...page,
};

test('shows the pinned post first and only once, and marks what a blocked member wrote', () => {
  // An account whose block status has no lists yet: blocking has to create `blockedByMe` instead
  // of appending to it.
  const accountWithoutLists = { type: 'EDIT_ACCOUNT', userAccount: { blockStatus: {} } };
  const { feedState, userState } = run(accountWithoutLists as PackageAction, pinned, {
    type: 'BLOCK_USER',
    userId: 'eve',
  });
  expect(userState.userAccount?.blockStatus).toEqual({ blockedByMe: ['eve'], numBlockedByMe: 1 });
  // `toMatchObject` also compares the length of arrays, so a second copy of post 2 would fail
  // here.
  expect(feedState.groupFeeds.tea?.items).toMatchObject([
    { id: '2', type: 'activity' },
    { id: '1', type: 'blocked_activity' },
    { id: '3', numBlockedResponses: 1, comments: [{ type: 'blocked_comment' }] },
  ]);
});

test('sets the id of an own reaction when it is known, and undoes the reaction if it fails', () => {
  const target = { reactionType: 'love', groupId: 'tea', targetId: '2' };
  // Post 2 is the first item because it is pinned. Each call starts over with the reaction just
  // added, and the given actions follow it.
  const getFirstPost = (...actions: PackageAction[]) =>
    run(pinned, { type: 'ADD_OWN_REACTION', ...target }, ...actions).feedState.groupFeeds.tea
      ?.items[0];
  // The count rises from 0 to 1 at once, while a placeholder stands in for the id.
  expect(getFirstPost()).toMatchObject({
    reactionCounts: { love: 1 },
    ownReactionCounts: { love: 'temporary' },
  });
  expect(getFirstPost({ type: 'UPDATE_REACTION', reactionId: 'r', ...target })).toMatchObject({
    ownReactionCounts: { love: 'r' },
  });
  // The kind stays as a key with the value null, it isn't deleted.
  expect(getFirstPost({ type: 'REMOVE_REACTION', ...target })).toMatchObject({
    reactionCounts: { love: 0 },
    ownReactionCounts: { love: null },
  });
});

describe('a thread', () => {
  // `post` sets no `numComments`, so the total is given here to match the one comment.
  const thread = {
    ...post('1'),
    numComments: 1,
    comments: [comment('c', 'ann', { content: 'old' })],
  };
  const loaded: PackageAction = { type: 'LOAD_REGISTERED_THREAD', thread };
  const getThread = (...actions: PackageAction[]) =>
    run(loaded, ...actions).threadState.threads['1'];

  test('keeps a draft that was written before the thread was loaded', () => {
    // Saved while thread 1 doesn't exist in the state, so the reducer must create an entry for it,
    // and loading must not overwrite the draft.
    const draft: PackageAction = {
      type: 'SAVE_THREAD_DRAFT',
      threadId: '1',
      draft: { text: 'Hm' },
    };
    expect(run(draft, loaded).threadState.threads['1']).toMatchObject({ draft: { text: 'Hm' } });
  });

  test('adds an answer to a reply below the comment, and counts it in the group feed', () => {
    // The reply `r` isn't in the loaded thread. As `grandparentId` is set, `parentId` alone
    // decides that the answer goes below comment `c`.
    const state = run({ ...pinned, groupFeedItems: [post('1')], pinnedActivity: null }, loaded, {
      type: 'POST_SECOND_LEVEL_THREAD',
      threadId: '1',
      targets: { targetId: 'r', parentId: 'c', grandparentId: '1' },
      item: comment('new'),
    });
    expect(state.threadState.threads['1']).toMatchObject({
      numComments: 2,
      comments: [{ numResponses: 1, responses: [{ id: 'new' }] }],
      newComment: { id: 'new', parentCommentIndex: 0 },
    });
    // The post in the feed had no count of its own: the 2 is the total of the thread, 1 + 1.
    expect(state.feedState.groupFeeds.tea?.items).toMatchObject([{ numComments: 2 }]);
  });

  test('only changes the text when a comment is edited', () => {
    // The edited record has an empty reply list and a count of 0. If the reducer copied more than
    // the text, reply `r` would be lost.
    const item = comment('c', 'ann', { content: 'new', responses: [], numResponses: 0 });
    const reply: PackageAction = {
      type: 'POST_SECOND_LEVEL_THREAD',
      threadId: '1',
      targets: { targetId: 'c' },
      item: comment('r'),
    };
    const edit: PackageAction = { type: 'UPDATE_THREAD_COMMENT', threadId: '1', item, level: 1 };
    expect(getThread(reply, edit)?.comments).toMatchObject([
      { content: 'new', numResponses: 1, responses: [{ id: 'r' }] },
    ]);
  });

  test('removes a deleted comment, and the whole thread if its post is deleted', () => {
    // With `parentId`, the target is a comment of that thread; without it, the target is the post
    // itself.
    const getThreadAfterRemoval = (targets: FeedTargets) =>
      getThread({ type: 'REMOVE_POST', targets, groupId: 'tea' });
    const threadWithoutComment = getThreadAfterRemoval({ targetId: 'c', parentId: '1' });
    expect(threadWithoutComment).toMatchObject({ numComments: 0, comments: [] });
    expect(getThreadAfterRemoval({ targetId: '1' })).toBeUndefined();
  });
});

test('only a member’s log-out clears threads and the registration form, not a visitor’s rejected sign-in', () => {
  const draft: PackageAction = { type: 'SAVE_THREAD_DRAFT', threadId: '1', draft: 'Hm' };
  const form = getSaveRegistrationDataAction('google', 'a', 'US', 'a@b.com', true, 'token');
  const logout: PackageAction = { type: 'LOGOUT' };
  const login: PackageAction = { type: 'LOGIN', userId: 'ann', userAccount: {}, userProfile: {} };
  // The numeric key 1 is the same property as the string '1'.
  const visitorState = {
    threadState: { threads: { 1: { draft: 'Hm' } } },
    registrationState: { email: 'a@b.com' },
  };
  const { threadState, registrationState } = packageStore.getInitialState();
  expect(run(draft, form, logout)).toMatchObject(visitorState);
  expect(run(login, draft, form, logout)).toMatchObject({ threadState, registrationState });
  // The first log-out ends the membership, so the second one counts as that of a visitor and keeps
  // what was entered in between.
  expect(run(login, logout, draft, form, logout)).toMatchObject(visitorState);
});

test('leaving a group marks it as seen', () => {
  const chatGroups = ['a', 'b'].map((_id) => ({ _id, hasNew: true }));
  const select = (chatGroupId: string | null): PackageAction => ({
    type: 'SELECT_CHAT_GROUP',
    chatGroupId,
  });
  // Going from `a` to `b` leaves `a`, and going to null, the home feed, leaves `b`, so both lose
  // their mark.
  const { chatGroupState } = run(
    { type: 'LOAD_CHAT_GROUP', chatGroups },
    select('a'),
    select('b'),
    select(null),
  );
  expect(chatGroupState).toMatchObject({
    chatGroups: [{ hasNew: false }, { hasNew: false }],
    selectedChatGroup: { code: 'feed' },
  });
});

test('warns about reducers that were not registered', () => {
  installTestPlatform(undefined, { setUserData: async () => {}, setChatGroupData: async () => {} });
  const warn = jest.spyOn(console, 'warn').mockImplementation(() => {});
  // Just one reducer is registered, so the warning has to list others, starting with
  // `chatGroupReducer`.
  packageStore.addReducer(appReducer);
  packageStore.dispatch({ type: 'SET_LOADING', loading: false });
  expect(warn).toHaveBeenCalledWith(expect.stringMatching(/: chatGroupReducer, .*loginReducer/));
  packageStore.removeReducer(appReducer);
});

test('continues if the state cannot be stored, and ignores subscribers added during a dispatch', () => {
  // One function rejects and the other throws directly, so both ways of failing are covered.
  installTestPlatform(undefined, {
    setUserData: async () => Promise.reject(new Error('full')),
    setChatGroupData: () => {
      throw new Error('full');
    },
  });
  const newSubscriber = jest.fn();
  // Subscribes another function while the store is still notifying its subscribers.
  const subscriber = jest.fn(() => packageStore.subscribe(newSubscriber));
  packageStore.subscribe(subscriber);
  packageStore.dispatch({ type: 'SET_LOADING', loading: true });
  expect(newSubscriber).not.toHaveBeenCalled();
  // Removed before the second dispatch, so that it doesn't subscribe again. That dispatch accounts
  // for the one expected call.
  packageStore.unsubscribe(subscriber);
  packageStore.dispatch({ type: 'SET_LOADING', loading: false });
  expect(newSubscriber).toHaveBeenCalledTimes(1);
});
