import { installTestPlatform } from '../../platform/testPlatform';
import type { FeedComment, FeedThread } from '../feeds';
import {
  appReducer,
  chatGroupReducer,
  feedReducer,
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
const run = (...actions: PackageAction[]): PackageState =>
  actions.reduce(
    (state, action) => reducers.reduce((next, reduce) => reduce(action, next), state),
    packageStore.getInitialState(),
  );

const comment = (id: string, userId = 'ann', more = {}) =>
  ({ id, userId, type: 'comment', responses: [], ...more }) as unknown as FeedComment;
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

const pinned: PackageAction = {
  type: 'LOAD_GROUP_FEED',
  groupId: 'tea',
  groupFeedItems: [post('1', 'eve'), post('2'), post('3', 'bea', [comment('c', 'eve')])],
  pinnedActivity: post('2'),
  ...page,
};

test('the pinned post stands first and once; what a blocked member wrote is marked and counted', () => {
  const { items } =
    run(pinned, { type: 'BLOCK_USER', userId: 'eve' }).feedState.groupFeeds.tea ?? {};
  expect(items).toMatchObject([
    { id: '2', type: 'activity' },
    { id: '1', type: 'blocked_activity' },
    { id: '3', numBlockedResponses: 1, comments: [{ type: 'blocked_comment' }] },
  ]);
});

test('an own reaction goes from the press to its id, and a refused one leaves nothing', () => {
  const about = { reactionType: 'love', groupId: 'tea', targetId: '2' };
  const first = (...actions: PackageAction[]) =>
    run(pinned, { type: 'ADD_OWN_REACTION', ...about }, ...actions).feedState.groupFeeds.tea
      ?.items[0];
  expect(first()).toMatchObject({
    reactionCounts: { love: 1 },
    ownReactionCounts: { love: 'temporary' },
  });
  expect(first({ type: 'UPDATE_REACTION', reactionId: 'r', ...about })).toMatchObject({
    ownReactionCounts: { love: 'r' },
  });
  expect(first({ type: 'REMOVE_REACTION', ...about })).toMatchObject({
    reactionCounts: { love: 0 },
    ownReactionCounts: { love: null },
  });
});

describe('a thread', () => {
  const thread = {
    ...post('1'),
    numComments: 1,
    comments: [comment('c', 'ann', { content: 'old' })],
  };
  const loaded: PackageAction = { type: 'LOAD_REGISTERED_THREAD', thread };
  const after = (...actions: PackageAction[]) => run(loaded, ...actions).threadState.threads['1'];

  test('keeps what was typed before it was loaded', () => {
    const draft: PackageAction = {
      type: 'SAVE_THREAD_DRAFT',
      threadId: '1',
      draft: { text: 'Hm' },
    };
    expect(run(draft, loaded).threadState.threads['1']).toMatchObject({ draft: { text: 'Hm' } });
  });

  test('an answer to a reply stands under its comment, and counts in the group as well', () => {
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
    expect(state.feedState.groupFeeds.tea?.items).toMatchObject([{ numComments: 2 }]);
  });

  test('an edit changes the text alone', () => {
    const item = comment('c', 'ann', { content: 'new', responses: [], numResponses: 0 });
    const answered: PackageAction = {
      type: 'POST_SECOND_LEVEL_THREAD',
      threadId: '1',
      targets: { targetId: 'c' },
      item: comment('r'),
    };
    const edit: PackageAction = { type: 'UPDATE_THREAD_COMMENT', threadId: '1', item, level: 1 };
    expect(after(answered, edit)?.comments).toMatchObject([
      { content: 'new', numResponses: 1, responses: [{ id: 'r' }] },
    ]);
  });

  test('loses a deleted comment, and goes with its post', () => {
    const without = (targets: FeedTargets) =>
      after({ type: 'REMOVE_POST', targets, groupId: 'tea' });
    const left = without({ targetId: 'c', parentId: '1' });
    expect(left).toMatchObject({ numComments: 0, comments: [] });
    expect(without({ targetId: '1' })).toBeUndefined();
  });
});

test('whoever leaves a group has seen it', () => {
  const chatGroups = ['a', 'b'].map((_id) => ({ _id, hasNew: true }));
  const select = (chatGroupId: string | null): PackageAction => ({
    type: 'SELECT_CHAT_GROUP',
    chatGroupId,
  });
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

test('what a host forgot to register is named at once', () => {
  installTestPlatform(undefined, { setUserData: async () => {}, setChatGroupData: async () => {} });
  const warn = jest.spyOn(console, 'warn').mockImplementation(() => {});
  packageStore.addReducer(appReducer);
  packageStore.dispatch({ type: 'SET_LOADING', loading: false });
  expect(warn).toHaveBeenCalledWith(expect.stringMatching(/: chatGroupReducer, .*loginReducer/));
  packageStore.removeReducer(appReducer);
});

test('a host that can’t keep its copies stops nothing; lists changed meanwhile count next time', () => {
  installTestPlatform(undefined, {
    setUserData: async () => Promise.reject(new Error('full')),
    setChatGroupData: () => {
      throw new Error('full');
    },
  });
  const late = jest.fn();
  const first = jest.fn(() => packageStore.subscribe(late));
  packageStore.subscribe(first);
  packageStore.dispatch({ type: 'SET_LOADING', loading: true });
  expect(late).not.toHaveBeenCalled();
  packageStore.unsubscribe(first);
  packageStore.dispatch({ type: 'SET_LOADING', loading: false });
  expect(late).toHaveBeenCalledTimes(1);
});
