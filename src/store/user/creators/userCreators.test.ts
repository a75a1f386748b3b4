import { QVConfig } from '@/config/QVConfig';
import { deviceStore } from '@/platform/stores/deviceStore';
import { notificationEventBus } from '@/platform/eventBus';
import { startTestApp, type TestApp } from '../../testApp';
import { initialSettings, type SettingName } from '../settings';
import type { MentionRecord } from '../types';

let app: TestApp;
beforeEach(async () => {
  jest.spyOn(console, 'warn').mockImplementation(() => undefined);
  jest.spyOn(console, 'error').mockImplementation(() => undefined);
  await deviceStore.clear();
  app = await startTestApp();
  await app.actions.setUserProfile({ deviceUuid: 'phone' });
  await app.signIn();
});
afterEach(() => app.stop());

const refusal = (code: string) => ({ status: 400, body: { message: 'No', exception: { code } } });
const myUser = () => app.store.getState().user;

test('the own profile is read again and tells whether there are ads', async () => {
  const { streamToken } = myUser();
  const profile = await app.actions.fetchMyProfile();
  expect(profile?.userId).toBe(myUser().oauthId);
  expect(myUser()).toMatchObject({ streamToken, email: 'demo@example.com' });

  await app.actions.setShowAds(true);
  const body = { _id: 'demo', userAccount: {}, userProfile: {}, adsEnabled: false };
  await app.answerOnce('/core/native/getMyUserInfo', { body });
  await app.actions.fetchMyProfile();
  expect(myUser().auth.showAds).toBe(false);
});

test('a reading that began before a save doesn’t bring back what was there before', async () => {
  const old = { _id: 'demo', userAccount: {}, userProfile: { username: 'Old' } };
  await app.answerOnce('/core/native/getMyUserInfo', { body: old, delay: 500 });
  const reading = app.actions.fetchMyProfile();
  await app.actions.updateUserProfile({ displayName: 'New' });
  await reading;
  expect(myUser().displayName).toBe('New');
});

test('a reading that began before a block doesn’t bring the posts of the blocked member back', async () => {
  const old = { _id: 'demo', userAccount: {}, userProfile: {} };
  await app.answerOnce('/core/native/getMyUserInfo', { body: old, delay: 500 });
  const reading = app.actions.fetchMyProfile();
  await app.actions.blockUser('bea', 'feed');
  await app.actions.setUserProfile({ blockedUserIds: ['bea'] });
  await reading;
  expect(myUser().blockedUserIds).toContain('bea');
});

test('a reading that began before a switch was turned doesn’t turn it back', async () => {
  const { showLocation } = myUser().settings;
  const old = { _id: 'demo', userAccount: { settings: { showLocation } }, userProfile: {} };
  await app.answerOnce('/core/native/getMyUserInfo', { body: old, delay: 500 });
  const reading = app.actions.fetchMyProfile();
  await app.actions.updateUserSetting('showLocation', !showLocation);
  await reading;
  expect(myUser().settings.showLocation).toBe(!showLocation);
});

test('a reading that began before the daily match was resumed doesn’t pause it again', async () => {
  await app.actions.setUserProfile({ matchPaused: true });
  const userAccount = { matching: { dailyMatchPaused: true } };
  const old = { _id: 'demo', userAccount, userProfile: {} };
  await app.answerOnce('/core/native/getMyUserInfo', { body: old, delay: 500 });
  const reading = app.actions.fetchMyProfile();
  await app.actions.setUserProfile({ matchPaused: false });
  await reading;
  expect(myUser().matchPaused).toBe(false);
});

test('a new profile reaches chat, feeds, analytics and the profile questions', async () => {
  const updateCurrentUserInfo = jest.fn(async () => undefined);
  const updateUser = jest.fn();
  const trackUserProfileWithAnalytics = jest.fn();
  app.connect('chat', { updateCurrentUserInfo });
  app.connect('feeds', { updateUser });
  app.connect('analytics', { trackUserProfileWithAnalytics });
  const screens = () =>
    QVConfig.profileConfig.onboarding.filter(({ enabled }) => enabled).map(({ screen }) => screen);
  const read = async (name: string, gender: string) => {
    const userProfile = { username: name, gender: { code: gender, text: '' } };
    const body = { _id: 'demo', userAccount: {}, userProfile };
    await app.answerOnce('/core/native/getMyUserInfo', { body });
    await app.actions.fetchMyProfile();
  };

  await app.actions.setMatchStatus('matched');
  await read('Ann', 'vdr-male');
  expect(screens()).not.toContain('SignUpPathology2Container');
  await read('Ann', 'vdr-female');
  expect(screens()).toContain('SignUpPathology2Container');
  expect(updateCurrentUserInfo.mock.calls).toEqual([['Ann', '']]);
  expect(trackUserProfileWithAnalytics).toHaveBeenCalledTimes(2);
  expect(updateUser).toHaveBeenLastCalledWith(myUser(), 'matched', false);
});

test('a member whom the back end does not know is an empty record', async () => {
  await app.answerOnce('/core/native/getUserProfile', { body: {} });
  await expect(app.actions.fetchUserProfile('nobody')).resolves.toEqual({});
});

/** Of these the back end says nothing. */
const untold: SettingName[] = ['bonusMatch', 'osPushPermissions'];
const toldSettings = (Object.keys(initialSettings) as SettingName[]).filter(
  (name) => !untold.includes(name),
);

describe('a switch', () => {
  const set = (value: boolean) => app.actions.updateUserSetting('showLocation', value);

  test('is stored once the back end has it', async () => {
    await expect(set(true)).resolves.toBe(true);
    expect(myUser().settings.showLocation).toBe(true);
    await app.actions.setUserSettings({ showLocation: false, osPushPermissions: true });
    await app.actions.fetchUserSettings('', 'phone');
    expect(myUser().settings).toMatchObject({ showLocation: true, osPushPermissions: true });
  });

  test.each(toldSettings)('%s has a place of its own at the back end', async (name) => {
    const only = Object.fromEntries(toldSettings.map((other) => [other, other === name]));
    for (const [setting, on] of Object.entries(only))
      await app.actions.updateUserSetting(setting as SettingName, on);
    await app.actions.setUserSettings(initialSettings);
    await app.actions.fetchUserSettings('', 'phone');
    expect(myUser().settings).toMatchObject(only);
  });

  test('goes back when the back end refuses it', async () => {
    await app.actions.setUserSetting('showLocation', true);
    await app.answerOnce('/core/native/userDeviceSetting', refusal('MISC_ERROR'));
    await expect(set(true)).rejects.toMatchObject({ code: 'MISC_ERROR' });
    expect(myUser().settings.showLocation).toBe(false);

    await app.answerOnce('/core/native/userDeviceSetting', refusal('REQUEST_REJECTED'));
    await expect(set(true)).resolves.toBe(false);
    expect(myUser().oauthId).toBe('');
  });
});

test('a refreshed chat token is stored; a reply without one is handed on', async () => {
  const { sendBirdAccessToken } = myUser();
  await app.answerOnce('/core/native/refreshSendBirdToken', { body: { later: true } });
  await expect(app.actions.refreshSendbirdToken()).resolves.toEqual({ later: true });
  expect(myUser().sendBirdAccessToken).toBe(sendBirdAccessToken);

  await app.answerOnce('/core/native/refreshSendBirdToken', { body: { sendbirdToken: 'new' } });
  await expect(app.actions.refreshSendbirdToken()).resolves.toBe('new');
  expect(myUser().sendBirdAccessToken).toBe('new');
});

test('whoever is missing is noticed before any request', async () => {
  const { actions } = app;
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

test('a phone without an id or a token is never registered', async () => {
  await expect(app.actions.updateDeviceToken('', 'push')).rejects.toBeUndefined();
  await app.actions.setUserProfile({ deviceUuid: '' });
  const blank = 'deviceUuid cannot be blank';
  await expect(app.actions.updateDeviceToken('ann', 'push')).rejects.toThrow(blank);
  await expect(app.actions.updateUserSetting('dailyMatch', true)).rejects.toThrow(blank);
  expect(await app.sentTo('/core/devices')).toEqual([]);
});

test('analytics hears of a report once the back end has it, and of the block with it', async () => {
  const event = jest.fn();
  app.connect('analytics', { event });
  const report = (from: string, block: boolean) =>
    app.actions.reportUser({
      userId: 'ben',
      postContent: 'Text',
      postId: '7',
      from,
      reasonCode: 'spam',
      blockUser: block,
    });

  await app.answerOnce('/core/shared/reportUser', refusal('MISC_ERROR'));
  await expect(report('group', true)).rejects.toMatchObject({ code: 'MISC_ERROR' });
  expect(event).not.toHaveBeenCalled();

  await app.answerOnce('/core/shared/reportUser', { body: {} });
  await report('group', true);
  await app.answerOnce('/core/shared/reportUser', { body: {} });
  await report('one-to-one', false);
  const blocked = {
    from: 'group',
    'Target UserID': 'ben',
    channel: null,
    blocked: true,
    reason: 'spam',
  };
  expect(event.mock.calls).toEqual([
    ['User:Reported', blocked],
    ['User:Blocked', blocked],
    ['User:Reported', { from: 'one-to-one', 'Target UserID': 'ben', reason: 'spam' }],
  ]);
});

test('a mention whose new state is refused is unread again', async () => {
  const mention: MentionRecord = {
    messageId: '1',
    mentioner: 'ben',
    mentionee: 'ann',
    status: 'unread',
    dateMentioned: 0,
  };
  app.actions.setUserNotifications({ mentionData: [mention] });
  await app.answerOnce('/legacy/RIZozav/v1/updateMentionStatus', { status: 500, body: {} });
  const answered = app.actions.setNotificationStatus(mention, 'read');
  expect(myUser().notifications[0]?.status).toBe('read');
  await answered;
  expect(myUser().notifications[0]?.status).toBe('unread');
});

test('a failed count of what is unseen counts as none', async () => {
  const counts: number[] = [];
  notificationEventBus.on('EVENT_UPDATE_NAV_BAR_BUTTON_UNREAD_COUNT', (count) =>
    counts.push(count),
  );
  const replies = [{ unseen: 4 }, undefined];
  const updateUnreadNotificationCount = async () => replies.shift();
  app.connect('feeds', { updateUnreadNotificationCount });
  await app.actions.updateUnseenNotificationCount();
  expect(myUser().notificationsUnreadCount).toBe(4);
  await app.actions.updateUnseenNotificationCount();
  expect(myUser().notificationsUnreadCount).toBe(0);
  expect(counts).toEqual([4, 0]);
});
