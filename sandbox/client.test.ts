import * as core from 'quorvane-mendra-core';
import { startSandbox } from './server';
import { createAuthenticator } from './testing/authenticator';
import { app, connectClient, password } from './testing/client';

const png =
  'iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAYAAAAfFcSJAAAADUlEQVR42mNk+M9QDwADhgGAWjR9awAAAABJRU5ErkJggg==';
const manager = 'imani';

let started: Awaited<ReturnType<typeof startSandbox>>;
let client: ReturnType<typeof connectClient>;

beforeEach(async () => {
  started = await startSandbox();
  client = connectClient(started.url);
  jest.spyOn(console, 'error').mockImplementation(() => {}); // every refusal is logged
  jest.spyOn(console, 'log').mockImplementation(() => {});
});
afterEach(async () => {
  jest.restoreAllMocks();
  await started.stop();
});

const me = () => core.getMyUserInfo(app);
const addPost = (by: string, text = 'Tea is ready') =>
  started.sandbox.feeds.addPost({
    by,
    text,
    group: { id: 'kitchen-table', name: 'The kitchen table' },
  });
const lastCode = () => /\d{6}/.exec(started.sandbox.outbox.at(-1)?.text ?? '')?.[0] ?? '';

const newcomer = (fields: object = {}) => ({
  emailAddress: 'Nora@Example.com',
  password1: password,
  displayName: 'Nora N',
  genderCode: 'vdr-female',
  diseaseTypeCode: 'vdr-ii',
  birthDate: '1980-03-05',
  countryCode: 'US',
  zipCode: '78704',
  location: 'Atlantis',
  profilePic: png,
  extraProfilePics: [],
  ...fields,
});
const signUp = (fields?: object) =>
  core.createUserProfile(newcomer(fields), { appName: app, appVersion: '12.11.5' }, {});

describe('signing in', () => {
  test('with the password alone, until the log-out', async () => {
    await core.nativeTestApi(app);
    const answer = await client.logIn('demo@example.com');
    expect(answer).toMatchObject({
      proxyLogin: true,
      userAccount: { externalId: 'demo@example.com' },
    });
    expect(started.sandbox.world.members.demo?.devices).toMatchObject({
      device: { pushToken: 'push' },
    });

    client.tokens.core = answer;
    await core.nativeTestApi(app);
    await core.validateToken(app);
    await core.nativeLogout('device', app);
    await expect(core.nativeTestApi(app)).rejects.toMatchObject({ code: 'INVALID_ACCESS_TOKEN' });
  });

  test('with a code: until it is right, the token opens nothing', async () => {
    client.tokens.core = await client.logIn('ann@example.com');
    await expect(me()).rejects.toMatchObject({ code: 'INVALID_ACCESS_TOKEN' });

    const { phoneNumber = '', countryDialingCode = '' } =
      started.sandbox.world.members.ann?.phone ?? {};
    const phone = [countryDialingCode, phoneNumber] as const;
    const verify = (code: string) =>
      core.verifyPhonePasscodeAndLogin(...phone, code, app, 'ann@example.com');
    await expect(verify('123456')).rejects.toMatchObject({ code: 1210 }); // none was sent
    await core.sendPhonePasscode(...phone, 'ann@example.com', app);
    await expect(verify('654321')).rejects.toMatchObject({ code: 1210 });
    client.tokens.core = await verify('123456');
    expect((await me())._id).toBe('ann');
  });

  test('forgotten password: the link in the e-mail sets a new one, once', async () => {
    await core.requestResetPasswordEmail('nobody@example.com', app);
    expect(started.sandbox.outbox).toEqual([]);
    await core.requestResetPasswordEmail('demo@example.com', app);
    const token = /token=(.+)/.exec(started.sandbox.outbox[0]?.text ?? '')?.[1] ?? '';
    await core.resetPassword(token, 'Another#12345', app);
    await expect(client.logIn('demo@example.com')).rejects.toMatchObject({ code: 'SIGN_IN_ERROR' });
    await expect(core.resetPassword(token, password, app)).rejects.toThrow('expired');
  });
});

describe('signing up', () => {
  const phone = ['1', '3125550123'] as const;

  test('with a phone number, which has to be verified first', async () => {
    await core.validateEmailRegInfo('nora@example.com', password, app);
    expect(await core.validateDisplayName('Ann', app)).toEqual({
      available: false,
      suggestedUsername: 'Ann2',
    });
    const withPhone = { countryDialingCode: phone[0], phoneNumber: phone[1] };
    await expect(signUp(withPhone)).rejects.toMatchObject({ code: 1220 });
    await core.sendPhonePasscode(...phone, '', app);
    await core.verifyPhonePasscode(...phone, lastCode(), '', app);
    const { user } = (await signUp(withPhone)).data;
    expect(user).toMatchObject({
      displayName: 'Nora N',
      emailAddress: 'nora@example.com',
      location: 'Austin',
      state: 'TX',
      birthDate: '1980-03-05',
      permissions: { canPostInChatGroups: true },
    });
    expect(user.profilePic).toContain('PROFILE_PIC');
    const picture = await fetch(String(user.profilePic));
    expect(picture.headers.get('content-type')).toBe('image/png');

    client.tokens.core = user;
    expect((await me())._id).toBe(user.oauthId);
    await expect(core.validateEmailRegInfo('nora@example.com', password, app)).rejects.toThrow(
      'already an account',
    );
  });

  test('with neither: such a member reads, and writes once a phone is verified', async () => {
    client.tokens.core = (await signUp()).data.user;
    const canPost = async () => (await core.getForums(app))[0]?.canUserPost;
    expect(await canPost()).toBe(false);
    await core.sendPhonePasscode(...phone, 'nora@example.com', app);
    await core.verifyPhonePasscode(...phone, lastCode(), 'nora@example.com', app);
    expect(await canPost()).toBe(true);
  });

  test('with a passkey, which then signs in', async () => {
    const device = createAuthenticator(started.url);
    const emailAddress = 'nora@example.com';
    const start = await core.passkeyRegisterStart(emailAddress, app);
    const { challenge, rp } = start.currentRegisterOptions;
    const made = device.create({ challenge, rpId: rp.id ?? '' });
    await core.passkeyRegisterFinish(emailAddress, made, app);
    await signUp();

    expect(await core.passkeySignInStart(['demo@example.com'], app)).toEqual({ status: 'none' });
    const { signInOptions, optionsId = '' } = await core.passkeySignInStart([emailAddress], app);
    const shown = device.get({ challenge: signInOptions?.challenge ?? '', rpId: rp.id ?? '' });
    client.tokens.core = await core.passkeySignInFinish(optionsId, emailAddress, shown, app);
    await expect(
      core.passkeySignInFinish(optionsId, emailAddress, shown, app),
    ).rejects.toMatchObject({ code: 'SIGN_IN_ERROR' }); // seen before

    const [passkey] = await core.getPasskeys(app);
    expect(passkey?.credentialId).toBe(made.id);
    expect(await core.deletePasskey(made.id, app)).toEqual([]);

    // The password is right, and there is no phone to ask for a code: a new passkey is the second factor.
    client.tokens.core = await client.logIn(emailAddress);
    const again = (await core.passkeyRegisterStart(emailAddress, app)).currentRegisterOptions;
    const other = createAuthenticator(started.url).create({
      challenge: again.challenge,
      rpId: again.rp.id ?? '',
    });
    client.tokens.core = await core.passkeyRegisterFinishAndLogin(emailAddress, other, app);
    expect((await me()).userAccount.emailAddress).toBe(emailAddress);

    // From then on the password alone adds neither another one nor a phone.
    client.tokens.core = await client.logIn(emailAddress);
    const refusal = { code: 'INVALID_ACCESS_TOKEN' };
    await expect(core.passkeyRegisterStart(emailAddress, app)).rejects.toMatchObject(refusal);
    await core.sendPhonePasscode(...phone, emailAddress, app);
    await expect(
      core.verifyPhonePasscodeAndLogin(...phone, lastCode(), app, emailAddress),
    ).rejects.toMatchObject(refusal);
  });

  test('nobody gives a passkey to an account that is not theirs', async () => {
    await expect(core.passkeyRegisterStart('demo@example.com', app)).rejects.toMatchObject({
      code: 'INVALID_ACCESS_TOKEN',
    });
    // Whoever knows only the password of somebody with a phone is still asked for the code.
    client.tokens.core = await client.logIn('ann@example.com');
    await expect(
      core.passkeyRegisterFinishAndLogin('ann@example.com', {}, app),
    ).rejects.toMatchObject({ code: 'INVALID_ACCESS_TOKEN' });
  });

  test.each([
    ['', 1240],
    ['9005550123', 1250],
    ['123', 1200],
    ['2125550142', 1230],
  ])('the phone number "%s" gets no code', async (phoneNumber, code) => {
    await expect(core.sendPhonePasscode('1', phoneNumber, '', app)).rejects.toMatchObject({ code });
  });

  test('a Canadian number gets no code, and the app has another way for it', () =>
    expect(core.sendPhonePasscode('1', '4165550123', '', app)).rejects.toThrow('Canadian number'));
});

describe('the own account', () => {
  beforeEach(() => client.be('demo'));

  test('what is changed in the profile shows there, and the rest stays', async () => {
    const before = await me();
    await core.getZipCodeState('98101', app);
    await expect(core.getZipCodeState('00000', app)).rejects.toThrow('ZIP code');
    await core.updateUserProfile(
      {
        aboutMe: 'Hello',
        zipCode: '98101',
        medicationCodeList: ['vdr-tamoxifen'],
        profilePic: png,
      },
      app,
    );
    const { userProfile } = await me();
    expect(userProfile).toMatchObject({
      aboutMe: 'Hello',
      locationInfo: { location: 'Seattle', state: 'WA', zipCode: '98101' },
      medications: [{ code: 'vdr-tamoxifen', text: 'Tamoxifen' }],
      diseaseTypes: before.userProfile.diseaseTypes,
      birthDate: before.userProfile.birthDate,
    });
    await expect(core.updateUserProfile({ displayName: 'Ann' }, app)).rejects.toMatchObject({
      code: 1280,
    });
    await expect(core.updateUserProfile({ displayName: 'M@ya' }, app)).rejects.toMatchObject({
      code: 1270,
    });
  });

  test('a profile keeps what an update leaves out, and what nobody else may choose any more', async () => {
    await client.be('kay');
    const codesOf = (list?: { code: string }[] | null) => list?.map(({ code }) => code);
    const medicationCodeList = codesOf((await me()).userProfile.medications) ?? [];
    const { medications } = await core.getBaseData(app, core.PlatformOrigin.NATIVE);
    expect(codesOf(medications)).not.toEqual(expect.arrayContaining(medicationCodeList));
    await core.updateUserProfile({ medicationCodeList, yearDiagnosed: null }, app);
    await core.updateUserProfile({ aboutMe: 'Hello' }, app);
    const { userProfile } = await me();
    expect(codesOf(userProfile.medications)).toEqual(medicationCodeList);
    expect(userProfile.yearDiagnosed).toBeNull();
  });

  test('only the member learns the age of the children, and the place that they don’t show', async () => {
    await client.be('peg');
    await core.userDeviceSetting('peg', 'device', 'showLocation', false, app);
    expect((await me()).userProfile.locationInfo).toHaveProperty('location');
    await client.be('demo');
    expect((await me()).userProfile.dependentOptions).toHaveLength(1);
    expect((await core.getUserProfile('ann', app))?.userProfile.dependentOptions).toEqual([]);
    const { userProfile } = (await core.getUserProfile('peg', app)) ?? {};
    expect(userProfile).toHaveProperty('aboutMe');
    expect(userProfile).not.toHaveProperty('locationInfo');
  });

  test('who lives abroad keeps the town until the country changes', async () => {
    await client.be('peg');
    const place = async () => (await me()).userProfile.locationInfo;
    await core.updateUserProfile({ aboutMe: 'Hello', countryCode: 'IE' }, app);
    expect(await place()).toMatchObject({ location: 'Cork', countryName: 'Ireland' });
    await core.updateUserProfile({ countryCode: 'PT' }, app);
    expect(await place()).toMatchObject({ location: '', countryName: 'Portugal' });
  });

  test('settings, devices, visits of groups and tokens', async () => {
    await core.addOrUpdateDevice(
      { _id: 'device', os: 'ios', pushToken: 'push', loggedIn: true, appVersion: '12.11.5' },
      app,
    );
    await core.userDeviceSetting('demo', 'device', 'openToCommunity', false, app);
    await core.userDeviceSetting('demo', 'device', 'pushEnabledForSocial', false, app);
    expect(await core.getUserDeviceSettings('device', app)).toMatchObject({
      userAccount: { settings: { openToCommunity: false, showLocation: true } },
      pushEnabledForSocial: false,
    });
    await core.setForumActivities([{ chatGroupId: 'kitchen-table', lastViewed: 5 }], app);
    expect((await me()).userAccount.chatGroupActivities).toContainEqual({
      chatGroupId: 'kitchen-table',
      lastViewed: 5,
    });
    const { streamToken } = await core.refreshStreamToken('demo', app);
    expect(started.sandbox.feeds.memberOf(streamToken)).toBe('demo');
    expect((await core.refreshSendBirdToken(app)).sendbirdToken).toBeTruthy();
    await expect(core.refreshStreamToken('ann', app)).rejects.toMatchObject({ errorType: 403 });
  });

  test('a deleted account is gone, and says so to its owner alone', async () => {
    await core.deleteMyUser(app);
    await expect(me()).rejects.toMatchObject({ code: 'NON_EXISTENT_USER' });
    await expect(core.nativeTestApi(app)).rejects.toMatchObject({ code: 'NON_EXISTENT_USER' });
    await expect(client.logIn('demo@example.com')).rejects.toMatchObject({ code: 1100 });
    await client.be('june');
    expect(await core.getUserProfile('demo', app)).toBeNull();
  });
});

describe('the community', () => {
  beforeEach(() => client.be('demo'));

  test('lists, groups, live chats and discover', async () => {
    const data = await core.getBaseData(app, 'NATIVE');
    expect(data.genders).toContainEqual(expect.objectContaining({ code: 'vdr-female' }));
    const categories = await core.getArticleCategoriesForApp(`${started.url}/core`, app);
    expect(categories[0]?.articleListUrl).toContain('/site/discover/');
    const { items: podcasts } = await core.getPodcasts(app);
    expect(podcasts.length).toBeGreaterThan(0);
    const [one, , three] = (await core.getArticles()).items;
    const filters = [one, three].map((article) => ({
      field: '_id',
      value: article?._id,
      type: core.FilterType.EQUAL,
    }));
    expect((await core.getArticles({ filters: [core.createOrFilter(filters)] })).items).toEqual([
      one,
      three,
    ]);

    const first = await core.getCommunityList(10, '', true, true, app);
    const second = await core.getCommunityList(10, first.pageToken ?? '', true, true, app);
    const ids = [...first.items, ...second.items].map(({ _id }) => _id);
    expect(new Set(ids).size).toBe(ids.length);
    expect(ids).not.toContain('demo');
    expect((await core.getOnlineUsers(5, '', app)).items).toHaveLength(5);
  });

  test('a live chat has a thread that is pinned while it lasts', async () => {
    const { world } = started.sandbox;
    const chat = world.liveChats.find(({ groupId }) => groupId === 'family-and-love');
    const threadOf = async () => {
      const { liveDiscussions } = await core.getScheduledLiveDiscussions(new Date(), app);
      return liveDiscussions.find(({ title }) => title === chat?.title)?.threadId;
    };
    const pinned = async () =>
      (await core.getForums(app)).find(({ _id }) => _id === 'family-and-love');
    expect(await threadOf()).toBeNull();

    world.liveChats = world.liveChats.map((one) =>
      one === chat ? { ...one, starts: Date.now() } : one,
    );
    const threadId = await threadOf();
    expect(threadId).toBeTruthy();
    expect(await pinned()).toMatchObject({ pinnedActivityId: threadId, pinType: 'live' });

    for (const one of world.liveChats) one.starts -= 24 * 60 * 60 * 1000;
    expect((await core.isLiveChatOn(app)).liveChatOn).toBe(false);
    expect((await pinned())?.pinType).toBeNull();
  });

  test('blocking, hiding, reporting and asking for support', async () => {
    const p1 = addPost('ria').id;
    const p2 = addPost('kay').id;
    const report = { postId: p1, postContent: 'x', tellUsMore: '' };
    await core.blockUser('june', app);
    await core.hideUserPosts('mo', app);
    const reasonCode = (await core.getBaseData(app)).reportUserReasons?.[0]?.code;
    await core.reportUser({ ...report, userId: 'ria', reasonCode, blockUser: true }, app);
    await core.sendSupport(
      { ...report, postId: p2, userId: 'kay', blockUser: false, needsSupport: true },
      app,
    );
    expect((await me()).userAccount).toMatchObject({
      blockStatus: { blockedByMe: ['june', 'ria'], blockedMe: [] },
      hiddenUserIds: ['mo'],
      reportStatus: { reportedPosts: [p1], supportedPosts: [p2] },
    });
    const { items } = await core.getCommunityList(100, '', false, false, app);
    expect(items.map(({ _id }) => _id)).not.toContain('june');
    await client.be('june');
    expect((await me()).userAccount.blockStatus).toEqual({ blockedByMe: [], blockedMe: ['demo'] });
  });

  test('an invitation changes both members', async () => {
    const { items } = await core.getCommunityList(100, '', false, true, app);
    const [yes, no] = items.filter(
      ({ _id, matchRequestStatus }) => matchRequestStatus === 'NO_MATCH_YET' && _id !== 'ann',
    );
    const statusOf = async (id = '') =>
      (await core.getUserProfile(id, app))?.userProfile.matchRequestStatus;
    for (const member of [yes, no]) {
      await core.sendMatchRequest(member?._id ?? '', 'channel', 'AllMembers', app);
      expect(await statusOf(member?._id)).toBe('REQUEST_SENT');
    }
    await client.be(yes?._id ?? '');
    expect(await statusOf('demo')).toBe('REQUEST_RECEIVED');
    await core.acceptMatchRequest('demo', app);
    expect(await statusOf('demo')).toBe('MATCHED');
    await client.be(no?._id ?? '');
    await core.declineMatchRequest('demo', true, app);
    expect((await me()).userAccount.blockStatus?.blockedByMe).toEqual(['demo']);
    await client.be('demo');
    expect(await statusOf(yes?._id)).toBe('MATCHED');
  });

  test('one match a day, also when it is asked for again', async () => {
    const { todays_match: first, history, onlineUsers } = await core.todaysMatch(20, app);
    const { todays_match: second } = await core.todaysMatch(20, app);
    expect(first).toHaveLength(1);
    expect(second[0]?._id).toBe(first[0]?._id);
    expect(history[0]?.userInfo._id).toBe(first[0]?._id);
    expect(onlineUsers.count).toBeGreaterThan(0);
  });

  test('who is mentioned learns of it, and a message is looked at', async () => {
    await core.sendMentionNotification(['ann', 'ann', 'demo'], 'The kitchen table', app);
    expect(started.sandbox.world.mentions).toMatchObject([{ mentioner: 'demo', mentionee: 'ann' }]);
    await core.sendChatMessageForAnalysis(
      { channelUrl: 'c', messageId: '1', content: 'Hi', senderId: 'demo', receiverId: 'ann' },
      app,
    );
  });
});

describe('posts', () => {
  test('their author changes and deletes them, and nobody else does', async () => {
    const { id } = addPost('demo');
    const comment = started.sandbox.feeds.addComment({ post: id }, { by: 'june', text: 'Coming' });
    const paging = { startIndex: 0, count: 1 };

    await client.be('june');
    await expect(core.editStreamActivityText(id, 'Mine', app)).rejects.toMatchObject({
      errorType: 403,
    });
    await expect(core.deleteStreamActivity('june', id, app)).rejects.toMatchObject({
      errorType: 403,
    });
    await expect(core.pinStreamActivity('kitchen-table', id, 'regular', app)).rejects.toThrow(
      'right',
    );
    expect(await core.editStreamComment(comment.id, 'On my way', app)).toMatchObject({
      id: comment.id,
      object: 'On my way',
    });
    await core.deleteStreamReaction(comment.id);
    expect(started.sandbox.feeds.counts(id)).toMatchObject({ comment: 0 });

    await client.be('demo');
    expect(await core.editStreamActivityText(id, 'Coffee is ready', app)).toMatchObject({
      id,
      object: 'Coffee is ready',
    });
    expect((await core.getPostsForUser('demo', paging)).items).toMatchObject([
      { id, content: 'Coffee is ready', groupName: 'The kitchen table', isPinned: false },
    ]);
    const { items } = await core.getPostsForUser(manager, { startIndex: 0, count: 25 });
    const shared = items.find(({ openGraphData }) => openGraphData)?.openGraphData;
    expect(shared?.images?.[0]?.url).toContain(started.url);
    const { count } = await core.getPostCountForUser('demo');
    await core.deleteStreamActivity('demo', id, app);
    expect(await core.getPostCountForUser('demo')).toEqual({ count: count - 1 });
    expect(await core.getStreamPostDetails(id)).toMatchObject({ verb: 'post', post: id });
  });

  test('the team pins and promotes them', async () => {
    const { id } = addPost('demo');
    await client.be(manager);
    await core.pinStreamActivity('kitchen-table', id, 'live', app);
    expect(await core.getPinnedActivityId('kitchen-table', app)).toMatchObject({
      pinnedActivityId: id,
    });
    const group = (await core.getForums(app)).find(({ _id }) => _id === 'kitchen-table');
    expect(group).toMatchObject({ pinnedActivityId: id, pinType: 'live' });
    await core.unpinStreamActivity('kitchen-table', id, 'live', app);
    expect((await core.getPinnedActivityId('kitchen-table', app)).pinnedActivityId).toBeNull();

    const tag = 'tagged_for_email_digest';
    await core.tagStreamActivity(id, tag, app);
    expect(started.sandbox.feeds.getPost(id)).toMatchObject({ [tag]: true });
    await core.untagStreamActivity(id, tag, app);
    expect(started.sandbox.feeds.getPost(id)).toMatchObject({ [tag]: false });
  });
});
