import { AppState } from 'react-native';
import { deviceStore } from '@/platform/stores/deviceStore';
import { push as pushPlatform, type PushEnvelope } from '@/platform/push';
import { analyticsEvents } from '@/resources/analyticsEvents';
import { constants } from '@/resources/constants';
import { QVErrorTracker } from '@/services/analytics/QVErrorTracker';
import { handleForegroundNotification } from './foregroundPush';
import { normalizeNotification } from './normalizeNotification';
import { routeNotification } from './routeNotification';

type OnOpened = (push: PushEnvelope) => unknown;

let unsubscribe: (() => void) | undefined;

/** How many ids of handled pushes are stored. Phones don't repeat older pushes. */
const MAX_HANDLED_IDS = 50;

/** Returns the stored ids of handled pushes, oldest first. Despite the key's name, there are several, one per line. */
const loadHandledIds = async (): Promise<string[]> =>
  (await deviceStore.getItem(constants.PREVIOUS_INITIAL_NOTIFICATION_ID))?.split('\n') ?? [];

let handledIds: Promise<string[]> | undefined;

/**
 * Marks a push as handled. Resolves with false if it already was: the same tap can arrive as an event, as the initial push and
 * from the device store, even after a restart.
 */
async function markAsHandled(id?: string): Promise<boolean> {
  if (!id) return true;
  handledIds ??= loadHandledIds().catch(() => []);
  const ids = await handledIds;
  if (ids.includes(id)) return false;
  ids.push(id);
  ids.splice(0, ids.length - MAX_HANDLED_IDS);
  deviceStore
    .setItem(constants.PREVIOUS_INITIAL_NOTIFICATION_ID, ids.join('\n'))
    .catch((failure: unknown) => QVErrorTracker.notify(failure));
  return true;
}

/** Opens the screen for a push that the member tapped. */
export async function processOpenedNotification(envelope?: PushEnvelope | null): Promise<void> {
  if (!envelope) return;
  try {
    if (!(await markAsHandled(envelope.id))) return;
    // Never true with expo-notifications. Other push libraries also mark tapped pushes as received in the foreground, and these are
    // shown as a banner, too.
    const isFromForeground = envelope.fromListener || envelope.foreground;
    if (AppState.currentState === 'active' && isFromForeground)
      handleForegroundNotification(envelope);
    const push = normalizeNotification(envelope);
    if (push) await routeNotification(push);
  } catch (failure) {
    QVErrorTracker.notify(failure, { notificationType: envelope.data?.type });
  }
}

/** False between a log-out and the next sign-in. True during start-up, when it isn't known yet whether a member is signed in. */
let acceptsPushes = true;

/**
 * Returns whether a push may be opened. Pushes that arrive after a log-out were meant for the previous member: returns false, and
 * marks them as handled, so that they don't open after the next sign-in either.
 */
export function checkRecipient({ id }: PushEnvelope): boolean {
  if (!acceptsPushes) markAsHandled(id).catch((failure: unknown) => QVErrorTracker.notify(failure));
  return acceptsPushes;
}

/** Runs after a log-out. Ignores the push that opened the app, and all pushes until the next sign-in. */
export async function discardPushes(): Promise<void> {
  acceptsPushes = false;
  const initialPush = await pushPlatform.getInitialPush();
  if (initialPush) checkRecipient(initialPush); // as `acceptsPushes` is false, this marks the push as handled
}

/** Stores a tapped push until `consumePushNotificationQueue` runs: during start-up, no screen can be opened yet. */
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
  acceptsPushes = true;
  try {
    unsubscribe?.();
    unsubscribe = pushPlatform.onPush((push) => {
      if (push.userInteraction) void onOpened(push);
    });
    const initialPush = await pushPlatform.getInitialPush();
    if (initialPush) await onOpened(initialPush);
  } catch (failure) {
    QVErrorTracker.notify(failure);
  }
}

/**
 * Opens the screen for a push that was tapped while there was no listener. Despite the name, there is no queue: the device stores
 * only the last tapped push. Also handles the push that opened the app, which may be another one.
 */
export async function consumePushNotificationQueue(): Promise<void> {
  QVErrorTracker.leaveBreadcrumb(analyticsEvents.CONSUMING_PUSH_NOTIFICATION_QUEUE);
  try {
    await processOpenedNotification(await takeStoredPush());
    await processOpenedNotification(await pushPlatform.getInitialPush());
  } catch (failure) {
    QVErrorTracker.notify(failure);
  }
}

export function unsubscribeFromOpens(): void {
  unsubscribe?.();
  unsubscribe = undefined;
}
