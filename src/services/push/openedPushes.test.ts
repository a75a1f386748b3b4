/*
 * Follows pushes from a simulated phone through `PushNotificationService` to the mocked `goTo`,
 * with a real store and real push modules in between. The store and the push listener are set up
 * once, while `beforeEach` resets the member, the storage, the phone's initial push and the mocks.
 * Pushes reach the code in three ways: handed directly to `processOpenedNotification`, delivered
 * by the phone, or left as the phone's initial push.
 */
import { deviceStore } from '@/platform/stores/deviceStore';
import { notificationEventBus } from '@/platform/eventBus';
import type { PushEnvelope } from '@/platform/push';
import { constants } from '@/resources/constants';
import { addOpenChat } from '@/services/chat/openChats';
import { goTo } from '@/services/navigation/goTo';
import { setAppStore } from '@/services/session/appStore';
import { bindActions, createAppStore } from '@/store';
import { discardPushes } from './openedPushes';
import { PushNotificationService } from './PushNotificationService';

// Jest runs this before the imports, so the factory creates the phone itself. It exports `phone`
// next to `push` to let the tests deliver pushes.
jest.mock('@/platform/push', () => {
  const phone = jest.requireActual('./testPhone').createTestPhone();
  return { push: phone.platform, phone };
});
jest.mock('@/services/navigation/goTo', () => ({
  goTo: jest.fn(),
  clearPendingNavigation: jest.fn(),
  isScreenOpen: () => false,
  navigationRef: { isReady: () => false },
}));
jest.mock('@/services/analytics/QVAnalytics', () => ({
  QVAnalytics: { registerSuperProperties: jest.fn(), trackPushOpen: jest.fn() },
}));
jest.mock('@/services/analytics/QVErrorTracker', () => ({
  QVErrorTracker: { notify: jest.fn(), leaveBreadcrumb: jest.fn() },
}));
/**
 * Returns the same mock instance that the push modules import, so a delivery here reaches their
 * listener.
 */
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
// Registers the push listener for the whole file. `teardown` doesn't remove it, and the store must
// be set before a push arrives, since handling one reads from it.
PushNotificationService.setDependencies({ showInAppNotification });

const chatPush = (channel_url?: string): PushEnvelope => ({
  data: { sendbird: { channel: { channel_url, name: 'A chat' } } },
});
const chatRoute = (channelUrl: string) => [
  'ChatContainerMessages',
  { channelUrl, channelName: 'A chat' },
];
const memberRoute = (chatUser: { oauthId: string; displayName?: string }) => [
  'ChatContainerMessages',
  { chatUser, title: chatUser.displayName },
];
/**
 * A zero timeout fires after the promise callbacks that are already queued. Handlers that don't
 * return their promise can be awaited this way.
 */
const nextTick = () => new Promise((resolve) => setTimeout(resolve, 0));

beforeEach(async () => {
  jest.spyOn(console, 'warn').mockImplementation(() => undefined);
  store.dispatch({ type: 'USER_LOGOUT' });
  await actions.setUserProfile({ isLoggedIn: true });
  await deviceStore.clear();
  phone.initial = null;
  // Cleared last, so that calls made during this setup don't count in a test.
  jest.clearAllMocks();
});
afterEach(() => PushNotificationService.teardown());

describe('tapping a push', () => {
  beforeEach(() => void actions.setSendbirdConnectionStatus(true));

  // The last column holds the arguments of the final `goTo` call. For a match request,
  // `requesterId` wins over `userId`: with 'ann' and 'x', the chat with 'ann' opens.
  test.each<[string, PushEnvelope, unknown[] | undefined]>([
    ['a chat', chatPush('ann'), chatRoute('ann')],
    [
      'a new match',
      { data: { type: 'new_match', userId: 'ann' } },
      memberRoute({ oauthId: 'ann' }),
    ],
    ['a new match without a user id', { data: { type: 'new_match' } }, undefined],
    [
      'a match request',
      {
        data: { type: 'match_request', requesterId: 'ann', userId: 'x', requesterDispName: 'Ann' },
      },
      memberRoute({ oauthId: 'ann', displayName: 'Ann' }),
    ],
    [
      'a match request that only contains `userId`',
      { data: { type: 'match_request', userId: 'ann', requesterDispName: 'Ann' } },
      memberRoute({ oauthId: 'ann', displayName: 'Ann' }),
    ],
    ['a mention', { data: { type: 'mention' } }, ['GroupNotificationsModal']],
    [
      'a mention in the `kindrel` part',
      { data: { kindrel: { type: 'mention_message' } } },
      ['GroupNotificationsModal'],
    ],
    ['a link push without a link', { data: { type: 'deeplink_notification' } }, undefined],
    ['a marketing push', { data: { itbl: { templateId: 1 } } }, undefined],
  ])('opens the right screen for %s', async (_name, push, expectedRoute) => {
    await openPush(push);
    await nextTick();
    // Without calls, `at(-1)` is undefined, so the rows that expect undefined also prove that no
    // screen was opened.
    expect(jest.mocked(goTo).mock.calls.at(-1)).toEqual(expectedRoute);
  });

  // The open chat is found by its channel URL for a message and by its member for a match. In both
  // cases it is shown again instead of navigating. A message without a channel URL does neither.
  test.each<[string, PushEnvelope, number]>([
    ['a message in it', chatPush('june'), 1],
    ['a match with its member', { data: { type: 'new_match', userId: 'june' } }, 1],
    ['a message without a channel URL', chatPush(), 0],
  ])('returns to the open chat for %s', async (_name, push, showCalls) => {
    const show = jest.fn();
    const close = addOpenChat({ channelUrl: 'june', memberId: 'june', show });
    await actions.setCurrentChatChannel({ url: 'june' });
    await openPush(push);
    await nextTick();
    expect(goTo).not.toHaveBeenCalled();
    expect(show).toHaveBeenCalledTimes(showCalls);
    // Ends the registration, so that later tests don't find this chat open.
    close();
  });

  test('follows a deep link', async () => {
    const listener = jest.fn();
    notificationEventBus.on('APP_EVENT', listener);
    await openPush({ data: { kindrel: { type: 'deeplink', deeplink: 'groups/7' } } });
    // The link leaves as an event on the bus, with its path unchanged.
    expect(listener).toHaveBeenCalledWith(expect.objectContaining({ link: 'groups/7' }));
    notificationEventBus.off('APP_EVENT', listener);
  });

  test('reports the source of the session to analytics', async () => {
    await openPush({ data: { type: 'new_match_notification' } });
    const session = { 'Session:Source': 'push', 'Push:Type': 'new_match_notification' };
    expect(QVAnalytics.registerSuperProperties).toHaveBeenCalledWith(session);
    await openPush({ data: { itbl: { campaignId: 1, templateId: 2, messageId: '3' } } });
    expect(QVAnalytics.trackPushOpen).toHaveBeenCalledWith(1, 2, '3', false);
  });
});

test('opens the conversation of a chat push without waiting for the chat connection', async () => {
  actions.setSendbirdConnectionStatus(false);
  await openPush(chatPush('ann'));
  expect(jest.mocked(goTo).mock.calls).toEqual([chatRoute('ann')]);
  // Connecting afterwards must not open the conversation a second time.
  actions.setSendbirdConnectionStatus(true);
  await nextTick();
  expect(goTo).toHaveBeenCalledTimes(1);
});

test('follows a tap only once, even if it arrives in several ways', async () => {
  const push = { id: 'tap', data: { type: 'mention' }, userInteraction: true };
  const previousListener = jest.fn();
  await PushNotificationService.subscribeToNotificationOpens(previousListener);
  // The second subscription replaces the first, so `previousListener` must stay silent.
  await PushNotificationService.subscribeToNotificationOpens(openPush);
  // The same tap now arrives as the initial push, as a delivery and through the queue. The shared
  // id 'tap' marks it as one.
  phone.initial = push;
  phone.deliver(push);
  await consumePushNotificationQueue();
  expect(goTo).toHaveBeenCalledTimes(1);
  expect(previousListener).not.toHaveBeenCalled();
});

test('follows a tap from before anything listened, but not a push that was only shown', async () => {
  // Nothing has subscribed, so the tap is stored until the queue is consumed. The second
  // `consumePushNotificationQueue` must find nothing left.
  phone.deliver({ data: { type: 'mention' }, userInteraction: true });
  await consumePushNotificationQueue();
  await consumePushNotificationQueue();
  expect(goTo).toHaveBeenCalledTimes(1);

  // Without `userInteraction`, the push was only displayed, so it must not be followed later.
  phone.deliver({ data: { type: 'mention' }, foreground: true });
  await consumePushNotificationQueue();
  expect(goTo).toHaveBeenCalledTimes(1);
});

test('follows each push only once, even after the app has restarted', async () => {
  const tap = (id: string) => ({ id, data: { type: 'mention' }, userInteraction: true });
  // Two ids, because remembering only the latest one would follow 'first' again after the restart.
  for (const id of ['first', 'second']) await openPush(tap(id));
  const key = constants.PREVIOUS_INITIAL_NOTIFICATION_ID;
  const storedIds = (await deviceStore.getItem(key)) ?? '';

  // Simulates the restart: modules loaded from here on have none of the earlier state in memory.
  // The ids are written to the new store instance, as storage would keep them.
  jest.resetModules();
  const stores = jest.requireActual<{ deviceStore: typeof deviceStore }>(
    '@/platform/stores/deviceStore',
  );
  await stores.deviceStore.setItem(key, storedIds);
  const restarted = jest.requireActual<typeof import('./openedPushes')>('./openedPushes');
  // The mocks were created anew too, so calls have to be counted on this instance instead of the
  // `QVAnalytics` above.
  const analytics = jest.requireMock<{ QVAnalytics: Mocks }>('@/services/analytics/QVAnalytics');
  const { registerSuperProperties: follow } = analytics.QVAnalytics;
  for (const id of ['first', 'second']) await restarted.processOpenedNotification(tap(id));
  expect(follow).not.toHaveBeenCalled();
  // Shows that the new module does follow unknown ids, so the zero calls before weren't caused by
  // a broken setup.
  await restarted.processOpenedNotification(tap('third'));
  expect(follow).toHaveBeenCalledTimes(1);
});

test('doesn’t follow pushes for the previous member after the next sign-in', async () => {
  // The same step that runs when a session ends. Pushes that arrive between it and the next
  // subscription belong to the previous member: they open nothing and show no banner.
  await discardPushes();
  phone.deliver({ id: 'shown', data: { type: 'mention' }, foreground: true });
  phone.initial = { id: 'tapped', data: { type: 'mention' }, userInteraction: true };
  phone.deliver(phone.initial);
  await nextTick();
  await PushNotificationService.subscribeToNotificationOpens(openPush);
  await consumePushNotificationQueue();
  expect(goTo).not.toHaveBeenCalled();
  expect(showInAppNotification).not.toHaveBeenCalled();
  // After the new subscription, taps are followed again.
  phone.deliver({ id: 'new', data: { type: 'mention' }, userInteraction: true });
  await nextTick();
  expect(goTo).toHaveBeenCalledTimes(1);
});

test('drops an unreadable stored push without reporting its content', async () => {
  // Not valid JSON, so parsing it fails. The phone's initial push must still be followed.
  await deviceStore.setItem(constants.OPENED_PUSH_NOTIFICATION, 'My results are back');
  phone.initial = { data: { type: 'mention' } };
  await consumePushNotificationQueue();
  expect(goTo).toHaveBeenCalledWith('GroupNotificationsModal');
  // Compares the complete list of reports. A parser's own error could quote the stored text, so
  // only the fixed message may appear.
  expect(QVErrorTracker.notify?.mock.calls).toEqual([
    [new Error('The stored push is not readable')],
  ]);
});

test('shows a banner for a push in the foreground and follows it on tap', async () => {
  await actions.setCurrentThread({ id: 'post' });
  phone.deliver({ data: { type: 'mention', message: 'Hi' }, foreground: true });
  // No wait is needed, because `handlePush` shows the banner before its first `await`.
  expect(showInAppNotification).toHaveBeenCalledWith(
    expect.objectContaining({
      type: 'mention',
      message: 'Hi',
      payload: expect.objectContaining({ currentThread: { id: 'post' } }),
    }),
  );
  // The press handler returns nothing, so the next tick gives the routing time to finish.
  showInAppNotification.mock.calls[0]?.[0].onNotificationPress();
  await nextTick();
  expect(goTo).toHaveBeenCalledWith('GroupNotificationsModal');
});
