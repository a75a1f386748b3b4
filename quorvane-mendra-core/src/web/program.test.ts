/*
 * Plays visits to a web page against a local sandbox: signing in, reading, writing, registering
 * and logging out. The tests call the package as a page would, dispatch the actions it returns
 * through run, and compare the store, the kept values and the sandbox's own records. Server and
 * store are shared by all tests; openPage and a LOGOUT give each test a new page. Realtime tests
 * subscribe first, pause, and only then cause the event.
 */
import { WebSocket } from 'ws';
import { startSandbox } from '../../../sandbox/server';
import {
  addCommentToGroupPost,
  checkUserCredentials,
  editGroupMessageInStream,
  editMyUserAccountAction,
  editMyUserProfileAction,
  getSaveRegistrationDataAction,
  hideUserPostsAction,
  initAppAction,
  initRealtimeEditPost,
  initRealtimeNotificationsListener,
  initRealtimeReactionsListener,
  loadChatGroups,
  loadFeatureFlags,
  loadFeed,
  loadGroupFeed,
  loadNotificationCount,
  loadRegisteredThread,
  loadThreadSecondLevelComments,
  loadUnregisteredThread,
  loadUnregisteredThreadComments,
  loadUserTestimonials,
  loginUser,
  logout,
  packageReducers,
  packageStore,
  postStreamThread,
  registerUserAction,
  saveThreadDraft,
  sendAppDownloadSms,
  sendGroupMessageToStream,
  sendPhonePasscode,
  setPlatform,
  subscribeToUnregisteredEmailList,
  trackStreamEngagement,
  trackStreamImpressions,
  updateMyUserProfilePhotoAction,
  verifyPhonePasscodeAction,
  verifyPhonePasscodeAndLoginAction,
  type FeedPageItem,
  type FeedThread,
  type PackageAction,
  type Platform,
  type TokenData,
} from '.';

/**
 * Jest moves jest.mock above the imports, and its factory may use an outside variable only if the
 * name starts with mock. Reports pile up over the whole run, so the one exact comparison needs
 * that no earlier test has tracked something.
 */
const mockReports: unknown[] = [];
jest.mock('stream-analytics', () => ({
  default: class {
    /**
     * Set per client, which lets a report show whether the client still belonged to a member.
     */
    alias?: string;
    setUser = ({ alias }: { alias: string }) => void (this.alias = alias);
    trackImpression = async () => void mockReports.push(['seen', this.alias]);
    trackEngagement = async () => void mockReports.push(['engaged', this.alias]);
  },
}));

let services: Awaited<ReturnType<typeof startSandbox>>;
/**
 * Plays the part of the browser's storage. The platform's getters read it at the time of the call,
 * so a test can swap a value and the package sees it at once.
 */
let kept: Record<string, unknown>;
const showErrorMessage = jest.fn(async () => {});

/** A page of the web front end, as far as the package needs one. */
function openPage() {
  kept = { core: {}, groups: { chatGroups: [] } };
  // Creates one setter per key. As kept is looked up on each write, a late write goes to the page
  // that is open by then.
  const keep =
    (name: string) =>
    async (value: unknown): Promise<void> => {
      kept[name] = value;
    };
  // Lists just a part of Platform, which the cast at the end hides from the compiler. A function
  // that is left out is undefined at run time.
  const platform: Partial<Platform> = {
    // The address of the sandbox is known only after beforeAll, so it is read inside the function.
    // Replacing the first http turns http into ws, and https into wss.
    getConfig: async () => ({
      appName: 'vdr',
      corvelleCoreUrl: `${services.url}/core`,
      corvelleAdminUrl: `${services.url}/admin`,
      editNotificationsUrl: `${services.url.replace('http', 'ws')}/edited-posts`,
      welcomeGroupId: 'newly-diagnosed',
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
    showErrorMessage,
  };
  setPlatform(platform as Platform);
}

const state = () => packageStore.getCurrentState();
/**
 * Null and undefined mean that there is nothing to dispatch. Waiting for run to end guarantees
 * that the reducers have handled the action before the next line reads the state.
 */
const run = async (asked: Promise<PackageAction | null | undefined>) => {
  const action = await asked;
  if (action) packageStore.dispatch(action);
};
const as = (emailAddress: string) => ({
  oauthProvider: 'quorvane',
  emailAddress,
  password: 'Demo#12345',
});
const phone = ['1', '2125550142'] as const;

/** Ann is asked for a code. */
async function signInAnn(check = loginUser) {
  // Takes the sign-in function as a parameter, so that the first test can go through the same
  // steps with checkUserCredentials. The code has to be requested before it can be verified.
  const login = await check(as('ann@example.com'));
  expect(login.proxyLogin).toBe(false);
  await sendPhonePasscode(...phone, 'ann@example.com', 'vdr');
  await run(verifyPhonePasscodeAndLoginAction(...phone, '123456', 'ann@example.com'));
  packageStore.dispatch(login);
}
/**
 * The first entry is the group's ID, which also serves as the key in groupFeeds; the second is its
 * name.
 */
const kitchen = ['kitchen-table', 'The kitchen table'] as const;
const write = (text: string) => sendGroupMessageToStream(text, undefined, [], ...kitchen);
/**
 * Returns the first item of type activity that has comments. A missing list is treated as empty,
 * so a feed that failed to load is reported by the same error.
 */
function firstWithComments(items: readonly FeedPageItem[] = []): FeedThread {
  for (const item of items) if (item?.type === 'activity' && item.comments.length > 0) return item;
  throw new Error('Nobody has commented');
}
/**
 * Used for two opposite checks: a change of member has to clear this e-mail address, and a refused
 * registration has to leave it in place.
 */
const registration = getSaveRegistrationDataAction('google', 'a', 'US', 'a@b.com', true, 'token');
/**
 * Asks the sandbox which calls it received on a path, so a test can show that a request was not
 * made.
 */
const calls = async (path: string): Promise<unknown[]> => {
  const answer = await fetch(`${services.url}/control/calls?path=${path}`);
  return answer.json();
};
const send = (path: string, body: object) =>
  fetch(services.url + path, {
    method: 'POST',
    headers: { 'Content-Type': 'application/json' },
    body: JSON.stringify(body),
  });
/**
 * Sends the fault to the sandbox, which then gives the changed answer, so nothing inside the
 * package has to be mocked.
 */
const order = (fault: object) => send('/control/faults', fault);
/** The subscription is up. */
const soon = () => new Promise((resolve) => setTimeout(resolve, 500));

// Runs once per file, as adding the reducers again for each test would bring nothing new to the
// shared store. The package finds WebSocket in globalThis, as it would in a browser.
beforeAll(async () => {
  services = await startSandbox();
  for (const reducer of Object.values(packageReducers)) packageStore.addReducer(reducer);
  Object.assign(globalThis, { WebSocket });
});
// The mocks are cleared before the test and not after it, so calls made during the last logout do
// not count. The sandbox is not reset and keeps what earlier tests wrote.
beforeEach(() => {
  jest.clearAllMocks();
  for (const say of ['log', 'error', 'warn'] as const)
    jest.spyOn(console, say).mockImplementation(() => {});
  openPage();
  packageStore.dispatch({ type: 'LOGOUT' });
});
afterEach(async () => {
  await run(logout());
});
afterAll(() => services.stop());

test.each([
  ['loginUser', loginUser],
  ['checkUserCredentials', checkUserCredentials],
])('%s opens nothing before the code is checked', async (_, check) => {
  // Taken before the sign-in, because the sandbox's record may already hold calls of other tests.
  const before = await calls('/core/web/getMyChatGroups');
  await check(as('ann@example.com'));
  expect(kept).toMatchObject({ core: {}, user: { userId: 'ann' } });
  // The member's ID may be kept after the password check, but the stream token has to wait for the
  // code.
  expect(kept.stream).toBeFalsy();
  expect(await calls('/core/web/getMyChatGroups')).toEqual(before);

  await signInAnn(check);
  expect(state()).toMatchObject({ globalState: { loggedIn: true }, userState: { userId: 'ann' } });
  expect(state().chatGroupState.chatGroups[0]?.canUserPost).toBe(true);
});

test.each([false, null])('tokens are kept also when they come with %s', async (proxyLogin) => {
  const path = '/core/web/login';
  // The first login goes straight to the sandbox and has to come before the fault, which would
  // otherwise answer it. Its tokens then reach the package with proxyLogin replaced by false or
  // null, and are expected in storage in both cases.
  const given = await (await send(path, { loginRequest: as('demo@example.com') })).json();
  await order({ path, status: 200, body: { ...given, proxyLogin } });
  packageStore.dispatch(await loginUser(as('demo@example.com')));
  const { accessToken, streamToken: stream, sendbirdToken: chat } = given;
  expect(kept).toMatchObject({ core: { accessToken }, stream, chat });
  expect(state().chatGroupState.chatGroups[0]?.canUserPost).toBe(true);
});

test('a member reads a group and a thread, answers in it, and others hear of it', async () => {
  await signInAnn();
  await run(loadGroupFeed(kitchen[0], 0, 10));
  // Reads the group feed anew each time, since the post in it changes when the comment is added.
  const inGroup = () => firstWithComments(state().feedState.groupFeeds[kitchen[0]]?.items);
  const { id, userId } = inGroup();
  await run(loadRegisteredThread(id));
  const thread = () => state().threadState.threads[id];

  // The first notification resolves the promise. If none came, the await below would last until
  // Jest ends the test.
  const heard = new Promise((resolve) => {
    void initRealtimeReactionsListener('somebody-else', undefined, resolve, () => {});
  });
  await soon();
  // For an answer to the post, targetId is the thread's ID and the level is 1. For an answer to a
  // comment, targetId is the comment's ID, the level is 2 and the thread's ID goes into parentId.
  const say = (text: string, targetId: string, level: number, parentId?: string) =>
    run(
      postStreamThread(
        text,
        undefined,
        [],
        id,
        ...kitchen,
        { targetId, targetUserId: userId, parentId },
        level,
      ),
    );
  await say('Me too', id, 1);
  expect(await heard).toMatchObject([{ content: 'Me too', userId: 'ann', threadId: id }]);
  // New comments stand at the front, so own is the one just written and comment is one that was
  // there before.
  const [own, comment] = thread()?.comments ?? [];
  if (own) await run(addCommentToGroupPost(own, id, kitchen[0]));
  expect(inGroup()).toMatchObject({ id, comments: expect.arrayContaining([own]) });
  await say('You as well?', comment?.id ?? '', 2, id);
  // Arrays have to agree in length, so the reply must be missing from the first comment and be the
  // only one under the second. The slice leaves older comments out of the comparison.
  const answered = [
    { content: 'Me too', responses: [] },
    { id: comment?.id, responses: [{ content: 'You as well?', userId: 'ann' }] },
  ];
  expect(thread()?.comments?.slice(0, 2)).toMatchObject(answered);
  await run(loadRegisteredThread(id)); // as the service has it
  expect(thread()?.comments?.slice(0, 2)).toMatchObject(answered);
});

test('all answers can be reached from one that a link led to', async () => {
  const { feeds } = services.sandbox;
  const post = feeds.addPost({ by: 'demo', group: { id: 'tea', name: 'Tea' }, text: 'Hello' }).id;
  const comment = feeds.addComment({ post }, { by: 'demo', text: 'Hi' }).id;
  // Creates seven replies in order and keeps their IDs, so index 2 belongs to the reply with the
  // text 3.
  const replies = ['1', '2', '3', '4', '5', '6', '7'].map(
    (text) => feeds.addComment({ comment }, { by: 'demo', text }).id,
  );
  await signInAnn();
  await run(loadRegisteredThread(post, comment, replies[2]));
  const shown = () => state().threadState.threads[post]?.comments?.[0];
  const texts = () => shown()?.responses.map(({ content }) => content);
  // Only the linked reply is there at first. The request for IDs below nextId appends 2 and 1,
  // from newer to older, and does not bring 3 a second time.
  expect(texts()).toEqual(['3']);
  const nextId = shown()?.nextId ?? '';
  await run(loadThreadSecondLevelComments(post, comment, { id_lt: nextId }));
  expect(texts()).toEqual(['3', '2', '1']);
});

test('what is new stays counted until somebody has looked', async () => {
  await signInAnn();
  const post = await write('Who is awake?');
  services.sandbox.feeds.addFeeling('love', 'demo', { post: post?.id ?? '' });
  // One look would not be enough: a load that marked the notifications as seen would show only in
  // the count of the second.
  for (let looks = 0; looks < 2; looks++) {
    await loadNotificationCount('ann');
    expect(state().notificationState.notifications[0]).toMatchObject({ threadId: post?.id });
    expect(state().notificationState.unseenCount).toBeGreaterThan(0);
  }
});

test('after a session that ran out nothing of the former member reaches the next', async () => {
  packageStore.dispatch(await loginUser(as('demo@example.com')));
  // The following steps leave traces of the first member in several places: the group feed, a
  // draft, the registration form, the tracking client and a realtime listener.
  await run(loadGroupFeed(kitchen[0], 0, 10));
  await run(saveThreadDraft('a-post', 'What I never sent'));
  packageStore.dispatch(registration);
  await write('Here is demo');
  await trackStreamImpressions(['a post']);
  const hears = jest.fn();
  void initRealtimeNotificationsListener('demo', undefined, () => {});
  // The request started next stays unanswered until the faults are deleted, which happens after
  // the other member has signed in.
  await order({ path: '/core/web/getMyChatGroups', held: true });
  // Not awaited here, because the held request would block the test. Its result is checked once
  // the answer is released.
  const asked = loadChatGroups();
  await soon();
  services.sandbox.world.members.ann!.groupVisits = {};
  // Takes the tokens away while the store still holds the first member's data, so the next sign-in
  // itself has to clear that data.
  kept.core = {};

  await signInAnn();
  await fetch(`${services.url}/control/faults`, { method: 'DELETE' });
  // The late answer was requested for the former member. An action here would put that member's
  // groups into Ann's store.
  expect(await asked).toBeUndefined();
  expect(state()).toMatchObject({
    threadState: { threads: {} },
    feedState: { groupFeeds: {} },
    userState: { userId: 'ann' },
    registrationState: { email: null },
  });
  // Nobody has been away from groups that they see for the first time.
  expect(state().chatGroupState.chatGroups.filter(({ hasNew }) => hasNew)).toEqual([]);
  const post = await write('Here is ann');
  // The actor comes from the sandbox's data and not from the store, so it shows under which member
  // the package really posted.
  expect(services.sandbox.feeds.state.activities[post?.id ?? '']?.actor).toBe('SU:ann');
  void initRealtimeNotificationsListener('ann', undefined, hears);
  await soon();
  services.sandbox.feeds.addFeeling('love', 'demo', { post: post?.id ?? '' });
  await soon();
  expect(hears).toHaveBeenCalledWith(true);

  await run(logout());
  expect(kept).toMatchObject({ core: {}, stream: '', chat: '', user: { userId: null } });
  await trackStreamImpressions(['a post']);
  await trackStreamEngagement('click', 'a post');
  // The first report has the name of the member signed in at that time. After the logout, the
  // impression is reported without a name and the click leaves no report.
  expect(mockReports).toEqual([
    ['seen', 'Maya Lind'],
    ['seen', undefined],
  ]);
  expect(state()).toMatchObject({
    globalState: { loggedIn: false },
    notificationState: { notifications: [] },
  });
  expect(state().chatGroupState.chatGroups).not.toHaveLength(0); // those that visitors see
});

test('a group that was read isn’t new at the next visit', async () => {
  await signInAnn();
  // Refers to the sandbox's live record, so setting the time below is the same as a visit that the
  // service knows about.
  const { groupVisits } = services.sandbox.world.members.ann!;
  groupVisits[kitchen[0]] = Date.now();
  // The kept copy is out of date on purpose: its visit is at time 1 and it still says hasNew. The
  // result must carry the service's later time and hasNew false.
  kept.groups = { chatGroups: [{ _id: kitchen[0], lastViewed: 1, hasNew: true }] };
  for (const ask of [initAppAction, loadChatGroups]) {
    await run(ask());
    const group = state().chatGroupState.chatGroups.find(({ _id }) => _id === kitchen[0]);
    expect(group).toMatchObject({ hasNew: false, lastViewed: groupVisits[kitchen[0]] });
  }
});

test('a visitor reads without learning who wrote, and becomes a member', async () => {
  await run(loadFeed(0, 5));
  const { items } = state().feedState;
  expect(items).toHaveLength(5);
  const { id } = firstWithComments(items);
  await run(loadUnregisteredThread(id));
  await run(loadUnregisteredThreadComments(id, 10));
  const names = Object.values(services.sandbox.world.members).map((one) => one.profile.username);
  const read = JSON.stringify([items, state().threadState]);
  // Searches for each username between quotes, as it would stand in JSON as a whole value. Names
  // inside a longer text are not found this way.
  expect(names.filter((name) => read.includes(`"${name}"`))).toEqual([]);

  const number = ['1', '2125550177'] as const;
  const register = (username: string) =>
    registerUserAction('quorvane', 'new@example.com', 'Demo#12345', username, 'US', ...number, {
      gaClientId: '1',
    });
  // Tries a username that is taken first. The refusal has to leave the registration open, because
  // the same address and number are used again below.
  await run(register(names[0] ?? ''));
  expect(showErrorMessage).toHaveBeenLastCalledWith(
    'Oops! Something went wrong.',
    'This username has already been taken.',
  );
  const { outbox } = services.sandbox;
  await sendPhonePasscode(...number, 'new@example.com', 'vdr');
  // The sandbox collects sent messages in outbox, and the code is the first run of six digits in
  // the latest one. Without a match, code falls back to an empty string.
  const [code = ''] = /\d{6}/.exec(outbox.at(-1)?.text ?? '') ?? [];
  await run(verifyPhonePasscodeAction(...number, code, 'new@example.com'));
  await run(register('newcomer'));
  expect(state()).toMatchObject({
    globalState: { loggedIn: true },
    userState: { userProfile: { username: 'newcomer' } },
  });
});

test('a refused registration gives the service’s own reason', async () => {
  // The message exists only in this answer, so its appearance in showErrorMessage shows that the
  // service's text is passed on.
  const body = { message: 'Not from here.', exception: { code: 'REQUEST_REJECTED' } };
  await order({ path: '/core/web/registerFromWeb', status: 403, body });
  packageStore.dispatch(registration);
  await run(registerUserAction('quorvane', 'a@b.com', 'x', 'x', 'US', '1', '2', {}));
  expect(showErrorMessage).toHaveBeenCalledWith('Oops! Something went wrong.', 'Not from here.');
  expect(state().registrationState).toMatchObject({ email: 'a@b.com' }); // to be mended
});

test('what a member changes of their record is there at the next visit', async () => {
  await signInAnn();
  const croppedFile = new Blob([Buffer.from('ffd8ffe0', 'hex')], { type: 'image/jpeg' });
  await run(editMyUserAccountAction({ settings: { showLocation: false } }));
  await run(editMyUserProfileAction({ aboutMe: 'Knits in waiting rooms' }));
  await run(updateMyUserProfilePhotoAction({ croppedFile }));
  await run(hideUserPostsAction('demo'));
  const own = () => state().userState;
  // Used for two comparisons, one right after the changes and one after initAppAction. The photo's
  // address is matched by a pattern, because the service chooses it.
  const changed = {
    userAccount: { settings: { showLocation: false }, hiddenUserIds: ['demo'] },
    userProfile: {
      aboutMe: 'Knits in waiting rooms',
      profilePhotos: [{ url: expect.stringMatching(/PROFILE_PIC.*jpg$/) }],
    },
  };
  expect(own()).toMatchObject(changed);
  // Loads the photo from the address in the store, to see that the file itself was uploaded.
  const { ok } = await fetch(own().userProfile?.profilePhotos?.[0]?.url ?? '');
  expect(ok).toBe(true);
  await run(initAppAction());
  expect(own()).toMatchObject(changed);
});

test('a visitor’s page has its switches and voices, and leaves an address', async () => {
  await run(loadFeatureFlags());
  await run(loadUserTestimonials());
  expect(state().globalState.featureFlagsConfig).toMatchObject({ appName: 'vdr' });
  expect(state().testimonialState.testimonials).not.toHaveLength(0);
  expect(await subscribeToUnregisteredEmailList('a@b.com', 'home', {})).toBe(true);
  // An invalid address gives false and not an exception, so the caller can tell the visitor.
  expect(await subscribeToUnregisteredEmailList('a', 'home', {})).toBe(false);
  await sendAppDownloadSms('1', '2125550178');
  // The two arguments are joined after a plus sign: 1 and 2125550178 become +12125550178.
  expect(services.sandbox.outbox.at(-1)).toMatchObject({ to: '+12125550178' });
});

test('members hear of posts whose text was changed', async () => {
  await signInAnn();
  const post = await write('Tea at four');
  // The post is written before the listener starts, so a call with the new text can come only from
  // the edit. The pauses around the edit give the connection and then the message time to get
  // through.
  const heard = jest.fn();
  await initRealtimeEditPost('page', heard, () => {});
  await soon();
  await editGroupMessageInStream(post?.id ?? '', 'Tea at five');
  await soon();
  expect(heard).toHaveBeenCalledWith(
    expect.objectContaining({ id: post?.id, content: 'Tea at five' }),
  );
});
