/*
 * Runs the package's public functions against a local sandbox server, then checks the package's
 * store, the page's storage and what the sandbox received. One server and one store serve all
 * tests, while each test starts with new storage and a LOGOUT. Many of the functions return an
 * action instead of changing the store, so the tests pass them to run, which dispatches the result
 * before state is read. Faults ordered at the sandbox make chosen requests fail, wait or get
 * another answer.
 */
import { WebSocket } from 'ws';
import { startSandbox } from '../../../sandbox/server';
import {
  addCommentToGroupPost,
  checkUserCredentials,
  deleteMyUserAction,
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
 * The name has to begin with mock: Jest lifts jest.mock above the imports and lets its factory use
 * outside variables only with that prefix. The array is not emptied between tests, so the test
 * that compares it as a whole needs it to be empty beforehand.
 */
const mockReports: unknown[] = [];
jest.mock('stream-analytics', () => ({
  default: class {
    /**
     * Belongs to one instance, so a newly created client reports undefined until setUser is
     * called.
     */
    alias?: string;
    setUser = ({ alias }: { alias: string }) => void (this.alias = alias);
    trackImpression = async () => void mockReports.push(['seen', this.alias]);
    trackEngagement = async () => void mockReports.push(['engaged', this.alias]);
  },
}));

let server: Awaited<ReturnType<typeof startSandbox>>;
/**
 * Holds what the page would keep between visits, under the keys core, stream, chat, user and
 * groups. Tests also write to it directly, for instance to drop the tokens while the store keeps
 * its state.
 */
let storage: Record<string, unknown>;
/**
 * clearAllMocks forgets the calls but keeps this implementation, so the function still returns a
 * promise in later tests.
 */
const showErrorMessage = jest.fn(async () => {});

/** Installs a platform like the web front end's, with empty storage. */
function installWebPlatform() {
  storage = { core: {}, groups: { chatGroups: [] } };
  // Makes the setter for one key. The setter looks storage up when it runs, so it writes to the
  // object of the current test.
  const save =
    (name: string) =>
    async (value: unknown): Promise<void> => {
      storage[name] = value;
    };
  // Partial lets the compiler accept a platform that lacks some functions. If the package comes to
  // call one that is absent here, the call throws until it is added.
  const platform: Partial<Platform> = {
    // Reads server.url when called, after beforeAll has set it. The replace changes just the first
    // http, so http becomes ws and https becomes wss.
    getConfig: async () => ({
      appName: 'vdr',
      corvelleCoreUrl: `${server.url}/core`,
      corvelleAdminUrl: `${server.url}/admin`,
      editNotificationsUrl: `${server.url.replace('http', 'ws')}/edited-posts`,
      welcomeGroupId: 'newly-diagnosed',
      streamConfig: {
        apiKey: 'key',
        appId: '1',
        analyticsToken: '',
        apiUrl: `${server.url}/feeds/api/`,
        realtimeUrl: `${server.url}/faye`,
      },
    }),
    getFetch: async () => (url, options) => fetch(url, options),
    getPlatformOrigin: () => 'WEB',
    getAsUser: () => '',
    getAppVersion: () => '1',
    getCoreTokenData: async () => storage.core as TokenData,
    setCoreTokenData: save('core'),
    getAdminTokenData: async () => ({}),
    wipeAdminTokenData: async () => {},
    getStreamToken: async () => storage.stream as string,
    setStreamToken: save('stream'),
    setSendbirdToken: save('chat'),
    getUserData: async () => storage.user as object | undefined,
    setUserData: save('user'),
    getChatGroupData: async () => storage.groups as { chatGroups: [] },
    setChatGroupData: save('groups'),
    setMixpanelPeopleProperties: async () => {},
    captureError: async () => {},
    showErrorMessage,
  };
  setPlatform(platform as Platform);
}

/**
 * A function, because a state object kept in a variable would not show later dispatches.
 */
const state = () => packageStore.getCurrentState();
const run = async (pendingAction: Promise<PackageAction | null | undefined>) => {
  const action = await pendingAction;
  if (action) packageStore.dispatch(action);
};
const getCredentials = (emailAddress: string) => ({
  oauthProvider: 'quorvane',
  emailAddress,
  password: 'Demo#12345',
});
const phone = ['1', '2125550142'] as const;

/** Signs in Ann, who needs a code as second factor. */
async function signInAnn(signIn = loginUser) {
  // The login's action is held back until the code is accepted. It is then dispatched first and
  // the verification second, so the verification has the last word in the store.
  const login = await signIn(getCredentials('ann@example.com'));
  expect(login.proxyLogin).toBe(false);
  await sendPhonePasscode(...phone, 'ann@example.com', 'vdr');
  const verification = await verifyPhonePasscodeAndLoginAction(
    ...phone,
    '123456',
    'ann@example.com',
  );
  packageStore.dispatch(login);
  if (verification) packageStore.dispatch(verification);
}
/**
 * Group ID and name, spread into calls that take both. The ID alone is the key in groupFeeds.
 */
const kitchen = ['kitchen-table', 'The kitchen table'] as const;
const writePost = (text: string) => sendGroupMessageToStream(text, undefined, [], ...kitchen);
/**
 * Passes over empty entries and other item types, such as blocked_activity. An absent list counts
 * as empty, so a feed that was not loaded ends in the error too.
 */
function findPostWithComments(items: readonly FeedPageItem[] = []): FeedThread {
  for (const item of items) if (item?.type === 'activity' && item.comments.length > 0) return item;
  throw new Error('Nobody has commented');
}
/**
 * Two tests dispatch this: one checks that the next member does not inherit the e-mail address,
 * the other that a rejected registration keeps it.
 */
const registration = getSaveRegistrationDataAction('google', 'a', 'US', 'a@b.com', true, 'token');
/**
 * Returns the calls that the sandbox recorded for a path. Two results differ if something was
 * requested in between.
 */
const getCalls = async (path: string): Promise<unknown[]> => {
  const response = await fetch(`${server.url}/control/calls?path=${path}`);
  return response.json();
};
const postJson = (path: string, body: object) =>
  fetch(server.url + path, {
    method: 'POST',
    headers: { 'Content-Type': 'application/json' },
    body: JSON.stringify(body),
  });
/**
 * The sandbox applies the fault, so the package goes through its real request code. Besides the
 * path, a fault has either a status and body, offline or held.
 */
const addFault = (fault: object) => postJson('/control/faults', fault);
/** Waits long enough for a subscription to become active. */
const waitBriefly = () => new Promise((resolve) => setTimeout(resolve, 500));

// The reducers are added once because the store outlives the single tests. WebSocket goes into
// globalThis, where code for browsers looks for it.
beforeAll(async () => {
  server = await startSandbox();
  for (const reducer of Object.values(packageReducers)) packageStore.addReducer(reducer);
  Object.assign(globalThis, { WebSocket });
});
// Nothing here resets the sandbox, so members, posts and visits carry over from test to test. A
// test that depends on them sets them itself, as some do with groupVisits.
beforeEach(() => {
  jest.clearAllMocks();
  for (const method of ['log', 'error', 'warn'] as const)
    jest.spyOn(console, method).mockImplementation(() => {});
  installWebPlatform();
  packageStore.dispatch({ type: 'LOGOUT' });
});
afterEach(async () => {
  await run(logout());
});
afterAll(() => server.stop());

test.each([
  ['loginUser', loginUser],
  ['checkUserCredentials', checkUserCredentials],
])('%s loads no data of the member before the code is verified', async (_, signIn) => {
  // Earlier tests may have called this path, so the check compares with this baseline instead of
  // expecting an empty list.
  const before = await getCalls('/core/web/getMyChatGroups');
  await signIn(getCredentials('ann@example.com'));
  expect(storage).toMatchObject({ core: {}, user: { userId: 'ann' } });
  expect(storage.stream).toBeFalsy();
  expect(await getCalls('/core/web/getMyChatGroups')).toEqual(before);

  await signInAnn(signIn);
  expect(state()).toMatchObject({ globalState: { loggedIn: true }, userState: { userId: 'ann' } });
  expect(state().chatGroupState.chatGroups[0]?.canUserPost).toBe(true);
});

test.each([false, null])('loginUser stores tokens even if proxyLogin is %s', async (proxyLogin) => {
  const path = '/core/web/login';
  // Asks the sandbox directly and before the fault is ordered, so it gets genuine tokens and the
  // package stores nothing yet. The fault then returns the same answer with only proxyLogin
  // changed.
  const loginResponse = await (
    await postJson(path, { loginRequest: getCredentials('demo@example.com') })
  ).json();
  await addFault({ path, status: 200, body: { ...loginResponse, proxyLogin } });
  packageStore.dispatch(await loginUser(getCredentials('demo@example.com')));
  const { accessToken, streamToken: stream, sendbirdToken: chat } = loginResponse;
  expect(storage).toMatchObject({ core: { accessToken }, stream, chat });
  expect(state().chatGroupState.chatGroups[0]?.canUserPost).toBe(true);
});

test('a member reads a thread and writes a comment and a reply, and others are notified', async () => {
  await signInAnn();
  await run(loadGroupFeed(kitchen[0], 0, 10));
  // Looks the post up on each call, so the check after addCommentToGroupPost sees the changed
  // feed.
  const getGroupPost = () => findPostWithComments(state().feedState.groupFeeds[kitchen[0]]?.items);
  const { id, userId } = getGroupPost();
  await run(loadRegisteredThread(id));
  const getThread = () => state().threadState.threads[id];

  // resolve is the callback, so the first notification settles the promise. Listening starts
  // before the comment is written; otherwise the event could pass unheard and the await would run
  // into Jest's time limit.
  const notification = new Promise((resolve) => {
    void initRealtimeReactionsListener('somebody-else', undefined, resolve, () => {});
  });
  await waitBriefly();
  // Level 1 answers the post, with the thread's ID as target. Level 2 answers a comment: the
  // target is the comment's ID, and parentId is the thread's.
  const writeComment = (text: string, targetId: string, level: number, parentId?: string) =>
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
  await writeComment('Me too', id, 1);
  expect(await notification).toMatchObject([{ content: 'Me too', userId: 'ann', threadId: id }]);
  // The new comment comes first, so the second is an older one, which gets the reply below.
  const [ownComment, comment] = getThread()?.comments ?? [];
  // The group feed and the open thread are separate parts of the state, so the feed's copy of the
  // post needs an action of its own.
  if (ownComment) await run(addCommentToGroupPost(ownComment, id, kitchen[0]));
  expect(getGroupPost()).toMatchObject({ id, comments: expect.arrayContaining([ownComment]) });
  await writeComment('You as well?', comment?.id ?? '', 2, id);
  // toMatchObject also compares the length of arrays. The empty list shows that the reply did not
  // land under the new comment, and the list of one that it appears once under the older one.
  const expectedComments = [
    { content: 'Me too', responses: [] },
    { id: comment?.id, responses: [{ content: 'You as well?', userId: 'ann' }] },
  ];
  expect(getThread()?.comments?.slice(0, 2)).toMatchObject(expectedComments);
  await run(loadRegisteredThread(id)); // the service returns the same
  expect(getThread()?.comments?.slice(0, 2)).toMatchObject(expectedComments);
});

test('marks posts by blocked members even if a request fails or the store has no member data', async () => {
  await signInAnn();
  await writePost('Hello');
  // Only this package knows about the block, because the local services omit posts by blocked members themselves.
  packageStore.dispatch({ type: 'BLOCK_USER', userId: 'ann' });
  // Read after BLOCK_USER, so the record includes the block when it later serves as the answer of
  // getMyUser.
  const [path, record] = ['/core/web/getMyUser', state().userState];
  const body = { _id: 'ann', ...record };
  const loadGroup = () => loadGroupFeed(kitchen[0], 0, 1);
  const loadHome = () => loadFeed(0, 1, true);

  // Three cases follow. With the request offline, the record in the store still marks the post.
  // With the store emptied, the answer to the request does. With neither, both loads return
  // undefined instead of unmarked posts; times is 2 to cover both.
  await addFault({ path, offline: true });
  expect(await loadGroup()).toMatchObject({ groupFeedItems: [{ type: 'blocked_activity' }] });
  packageStore.dispatch({ type: 'LOGOUT' }); // the tokens stay
  await addFault({ path, status: 200, body });
  expect(await loadHome()).toMatchObject({ feedItems: [{ type: 'blocked_activity' }] });
  await addFault({ path, offline: true, times: 2 });
  expect([await loadGroup(), await loadHome()]).toEqual([undefined, undefined]);
});

test('loads the other replies of a thread that was opened at a reply', async () => {
  // Building the thread in the sandbox gives the IDs directly. The replies are made in order, so
  // replies[2] is the one with the text 3.
  const { feeds } = server.sandbox;
  const post = feeds.addPost({ by: 'demo', group: { id: 'tea', name: 'Tea' }, text: 'Hello' }).id;
  const comment = feeds.addComment({ post }, { by: 'demo', text: 'Hi' }).id;
  const replies = ['1', '2', '3', '4', '5', '6', '7'].map(
    (text) => feeds.addComment({ comment }, { by: 'demo', text }).id,
  );
  await signInAnn();
  await run(loadRegisteredThread(post, comment, replies[2]));
  const getComment = () => state().threadState.threads[post]?.comments?.[0];
  const getReplyTexts = () => getComment()?.responses.map(({ content }) => content);
  // The thread opens with reply 3 alone. id_lt then asks for older replies, newest first, which
  // adds 2 and 1; replies 4 to 7 are newer and stay out.
  expect(getReplyTexts()).toEqual(['3']);
  const nextId = getComment()?.nextId ?? '';
  await run(loadThreadSecondLevelComments(post, comment, { id_lt: nextId }));
  expect(getReplyTexts()).toEqual(['3', '2', '1']);
});

test('loading the notification count does not mark notifications as seen', async () => {
  await signInAnn();
  const post = await writePost('Who is awake?');
  server.sandbox.feeds.addEmojiReaction('love', 'demo', { post: post?.id ?? '' });
  // The second pass is the decisive one: had the first load marked the notifications as seen,
  // unseenCount would be 0 by then.
  for (let attempt = 0; attempt < 2; attempt++) {
    await loadNotificationCount('ann');
    expect(state().notificationState.notifications[0]).toMatchObject({ threadId: post?.id });
    expect(state().notificationState.unseenCount).toBeGreaterThan(0);
  }
});

test('after a session has expired, the next member gets no data of the previous one', async () => {
  packageStore.dispatch(await loginUser(getCredentials('demo@example.com')));
  await run(loadGroupFeed(kitchen[0], 0, 10));
  await run(saveThreadDraft('a-post', 'What I never sent'));
  packageStore.dispatch(registration);
  await writePost('Here is demo');
  await trackStreamImpressions(['a post']);
  const onNew = jest.fn();
  void initRealtimeNotificationsListener('demo', undefined, () => {});
  // Holds the answer back, so that the first member's request is still under way when the next
  // member signs in.
  await addFault({ path: '/core/web/getMyChatGroups', held: true });
  const pendingGroups = loadChatGroups();
  // Gives the request time to leave with the first member's tokens before they are dropped below.
  await waitBriefly();
  server.sandbox.world.members.ann!.groupVisits = {};
  // Drops the tokens without a logout, so nothing has told the store to clear itself before Ann
  // signs in.
  storage.core = {};

  await signInAnn();
  // Removing the faults releases the held answer. It belongs to the former member, so
  // loadChatGroups has to return undefined and not an action with those groups.
  await fetch(`${server.url}/control/faults`, { method: 'DELETE' });
  expect(await pendingGroups).toBeUndefined();
  expect(state()).toMatchObject({
    threadState: { threads: {} },
    feedState: { groupFeeds: {} },
    userState: { userId: 'ann' },
    registrationState: { email: null },
  });
  // Groups that a member sees for the first time have no new posts.
  expect(state().chatGroupState.chatGroups.filter(({ hasNew }) => hasNew)).toEqual([]);
  const post = await writePost('Here is ann');
  // Looks up the author at the service, where a feed client left over from the first member would
  // show another actor.
  expect(server.sandbox.feeds.state.activities[post?.id ?? '']?.actor).toBe('SU:ann');
  void initRealtimeNotificationsListener('ann', undefined, onNew);
  await waitBriefly();
  server.sandbox.feeds.addEmojiReaction('love', 'demo', { post: post?.id ?? '' });
  await waitBriefly();
  expect(onNew).toHaveBeenCalledWith(true);

  await run(logout());
  expect(storage).toMatchObject({ core: {}, stream: '', chat: '', user: { userId: null } });
  // Three tracking calls lead to two reports: the first carries the demo member's name, the
  // impression after the logout carries none, and the engagement is not reported.
  await trackStreamImpressions(['a post']);
  await trackStreamEngagement('click', 'a post');
  expect(mockReports).toEqual([
    ['seen', 'Maya Lind'],
    ['seen', undefined],
  ]);
  expect(state()).toMatchObject({
    globalState: { loggedIn: false },
    notificationState: { notifications: [] },
  });
  expect(state().chatGroupState.chatGroups).not.toHaveLength(0); // the public groups
});

test('accepts the code of a sign-in after the page was reloaded with an expired session', async () => {
  await signInAnn();
  // Ends the session on both sides, in the page's storage and at the sandbox. The time 1 lies far
  // in the past, and the spread keeps the other token fields.
  storage.core = { ...(storage.core as TokenData), accessTokenExpirationTime: 1 };
  for (const session of Object.values(server.sandbox.world.sessions)) session.expires = 1;
  expect(await initAppAction()).toBeNull();
  await signInAnn();
  expect(storage.core).toMatchObject({ accessToken: expect.any(String) });
});

test('loads the groups of a sign-in even if a request is lost and the visits cannot be saved', async () => {
  server.sandbox.world.members.ann!.groupVisits = {};
  // Ordered before the sign-in, which makes these requests itself. The lost request for the groups
  // has to be made good, or canUserPost would not be true below.
  for (const path of ['/core/web/getMyChatGroups', '/core/shared/setForumActivities'])
    await addFault({ path, offline: true });
  await signInAnn();
  expect(state().chatGroupState.chatGroups[0]?.canUserPost).toBe(true);
});

test('a group that was read on another device is not new', async () => {
  await signInAnn();
  // This is the sandbox's own object and not a copy, so the assignment below changes what the
  // service knows.
  const { groupVisits } = server.sandbox.world.members.ann!;
  groupVisits[kitchen[0]] = Date.now();
  // The page remembers a visit at time 1, the service one from just now. The later one has to win
  // in both ways of loading.
  storage.groups = { chatGroups: [{ _id: kitchen[0], lastViewed: 1, hasNew: true }] };
  for (const loadGroups of [initAppAction, loadChatGroups]) {
    await run(loadGroups());
    const group = state().chatGroupState.chatGroups.find(({ _id }) => _id === kitchen[0]);
    expect(group).toMatchObject({ hasNew: false, lastViewed: groupVisits[kitchen[0]] });
  }
});

test('a visitor reads anonymous posts, and registers', async () => {
  await run(loadFeed(0, 5));
  const { items } = state().feedState;
  expect(items).toHaveLength(5);
  const { id } = findPostWithComments(items);
  await run(loadUnregisteredThread(id));
  await run(loadUnregisteredThreadComments(id, 10));
  const names = Object.values(server.sandbox.world.members).map(
    (member) => member.profile.username,
  );
  const received = JSON.stringify([items, state().threadState]);
  // With the quotes, a username matches only as a complete string value. A text that merely
  // mentions one does not count.
  expect(names.filter((name) => received.includes(`"${name}"`))).toEqual([]);

  const number = ['1', '2125550177'] as const;
  const register = (username: string) =>
    registerUserAction('quorvane', 'new@example.com', 'Demo#12345', username, 'US', ...number, {
      gaClientId: '1',
    });
  // This name belongs to a member, so the attempt is refused. The number is verified after that,
  // and the second attempt uses a free name.
  await run(register(names[0] ?? ''));
  expect(showErrorMessage).toHaveBeenLastCalledWith(
    'Oops! Something went wrong.',
    'This username has already been taken.',
  );
  const { outbox } = server.sandbox;
  await sendPhonePasscode(...number, 'new@example.com', 'vdr');
  // Takes six digits from the last message sent. The fallbacks make code an empty string when
  // there is no match, so the destructuring does not throw.
  const [code = ''] = /\d{6}/.exec(outbox.at(-1)?.text ?? '') ?? [];
  await run(verifyPhonePasscodeAction(...number, code, 'new@example.com'));
  await run(register('newcomer'));
  expect(state()).toMatchObject({
    globalState: { loggedIn: true },
    userState: { userProfile: { username: 'newcomer' } },
  });
});

test('shows the message of the service when it rejects a registration', async () => {
  const body = { message: 'Not from here.', exception: { code: 'REQUEST_REJECTED' } };
  await addFault({ path: '/core/web/registerFromWeb', status: 403, body });
  packageStore.dispatch(registration);
  await run(registerUserAction('quorvane', 'a@b.com', 'x', 'x', 'US', '1', '2', {}));
  expect(showErrorMessage).toHaveBeenCalledWith('Oops! Something went wrong.', 'Not from here.');
  expect(state().registrationState).toMatchObject({ email: 'a@b.com' }); // the form keeps its values
});

test('deletes the account, and returns no action if the session has expired', async () => {
  await signInAnn();
  const body = { message: 'Please sign in again.', exception: { code: 'INVALID_ACCESS_TOKEN' } };
  await addFault({ path: '/core/shared/deleteMyUser', status: 401, body });
  expect(await deleteMyUserAction()).toBeUndefined();
  // Deletes Bea and not Ann, because the sandbox is shared and later tests still sign in as Ann.
  packageStore.dispatch(await loginUser(getCredentials('bea@example.com')));
  expect(await deleteMyUserAction()).toEqual({ type: 'LOGOUT' });
});

test('changes of the account, the profile and the photo are still there after a reload', async () => {
  await signInAnn();
  const croppedFile = new Blob([Buffer.from('ffd8ffe0', 'hex')], { type: 'image/jpeg' });
  await run(editMyUserAccountAction({ settings: { showLocation: false } }));
  await run(editMyUserProfileAction({ aboutMe: 'Knits in waiting rooms' }));
  await run(updateMyUserProfilePhotoAction({ croppedFile }));
  await run(hideUserPostsAction('demo'));
  const getUserState = () => state().userState;
  // Checked before and after initAppAction. Arrays must match in length, so one hidden member and
  // one photo are expected, no more.
  const changed = {
    userAccount: { settings: { showLocation: false }, hiddenUserIds: ['demo'] },
    userProfile: {
      aboutMe: 'Knits in waiting rooms',
      profilePhotos: [{ url: expect.stringMatching(/PROFILE_PIC.*jpg$/) }],
    },
  };
  expect(getUserState()).toMatchObject(changed);
  // Fetching the picture shows that the upload arrived, which a URL in the state would not prove.
  const { ok } = await fetch(getUserState().userProfile?.profilePhotos?.[0]?.url ?? '');
  expect(ok).toBe(true);
  storage.groups = { chatGroups: [] }; // like after another action on the new page
  await run(initAppAction());
  expect(getUserState()).toMatchObject(changed);
  expect(state().chatGroupState.chatGroups[0]?.canUserPost).toBe(true);
});

test('a visitor gets feature flags and testimonials, and can request e-mails and a text message', async () => {
  await run(loadFeatureFlags());
  await run(loadUserTestimonials());
  expect(state().globalState.featureFlagsConfig).toMatchObject({ appName: 'vdr' });
  expect(state().testimonialState.testimonials).not.toHaveLength(0);
  expect(await subscribeToUnregisteredEmailList('a@b.com', 'home', {})).toBe(true);
  expect(await subscribeToUnregisteredEmailList('a', 'home', {})).toBe(false);
  // Country code and number are passed separately and arrive joined: 1 and 2125550178 give
  // +12125550178.
  await sendAppDownloadSms('1', '2125550178');
  expect(server.sandbox.outbox.at(-1)).toMatchObject({ to: '+12125550178' });
});

test('notifies members of edited posts', async () => {
  await signInAnn();
  const post = await writePost('Tea at four');
  const onEdited = jest.fn();
  // The listener and the pause come before the edit, so that the connection is up in time. The
  // second pause leaves time for the message to arrive.
  await initRealtimeEditPost('page', onEdited, () => {});
  await waitBriefly();
  await editGroupMessageInStream(post?.id ?? '', 'Tea at five');
  await waitBriefly();
  expect(onEdited).toHaveBeenCalledWith(
    expect.objectContaining({ id: post?.id, content: 'Tea at five' }),
  );
});
