/*
 * Covers the group list, the marks for new posts and the paged member lists. Most tests dispatch
 * actions to a freshly started app and read the `community` and `user` slices back. The checks for
 * new posts call their helper directly with a replaced feed service, so that authors and times are
 * exact. Only tests that fetch from the back end sign in.
 */
import { deviceStore } from '@/platform/stores/deviceStore';
import { startTestApp, type TestApp } from '../testApp';
import { checkForNewGroupPosts, legacyChatGroups } from './groupUtils';
import type { GroupRecord } from './types';

let app: TestApp;
beforeEach(async () => {
  jest.spyOn(console, 'warn').mockImplementation(() => undefined);
  jest.spyOn(console, 'error').mockImplementation(() => undefined);
  await deviceStore.clear();
  app = await startTestApp();
});
afterEach(() => app.stop());

/**
 * `hasNew` and `lastViewed` are absent unless passed in, which lets the tests reach the fallbacks
 * in `setGroups`.
 */
const group = (id: string, fields: Partial<GroupRecord> = {}): GroupRecord => ({
  id,
  code: id,
  name: id,
  pinnedActivityId: null,
  pinnedLiveActivityId: null,
  ...fields,
});
const groups = () => app.store.getState().community.groups;

test('stores groups in display order, with the known times of the last visits', async () => {
  await app.signIn();
  const fetched = await app.actions.fetchGroups();
  await app.actions.setGroups(fetched);
  const order = groups().map(({ displayOrder = 0 }) => displayOrder);
  // A list with fewer than two groups would pass the order check below without proving anything.
  expect(order.length).toBeGreaterThan(1);
  expect(order).toEqual(order.toSorted((a, b) => a - b));

  // "visited" gets two known times: 5 from the member's activities and 9 from the stored group.
  // The activity wins, although it is the earlier one.
  app.store.dispatch({
    type: 'SET_USER_CHAT_GROUP_ACTIVITIES',
    data: [{ chatGroupId: 'visited', lastViewed: 5 }],
  });
  const storedGroups = [
    group('visited', { lastViewed: 9 }),
    group('known', { lastViewed: 7, hasNew: true }),
  ];
  app.store.dispatch({ type: 'SET_GROUPS', data: storedGroups });
  // "known" has no activity, so it keeps the stored 7 and its mark. "checked" is new to the store
  // and gets the current time.
  await app.actions.setGroups([
    group('visited'),
    group('known'),
    group('checked', { hasNew: true }),
  ]);
  expect(groups()).toMatchObject([
    { id: 'visited', lastViewed: 5 },
    { id: 'known', lastViewed: 7, hasNew: true },
    { id: 'checked', lastViewed: expect.any(Number), hasNew: true },
  ]);
});

test('keeps the stored groups if there is no new list, and updates single groups', async () => {
  app.store.dispatch({ type: 'SET_GROUPS', data: [group('a')] });
  await app.actions.setGroups(undefined);
  // An unknown group must not leave a visit in the activities either, hence the check of the
  // `user` slice below.
  await app.actions.updateGroupLastViewed('unknown');
  expect(groups()).toEqual([group('a')]);
  expect(app.store.getState().user.chatGroupActivities).toEqual([]);

  await app.actions.setGroupHasNewPosts('a');
  expect(groups()[0]?.hasNew).toBe(true);
  await app.actions.updateGroupLastViewed('a');
  // The time comes from the clock, so it is read back. The group and the activity must hold the
  // same value.
  const { lastViewed } = groups()[0] ?? {};
  expect(groups()).toEqual([group('a', { hasNew: false, lastViewed })]);
  expect(app.store.getState().user.chatGroupActivities).toEqual([{ chatGroupId: 'a', lastViewed }]);
});

// The back end sends one post ID plus a type, and the type decides which of the two fields
// receives it. Without a type both stay null, even though an ID is present.
test.each([
  ['regular', 'post', null],
  ['live', null, 'post'],
  [null, null, null],
] as const)('converts a pin of the type %s', (pinType, pinnedActivityId, pinnedLiveActivityId) => {
  const forum = { _id: 'a', code: 'a', title: 'A', pinnedActivityId: 'post', pinType };
  expect(legacyChatGroups([forum])).toMatchObject([{ pinnedActivityId, pinnedLiveActivityId }]);
});

describe('checkForNewGroupPosts', () => {
  // Months count from 0, so this is noon UTC on 1 January 2026. The post times below have no zone
  // suffix, and the expected results depend on their being read as UTC.
  const visit = Date.UTC(2026, 0, 1, 12);
  const member = () => ({
    ...app.store.getState().user,
    id: 'ann',
    streamToken: 'token',
    blockedUserIds: ['blocked'],
  });
  const checkGroups = async (
    posts: Record<string, [actor: string, time: string]>,
    isWelcome = false,
  ) => {
    app.overrideService('feeds', {
      fetchNewestPost: async (_member, id) => {
        // A group without an entry has no newest post, and the author "offline" stands for a
        // failed request.
        const [actor = '', time = ''] = posts[id] ?? [];
        if (actor === 'offline') throw new Error(actor);
        return actor ? { actor: { id: actor }, time } : undefined;
      },
    });
    // "c" starts out marked, so a result of false shows that a check cleared the mark, and true
    // that it was left alone.
    const candidates = ['a', 'b', 'c'].map((id) =>
      group(id, { lastViewed: visit, hasNew: id === 'c' }),
    );
    const checked = await checkForNewGroupPosts(member(), candidates, isWelcome);
    return checked.map(({ hasNew }) => hasNew);
  };

  test('marks groups with a later post by another member who is not blocked', async () => {
    const later = '2026-01-01T12:00:00.001';
    // One millisecond after the visit counts as new, the exact time of the visit doesn't. "c" has
    // no post and keeps its mark.
    expect(await checkGroups({ a: ['ben', later], b: ['ben', '2026-01-01T12:00:00.000'] })).toEqual(
      [true, false, true],
    );
    expect(
      await checkGroups({ a: ['ann', later], b: ['blocked', later], c: ['ben', '2025-12-31'] }),
    ).toEqual([false, false, false]);
  });

  test('keeps the results so far when a request fails', async () => {
    const later = '2026-01-02T00:00:00';
    // The older post would clear the mark of "c", as in the test above. Its mark stays because the
    // request for "b" failed, while the result for "a" is kept.
    expect(
      await checkGroups({ a: ['ben', later], b: ['offline', ''], c: ['ben', '2025-01-01'] }),
    ).toEqual([true, false, true]);
  });

  test('marks the first group for a new member', async () => {
    expect(await checkGroups({}, true)).toEqual([true, false, true]);
  });
});

test('appends pages to the member lists, and removes members from them', async () => {
  await app.signIn();
  const { auth } = app.store.getState().user;
  const first = await app.actions.fetchCommunityUsers('', '', auth);
  await app.actions.fetchCommunityUsers('', first?.pageToken ?? '', auth);
  const { users, count } = app.store.getState().community.communityUsers;
  // Two pages make 40 members, or fewer if the total is smaller: with a count of 25, the list
  // holds 25.
  expect(users).toHaveLength(Math.min(40, count));
  // Equal sizes prove that the second page doesn't repeat members of the first.
  expect(new Set(users.map(({ oauthId }) => oauthId)).size).toBe(users.length);

  const removedId = users[0]?.oauthId ?? '';
  await app.actions.removeUserFromMemberLists(removedId);
  const remaining = app.store.getState().community.communityUsers;
  expect(remaining.users).toEqual(users.slice(1));
  expect(remaining.count).toBe(count);
});
