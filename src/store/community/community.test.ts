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

const group = (id: string, fields: Partial<GroupRecord> = {}): GroupRecord => ({
  id,
  code: id,
  name: id,
  pinnedActivityId: null,
  pinnedLiveActivityId: null,
  ...fields,
});
const groups = () => app.store.getState().community.groups;

test('groups are stored in their order, with what is known of the last visits', async () => {
  await app.signIn();
  const fetched = await app.actions.fetchGroups();
  await app.actions.setGroups(fetched);
  const order = groups().map(({ displayOrder = 0 }) => displayOrder);
  expect(order.length).toBeGreaterThan(1);
  expect(order).toEqual(order.toSorted((a, b) => a - b));

  app.store.dispatch({
    type: 'SET_USER_CHAT_GROUP_ACTIVITIES',
    data: [{ chatGroupId: 'visited', lastViewed: 5 }],
  });
  const known = [
    group('visited', { lastViewed: 9 }),
    group('known', { lastViewed: 7, hasNew: true }),
  ];
  app.store.dispatch({ type: 'SET_GROUPS', data: known });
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

test('no list leaves the stored one', async () => {
  app.store.dispatch({ type: 'SET_GROUPS', data: [group('a')] });
  await app.actions.setGroups(undefined);
  await app.actions.updateGroupLastViewed('unknown');
  expect(groups()).toEqual([group('a')]);
  expect(app.store.getState().user.chatGroupActivities).toEqual([]);

  await app.actions.setGroupHasNewPosts('a');
  expect(groups()[0]?.hasNew).toBe(true);
  await app.actions.updateGroupLastViewed('a');
  const { lastViewed } = groups()[0] ?? {};
  expect(groups()).toEqual([group('a', { hasNew: false, lastViewed })]);
  expect(app.store.getState().user.chatGroupActivities).toEqual([{ chatGroupId: 'a', lastViewed }]);
});

test.each([
  ['regular', 'post', null],
  ['live', null, 'post'],
  [null, null, null],
] as const)('a pin of the type %s', (pinType, pinnedActivityId, pinnedLiveActivityId) => {
  const forum = { _id: 'a', code: 'a', title: 'A', pinnedActivityId: 'post', pinType };
  expect(legacyChatGroups([forum])).toMatchObject([{ pinnedActivityId, pinnedLiveActivityId }]);
});

describe('what is new in a group', () => {
  const visit = Date.UTC(2026, 0, 1, 12);
  const member = () => ({
    ...app.store.getState().user,
    id: 'ann',
    streamToken: 'token',
    blockedUserIds: ['blocked'],
  });
  const check = async (posts: Record<string, [actor: string, time: string]>, isWelcome = false) => {
    app.connect('feeds', {
      newestPost: async (_member, id) => {
        const [actor = '', time = ''] = posts[id] ?? [];
        if (actor === 'offline') throw new Error(actor);
        return actor ? { actor: { id: actor }, time } : undefined;
      },
    });
    const listed = ['a', 'b', 'c'].map((id) =>
      group(id, { lastViewed: visit, hasNew: id === 'c' }),
    );
    const checked = await checkForNewGroupPosts(member(), listed, isWelcome);
    return checked.map(({ hasNew }) => hasNew);
  };

  test('is a later post by somebody else whom the member reads', async () => {
    const later = '2026-01-01T12:00:00.001';
    expect(await check({ a: ['ben', later], b: ['ben', '2026-01-01T12:00:00.000'] })).toEqual([
      true,
      false,
      true,
    ]);
    expect(
      await check({ a: ['ann', later], b: ['blocked', later], c: ['ben', '2025-12-31'] }),
    ).toEqual([false, false, false]);
  });

  test('stays as far as it was found out when a read fails', async () => {
    const later = '2026-01-02T00:00:00';
    expect(
      await check({ a: ['ben', later], b: ['offline', ''], c: ['ben', '2025-01-01'] }),
    ).toEqual([true, false, true]);
  });

  test('includes the first group for somebody who has just joined', async () => {
    expect(await check({}, true)).toEqual([true, false, true]);
  });
});

test('member lists grow by pages, and a member leaves both', async () => {
  await app.signIn();
  const { auth } = app.store.getState().user;
  const first = await app.actions.fetchCommunityUsers('', '', auth);
  await app.actions.fetchCommunityUsers('', first?.pageToken ?? '', auth);
  const { users, count } = app.store.getState().community.communityUsers;
  expect(users).toHaveLength(Math.min(40, count));
  expect(new Set(users.map(({ oauthId }) => oauthId)).size).toBe(users.length);

  const gone = users[0]?.oauthId ?? '';
  await app.actions.removeUserFromMemberLists(gone);
  const rest = app.store.getState().community.communityUsers;
  expect(rest.users).toEqual(users.slice(1));
  expect(rest.count).toBe(count);
});
