import { QVAlerts } from '@/platform/dialogs/QVAlerts';
import type { FeedActivity, FeedReaction } from '@/services/feeds/types';
import { isGone } from '@/services/posts/posts';
import { menuEntries, type MenuOptionsRequest } from './postMenu';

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
const everything = {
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
} satisfies Partial<MenuOptionsRequest>;

const post = (change: Partial<FeedActivity> = {}, by = 'bea'): FeedActivity => ({
  id: 'p1',
  verb: 'post',
  time: '2026-01-01T00:00:00',
  feedId: 'tea',
  actor: { id: by, data: { name: 'Bea' } },
  ...change,
});
const comment: FeedReaction = {
  id: 'c1',
  kind: 'comment',
  activity_id: 'p1',
  user_id: 'bea',
  user: { id: 'bea', data: { name: 'Bea' } },
  created_at: '2026-01-01T00:00:00',
  data: { level: 1, id: 'p9', user: { id: 'ann' } },
};
const team = { id: 'dana', data: { name: 'Dana', permissions: { canBeReported: false } } };

const pins = { canPinPosts: true, canPinLiveChats: true };
const about = ['Report post', 'Hide posts from @Bea', 'Block @Bea', 'Find support for @Bea'];
const labels = (request: MenuOptionsRequest, isSheet?: boolean) =>
  menuEntries(request, isSheet).map(({ label }) => label);

beforeEach(() => {
  jest.clearAllMocks();
  Object.assign(mockMember, {
    oauthId: 'ann',
    permissions: {},
    blockedUserIds: [],
    blockedByUserIds: [],
  });
});

test.each([
  ['another member’s post', {}, post(), about],
  ['an own post', {}, post({}, 'ann'), ['Edit post', 'Delete post']],
  ['one whose author forbids reports', {}, post({ permissions: { canBeReported: false } }), about],
  ['one by the team', pins, post({ actor: team }), ['Pin', 'Start live chat']],
  ['a comment by the team', {}, { ...comment, user: team }, []],
  [
    'one whose author is switched off',
    pins,
    post({ actor: { id: 'bea', data: { name: 'Bea', disabled: true } } }),
    [],
  ],
  [
    'one by somebody who is gone',
    pins,
    post({ actor: { id: 'x', error: 'ReferenceNotFound' } }),
    [],
  ],
  [
    'for who deletes others’ posts',
    { canDeleteOthersPosts: true },
    post({ actor: undefined }),
    ['Delete post'],
  ],
  ['for who may pin', pins, post(), [...about, 'Pin', 'Start live chat']],
  ['when that right is only set, not true', { canPinPosts: 1 }, post(), about],
  ['a pinned post', pins, post({ is_pinned: true }), [...about, 'Un-Pin']],
  [
    'a live one, for who may pin only posts',
    { canPinPosts: true },
    post({ is_pinned_live: true }),
    [...about, 'Pin'],
  ],
  ['for who promotes', { canTagActivities: true }, post(), [...about, 'Promote']],
  [
    'a promoted post',
    { canTagActivities: true },
    post({ tagged_for_email_digest: true }),
    [...about, 'Un-Promote'],
  ],
  ['a comment is never pinned or promoted', { ...pins, canTagActivities: true }, comment, about],
])('%s', (_case, permissions, activityOrReaction, expected) => {
  mockMember.permissions = permissions;
  expect(labels({ activityOrReaction, ...everything })).toEqual(expected);
});

test.each(['blockedUserIds', 'blockedByUserIds'])('nothing about somebody in %s', (list) => {
  Object.assign(mockMember, { [list]: ['bea'], permissions: pins });
  expect(labels({ activityOrReaction: post(), ...everything })).toEqual([]);
});

test('a screen offers only what it can do, and a sheet nothing about the author', () => {
  mockMember.permissions = { ...pins, canTagActivities: true, canDeleteOthersPosts: true };
  const promoted = post({ tagged_for_email_digest: true });
  expect(labels({ activityOrReaction: promoted })).toEqual(['Delete post']);
  expect(labels({ activityOrReaction: post({}, 'ann'), ...everything }, true)).toEqual([
    'Edit',
    'Delete',
    'Pin',
    'Start live chat',
    'Promote',
  ]);
});

const choose = (request: MenuOptionsRequest, label: string) =>
  menuEntries(request)
    .find((entry) => entry.label === label)
    ?.action();
const settled = () => new Promise((resolve) => setTimeout(resolve, 0));

test('deleting asks first, and never touches a pinned post', async () => {
  const confirm = jest.spyOn(QVAlerts, 'showDestructiveAlertWithCancel').mockReturnValue(true);
  const alert = jest.spyOn(QVAlerts, 'showAlert').mockResolvedValue(true);
  const own = post({}, 'ann');
  choose({ activityOrReaction: { ...own, is_pinned: true }, ...everything }, 'Delete post');
  expect(alert.mock.lastCall?.[0]).toBe('Who you calling Pinhead?');
  expect(confirm).not.toHaveBeenCalled();

  choose({ activityOrReaction: own, ...everything }, 'Delete post');
  expect(mockActions.deleteStreamActivity).not.toHaveBeenCalled();
  confirm.mock.lastCall?.[3]?.();
  await settled();
  expect(mockActions.deleteStreamActivity).toHaveBeenCalledWith('ann', 'p1');
  expect(everything.onDeleteActivity).toHaveBeenCalledWith(own);

  // What a comment's author wrote into it says neither whose it is nor which one.
  mockMember.permissions = { canDeleteOthersPosts: true };
  mockActions.deleteStreamReaction.mockRejectedValueOnce(new Error('Too late'));
  choose({ activityOrReaction: comment, ...everything }, 'Delete post');
  confirm.mock.lastCall?.[3]?.();
  await settled();
  expect(mockActions.deleteStreamReaction).toHaveBeenCalledWith('c1');
  expect(everything.onDeleteComment).not.toHaveBeenCalled();
  expect(alert).toHaveBeenLastCalledWith('Something went wrong', 'Too late');

  const toast = jest.spyOn(QVAlerts, 'showToast').mockReturnValue(undefined);
  const gone = Object.assign(new Error('No such comment'), { status: 404 });
  mockActions.deleteStreamReaction.mockRejectedValueOnce(gone); // on another device meanwhile
  choose({ activityOrReaction: comment, ...everything }, 'Delete post');
  confirm.mock.lastCall?.[3]?.();
  await settled();
  expect(toast).toHaveBeenLastCalledWith('This post is no longer there.');
  expect(isGone('c1')).toBe(true);

  jest.clearAllMocks();
  mockActions.deleteStreamReaction
    .mockRejectedValueOnce(new Error('Network Error')) // the answer was lost
    .mockRejectedValueOnce(gone);
  const other = { ...comment, id: 'c2' };
  choose({ activityOrReaction: other, ...everything }, 'Delete post');
  confirm.mock.lastCall?.[3]?.();
  await settled();
  expect(everything.onDeleteComment).toHaveBeenCalledTimes(1);
  expect(isGone('c2')).toBe(true);
  expect(toast).not.toHaveBeenCalled();
  expect(alert).not.toHaveBeenCalled();
});

test('the screen hears of a pin once the service has it', async () => {
  mockMember.permissions = pins;
  choose({ activityOrReaction: post(), ...everything }, 'Start live chat');
  expect(mockActions.pinActivity).toHaveBeenCalledWith('tea', 'p1', true);
  expect(everything.onPinLiveActivity).not.toHaveBeenCalled();
  await settled();
  expect(everything.onPinLiveActivity).toHaveBeenCalledWith(post());
  expect(everything.onPinActivity).not.toHaveBeenCalled();
});
