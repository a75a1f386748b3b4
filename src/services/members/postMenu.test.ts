/*
 * Checks which menu items a member gets for a post or comment, and what happens when one is
 * selected. The signed-in member is 'ann' and the usual author 'bea'; the first tests vary
 * permissions, record and callbacks and compare the labels. The later ones run an item's action
 * against mocked store actions, with alerts and toasts replaced by spies. `mockMember` is shared
 * by all tests, so `beforeEach` resets it before each one.
 */
import { QVAlerts } from '@/platform/dialogs/QVAlerts';
import type { FeedActivity, FeedReaction } from '@/services/feeds/types';
import { isDeleted } from '@/services/posts/postCache';
import { getPostMenuItems, type PostMenuOptions } from './postMenu';

const mockMember: Record<string, unknown> = {};
const mockActions = {
  deleteStreamActivity: jest.fn(async () => {}),
  deleteStreamReaction: jest.fn(async () => {}),
  pinActivity: jest.fn(async () => {}),
  promoteActivity: jest.fn(async () => {}),
  unpromoteActivity: jest.fn(async () => {}),
};
jest.mock('@/services/session/appStore', () => ({
  member: () => mockMember,
  actions: () => mockActions,
}));

const listener = () => jest.fn();
/**
 * With every callback present, a missing item can only be due to permissions, the author or the
 * state of the post.
 */
const allCallbacks = {
  onEditPressed: listener(),
  onPressReportUser: listener(),
  onPressHideUserPosts: listener(),
  onBlockUser: listener(),
  onPressSupportUser: listener(),
  unpinMessage: listener(),
  onPinActivity: listener(),
  onPinLiveActivity: listener(),
  onPromoteActivity: listener(),
  onUnpromoteActivity: listener(),
  onDeleteActivity: listener(),
  onDeleteComment: listener(),
} satisfies Partial<PostMenuOptions>;

/**
 * `change` is spread last, so `{ actor: undefined }` really removes the default author.
 */
const post = (change: Partial<FeedActivity> = {}, by = 'bea'): FeedActivity => ({
  id: 'p1',
  verb: 'post',
  time: '2026-01-01T00:00:00',
  feedId: 'tea',
  actor: { id: by, data: { name: 'Bea' } },
  ...change,
});
/**
 * The id and user inside `data` are decoys. If 'ann' were taken for the author, the comment would
 * count as the member's own and offer editing and deleting instead of the items about Bea.
 */
const comment: FeedReaction = {
  id: 'c1',
  kind: 'comment',
  activity_id: 'p1',
  user_id: 'bea',
  user: { id: 'bea', data: { name: 'Bea' } },
  created_at: '2026-01-01T00:00:00',
  data: { level: 1, id: 'p9', user: { id: 'ann' } },
};
/**
 * Here the flag belongs to the author. The same flag on a post itself doesn't remove the items
 * about its author, as a row of the table below shows.
 */
const team = { id: 'dana', data: { name: 'Dana', permissions: { canBeReported: false } } };

const pinPermissions = { canPinPosts: true, canPinLiveChats: true };
/**
 * In the order of the menu, which `toEqual` checks too. The last item also depends on the setting
 * `enableSupportModeration`.
 */
const authorItems = ['Report post', 'Hide posts from @Bea', 'Block @Bea', 'Find support for @Bea'];
const getLabels = (request: PostMenuOptions, isSheet?: boolean) =>
  getPostMenuItems(request, isSheet).map(({ label }) => label);

beforeEach(() => {
  jest.clearAllMocks();
  Object.assign(mockMember, {
    oauthId: 'ann',
    permissions: {},
    blockedUserIds: [],
    blockedByUserIds: [],
  });
});

// Pinning and promoting need an active author who isn't blocked, so pin permissions give nothing
// for a disabled or deleted one. Permission to delete others' posts works even without an author.
// Un-pinning needs the permission for the kind of pin: a live post with only `canPinPosts` still
// offers 'Pin', whereas a pinned post with both permissions offers 'Un-Pin' in place of both pin
// items.
test.each([
  ['another member’s post', {}, post(), authorItems],
  ['the member’s own post', {}, post({}, 'ann'), ['Edit post', 'Delete post']],
  ['a post that forbids reports', {}, post({ permissions: { canBeReported: false } }), authorItems],
  ['a post by the team', pinPermissions, post({ actor: team }), ['Pin', 'Start live chat']],
  ['a comment by the team', {}, { ...comment, user: team }, []],
  [
    'a post by a disabled member',
    pinPermissions,
    post({ actor: { id: 'bea', data: { name: 'Bea', disabled: true } } }),
    [],
  ],
  [
    'a post by a deleted member',
    pinPermissions,
    post({ actor: { id: 'x', error: 'ReferenceNotFound' } }),
    [],
  ],
  [
    'a post, with permission to delete posts',
    { canDeleteOthersPosts: true },
    post({ actor: undefined }),
    ['Delete post'],
  ],
  [
    'a post, with permission to pin',
    pinPermissions,
    post(),
    [...authorItems, 'Pin', 'Start live chat'],
  ],
  ['a post, with a permission that isn’t exactly true', { canPinPosts: 1 }, post(), authorItems],
  ['a pinned post', pinPermissions, post({ is_pinned: true }), [...authorItems, 'Un-Pin']],
  [
    'a live post, with permission to pin only posts',
    { canPinPosts: true },
    post({ is_pinned_live: true }),
    [...authorItems, 'Pin'],
  ],
  [
    'a post, with permission to promote',
    { canTagActivities: true },
    post(),
    [...authorItems, 'Promote'],
  ],
  [
    'a promoted post',
    { canTagActivities: true },
    post({ tagged_for_email_digest: true }),
    [...authorItems, 'Un-Promote'],
  ],
  [
    'a comment, with all permissions',
    { ...pinPermissions, canTagActivities: true },
    comment,
    authorItems,
  ],
])('menu of %s', (_case, permissions, activityOrReaction, expected) => {
  mockMember.permissions = permissions;
  expect(getLabels({ activityOrReaction, ...allCallbacks })).toEqual(expected);
});

test.each(['blockedUserIds', 'blockedByUserIds'])('has no items about a member in %s', (list) => {
  // The pin permissions show that a block in either direction removes these items as well, not
  // just those about the author.
  Object.assign(mockMember, { [list]: ['bea'], permissions: pinPermissions });
  expect(getLabels({ activityOrReaction: post(), ...allCallbacks })).toEqual([]);
});

test('offers only actions with a callback, and in a sheet no actions on the author', () => {
  mockMember.permissions = {
    ...pinPermissions,
    canTagActivities: true,
    canDeleteOthersPosts: true,
  };
  const promoted = post({ tagged_for_email_digest: true });
  // Deleting remains without a callback because the menu sends that request itself.
  expect(getLabels({ activityOrReaction: promoted })).toEqual(['Delete post']);
  expect(getLabels({ activityOrReaction: post({}, 'ann'), ...allCallbacks }, true)).toEqual([
    'Edit',
    'Delete',
    'Pin',
    'Start live chat',
    'Promote',
  ]);
});

/**
 * Does nothing if the label isn't in the menu, so a wrong label only shows in the expectations
 * that follow.
 */
const selectItem = (request: PostMenuOptions, label: string) =>
  getPostMenuItems(request)
    .find((entry) => entry.label === label)
    ?.action();
/**
 * A timer fires after the promise callbacks already queued, which lets `runAction` finish when the
 * mocks settle at once. It relies on real timers.
 */
const flushPromises = () => new Promise((resolve) => setTimeout(resolve, 0));

test('deletes only after a confirmation, and never a pinned post', async () => {
  // The spy only records the dialog. The tests confirm it by calling its fourth argument, the
  // callback that starts the deletion.
  const confirm = jest.spyOn(QVAlerts, 'showDestructiveAlertWithCancel').mockReturnValue(true);
  const alert = jest.spyOn(QVAlerts, 'showAlert').mockResolvedValue(true);
  const ownPost = post({}, 'ann');
  selectItem(
    { activityOrReaction: { ...ownPost, is_pinned: true }, ...allCallbacks },
    'Delete post',
  );
  expect(alert.mock.lastCall?.[0]).toBe('Who you calling Pinhead?');
  expect(confirm).not.toHaveBeenCalled();

  selectItem({ activityOrReaction: ownPost, ...allCallbacks }, 'Delete post');
  expect(mockActions.deleteStreamActivity).not.toHaveBeenCalled();
  confirm.mock.lastCall?.[3]?.();
  await flushPromises();
  expect(mockActions.deleteStreamActivity).toHaveBeenCalledWith('ann', 'p1');
  expect(allCallbacks.onDeleteActivity).toHaveBeenCalledWith(ownPost);

  // The comment's `data` contains another id and author, which must be ignored.
  mockMember.permissions = { canDeleteOthersPosts: true };
  // A failure that doesn't mean the comment is gone leads to an alert with the error's own
  // message, and the callback isn't called.
  mockActions.deleteStreamReaction.mockRejectedValueOnce(new Error('Too late'));
  selectItem({ activityOrReaction: comment, ...allCallbacks }, 'Delete post');
  confirm.mock.lastCall?.[3]?.();
  await flushPromises();
  expect(mockActions.deleteStreamReaction).toHaveBeenCalledWith('c1');
  expect(allCallbacks.onDeleteComment).not.toHaveBeenCalled();
  expect(alert).toHaveBeenLastCalledWith('Something went wrong', 'Too late');

  const toast = jest.spyOn(QVAlerts, 'showToast').mockReturnValue(undefined);
  const notFoundError = Object.assign(new Error('No such comment'), { status: 404 });
  // The comment is gone, though not through this request: it is marked as deleted and a toast says
  // so, but `onDeleteComment` stays uncalled.
  mockActions.deleteStreamReaction.mockRejectedValueOnce(notFoundError); // deleted on another device
  selectItem({ activityOrReaction: comment, ...allCallbacks }, 'Delete post');
  confirm.mock.lastCall?.[3]?.();
  await flushPromises();
  expect(toast).toHaveBeenLastCalledWith('This post is no longer there.');
  expect(isDeleted('c1')).toBe(true);

  // Forgets the earlier calls, so that the checks below cover only this deletion. The spies keep
  // their replaced behaviour.
  jest.clearAllMocks();
  // Both rejections are used up by a single confirmation. After a lost response, "not found" means
  // that the first request did delete the comment, so it counts as success.
  mockActions.deleteStreamReaction
    .mockRejectedValueOnce(new Error('Network Error')) // the response was lost
    .mockRejectedValueOnce(notFoundError);
  // A new id, because 'c1' is already marked as deleted and would prove nothing.
  const otherComment = { ...comment, id: 'c2' };
  selectItem({ activityOrReaction: otherComment, ...allCallbacks }, 'Delete post');
  confirm.mock.lastCall?.[3]?.();
  await flushPromises();
  expect(allCallbacks.onDeleteComment).toHaveBeenCalledTimes(1);
  expect(isDeleted('c2')).toBe(true);
  expect(toast).not.toHaveBeenCalled();
  expect(alert).not.toHaveBeenCalled();
});

test('calls the callback for a pin after the response', async () => {
  mockMember.permissions = pinPermissions;
  selectItem({ activityOrReaction: post(), ...allCallbacks }, 'Start live chat');
  // The request starts synchronously on selection, so it can be checked before any waiting. The
  // feed id comes from the post, as no `activity` is given.
  expect(mockActions.pinActivity).toHaveBeenCalledWith('tea', 'p1', true);
  expect(allCallbacks.onPinLiveActivity).not.toHaveBeenCalled();
  await flushPromises();
  expect(allCallbacks.onPinLiveActivity).toHaveBeenCalledWith(post());
  expect(allCallbacks.onPinActivity).not.toHaveBeenCalled();
});
