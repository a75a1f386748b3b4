import { deviceStore } from '@/platform/stores/deviceStore';
import { notificationEventBus } from '@/platform/eventBus';
import type { PushEnvelope } from '@/platform/push';
import { constants } from '@/resources/constants';
import { addOpenChat } from '@/services/chat/openChats';
import { goTo } from '@/services/navigation/goTo';
import { setAppStore } from '@/services/session/appStore';
import { bindActions, createAppStore } from '@/store';
import { forgetPushes } from './openedPushes';
import { PushNotificationService } from './PushNotificationService';

jest.mock('@/platform/push', () => {
  const phone = jest.requireActual('./testPhone').createTestPhone();
  return { push: phone.platform, phone };
});
jest.mock('@/services/navigation/goTo', () => ({
  goTo: jest.fn(),
  forgetPending: jest.fn(),
  navigationRef: { isReady: () => false },
}));
jest.mock('@/services/analytics/QVAnalytics', () => ({
  QVAnalytics: { registerSuperProperties: jest.fn(), trackPushOpen: jest.fn() },
}));
jest.mock('@/services/analytics/QVErrorTracker', () => ({
  QVErrorTracker: { notify: jest.fn(), leaveBreadcrumb: jest.fn() },
}));
const { phone } = jest.requireMock<{
  phone: ReturnType<(typeof import('./testPhone'))['createTestPhone']>;
}>('@/platform/push');

type Mocks = Record<string, jest.Mock>;
const { QVAnalytics } = jest.requireMock<{ QVAnalytics: Mocks }>(
  '@/services/analytics/QVAnalytics',
);
const { QVErrorTracker } = jest.requireMock<{ QVErrorTracker: Mocks }>(
  '@/services/analytics/QVErrorTracker',
);

const { processOpenedNotification: openPush, consumePushNotificationQueue } =
  PushNotificationService;
const showInAppNotification = jest.fn();
const { store } = createAppStore();
const actions = bindActions(store.dispatch);
setAppStore(store);
PushNotificationService.setDependencies({ showInAppNotification });

const chatPush = (channel_url?: string): PushEnvelope => ({
  data: { sendbird: { channel: { channel_url, name: 'A chat' } } },
});
const toChat = (channelUrl: string) => [
  'ChatContainerMessages',
  { channelUrl, channelName: 'A chat' },
];
const toMember = (chatUser: { oauthId: string; displayName?: string }) => [
  'ChatContainerMessages',
  { chatUser, title: chatUser.displayName },
];
const settled = () => new Promise((resolve) => setTimeout(resolve, 0));

beforeEach(async () => {
  jest.spyOn(console, 'warn').mockImplementation(() => undefined);
  store.dispatch({ type: 'USER_LOGOUT' });
  await actions.setUserProfile({ isLoggedIn: true });
  await deviceStore.clear();
  phone.initial = null;
  jest.clearAllMocks();
});
afterEach(() => PushNotificationService.teardown());

describe('where a tap leads', () => {
  beforeEach(() => void actions.setSendbirdConnectionStatus(true));

  test.each<[string, PushEnvelope, unknown[] | undefined]>([
    ['a chat', chatPush('ann'), toChat('ann')],
    ['a new match', { data: { type: 'new_match', userId: 'ann' } }, toMember({ oauthId: 'ann' })],
    ['a new match without a name', { data: { type: 'new_match' } }, undefined],
    [
      'a match request',
      {
        data: { type: 'match_request', requesterId: 'ann', userId: 'x', requesterDispName: 'Ann' },
      },
      toMember({ oauthId: 'ann', displayName: 'Ann' }),
    ],
    [
      'a match request that names only the member',
      { data: { type: 'match_request', userId: 'ann', requesterDispName: 'Ann' } },
      toMember({ oauthId: 'ann', displayName: 'Ann' }),
    ],
    ['a mention', { data: { type: 'mention' } }, ['GroupNotificationsModal']],
    [
      'a mention in a part of its own',
      { data: { kindrel: { type: 'mention_message' } } },
      ['GroupNotificationsModal'],
    ],
    ['a type without a place', { data: { type: 'deeplink_notification' } }, undefined],
    ['marketing', { data: { itbl: { templateId: 1 } } }, undefined],
  ])('%s', async (_name, push, place) => {
    await openPush(push);
    await settled();
    expect(jest.mocked(goTo).mock.calls.at(-1)).toEqual(place);
  });

  test.each<[string, PushEnvelope, number]>([
    ['a message in it', chatPush('june'), 1],
    ['a match with its member', { data: { type: 'new_match', userId: 'june' } }, 1],
    ['a message without an address', chatPush(), 0],
  ])('back to the open chat: %s', async (_name, push, returns) => {
    const show = jest.fn();
    const close = addOpenChat({ channelUrl: 'june', memberId: 'june', show });
    await actions.setCurrentChatChannel({ url: 'june' });
    await openPush(push);
    await settled();
    expect(goTo).not.toHaveBeenCalled();
    expect(show).toHaveBeenCalledTimes(returns);
    close();
  });

  test('a link is followed', async () => {
    const listener = jest.fn();
    notificationEventBus.on('APP_EVENT', listener);
    await openPush({ data: { kindrel: { type: 'deeplink', deeplink: 'groups/7' } } });
    expect(listener).toHaveBeenCalledWith(expect.objectContaining({ link: 'groups/7' }));
    notificationEventBus.off('APP_EVENT', listener);
  });

  test('analytics learns what the session began with', async () => {
    await openPush({ data: { type: 'new_match_notification' } });
    const session = { 'Session:Source': 'push', 'Push:Type': 'new_match_notification' };
    expect(QVAnalytics.registerSuperProperties).toHaveBeenCalledWith(session);
    await openPush({ data: { itbl: { campaignId: 1, templateId: 2, messageId: '3' } } });
    expect(QVAnalytics.trackPushOpen).toHaveBeenCalledWith(1, 2, '3', false);
  });
});

test('a chat push opens its conversation at once: that waits for the connection, not the member', async () => {
  actions.setSendbirdConnectionStatus(false);
  await openPush(chatPush('ann'));
  expect(jest.mocked(goTo).mock.calls).toEqual([toChat('ann')]);
  actions.setSendbirdConnectionStatus(true);
  await settled();
  expect(goTo).toHaveBeenCalledTimes(1);
});

test('one tap leads somewhere once, on however many roads it arrives', async () => {
  const push = { id: 'tap', data: { type: 'mention' }, userInteraction: true };
  const former = jest.fn();
  await PushNotificationService.subscribeToNotificationOpens(former);
  await PushNotificationService.subscribeToNotificationOpens(openPush);
  phone.initial = push;
  phone.deliver(push);
  await consumePushNotificationQueue();
  expect(goTo).toHaveBeenCalledTimes(1);
  expect(former).not.toHaveBeenCalled();
});

test('a tap before anybody listens is followed later; a push that was only shown is not', async () => {
  phone.deliver({ data: { type: 'mention' }, userInteraction: true });
  await consumePushNotificationQueue();
  await consumePushNotificationQueue();
  expect(goTo).toHaveBeenCalledTimes(1);

  phone.deliver({ data: { type: 'mention' }, foreground: true });
  await consumePushNotificationQueue();
  expect(goTo).toHaveBeenCalledTimes(1);
});

test('each push is followed once, also by an app that has started anew since', async () => {
  const tap = (id: string) => ({ id, data: { type: 'mention' }, userInteraction: true });
  for (const id of ['first', 'second']) await openPush(tap(id));
  const key = constants.PREVIOUS_INITIAL_NOTIFICATION_ID;
  const kept = (await deviceStore.getItem(key)) ?? '';

  jest.resetModules();
  const stores = jest.requireActual<{ deviceStore: typeof deviceStore }>(
    '@/platform/stores/deviceStore',
  );
  await stores.deviceStore.setItem(key, kept);
  const again = jest.requireActual<typeof import('./openedPushes')>('./openedPushes');
  const analytics = jest.requireMock<{ QVAnalytics: Mocks }>('@/services/analytics/QVAnalytics');
  const { registerSuperProperties: follow } = analytics.QVAnalytics;
  for (const id of ['first', 'second']) await again.processOpenedNotification(tap(id));
  expect(follow).not.toHaveBeenCalled();
  await again.processOpenedNotification(tap('third'));
  expect(follow).toHaveBeenCalledTimes(1);
});

test('whoever signs in next is not led to what the former member tapped', async () => {
  await forgetPushes();
  phone.deliver({ id: 'shown', data: { type: 'mention' }, foreground: true });
  phone.initial = { id: 'tapped', data: { type: 'mention' }, userInteraction: true };
  phone.deliver(phone.initial);
  await settled();
  await PushNotificationService.subscribeToNotificationOpens(openPush);
  await consumePushNotificationQueue();
  expect(goTo).not.toHaveBeenCalled();
  expect(showInAppNotification).not.toHaveBeenCalled();
  phone.deliver({ id: 'new', data: { type: 'mention' }, userInteraction: true });
  await settled();
  expect(goTo).toHaveBeenCalledTimes(1);
});

test('an unreadable record is dropped, and nobody is told what it said', async () => {
  await deviceStore.setItem(constants.OPENED_PUSH_NOTIFICATION, 'My results are back');
  phone.initial = { data: { type: 'mention' } };
  await consumePushNotificationQueue();
  expect(goTo).toHaveBeenCalledWith('GroupNotificationsModal');
  expect(QVErrorTracker.notify?.mock.calls).toEqual([
    [new Error('The stored push is not readable')],
  ]);
});

test('a push that arrives in front is shown in the app, and a tap there follows it at once', async () => {
  await actions.setCurrentThread({ id: 'post' });
  phone.deliver({ data: { type: 'mention', message: 'Hi' }, foreground: true });
  expect(showInAppNotification).toHaveBeenCalledWith(
    expect.objectContaining({
      type: 'mention',
      message: 'Hi',
      payload: expect.objectContaining({ currentThread: { id: 'post' } }),
    }),
  );
  showInAppNotification.mock.calls[0]?.[0].onNotificationPress();
  await settled();
  expect(goTo).toHaveBeenCalledWith('GroupNotificationsModal');
});
