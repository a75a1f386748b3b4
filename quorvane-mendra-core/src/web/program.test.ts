import { startSandbox } from '../../../sandbox/server';
import { setPlatform, type Platform, type TokenData } from '../platform';
import {
  appReducer,
  chatGroupReducer,
  feedReducer,
  initRealtimeReactionsListener,
  loadGroupFeed,
  loadRegisteredThread,
  loginReducer,
  loginUser,
  logout,
  notificationReducer,
  packageStore,
  postStreamThread,
  resetListeners,
  threadReducer,
  userReducer,
  type FeedThread,
} from '.';

let services: Awaited<ReturnType<typeof startSandbox>>;

/** A page of the web front end, as far as the package needs one. */
function openPage() {
  const kept: Record<string, unknown> = { core: {}, groups: { chatGroups: [] } };
  const keep =
    (name: string) =>
    async (value: unknown): Promise<void> => {
      kept[name] = value;
    };
  const platform: Partial<Platform> = {
    getConfig: async () => ({
      appName: 'vdr',
      corvelleCoreUrl: `${services.url}/core`,
      corvelleAdminUrl: `${services.url}/admin`,
      streamConfig: {
        apiKey: 'key',
        appId: '1',
        analyticsToken: '',
        apiUrl: `${services.url}/feeds/api/`,
        realtimeUrl: `${services.url}/faye`,
      },
    }),
    getFetch: async () => (address, options) => fetch(address, options),
    getPlatformOrigin: () => 'WEB',
    getAsUser: () => '',
    getAppVersion: () => '1',
    getCoreTokenData: async () => kept.core as TokenData,
    setCoreTokenData: keep('core'),
    getAdminTokenData: async () => ({}),
    getStreamToken: async () => kept.stream as string,
    setStreamToken: keep('stream'),
    setSendbirdToken: keep('chat'),
    getUserData: async () => kept.user as object | undefined,
    setUserData: keep('user'),
    getChatGroupData: async () => kept.groups as { chatGroups: [] },
    setChatGroupData: keep('groups'),
    setMixpanelPeopleProperties: async () => {},
    captureError: async () => {},
    showErrorMessage: async () => {},
  };
  setPlatform(platform as Platform);
  return kept;
}

const signIn = async (emailAddress: string) => {
  const loginRequest = { oauthProvider: 'quorvane', emailAddress, password: 'Demo#12345' };
  packageStore.dispatch(await loginUser(loginRequest));
};
const state = () => packageStore.getCurrentState();

beforeAll(async () => {
  services = await startSandbox();
  const { members } = services.sandbox.world;
  for (const member of Object.values(members)) member.proxyLogin = true;
  for (const reducer of [
    appReducer,
    chatGroupReducer,
    feedReducer,
    loginReducer,
    notificationReducer,
    threadReducer,
    userReducer,
  ])
    packageStore.addReducer(reducer);
});
afterAll(async () => {
  await resetListeners();
  await services.stop();
});

test('a member signs in, reads a group and a thread, answers, and another member hears of it', async () => {
  const kept = openPage();
  await signIn('ann@example.com');
  const { userId } = state().userState;
  expect(state().globalState.loggedIn).toBe(true);

  const page = await loadGroupFeed('kitchen-table', 0, 10);
  if (page) packageStore.dispatch(page);
  const post = state().feedState.groupFeeds['kitchen-table']?.items[0] as FeedThread;
  const opened = await loadRegisteredThread(post.id);
  if (opened) packageStore.dispatch(opened);

  const heard = new Promise((resolve) => {
    void initRealtimeReactionsListener('somebody-else', undefined, resolve, () => {});
  });
  await new Promise((resolve) => setTimeout(resolve, 500)); // the subscription is up
  const said = await postStreamThread(
    'Me too',
    undefined,
    [],
    post.id,
    'kitchen-table',
    'The kitchen table',
    { targetId: post.id, targetUserId: post.userId },
    1,
  );
  if (said) packageStore.dispatch(said);
  expect(state().threadState.threads[post.id]?.comments?.[0]).toMatchObject({ content: 'Me too' });
  expect(await heard).toMatchObject([{ content: 'Me too', userId, threadId: post.id }]);

  // The next member on the same page finds nothing of her.
  const left = await logout();
  if (left) packageStore.dispatch(left);
  expect(state()).toMatchObject({
    globalState: { loggedIn: false },
    userState: { userAccount: {}, userProfile: {} },
    threadState: { threads: {} },
    feedState: { items: [], groupFeeds: {} },
    notificationState: { notifications: [] },
  });
  expect(state().chatGroupState.chatGroups).not.toHaveLength(0); // those that visitors see
  expect(kept).toMatchObject({ core: {}, stream: '', chat: '' });
  await signIn('demo@example.com');
  expect(state().userState.userId).toBe('demo');
});

test('after a session that ran out the groups are those of whoever signs in next', async () => {
  const kept = openPage();
  kept.user = { userId: 'ann' };
  kept.groups = { chatGroups: [{ _id: 'kitchen-table', lastViewed: 1, hasNew: true }] };
  Object.assign(services.sandbox.world.members.demo!, { groupVisits: {} });
  await signIn('demo@example.com');
  const kitchen = state().chatGroupState.chatGroups.find(({ _id }) => _id === 'kitchen-table');
  expect(kitchen).toMatchObject({ hasNew: false, lastViewed: expect.any(Number) });
  expect(kitchen).not.toMatchObject({ lastViewed: 1 });
});
