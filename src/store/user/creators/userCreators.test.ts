/*
 * Tests the action creators of the user store through a running test app, from the call to the
 * stored state, the requests and the analytics events. Each test starts with an emptied device
 * store, a new app, a device ID and a signed-in member. `mockResponseOnce` replaces one response
 * of a path; other requests rely on what the test app answers by itself. Several tests delay a
 * response, so that they can change the store or the back end while the request is pending.
 */
import { QVConfig } from '@/config/QVConfig';
import { deviceStore } from '@/platform/stores/deviceStore';
import { notificationEventBus } from '@/platform/eventBus';
import { startTestApp, type TestApp } from '../../testApp';
import { initialSettings, type SettingName } from '../settings';
import type { MentionRecord } from '../types';

let app: TestApp;
beforeEach(async () => {
  // Both print nothing during the tests, as several of them provoke failures.
  jest.spyOn(console, 'warn').mockImplementation(() => undefined);
  jest.spyOn(console, 'error').mockImplementation(() => undefined);
  // Comes before the start of the app, which could otherwise find values of an earlier test, such
  // as the flag that `setUserLoggedIn` saves.
  await deviceStore.clear();
  app = await startTestApp();
  // `updateUserSetting` throws without a device ID, so the setting tests depend on this one.
  await app.actions.setUserProfile({ deviceUuid: 'phone' });
  await app.signIn();
});
afterEach(() => app.stop());

/**
 * Builds a response that rejects the request. The given code is expected as `code` on the error
 * that reaches the caller.
 */
const errorResponse = (code: string) => ({
  status: 400,
  body: { message: 'No', exception: { code } },
});
/**
 * Reads the store anew on each call, so that assertions see the current record and not one from
 * before an action.
 */
const myUser = () => app.store.getState().user;

test('stores the fetched profile, and whether to show ads', async () => {
  const { streamToken } = myUser();
  const profile = await app.actions.fetchMyProfile();
  expect(profile?.userId).toBe(myUser().oauthId);
  expect(myUser()).toMatchObject({ streamToken, email: 'demo@example.com' });

  // Starts from true, so that the false below has to come from `adsEnabled` in the response.
  await app.actions.setShowAds(true);
  const body = { _id: 'demo', userAccount: {}, userProfile: {}, adsEnabled: false };
  await app.mockResponseOnce('/core/native/getMyUserInfo', { body });
  await app.actions.fetchMyProfile();
  expect(myUser().auth.showAds).toBe(false);

  app.actions.setUserLoggedIn();
  await app.actions.fetchBaseData(); // contains the default for all members
  // The member's own value has to outlast the default that the base data has just brought.
  expect(myUser().auth.showAds).toBe(false);
});

test('shows ads as set for all members if the member has no own setting', async () => {
  await app.actions.setShowAds(false); // of another member, who has abandoned the sign-in
  // Has no `adsEnabled`, so `fetchMyProfile` skips `setShowAds` and the value from the base data
  // has to stay.
  const body = { _id: 'demo', userAccount: {}, userProfile: {} };
  await app.mockResponseOnce('/core/native/login', { body });
  await app.signIn();
  app.actions.setUserLoggedIn();
  // The values alternate, so each round has to replace the value of the round before.
  for (const allowAds of [true, false, true]) {
    await app.mockResponseOnce('/core/shared/getBaseData', { body: { allowAds } });
    await app.actions.fetchBaseData();
    await app.mockResponseOnce('/core/native/getMyUserInfo', { body });
    await app.actions.fetchMyProfile();
    expect(myUser().auth.showAds).toBe(allowAds);
  }
});

// The delayed response still holds the old name. Meanwhile, `updateUserProfile` raises
// `updateCount`, so the profile version changes, for example from `0,0,0` to `1,0,0`, and
// `fetchMyProfile` sends a second request. The update itself doesn't touch the store, so the new
// name can only come from that second response.
test('a profile requested before an update does not restore the old values', async () => {
  const old = { _id: 'demo', userAccount: {}, userProfile: { username: 'Old' } };
  await app.mockResponseOnce('/core/native/getMyUserInfo', { body: old, delay: 500 });
  const fetching = app.actions.fetchMyProfile();
  await app.actions.updateUserProfile({ displayName: 'New' });
  await fetching;
  expect(myUser().displayName).toBe('New');
});

test('a profile requested before a block does not unblock the member', async () => {
  const old = { _id: 'demo', userAccount: {}, userProfile: {} };
  await app.mockResponseOnce('/core/native/getMyUserInfo', { body: old, delay: 500 });
  const fetching = app.actions.fetchMyProfile();
  await app.actions.blockUser('bea', 'feed');
  // The profile version contains the length of this list, so a longer list makes `fetchMyProfile`
  // drop the delayed response and fetch again.
  await app.actions.setUserProfile({ blockedUserIds: ['bea'] });
  await fetching;
  expect(myUser().blockedUserIds).toContain('bea');
});

// An updated setting doesn't change the profile version, so the outdated response is used here.
// The new value survives because `fetchMyProfile` spreads the result of `getChangedSettings` over
// the response.
test('a profile requested before a setting was changed does not revert it', async () => {
  // Read from the store instead of fixed, so that the update below changes the value whatever its
  // default is.
  const { showLocation } = myUser().settings;
  const old = { _id: 'demo', userAccount: { settings: { showLocation } }, userProfile: {} };
  await app.mockResponseOnce('/core/native/getMyUserInfo', { body: old, delay: 500 });
  const fetching = app.actions.fetchMyProfile();
  await app.actions.updateUserSetting('showLocation', !showLocation);
  await fetching;
  expect(myUser().settings.showLocation).toBe(!showLocation);
});

// `matchPaused` is a field of the record itself and not one of `settings`, but has to survive an
// outdated response in the same way: changing it doesn't cause a second request either.
test('a profile requested before the daily match was resumed does not pause it again', async () => {
  await app.actions.setUserProfile({ matchPaused: true });
  const userAccount = { matching: { dailyMatchPaused: true } };
  const old = { _id: 'demo', userAccount, userProfile: {} };
  await app.mockResponseOnce('/core/native/getMyUserInfo', { body: old, delay: 500 });
  const fetching = app.actions.fetchMyProfile();
  await app.actions.setUserProfile({ matchPaused: false });
  await fetching;
  expect(myUser().matchPaused).toBe(false);
});

test('analytics get no profile before the member is logged in', async () => {
  const trackUserProfileWithAnalytics = jest.fn();
  app.overrideService('analytics', { trackUserProfileWithAnalytics });
  // Signing in alone isn't enough: `setUserLoggedIn` hasn't been called in this test.
  await app.signIn();
  expect(trackUserProfileWithAnalytics).not.toHaveBeenCalled();
});

test('a received profile updates chat, feeds, analytics and the profile questions', async () => {
  // Needed for the analytics assertions, since no profile is sent there before this call.
  app.actions.setUserLoggedIn();
  const updateCurrentUserInfo = jest.fn(async () => undefined);
  const updateUser = jest.fn();
  const trackUserProfileWithAnalytics = jest.fn();
  app.overrideService('chat', { updateCurrentUserInfo });
  app.overrideService('feeds', { updateUser });
  app.overrideService('analytics', { trackUserProfileWithAnalytics });
  // Evaluates the configuration on each call, because the enabled screens change with the received
  // gender.
  const getEnabledScreens = () =>
    QVConfig.profileConfig.onboarding.filter(({ enabled }) => enabled).map(({ screen }) => screen);
  const receiveProfile = async (name: string, gender: string) => {
    const userProfile = { username: name, gender: { code: gender, text: '' } };
    const body = { _id: 'demo', userAccount: {}, userProfile };
    await app.mockResponseOnce('/core/native/getMyUserInfo', { body });
    await app.actions.fetchMyProfile();
  };

  // Set before the profiles arrive, because `setUserQuorvaneProfile` reads the match status at the
  // time it dispatches.
  await app.actions.setMatchStatus('matched');
  await receiveProfile('Ann', 'vdr-male');
  expect(getEnabledScreens()).not.toContain('SignUpPathology2Container');
  await receiveProfile('Ann', 'vdr-female');
  expect(getEnabledScreens()).toContain('SignUpPathology2Container');
  // The second profile has the same name, so chat is told just once, while analytics get both
  // profiles.
  expect(updateCurrentUserInfo.mock.calls).toEqual([['Ann', '']]);
  expect(trackUserProfileWithAnalytics).toHaveBeenCalledTimes(2);
  // The last argument is the setting `osPushPermissions`, which is still off.
  expect(updateUser).toHaveBeenLastCalledWith(myUser(), 'matched', false);
});

test('fetching an unknown member resolves with an empty object', async () => {
  // An empty body makes `fetchUserProfile` return before it converts a profile or updates match
  // data.
  await app.mockResponseOnce('/core/native/getUserProfile', { body: {} });
  await expect(app.actions.fetchUserProfile('nobody')).resolves.toEqual({});
});

/** Settings that the back end doesn't return. */
const localSettings: SettingName[] = ['bonusMatch', 'osPushPermissions'];
/**
 * Derived from `initialSettings`, so a new setting is tested as well unless it's listed as local.
 */
const remoteSettings = (Object.keys(initialSettings) as SettingName[]).filter(
  (name) => !localSettings.includes(name),
);

describe('a setting', () => {
  const setShowLocation = (value: boolean) => app.actions.updateUserSetting('showLocation', value);

  test('is stored once the back end has saved it', async () => {
    await expect(setShowLocation(true)).resolves.toBe(true);
    expect(myUser().settings.showLocation).toBe(true);
    // Overwrites the store to show where each value comes from: `showLocation` has to return as
    // true from the back end, while the local `osPushPermissions` has to survive the fetch.
    await app.actions.setUserSettings({ showLocation: false, osPushPermissions: true });
    await app.actions.fetchUserSettings('', 'phone');
    expect(myUser().settings).toMatchObject({ showLocation: true, osPushPermissions: true });
  });

  test.each(remoteSettings)('%s is saved separately at the back end', async (name) => {
    // Has true for the tested setting and false for the others, so two settings that shared one
    // field at the back end would cause a mismatch.
    const onlyOneEnabled = Object.fromEntries(
      remoteSettings.map((setting) => [setting, setting === name]),
    );
    for (const [setting, on] of Object.entries(onlyOneEnabled))
      await app.actions.updateUserSetting(setting as SettingName, on);
    // Resets the store, so that the values compared below come from the back end and not from the
    // updates above.
    await app.actions.setUserSettings(initialSettings);
    await app.actions.fetchUserSettings('', 'phone');
    expect(myUser().settings).toMatchObject(onlyOneEnabled);
  });

  test('is reverted if the request fails', async () => {
    // Acts like a screen, which shows the new value before it is saved. When the request for true
    // fails, `updateUserSetting` stores the opposite, false.
    await app.actions.setUserSetting('showLocation', true);
    await app.mockResponseOnce('/core/native/userDeviceSetting', errorResponse('MISC_ERROR'));
    await expect(setShowLocation(true)).rejects.toMatchObject({ code: 'MISC_ERROR' });
    expect(myUser().settings.showLocation).toBe(false);

    // This code ends the session instead of passing an error to the caller. `isSaved` is then
    // undefined, which `updateUserSetting` turns into false.
    await app.mockResponseOnce('/core/native/userDeviceSetting', errorResponse('REQUEST_REJECTED'));
    await expect(setShowLocation(true)).resolves.toBe(false);
    expect(myUser().oauthId).toBe('');
  });
});

test('stores a new chat token, and returns a response without one unchanged', async () => {
  const { sendBirdAccessToken } = myUser();
  // Lacks `sendbirdToken`, so the whole body is returned and the stored token has to stay.
  await app.mockResponseOnce('/core/native/refreshSendBirdToken', { body: { later: true } });
  await expect(app.actions.refreshSendbirdToken()).resolves.toEqual({ later: true });
  expect(myUser().sendBirdAccessToken).toBe(sendBirdAccessToken);

  await app.mockResponseOnce('/core/native/refreshSendBirdToken', {
    body: { sendbirdToken: 'new' },
  });
  // With a token in the response, the promise resolves with the token alone and not with the body.
  await expect(app.actions.refreshSendbirdToken()).resolves.toBe('new');
  expect(myUser().sendBirdAccessToken).toBe('new');
});

test('rejects without sending a request if a parameter is missing', async () => {
  const { actions } = app;
  // Holds functions instead of promises, so that each call starts, and rejects, only when the loop
  // is ready to handle it.
  const calls: [() => Promise<unknown>, string][] = [
    [() => actions.sendMatchRequest('', 'channel', 'Feed'), 'Missing userId parameter'],
    [() => actions.sendMatchRequest('ben', '', 'Feed'), 'Missing channelUrl parameter'],
    [() => actions.acceptMatchRequest(''), 'Missing parameters'],
    [() => actions.declineMatchRequest(''), 'Missing parameters'],
    [() => actions.reportUser({ userId: '' }), 'Missing parameters'],
    [() => actions.supportUser({ userId: '' }), 'Missing parameters'],
    [() => actions.hideUser({ userId: '' }), 'Missing parameters'],
  ];
  for (const [call, message] of calls) await expect(call()).rejects.toThrow(message);
});

test('does not register a device without its ID or a signed-in member', async () => {
  // Rejects with undefined and not with an error, unlike the missing device ID below.
  await expect(app.actions.updateDeviceToken('', 'push')).rejects.toBeUndefined();
  // Removes the ID that the setup has stored, to reach the check for a blank one.
  await app.actions.setUserProfile({ deviceUuid: '' });
  const blank = 'deviceUuid cannot be blank';
  await expect(app.actions.updateDeviceToken('ann', 'push')).rejects.toThrow(blank);
  await expect(app.actions.updateUserSetting('dailyMatch', true)).rejects.toThrow(blank);
  // Comes last, so that it covers both rejected registrations.
  expect(await app.getRequestBodies('/core/devices')).toEqual([]);
});

test('sends a report and its block to analytics once the back end has accepted them', async () => {
  const event = jest.fn();
  app.overrideService('analytics', { event });
  const report = (from: string, block: boolean) =>
    app.actions.reportUser({
      userId: 'ben',
      postContent: 'Text',
      postId: '7',
      from,
      reasonCode: 'spam',
      blockUser: block,
    });

  await app.mockResponseOnce('/core/shared/reportUser', errorResponse('MISC_ERROR'));
  await expect(report('group', true)).rejects.toMatchObject({ code: 'MISC_ERROR' });
  // Neither the report nor the requested block may be tracked after a failed request.
  expect(event).not.toHaveBeenCalled();

  await app.mockResponseOnce('/core/shared/reportUser', { body: {} });
  await report('group', true);
  await app.mockResponseOnce('/core/shared/reportUser', { body: {} });
  await report('one-to-one', false);
  // `channel` is present for any report from a group, and null here because the report gives no
  // group name. The report from "one-to-one" below has no such property at all.
  const blocked = {
    from: 'group',
    'Target UserID': 'ben',
    channel: null,
    blocked: true,
    reason: 'spam',
  };
  // The order counts: the report comes before its block. The second report adds a single event,
  // without `blocked`.
  expect(event.mock.calls).toEqual([
    ['User:Reported', blocked],
    ['User:Blocked', blocked],
    ['User:Reported', { from: 'one-to-one', 'Target UserID': 'ben', reason: 'spam' }],
  ]);
});

test('a mention becomes unread again if its new status is rejected', async () => {
  const mention: MentionRecord = {
    messageId: '1',
    mentioner: 'ben',
    mentionee: 'ann',
    status: 'unread',
    dateMentioned: 0,
  };
  app.actions.setUserNotifications({ mentionData: [mention] });
  await app.mockResponseOnce('/legacy/RIZozav/v1/updateMentionStatus', { status: 500, body: {} });
  // Not awaited yet: the store changes before the request is answered, and the next line has to
  // see that interim status.
  const update = app.actions.setNotificationStatus(mention, 'read');
  expect(myUser().notifications[0]?.status).toBe('read');
  // Resolves although the request fails, because `setNotificationStatus` catches the error and
  // stores the original mention again.
  await update;
  expect(myUser().notifications[0]?.status).toBe('unread');
});

test('the unseen count is 0 if it cannot be fetched', async () => {
  const counts: number[] = [];
  // A new count goes to this bus as well as to the store, so both are checked.
  notificationEventBus.on('EVENT_UPDATE_NAV_BAR_BUTTON_UNREAD_COUNT', (count) =>
    counts.push(count),
  );
  // The first call gets 4. The second gets undefined, for which `?.unseen ?? 0` gives 0.
  const responses = [{ unseen: 4 }, undefined];
  const updateUnreadNotificationCount = async () => responses.shift();
  app.overrideService('feeds', { fetchNotificationCounts: updateUnreadNotificationCount });
  // Relies on the sign-in of the setup: without a `streamToken`, the thunk returns before it
  // fetches a count.
  await app.actions.updateUnseenNotificationCount();
  expect(myUser().notificationsUnreadCount).toBe(4);
  await app.actions.updateUnseenNotificationCount();
  expect(myUser().notificationsUnreadCount).toBe(0);
  expect(counts).toEqual([4, 0]);
});
