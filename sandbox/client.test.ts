/*
 * Runs the real client library against a sandbox server that is started anew for each test. Tests
 * act through `core` as whichever member's tokens are in `client.tokens`, and reach into
 * `started.sandbox` to add posts, read sent codes and emails, or check stored state. Switching
 * members with `client.signInAs` changes who all later calls act for, so the order of steps within
 * a test matters.
 */
import * as core from 'quorvane-mendra-core';
import { startSandbox } from './server';
import { createAuthenticator } from './testing/authenticator';
import { app, connectClient, password } from './testing/client';

/**
 * Sent as the profile picture in the sign-up and profile tests. The sign-up test fetches the
 * stored picture and expects it to be served as image/png.
 */
const png =
  'iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAYAAAAfFcSJAAAADUlEQVR42mNk+M9QDwADhgGAWjR9awAAAABJRU5ErkJggg==';
/**
 * This member can pin and tag other members' posts, and has a post with a link preview.
 */
const manager = 'imani';

/**
 * Both variables are replaced before each test, so helpers must read them when called and not keep
 * a copy.
 */
let started: Awaited<ReturnType<typeof startSandbox>>;
let client: ReturnType<typeof connectClient>;

beforeEach(async () => {
  // The server has to be up first, because the client needs its address.
  started = await startSandbox();
  client = connectClient(started.url);
  jest.spyOn(console, 'error').mockImplementation(() => {}); // the client logs every rejected request
  jest.spyOn(console, 'log').mockImplementation(() => {});
});
afterEach(async () => {
  // Restores the real console, so the silenced methods don't carry over into other tests.
  jest.restoreAllMocks();
  await started.stop();
});

/**
 * Also serves as a check of the session: it rejects if the current token isn't accepted.
 */
const me = () => core.getMyUserInfo(app);
/**
 * Writes straight to the sandbox's feeds, so the author doesn't have to be signed in.
 */
const addPost = (by: string, text = 'Tea is ready') =>
  started.sandbox.feeds.addPost({
    by,
    text,
    group: { id: 'kitchen-table', name: 'The kitchen table' },
  });
/**
 * Takes the first six digits in a row from the newest item in the outbox, or '' if there are none.
 * Call it right after a code was sent, before anything else lands there.
 */
const lastCode = () => /\d{6}/.exec(started.sandbox.outbox.at(-1)?.text ?? '')?.[0] ?? '';

/**
 * The capitals in the address and the false location are deliberate: the sign-up test expects a
 * lowercase address, and Austin, TX from the ZIP code 78704. Pass `fields` to override single
 * values.
 */
const createRequest = (fields: object = {}) => ({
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
  core.createUserProfile(createRequest(fields), { appName: app, appVersion: '12.11.5' }, {});

describe('signing in', () => {
  test('signs in with a password, and out again', async () => {
    await core.nativeTestApi(app);
    const response = await client.logIn('demo@example.com');
    expect(response).toMatchObject({
      proxyLogin: true,
      userAccount: { externalId: 'demo@example.com' },
    });
    expect(started.sandbox.world.members.demo?.devices).toMatchObject({
      device: { pushToken: 'push' },
    });

    // Later calls use this session only once it is stored here.
    client.tokens.core = response;
    await core.nativeTestApi(app);
    await core.validateToken(app);
    await core.nativeLogout('device', app);
    // The same call passed before the logout, so the rejection shows that the logout ended the
    // session.
    await expect(core.nativeTestApi(app)).rejects.toMatchObject({ code: 'INVALID_ACCESS_TOKEN' });
  });

  test('accepts the session only after the code was entered', async () => {
    client.tokens.core = await client.logIn('ann@example.com');
    // The password was right and a response came back, but its token is refused until the phone
    // code is confirmed.
    await expect(me()).rejects.toMatchObject({ code: 'INVALID_ACCESS_TOKEN' });

    const { phoneNumber = '', countryDialingCode = '' } =
      started.sandbox.world.members.ann?.phone ?? {};
    const phone = [countryDialingCode, phoneNumber] as const;
    const verify = (code: string) =>
      core.verifyPhonePasscodeAndLogin(...phone, code, app, 'ann@example.com');
    await expect(verify('123456')).rejects.toMatchObject({ code: 1210 }); // no code was sent yet
    await core.sendPhonePasscode(...phone, 'ann@example.com', app);
    // A wrong code doesn't use up the right one, which still works in the next step.
    await expect(verify('654321')).rejects.toMatchObject({ code: 1210 });
    client.tokens.core = await verify('123456');
    expect((await me())._id).toBe('ann');
  });

  test('resets a forgotten password with the link in the email, which works once', async () => {
    // The request resolves even for an unknown address, so only the empty outbox shows that no
    // email was sent.
    await core.requestResetPasswordEmail('nobody@example.com', app);
    expect(started.sandbox.outbox).toEqual([]);
    await core.requestResetPasswordEmail('demo@example.com', app);
    // Takes the rest of the line after `token=`, so the link must be the last thing on its line.
    const token = /token=(.+)/.exec(started.sandbox.outbox[0]?.text ?? '')?.[1] ?? '';
    await core.resetPassword(token, 'Another#12345', app);
    await expect(client.logIn('demo@example.com')).rejects.toMatchObject({ code: 'SIGN_IN_ERROR' });
    await expect(core.resetPassword(token, password, app)).rejects.toThrow('expired');
  });
});

describe('signing up', () => {
  // The dialing code and the number, spread as the first two arguments of the phone calls. `as
  // const` keeps it a tuple, which TypeScript needs for that spread.
  const phone = ['1', '3125550123'] as const;

  test('accepts a phone number only after it was verified', async () => {
    await core.validateEmailRegInfo('nora@example.com', password, app);
    expect(await core.validateDisplayName('Ann', app)).toEqual({
      available: false,
      suggestedUsername: 'Ann2',
    });
    const withPhone = { countryDialingCode: phone[0], phoneNumber: phone[1] };
    // The rejected attempt must leave no account behind, because the same address signs up
    // successfully below.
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
    // Fetching the address proves that the picture was stored and is served, not just that a URL
    // was made up.
    const image = await fetch(String(user.profilePic));
    expect(image.headers.get('content-type')).toBe('image/png');

    // The new user's record already carries a session, so no separate sign-in is needed after
    // signing up.
    client.tokens.core = user;
    expect((await me())._id).toBe(user.oauthId);
    await expect(core.validateEmailRegInfo('nora@example.com', password, app)).rejects.toThrow(
      'already an account',
    );
  });

  test('lets a member without a second factor post only after verifying a phone number', async () => {
    client.tokens.core = (await signUp()).data.user;
    // Loads the groups again at each call, because the right to post changes during the test. It
    // looks at the first group only.
    const canPost = async () => (await core.getForums(app))[0]?.canUserPost;
    expect(await canPost()).toBe(false);
    // The account exists by now, so its address is passed along. The test that verifies a number
    // ahead of sign-up passes an empty string instead.
    await core.sendPhonePasscode(...phone, 'nora@example.com', app);
    await core.verifyPhonePasscode(...phone, lastCode(), 'nora@example.com', app);
    expect(await canPost()).toBe(true);
  });

  test('registers a passkey and signs in with it', async () => {
    const device = createAuthenticator(started.url);
    const emailAddress = 'nora@example.com';
    // The passkey is registered before the account exists. Signing up with the same address
    // afterwards must connect the two, or the sign-in below would fail.
    const start = await core.passkeyRegisterStart(emailAddress, app);
    const { challenge, rp } = start.currentRegisterOptions;
    const credential = device.create({ challenge, rpId: rp.id ?? '' });
    await core.passkeyRegisterFinish(emailAddress, credential, app);
    await signUp();

    // A member without a passkey gets a status and no options, rather than an error.
    expect(await core.passkeySignInStart(['demo@example.com'], app)).toEqual({ status: 'none' });
    // `optionsId` links this start to its finish call, and the device has to sign the challenge
    // that came with it.
    const { signInOptions, optionsId = '' } = await core.passkeySignInStart([emailAddress], app);
    const assertion = device.get({ challenge: signInOptions?.challenge ?? '', rpId: rp.id ?? '' });
    client.tokens.core = await core.passkeySignInFinish(optionsId, emailAddress, assertion, app);
    await expect(
      core.passkeySignInFinish(optionsId, emailAddress, assertion, app),
    ).rejects.toMatchObject({ code: 'SIGN_IN_ERROR' }); // the challenge was already used

    const [passkey] = await core.getPasskeys(app);
    expect(passkey?.credentialId).toBe(credential.id);
    // Deleting returns the passkeys that are left, here none.
    expect(await core.deletePasskey(credential.id, app)).toEqual([]);

    // This account has no phone and no passkey now, so the password is enough to add a passkey as its second factor.
    client.tokens.core = await client.logIn(emailAddress);
    const options = (await core.passkeyRegisterStart(emailAddress, app)).currentRegisterOptions;
    const newCredential = createAuthenticator(started.url).create({
      challenge: options.challenge,
      rpId: options.rp.id ?? '',
    });
    // Unlike `passkeyRegisterFinish`, this call returns a session, which replaces the one from the
    // password.
    client.tokens.core = await core.passkeyRegisterFinishAndLogin(emailAddress, newCredential, app);
    expect((await me()).userAccount.emailAddress).toBe(emailAddress);

    // Now that there is a second factor, the password alone adds neither another passkey nor a phone.
    client.tokens.core = await client.logIn(emailAddress);
    const invalidToken = { code: 'INVALID_ACCESS_TOKEN' };
    await expect(core.passkeyRegisterStart(emailAddress, app)).rejects.toMatchObject(invalidToken);
    await core.sendPhonePasscode(...phone, emailAddress, app);
    // The code is the right one and was just sent, so the rejection comes from the missing second
    // factor. A wrong code would give 1210.
    await expect(
      core.verifyPhonePasscodeAndLogin(...phone, lastCode(), app, emailAddress),
    ).rejects.toMatchObject(invalidToken);
  });

  test('rejects passkeys for the account of somebody else', async () => {
    await expect(core.passkeyRegisterStart('demo@example.com', app)).rejects.toMatchObject({
      code: 'INVALID_ACCESS_TOKEN',
    });
    // If the account has a phone, its password alone isn't enough to add a passkey either.
    client.tokens.core = await client.logIn('ann@example.com');
    // The credential is empty, so the expected error code matters: it shows that the session was
    // refused, not the credential.
    await expect(
      core.passkeyRegisterFinishAndLogin('ann@example.com', {}, app),
    ).rejects.toMatchObject({ code: 'INVALID_ACCESS_TOKEN' });
  });

  // Each row has a phone number and the error code it must cause. The dialing code is the same in
  // all rows, so the number alone decides.
  test.each([
    ['', 1240],
    ['9005550123', 1250],
    ['123', 1200],
    ['2125550142', 1230],
  ])('sends no code to the phone number "%s"', async (phoneNumber, code) => {
    await expect(core.sendPhonePasscode('1', phoneNumber, '', app)).rejects.toMatchObject({ code });
  });

  // Returns the promise instead of awaiting it. Without the return, Jest would end the test before
  // the assertion had run.
  test('sends no code to a Canadian number, and says why', () =>
    expect(core.sendPhonePasscode('1', '4165550123', '', app)).rejects.toThrow('Canadian number'));
});

describe('own account', () => {
  // Runs after the outer `beforeEach`, so the server and client already exist. A test that needs
  // another member signs in again.
  beforeEach(() => client.signInAs('demo'));

  test('updates only the changed fields of the profile', async () => {
    // Kept for comparison: the fields that the update leaves out must equal these values
    // afterwards.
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
    // Medications are sent as codes and come back with their texts. The update names no town, so
    // Seattle and WA must come from the ZIP code.
    expect(userProfile).toMatchObject({
      aboutMe: 'Hello',
      locationInfo: { location: 'Seattle', state: 'WA', zipCode: '98101' },
      medications: [{ code: 'vdr-tamoxifen', text: 'Tamoxifen' }],
      diseaseTypes: before.userProfile.diseaseTypes,
      birthDate: before.userProfile.birthDate,
    });
    // A name that is taken and a name with an invalid character have different codes, 1280 and
    // 1270.
    await expect(core.updateUserProfile({ displayName: 'Ann' }, app)).rejects.toMatchObject({
      code: 1280,
    });
    await expect(core.updateUserProfile({ displayName: 'M@ya' }, app)).rejects.toMatchObject({
      code: 1270,
    });
  });

  test('keeps fields missing from an update, and answers that are no longer offered', async () => {
    await client.signInAs('kay');
    const codesOf = (list?: { code: string }[] | null) => list?.map(({ code }) => code);
    const medicationCodeList = codesOf((await me()).userProfile.medications) ?? [];
    const { medications } = await core.getBaseData(app, core.PlatformOrigin.NATIVE);
    // Passes only if at least one of Kay's medications is missing from the offered list. It would
    // fail if she had none, since every list contains the empty one, so it also guards the setup
    // of this test.
    expect(codesOf(medications)).not.toEqual(expect.arrayContaining(medicationCodeList));
    // Sends the unlisted codes back as they were, and null to clear the year.
    await core.updateUserProfile({ medicationCodeList, yearDiagnosed: null }, app);
    // Leaves out both fields, which must not clear them. Null and a missing field mean different
    // things in an update.
    await core.updateUserProfile({ aboutMe: 'Hello' }, app);
    const { userProfile } = await me();
    expect(codesOf(userProfile.medications)).toEqual(medicationCodeList);
    expect(userProfile.yearDiagnosed).toBeNull();
  });

  test('shows the age of the children and a hidden location only to the member', async () => {
    await client.signInAs('peg');
    await core.userDeviceSetting('peg', 'device', 'showLocation', false, app);
    // The setting hides the location from others, but Peg still gets her own.
    expect((await me()).userProfile.locationInfo).toHaveProperty('location');
    await client.signInAs('demo');
    expect((await me()).userProfile.dependentOptions).toHaveLength(1);
    // Other members get an empty list here, not a missing field, whereas a hidden location is left
    // out altogether.
    expect((await core.getUserProfile('ann', app))?.userProfile.dependentOptions).toEqual([]);
    const { userProfile } = (await core.getUserProfile('peg', app)) ?? {};
    // Makes sure that a profile came back at all before the next check relies on a field being
    // absent.
    expect(userProfile).toHaveProperty('aboutMe');
    expect(userProfile).not.toHaveProperty('locationInfo');
  });

  test('keeps the town of a member abroad until the country changes', async () => {
    await client.signInAs('peg');
    const getLocation = async () => (await me()).userProfile.locationInfo;
    // Sends a country along with another change, as an app that submits the whole form would.
    // Naming the country she already has must not clear the town.
    await core.updateUserProfile({ aboutMe: 'Hello', countryCode: 'IE' }, app);
    expect(await getLocation()).toMatchObject({ location: 'Cork', countryName: 'Ireland' });
    // Cork can't be right for Portugal, so the town becomes an empty string.
    await core.updateUserProfile({ countryCode: 'PT' }, app);
    expect(await getLocation()).toMatchObject({ location: '', countryName: 'Portugal' });
  });

  test('stores settings, devices and group visits, and refreshes tokens', async () => {
    await core.addOrUpdateDevice(
      { _id: 'device', os: 'ios', pushToken: 'push', loggedIn: true, appVersion: '12.11.5' },
      app,
    );
    await core.userDeviceSetting('demo', 'device', 'openToCommunity', false, app);
    await core.userDeviceSetting('demo', 'device', 'pushEnabledForSocial', false, app);
    // The two settings end up in different places: `openToCommunity` with the account, and the
    // push setting with the device.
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
    // Resolving the token in the sandbox's feeds shows that it works there and belongs to the
    // right member.
    expect(started.sandbox.feeds.getMemberId(streamToken)).toBe('demo');
    expect((await core.refreshSendBirdToken(app)).sendbirdToken).toBeTruthy();
    // A member can't get a stream token for somebody else, even while signed in.
    await expect(core.refreshStreamToken('ann', app)).rejects.toMatchObject({ errorType: 403 });
  });

  test('removes a deleted account and reports the deletion only to its owner', async () => {
    await core.deleteMyUser(app);
    // The token still held by the client names a deleted account, which has its own error code,
    // unlike an invalid token.
    await expect(me()).rejects.toMatchObject({ code: 'NON_EXISTENT_USER' });
    await expect(core.nativeTestApi(app)).rejects.toMatchObject({ code: 'NON_EXISTENT_USER' });
    await expect(client.logIn('demo@example.com')).rejects.toMatchObject({ code: 1100 });
    await client.signInAs('june');
    // To other members the account simply isn't there: they get null and no error.
    expect(await core.getUserProfile('demo', app)).toBeNull();
  });
});

describe('community', () => {
  beforeEach(() => client.signInAs('demo'));

  test('returns option lists, articles, podcasts and members', async () => {
    const data = await core.getBaseData(app, 'NATIVE');
    expect(data.genders).toContainEqual(expect.objectContaining({ code: 'vdr-female' }));
    const categories = await core.getArticleCategoriesForApp(`${started.url}/core`, app);
    expect(categories[0]?.articleListUrl).toContain('/site/discover/');
    const { items: podcasts } = await core.getPodcasts(app);
    expect(podcasts.length).toBeGreaterThan(0);
    // Skips the second article, so that a filter that is ignored, or one that returns a range,
    // can't pass the check below.
    const [firstArticle, , thirdArticle] = (await core.getArticles()).items;
    const filters = [firstArticle, thirdArticle].map((article) => ({
      field: '_id',
      value: article?._id,
      type: core.FilterType.EQUAL,
    }));
    expect((await core.getArticles({ filters: [core.createOrFilter(filters)] })).items).toEqual([
      firstArticle,
      thirdArticle,
    ]);

    const first = await core.getCommunityList(10, '', true, true, app);
    // If the first page gave no token, this would ask for the first page again, and the check for
    // duplicates would fail.
    const second = await core.getCommunityList(10, first.pageToken ?? '', true, true, app);
    const ids = [...first.items, ...second.items].map(({ _id }) => _id);
    expect(new Set(ids).size).toBe(ids.length);
    expect(ids).not.toContain('demo');
    expect((await core.getOnlineUsers(5, '', app)).items).toHaveLength(5);
  });

  test('pins a post for a live chat while it lasts', async () => {
    const { world } = started.sandbox;
    const chat = world.liveChats.find(({ groupId }) => groupId === 'family-and-love');
    const getThreadId = async () => {
      const { liveDiscussions } = await core.getScheduledLiveDiscussions(new Date(), app);
      // Finds the chat by title, because the test replaces the chat object below while its title
      // stays the same.
      return liveDiscussions.find(({ title }) => title === chat?.title)?.threadId;
    };
    const getGroup = async () =>
      (await core.getForums(app)).find(({ _id }) => _id === 'family-and-love');
    // The chat hasn't started yet, so it has no post.
    expect(await getThreadId()).toBeNull();

    // Moves the start to the present in a copy. `chat` keeps pointing at the old object, of which
    // only the title is used from here on.
    world.liveChats = world.liveChats.map((liveChat) =>
      liveChat === chat ? { ...liveChat, starts: Date.now() } : liveChat,
    );
    const threadId = await getThreadId();
    expect(threadId).toBeTruthy();
    expect(await getGroup()).toMatchObject({ pinnedActivityId: threadId, pinType: 'live' });

    // Moves every chat back by a day, so the one that started just now is long over. The pin must
    // then disappear without a call to unpin it.
    for (const liveChat of world.liveChats) liveChat.starts -= 24 * 60 * 60 * 1000;
    expect((await core.isLiveChatOn(app)).liveChatOn).toBe(false);
    expect((await getGroup())?.pinType).toBeNull();
  });

  test('blocks, hides and reports members, and asks for support', async () => {
    const reportedPost = addPost('ria').id;
    const supportedPost = addPost('kay').id;
    const report = { postId: reportedPost, postContent: 'x', tellUsMore: '' };
    await core.blockUser('june', app);
    await core.hideUserPosts('mo', app);
    // Takes a reason from the lists that the sandbox offers, so the test doesn't depend on a
    // particular code.
    const reasonCode = (await core.getBaseData(app)).reportUserReasons?.[0]?.code;
    // `blockUser` makes the report block Ria as well, which is why she appears in `blockedByMe`
    // without a call of her own. Kay's request below has it off, so she doesn't.
    await core.reportUser({ ...report, userId: 'ria', reasonCode, blockUser: true }, app);
    await core.sendSupport(
      { ...report, postId: supportedPost, userId: 'kay', blockUser: false, needsSupport: true },
      app,
    );
    expect((await me()).userAccount).toMatchObject({
      blockStatus: { blockedByMe: ['june', 'ria'], blockedMe: [] },
      hiddenUserIds: ['mo'],
      reportStatus: { reportedPosts: [reportedPost], supportedPosts: [supportedPost] },
    });
    const { items } = await core.getCommunityList(100, '', false, false, app);
    expect(items.map(({ _id }) => _id)).not.toContain('june');
    await client.signInAs('june');
    // June sees only that Demo blocked her. Her own list stays empty, because a block is recorded
    // for the member who made it.
    expect((await me()).userAccount.blockStatus).toEqual({ blockedByMe: [], blockedMe: ['demo'] });
  });

  test('updates the match status of both members when a request is sent, accepted or declined', async () => {
    const { items } = await core.getCommunityList(100, '', false, true, app);
    // Takes the first two members without a match, so the test doesn't depend on their names.
    const [accepting, declining] = items.filter(
      ({ _id, matchRequestStatus }) => matchRequestStatus === 'NO_MATCH_YET' && _id !== 'ann',
    );
    // The status is as seen by whoever is signed in, so the same pair can read REQUEST_SENT from
    // one side and REQUEST_RECEIVED from the other.
    const getStatus = async (id = '') =>
      (await core.getUserProfile(id, app))?.userProfile.matchRequestStatus;
    for (const member of [accepting, declining]) {
      await core.sendMatchRequest(member?._id ?? '', 'channel', 'AllMembers', app);
      expect(await getStatus(member?._id)).toBe('REQUEST_SENT');
    }
    await client.signInAs(accepting?._id ?? '');
    expect(await getStatus('demo')).toBe('REQUEST_RECEIVED');
    await core.acceptMatchRequest('demo', app);
    expect(await getStatus('demo')).toBe('MATCHED');
    await client.signInAs(declining?._id ?? '');
    // The second argument also blocks the sender, which the next check confirms.
    await core.declineMatchRequest('demo', true, app);
    expect((await me()).userAccount.blockStatus?.blockedByMe).toEqual(['demo']);
    await client.signInAs('demo');
    expect(await getStatus(accepting?._id)).toBe('MATCHED');
  });

  test('returns the same daily match when requested again', async () => {
    const { todays_match: first, history, onlineUsers } = await core.todaysMatch(20, app);
    const { todays_match: second } = await core.todaysMatch(20, app);
    expect(first).toHaveLength(1);
    // A repeated request must not draw another member, and the history already starts with today's
    // match.
    expect(second[0]?._id).toBe(first[0]?._id);
    expect(history[0]?.userInfo._id).toBe(first[0]?._id);
    expect(onlineUsers.count).toBeGreaterThan(0);
  });

  test('records mentions and accepts messages for analysis', async () => {
    // Ann is named twice and Demo names himself, yet a single mention is stored: duplicates and
    // the sender are dropped.
    await core.sendMentionNotification(['ann', 'ann', 'demo'], 'The kitchen table', app);
    expect(started.sandbox.world.mentions).toMatchObject([{ mentioner: 'demo', mentionee: 'ann' }]);
    // There is no result to check. The test fails only if the call rejects.
    await core.sendChatMessageForAnalysis(
      { channelUrl: 'c', messageId: '1', content: 'Hi', senderId: 'demo', receiverId: 'ann' },
      app,
    );
  });
});

describe('posts', () => {
  test('lets only the author edit and delete a post or comment', async () => {
    const { id } = addPost('demo');
    const comment = started.sandbox.feeds.addComment({ post: id }, { by: 'june', text: 'Coming' });
    // Pages of one item, so the new post must come first in the author's list to be found below.
    const paging = { startIndex: 0, count: 1 };

    // June wrote the comment but not the post: she may change the first, while editing, deleting
    // or pinning the second is refused.
    await client.signInAs('june');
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
    // The comment was the only one on this new post, so the count returns to 0.
    expect(started.sandbox.feeds.countReactions(id)).toMatchObject({ comment: 0 });

    await client.signInAs('demo');
    expect(await core.editStreamActivityText(id, 'Coffee is ready', app)).toMatchObject({
      id,
      object: 'Coffee is ready',
    });
    expect((await core.getPostsForUser('demo', paging)).items).toMatchObject([
      { id, content: 'Coffee is ready', groupName: 'The kitchen table', isPinned: false },
    ]);
    const { items } = await core.getPostsForUser(manager, { startIndex: 0, count: 25 });
    // Not every post has a preview, so this takes the first that does. Its image must be served by
    // the sandbox itself.
    const preview = items.find(({ openGraphData }) => openGraphData)?.openGraphData;
    expect(preview?.images?.[0]?.url).toContain(started.url);
    // Counted just before the deletion, so the check doesn't depend on how many posts the sample
    // data has.
    const { count } = await core.getPostCountForUser('demo');
    await core.deleteStreamActivity('demo', id, app);
    expect(await core.getPostCountForUser('demo')).toEqual({ count: count - 1 });
    // Asking for a deleted post still resolves, with its id under `post`.
    expect(await core.getStreamPostDetails(id)).toMatchObject({ verb: 'post', post: id });
  });

  test('lets the team pin and tag posts', async () => {
    const { id } = addPost('demo');
    await client.signInAs(manager);
    await core.pinStreamActivity('kitchen-table', id, 'live', app);
    expect(await core.getPinnedActivityId('kitchen-table', app)).toMatchObject({
      pinnedActivityId: id,
    });
    // The pin has to show in the list of groups as well as in the call for a single group.
    const group = (await core.getForums(app)).find(({ _id }) => _id === 'kitchen-table');
    expect(group).toMatchObject({ pinnedActivityId: id, pinType: 'live' });
    await core.unpinStreamActivity('kitchen-table', id, 'live', app);
    expect((await core.getPinnedActivityId('kitchen-table', app)).pinnedActivityId).toBeNull();

    const tag = 'tagged_for_email_digest';
    await core.tagStreamActivity(id, tag, app);
    expect(started.sandbox.feeds.getPost(id)).toMatchObject({ [tag]: true });
    await core.untagStreamActivity(id, tag, app);
    // Removing the tag sets it to false. The property must remain, because `toMatchObject`
    // wouldn't accept a missing one.
    expect(started.sandbox.feeds.getPost(id)).toMatchObject({ [tag]: false });
  });
});
