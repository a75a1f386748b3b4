import { AppState } from 'react-native';
import { deviceStore } from '@/platform/stores/deviceStore';
import { push as phone, type PushEnvelope } from '@/platform/push';
import { analyticsEvents } from '@/resources/analyticsEvents';
import { constants } from '@/resources/constants';
import { QVErrorTracker } from '@/services/analytics/QVErrorTracker';
import { handleForegroundNotification } from './foregroundPush';
import { normalizeNotification } from './normalizeNotification';
import { routeNotification } from './routeNotification';

type OnOpened = (push: PushEnvelope) => unknown;

let unsubscribe: (() => void) | undefined;

/** How many ids of followed pushes are stored. Phones don't repeat older ones. */
const MAX_FOLLOWED_IDS = 50;

/** Returns the stored ids, oldest first. */
const loadFollowedIds = async (): Promise<string[]> =>
  (await deviceStore.getItem(constants.PREVIOUS_INITIAL_NOTIFICATION_ID))?.split('\n') ?? [];

let followedIds: Promise<string[]> | undefined;

/**
 * Marks a push as followed. Resolves with false if it already was: the same tap can arrive as an event, as the initial push and
 * from the device store, even after a restart.
 */
async function markAsFollowed(id?: string): Promise<boolean> {
  if (!id) return true;
  followedIds ??= loadFollowedIds().catch(() => []);
  const ids = await followedIds;
  if (ids.includes(id)) return false;
  ids.push(id);
  ids.splice(0, ids.length - MAX_FOLLOWED_IDS);
  deviceStore
    .setItem(constants.PREVIOUS_INITIAL_NOTIFICATION_ID, ids.join('\n'))
    .catch((failure: unknown) => QVErrorTracker.notify(failure));
  return true;
}

/** Opens the screen for a push that the member tapped. */
export async function processOpenedNotification(envelope?: PushEnvelope | null): Promise<void> {
  if (!envelope) return;
  try {
    if (!(await markAsFollowed(envelope.id))) return;
    const isFromForeground = envelope.fromListener || envelope.foreground;
    if (AppState.currentState === 'active' && isFromForeground)
      handleForegroundNotification(envelope);
    const push = normalizeNotification(envelope);
    if (push) await routeNotification(push);
  } catch (failure) {
    QVErrorTracker.notify(failure, { notificationType: envelope.data?.type });
  }
}

/** False after a log-out. During start-up it isn't known yet whether a member is signed in. */
let isSignedIn = true;

/**
 * Returns whether a push is for the signed-in member. After a log-out, it was for the previous one: returns false, and marks it as
 * followed, so that it is never opened.
 */
export function checkRecipient({ id }: PushEnvelope): boolean {
  if (!isSignedIn) markAsFollowed(id).catch((failure: unknown) => QVErrorTracker.notify(failure));
  return isSignedIn;
}

/** Runs after a log-out. Ignores the push that opened the app, and all pushes until the next sign-in. */
export async function discardPushes(): Promise<void> {
  isSignedIn = false;
  const initialPush = await phone.getInitialPush();
  if (initialPush) checkRecipient(initialPush); // marks it as followed, since nobody is signed in
}

/** Stores a tapped push during start-up, when no screen can be opened yet. */
export async function storeTappedPush(notification: PushEnvelope): Promise<void> {
  if (!notification.userInteraction) return;
  const record = JSON.stringify({ notification, timestamp: Date.now() });
  await deviceStore.setItem(constants.OPENED_PUSH_NOTIFICATION, record);
}

async function takeStoredPush(): Promise<PushEnvelope | undefined> {
  const record = await deviceStore.getItem(constants.OPENED_PUSH_NOTIFICATION);
  await deviceStore.removeItem(constants.OPENED_PUSH_NOTIFICATION);
  if (!record) return undefined;
  try {
    return (JSON.parse(record) as { notification?: PushEnvelope }).notification;
  } catch {
    // Don't report the original error: its message may quote the push.
    QVErrorTracker.notify(new Error('The stored push is not readable'));
    return undefined;
  }
}

/** Calls `onOpened` with the push that opened the app, and with each push that is tapped from now on. */
export async function subscribeToNotificationOpens(onOpened: OnOpened): Promise<void> {
  isSignedIn = true;
  try {
    unsubscribe?.();
    unsubscribe = phone.onPush((push) => {
      if (push.userInteraction) void onOpened(push);
    });
    const initialPush = await phone.getInitialPush();
    if (initialPush) await onOpened(initialPush);
  } catch (failure) {
    QVErrorTracker.notify(failure);
  }
}

/** Follows pushes that were tapped while there was no listener. */
export async function consumePushNotificationQueue(): Promise<void> {
  QVErrorTracker.leaveBreadcrumb(analyticsEvents.CONSUMING_PUSH_NOTIFICATION_QUEUE);
  try {
    await processOpenedNotification(await takeStoredPush());
    await processOpenedNotification(await phone.getInitialPush());
  } catch (failure) {
    QVErrorTracker.notify(failure);
  }
}

export function unsubscribeFromOpens(): void {
  unsubscribe?.();
  unsubscribe = undefined;
}
