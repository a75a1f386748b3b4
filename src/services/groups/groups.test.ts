/*
 * Exercises the refresh of the groups, their "new" marks and the links that lead to them, against
 * a test app with a real store and a mocked navigation. Most tests replace `fetchNewestPost` to
 * decide which group has a newer post, wait for `done`, and then read the marks from the store.
 * One signed-in app serves the whole run, so marks, visits and the current thread carry over from
 * test to test. That is why several tests end by opening the group that they marked.
 */
import { deviceStore } from '@/platform/stores/deviceStore';
import { QVAlerts } from '@/platform/dialogs/QVAlerts';
import type { AppEvent } from '@/platform/eventBus';
import { followLink } from '@/services/links/followLink';
import { setAppStore } from '@/services/session/appStore';
import { startTestApp, type TestApp } from '@/store/testApp';
import { updateNewPostMarks, refreshGroups, setFirstGroupNew } from './refreshGroups';

/**
 * Jest moves `jest.mock` above the imports, and its factory may refer to outer variables like
 * these because their names start with "mock". They are read when the mocked functions run, not
 * when the factory does.
 */
const mockOpened: unknown[] = [];
let mockPage = 'HomeFeedStack';
jest.mock('@/services/navigation/goTo', () => ({
  goTo: (name: string) => {
    mockOpened.push(name);
    mockPage = name;
  },
  // Records a pair of name and parameters, where `goTo` records a bare name. `toParams` runs after
  // the wait, so it sees the groups that the refresh has stored.
  pushWhenReady: async (ready: Promise<unknown>, name: string, toParams: () => object) => {
    await ready;
    mockOpened.push([name, toParams()]);
  },
  isScreenOpen: () => false,
  navigationRef: { getCurrentRoute: () => ({ name: mockPage }) },
  clearPendingNavigation: () => {},
}));

let app: TestApp;
beforeAll(async () => {
  for (const level of ['debug', 'log', 'warn', 'error'] as const)
    jest.spyOn(console, level).mockImplementation();
  // Clears what is kept on the device before the app starts, so that nothing stored earlier
  // affects the run.
  await deviceStore.clear();
  app = await startTestApp();
  // The modules under test reach the store through `appStore()`, so it has to be this app's store.
  setAppStore(app.store);
  await app.signIn();
  await app.actions.setUserProfile({ isLoggedIn: true, streamToken: 'token' });
});
afterAll(() => app.stop());
// Resets the mocked navigation only. The store keeps its state between tests.
beforeEach(() => {
  mockPage = 'HomeFeedStack';
  mockOpened.length = 0;
});

const groups = () => app.store.getState().community.groups;
const newGroups = () => groups().flatMap(({ id, hasNew }) => (hasNew ? [id] : []));

test('marks a group with posts since the last visit as new, until the member opens it', async () => {
  const visited = 'kitchen-table';
  const start = Date.now();
  await app.actions.setMyForumActivities([{ chatGroupId: visited, lastViewed: start }]);
  // One millisecond after the visit is enough to count as newer. `slice` cuts the final Z from the
  // ISO time.
  const post = { actor: { id: 'kit' }, time: new Date(start + 1).toISOString().slice(0, -1) };
  app.overrideService('feeds', {
    fetchNewestPost: async (_member, id) => (id === visited ? post : undefined),
  });
  await refreshGroups().done;
  expect(newGroups()).toEqual([visited]);
  expect(app.store.getState().util.showGroupsBadge).toBe(true);

  await app.actions.updateGroupLastViewed(visited);
  expect(app.store.getState().util.showGroupsBadge).toBe(false);
  // The second round starts from the groups that the first one stored, so it would reveal a mark
  // that comes back later.
  for (let refresh = 0; refresh < 2; refresh++) {
    await refreshGroups().done;
    expect(newGroups()).toEqual([]);
    expect(app.store.getState().util.showGroupsBadge).toBe(false);
  }
});

test('keeps the mark of a group that the member has never opened', async () => {
  const id = groups()[0]?.id ?? '';
  // The visit is removed from the sandbox as well as the store, because a refresh also fetches the
  // profile and could bring it back.
  delete app.sandbox.world.members.demo?.groupVisits[id];
  app.store.dispatch({ type: 'SET_USER_CHAT_GROUP_ACTIVITIES', data: [] });
  const time = new Date(Date.now() + 1).toISOString().slice(0, -1);
  app.overrideService('feeds', {
    fetchNewestPost: async (_member, groupId) =>
      groupId === id ? { actor: { id: 'kit' }, time } : undefined,
  });
  for (let refresh = 0; refresh < 2; refresh++) {
    await refreshGroups().done;
    expect(newGroups()).toEqual([id]);
  }
  // Opens the group so that its mark doesn't reach the next test.
  await app.actions.updateGroupLastViewed(id);
});

test('marks new groups even if the visits are loaded after the groups', async () => {
  const id = groups()[0]?.id ?? '';
  const { store } = app;
  const visits = store.getState().user.chatGroupActivities;
  store.dispatch({ type: 'SET_USER_CHAT_GROUP_ACTIVITIES', data: [] });
  store.dispatch({ type: 'SET_GROUPS', data: [] });
  await app.actions.setGroups(await app.actions.fetchGroups());
  const visit = { chatGroupId: id, lastViewed: Date.now() - 60_000 };
  store.dispatch({ type: 'SET_USER_CHAT_GROUP_ACTIVITIES', data: [visit] });
  // The post is almost a minute older than the loading of the groups. It counts as new only if it
  // is compared with the visit, which arrived after them.
  const time = new Date(visit.lastViewed + 1).toISOString().slice(0, -1);
  app.overrideService('feeds', {
    fetchNewestPost: async (_member, group) =>
      group === id ? { actor: { id: 'kit' }, time } : undefined,
  });
  // Called directly, because `refreshGroups` would load the profile and the groups again and undo
  // the order set up above.
  await updateNewPostMarks();
  expect(newGroups()).toEqual([id]);
  await app.actions.updateGroupLastViewed(id);
  store.dispatch({ type: 'SET_USER_CHAT_GROUP_ACTIVITIES', data: visits });
});

test('does not mark a group that is opened while its newest post is loading', async () => {
  const visited = 'kitchen-table';
  const lastViewed = groups().find(({ id }) => id === visited)?.lastViewed ?? 0;
  const time = new Date(lastViewed + 1).toISOString().slice(0, -1);
  // The visit takes place inside the fetch. With a last visit at 1000, the post is from 1001 and
  // the new visit from, say, 1006: the check still compares with 1000 and finds the post new, so
  // `updateNewPostMarks` has to notice the later visit and keep the stored mark.
  app.overrideService('feeds', {
    fetchNewestPost: async (_member, id) => {
      if (id !== visited) return undefined;
      await app.actions.updateGroupLastViewed(visited);
      return { actor: { id: 'kit' }, time };
    },
  });
  await new Promise((resolve) => setTimeout(resolve, 5)); // so that the visit is later than the post
  await refreshGroups().done;
  expect(newGroups()).toEqual([]);
});

test('keeps a mark that is set while the groups are being checked', async () => {
  const [first] = groups();
  // The first group's own post is too old to mark it. The mark is set during the fetch for another
  // group, so the test needs at least two groups. The check's result has no mark, and the stored
  // one must win.
  app.overrideService('feeds', {
    fetchNewestPost: async (_member, id) => {
      if (id === first?.id) return { actor: { id: 'kit' }, time: '2020-01-01T00:00:00' };
      await app.actions.setGroupHasNewPosts(first?.id ?? '');
      return undefined;
    },
  });
  await refreshGroups().done;
  expect(newGroups()).toEqual([first?.id]);
  await app.actions.updateGroupLastViewed(first?.id ?? '');
});

test('marks the first group as new for new members, until they open it', async () => {
  // Without any posts, a mark can come only from the rule for new members.
  app.overrideService('feeds', { fetchNewestPost: async () => undefined });
  await app.actions.setIsFirstTimeRegisteredUser(true);
  // The first round runs `markFirstGroup`, which clears `isFirstTimeRegisteredUser`. The second
  // goes through `updateNewPostMarks`, where `isFirstGroupNew` has to keep the mark.
  for (let refresh = 0; refresh < 2; refresh++) {
    await refreshGroups().done;
    expect(newGroups()).toEqual([groups()[0]?.id]);
    expect(app.store.getState().util).toMatchObject({
      isFirstTimeRegisteredUser: false,
      showGroupsBadge: true,
    });
  }
  await app.actions.updateGroupLastViewed(groups()[0]?.id ?? '');
  // This flag is a variable of the module rather than part of the store. While it is true, it is
  // passed to each check for new posts.
  setFirstGroupNew(false);
  await refreshGroups().done;
  expect(newGroups()).toEqual([]);
});

test('keeps the groups when a refresh fails, and shows a single alert', async () => {
  const alert = jest.spyOn(QVAlerts, 'showAlert').mockResolvedValue(true);
  const groupsBefore = groups();
  await app.mockResponseOnce('/core/native/getForums', { status: 500 });
  // Both calls return the same object, and the one below joins them, so the single failed response
  // leads to one alert. `done` still resolves, because the failure is caught.
  expect(refreshGroups()).toBe(refreshGroups());
  await refreshGroups().done;
  expect(groups()).toEqual(groupsBefore);
  expect(alert.mock.calls).toEqual([
    ['There was a problem loading your forums.', expect.anything()],
  ]);
});

/**
 * Only the level differs in effect: 2 opens the thread, 1 doesn't.
 */
const reply = { id: 'r', reaction: { id: 'c2', data: { level: 2 } } };
const comment = { id: 'r', reaction: { id: 'c1', data: { level: 1 } } };
const createPushEvent = (payload: object) => ({ link: 'groupChatChannel', payload });

// Undefined means that just the tab opens. An object lists the parameters besides `group` and
// `feedForceRefresh`; `toEqual` ignores undefined properties, so `{}` is enough for a plain link.
// The slash in `a/b` belongs to the query and must not produce a post id.
test.each<[AppEvent, object | undefined]>([
  [{ link: 'groups' }, undefined],
  [{ link: 'groups/kitchen-table' }, {}],
  [{ link: 'groups/kitchen-table?utm_source=newsletter&utm_content=a/b' }, {}],
  [
    { link: 'groups/kitchen-table/p1/thread/email-digest' },
    { deeplinkActivityId: 'p1', openThread: 'thread', previousScreen: 'Email Digest' },
  ],
  [
    { link: 'groups/kitchen-table/p1//email-digest', from: 'Announcement' },
    { deeplinkActivityId: 'p1', previousScreen: 'Announcement' },
  ],
  [createPushEvent({}), undefined],
  [
    createPushEvent({ feedId: 'kitchen-table', activityId: 'p1', activity: reply }),
    { deeplinkActivityId: 'p1', openThread: true, previousScreen: 'Push', activity: reply },
  ],
  [
    createPushEvent({ feedId: 'kitchen-table', activityId: 'p1', activity: comment }),
    { deeplinkActivityId: 'p1', previousScreen: 'Push', activity: comment },
  ],
])('%j opens the groups tab and the linked group', async (event, params) => {
  followLink(event);
  // Joins a refresh that is already running, or starts one, so that the group's page has been
  // pushed before the comparison.
  const { done } = refreshGroups();
  await done;
  const group = groups().find(({ id }) => id === 'kitchen-table');
  expect(mockOpened).toEqual([
    'GroupsStack',
    ...(params ? [['GroupFeedContainer', { ...params, feedForceRefresh: true, group }]] : []),
  ]);
});

// The thread's id equals the push's `activityId`, so not even the tab opens. The thread stays set
// in the store, and a later test with a push about `p1` would be ignored too.
test('ignores a push about the open thread', async () => {
  await app.actions.setCurrentThread({ id: 'p1' });
  followLink(createPushEvent({ feedId: 'kitchen-table', activityId: 'p1' }));
  expect(mockOpened).toEqual([]);
});
