/*
 * Checks which HTTP request each service function sends. Most functions are covered by two tables
 * whose rows hold a call, the expected method and path, and the expected body. One parameterized
 * test runs all rows against a test platform that records requests instead of relying on a real
 * back end. Two separate tests cover the calls that don't fit the tables: those to the admin
 * service and the one that goes straight to `fetch`.
 */
import { installTestPlatform } from '../platform/testPlatform';
import * as services from '.';

const login = { oauthProvider: 'quorvane', emailAddress: 'a@b.c', password: 'p' };
const passkeyResponse = { id: 'k' };
const appDetails = { appName: 'vdr', appVersion: '12.11.5' };
/**
 * `source` is null on purpose: null survives the conversion to JSON, so it must show up in the
 * expected body, unlike undefined.
 */
const report = { userId: 'u', blockUser: false, reasonCode: 'spam', source: null };
/**
 * `as const` keeps `needsSupport` as the literal `true` instead of widening it to boolean.
 */
const support = { userId: 'u', blockUser: false, needsSupport: true } as const;
/**
 * Without `as const`, `os` would widen to string and no longer fit `DeviceType`.
 */
const device = { _id: 'd', os: 'ios', pushToken: 'p', loggedIn: true, appVersion: '1' } as const;
const message = { channelUrl: 'c', messageId: '1', content: 'hi', senderId: 's', receiverId: 'r' };
const paging = { startIndex: 25, count: 25 };

/**
 * The call is wrapped in a function so that nothing is sent while the table is built, before the
 * test platform is installed. Leave out `body` if the request is expected to send an empty object.
 */
type Row = [call: () => Promise<unknown>, request: string, body?: object];

/**
 * Some expected bodies hold values that the call doesn't pass, which pins down the defaults. For
 * example, `requestResetPasswordEmail('e', 'vdr')` must send `requestOrigin: 'kindrel'`, and
 * `getBaseData('vdr')` must send `WEB`, while a second row checks that an explicit `NATIVE`
 * replaces it. All calls here must use the app name `vdr`, because the test expects that header
 * for the whole table.
 */
const callsWithAppName: Row[] = [
  [() => services.nativeTestApi('vdr'), 'POST /native/testApi'],
  [() => services.nativeLogin(login, 'vdr'), 'POST /native/login', { loginRequest: login }],
  [() => services.nativeLogout('d', 'vdr'), 'POST /native/logout', { deviceId: 'd' }],
  [
    () => services.passkeyRegisterStart('e', 'vdr'),
    'POST /shared/passkeyRegisterStart',
    { emailAddress: 'e' },
  ],
  [
    () => services.passkeyRegisterFinish('e', passkeyResponse, 'vdr'),
    'POST /shared/passkeyRegisterFinish',
    { emailAddress: 'e', data: passkeyResponse },
  ],
  [
    () => services.passkeyRegisterFinishAndLogin('e', passkeyResponse, 'vdr'),
    'POST /shared/passkeyRegisterFinishAndLogin',
    { emailAddress: 'e', data: passkeyResponse },
  ],
  [
    () => services.passkeySignInStart(['e'], 'vdr'),
    'POST /shared/passkeySignInStart',
    { emailList: ['e'] },
  ],
  [
    () => services.passkeySignInFinish('o', 'e', passkeyResponse, 'vdr'),
    'POST /shared/passkeySignInFinish',
    { optionsId: 'o', emailAddress: 'e', data: passkeyResponse },
  ],
  [
    () => services.requestResetPasswordEmail('e', 'vdr'),
    'POST /shared/requestResetPasswordEmail',
    { emailAddress: 'e', requestOrigin: 'kindrel' },
  ],
  [
    () => services.validateEmailRegInfo('e', 'p', 'vdr'),
    'POST /native/validateRegistrationInfo',
    { emailAddress: 'e', password: 'p' },
  ],
  [() => services.validateToken('vdr'), 'POST /shared/validateToken'],

  [
    () => services.createUserProfile({ displayName: 'n' }, appDetails, { oauthId: 'o' }),
    'POST /native/createUserProfile',
    {
      userRequest: { displayName: 'n' },
      appDetails,
      authDetails: { oauthId: 'o' },
      useSqs: true,
      phoneNumberVerifiedInJava: false,
    },
  ],
  [() => services.getMyUserInfo('vdr'), 'POST /native/getMyUserInfo'],
  [() => services.getUserProfile('u', 'vdr'), 'POST /native/getUserProfile', { userId: 'u' }],
  [
    () => services.updateUserProfile({ zipCode: '1' }, 'vdr'),
    'POST /shared/updateUserProfile',
    { clientUserRequest: { zipCode: '1' } },
  ],
  [
    () => services.validateDisplayName('n', 'vdr'),
    'POST /shared/validateDisplayName',
    { displayName: 'n' },
  ],
  [() => services.getZipCodeState('1', 'vdr'), 'POST /shared/getZipCodeState', { zipCode: '1' }],
  [
    () => services.refreshStreamToken('u', 'vdr'),
    'POST /native/refreshStreamToken',
    { userId: 'u' },
  ],
  [() => services.refreshSendBirdToken('vdr'), 'POST /native/refreshSendBirdToken'],
  [() => services.deleteMyUser('vdr'), 'POST /shared/deleteMyUser', { useSqs: false }],
  [
    () => services.setForumActivities([{ chatGroupId: 'g', lastViewed: 5 }], 'vdr'),
    'POST /shared/setForumActivities',
    { activities: [{ chatGroupId: 'g', lastViewed: 5 }] },
  ],
  [
    () => services.userDeviceSetting('u', 'd', 'showLocation', true, 'vdr'),
    'POST /native/userDeviceSetting',
    { userId: 'u', deviceId: 'd', propertyName: 'showLocation', value: true },
  ],
  [
    () => services.getUserDeviceSettings('d', 'vdr'),
    'POST /native/getUserDeviceSettings',
    { deviceId: 'd' },
  ],
  [() => services.todaysMatch(20, 'vdr'), 'POST /native/todaysMatch', { pageSize: 20 }],

  [
    () => services.sendMatchRequest('u', 'c', 'Groups', 'vdr'),
    'POST /native/sendMatchRequest',
    { userToMatchWithId: 'u', channelUrl: 'c', source: 'Groups' },
  ],
  [
    () => services.acceptMatchRequest('u', 'vdr'),
    'POST /native/acceptMatchRequest',
    { requesterId: 'u' },
  ],
  [
    () => services.declineMatchRequest('u', true, 'vdr'),
    'POST /native/declineMatchRequest',
    { userToDeclineMatchWithId: 'u', blockUser: true },
  ],
  [() => services.addOrUpdateDevice(device, 'vdr'), 'POST /devices/addOrUpdateDevice', { device }],
  [
    () => services.blockUser('u', 'vdr'),
    'POST /blockUser/blockUser',
    { userId: 'u', useSqs: true },
  ],
  [() => services.hideUserPosts('u', 'vdr'), 'POST /shared/hideUserPosts', { userIdToHide: 'u' }],
  [
    () => services.reportUser(report, 'vdr'),
    'POST /shared/reportUser',
    { reportUserObject: report, useSqs: true },
  ],
  [
    () => services.sendSupport(support, 'vdr'),
    'POST /shared/sendSupport',
    { reportUserObject: support },
  ],
  [() => services.getBaseData('vdr'), 'POST /shared/getBaseData', { requestOrigin: 'WEB' }],
  [
    () => services.getBaseData('vdr', 'NATIVE'),
    'POST /shared/getBaseData',
    { requestOrigin: 'NATIVE' },
  ],
  [
    () => services.getCommunityList(100, '', true, false, 'vdr'),
    'POST /native/getCommunityList',
    { pageSize: 100, pageToken: '', excludeAvatars: true, excludeMatches: false },
  ],
  [() => services.getForums('vdr'), 'POST /native/getForums'],
  [
    () => services.getPinnedActivityId('g', 'vdr'),
    'POST /shared/getPinnedActivityId',
    { groupId: 'g' },
  ],
  [
    () => services.getOnlineUsers(20, 't', 'vdr'),
    'POST /native/getOnlineUsers',
    { pageSize: 20, pageToken: 't' },
  ],
  [() => services.getPasskeys('vdr'), 'POST /shared/getPasskeys'],
  [() => services.deletePasskey('k', 'vdr'), 'POST /shared/deletePasskey', { credentialId: 'k' }],
  [
    () => services.sendPhonePasscode('1', '555', 'e', 'vdr'),
    'POST /shared/sendPhonePasscode',
    { countryDialingCode: '1', phoneNumber: '555', emailAddress: 'e' },
  ],
  [
    () => services.verifyPhonePasscode('1', '555', '123456', 'e', 'vdr'),
    'POST /shared/verifyPhonePasscode',
    { countryDialingCode: '1', phoneNumber: '555', passcode: '123456', emailAddress: 'e' },
  ],
  [
    () => services.verifyPhonePasscodeAndLogin('1', '555', '123456', 'vdr', 'e'),
    'POST /shared/verifyPhonePasscodeAndLogin',
    { countryDialingCode: '1', phoneNumber: '555', passcode: '123456', emailAddress: 'e' },
  ],
  [
    () => services.sendMentionNotification(['u'], 'Group', 'vdr'),
    'POST /shared/mentionUsers',
    { mentioneeIds: ['u'], groupName: 'Group' },
  ],
  [
    () => services.getScheduledLiveDiscussions(new Date(0), 'vdr'),
    'POST /shared/getScheduledLiveDiscussions',
    { date: '1970-01-01T00:00:00.000Z' },
  ],
  [() => services.isLiveChatOn('vdr'), 'POST /shared/isLiveChatOn'],

  [
    () => services.deleteStreamActivity('owner', 'post', 'vdr'),
    'DELETE /stream/activity',
    { activityId: 'post', ownerId: 'owner' },
  ],
  [
    () => services.editStreamActivityText('post', 't', 'vdr'),
    'POST /shared/editStreamActivityText',
    { activityId: 'post', text: 't' },
  ],
  [
    () => services.editStreamComment('r', 't', 'vdr'),
    'POST /shared/editStreamComment',
    { reactionId: 'r', comment: 't' },
  ],
  [
    () => services.pinStreamActivity('g', 'post', 'live', 'vdr'),
    'POST /shared/pinStreamActivity',
    { groupId: 'g', activityId: 'post', pinType: 'live' },
  ],
  [
    () => services.unpinStreamActivity('g', 'post', 'regular', 'vdr'),
    'POST /shared/unpinStreamActivity',
    { groupId: 'g', activityId: 'post', pinType: 'regular' },
  ],
  [
    () => services.tagStreamActivity('post', 't', 'vdr'),
    'POST /shared/tagStreamActivity',
    { activityId: 'post', tagName: 't' },
  ],
  [
    () => services.untagStreamActivity('post', 't', 'vdr'),
    'POST /shared/untagStreamActivity',
    { activityId: 'post', tagName: 't' },
  ],
];

/**
 * These calls must send no `APP-NAME` header. `deleteStreamActivity` is in both tables because its
 * app name is optional: the body stays the same and only the header differs.
 */
const callsWithoutAppName: Row[] = [
  [
    () => services.deleteStreamActivity('owner', 'post'),
    'DELETE /stream/activity',
    { activityId: 'post', ownerId: 'owner' },
  ],
  [() => services.deleteStreamReaction('r'), 'DELETE /stream/reaction', { reactionId: 'r' }],
  [() => services.getPostCountForUser('u'), 'POST /stream/getPostCountForUser', { userId: 'u' }],
  [
    () => services.getPostsForUser('u', paging),
    'POST /stream/getPostsForUser',
    { userId: 'u', paging },
  ],
  [
    () => services.getStreamPostDetails('a'),
    'POST /stream/getStreamPostDetails',
    { activityId: 'a' },
  ],
];

// Silences functions that log, such as `validateToken`. `void` discards the spy, so the hook
// returns nothing.
beforeEach(() => void jest.spyOn(console, 'log').mockImplementation(() => {}));
// Puts back the real `console.log`, and also the real `fetch` that the last test replaces.
afterEach(() => void jest.restoreAllMocks());

/**
 * Turns each tuple into an object, because the test title picks its values by property name. A
 * missing body becomes `{}`, so a row such as `getForums` still checks that an empty object is
 * sent.
 */
const rowsFor = (rows: Row[], appName?: string) =>
  rows.map(([call, request, body = {}]) => ({ call, request, body, appName }));

// The tables are joined into one run. Rows of the second one get no app name, so their titles end
// in `for undefined`.
test.each([...rowsFor(callsWithAppName, 'vdr'), ...rowsFor(callsWithoutAppName)])(
  '$request for $appName',
  async ({ call, request, body, appName }) => {
    // Must come before the call, which needs a platform to send through. The returned array fills
    // up as requests are made, so it is read only after the call has finished.
    const sent = installTestPlatform();
    await call();
    expect(
      sent.map(({ method, url, ...options }) => ({
        request: `${method} ${url}`,
        body: JSON.parse(options.body as string) as unknown,
        appName: options.headers?.['APP-NAME'],
      })),
    ).toEqual([{ request: request.replace(' ', ' https://core'), body, appName }]);
  },
);

// The recorded requests are compared in full, so an additional header such as `APP-NAME` would
// fail the test. The app name appears in the bodies instead: as part of the filter value
// `podcasts-vdr`, and as the field `appName`.
test('sends podcast requests and chat messages to the admin service', async () => {
  const sent = installTestPlatform();
  await services.getPodcasts('vdr');
  // Awaited after the podcast request, so the order of the two recorded entries is fixed.
  await services.sendChatMessageForAnalysis(message, 'vdr');
  const headers = { Accept: 'application/json', 'Content-Type': 'application/json' };
  // Unlike in the table test, the bodies are compared as strings. Changing the order of the keys
  // in a service therefore breaks this test even if the data is the same.
  expect(sent).toEqual([
    {
      url: 'https://admin/podcasts/adv',
      method: 'POST',
      mode: 'cors',
      headers,
      body: '{"filters":[{"field":"category.code","value":"podcasts-vdr","type":"EQUAL"}],"sort":{"field":"displayOrder","ascending":true}}',
    },
    {
      url: 'https://admin/contentSafety/analyze/content',
      method: 'POST',
      mode: 'cors',
      headers,
      body: JSON.stringify({ chatMessage: message, contentType: 'chat', appName: 'vdr' }),
    },
  ]);
});

// This function takes the base URL as an argument and calls the global `fetch`, so the test
// replaces that instead of reading the platform's recorded requests.
test('requests article categories without a token', async () => {
  // A response body can be read only once, so this single `Response` is enough for one call but
  // not for a second.
  const fetchMock = jest.spyOn(globalThis, 'fetch').mockResolvedValue(new Response('[]'));
  await expect(services.getArticleCategoriesForApp('https://core', 'vdr')).resolves.toEqual([]);
  // The headers are matched as a plain object, so the lower-case `app-name` counts, and an added
  // token header would fail. The service passes no body, yet `{}` must be sent.
  expect(fetchMock).toHaveBeenCalledWith('https://core/shared/getArticleCategoriesForApp', {
    method: 'POST',
    mode: 'cors',
    headers: { 'Content-Type': 'application/json', 'app-name': 'vdr' },
    body: '{}',
  });
});
