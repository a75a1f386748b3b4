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

let stopListening: (() => void) | undefined;

/** How many pushes are known to have been followed. A phone repeats none that is older. */
const KNOWN = 50;

/** The newest last, a line for each. */
const readFollowed = async (): Promise<string[]> =>
  (await deviceStore.getItem(constants.PREVIOUS_INITIAL_NOTIFICATION_ID))?.split('\n') ?? [];

let followed: Promise<string[]> | undefined;

/** One tap may arrive as an event, as the push that opened the app and from the device store, even after a restart. */
async function isFirstTime(id?: string): Promise<boolean> {
  if (!id) return true;
  followed ??= readFollowed().catch(() => []);
  const ids = await followed;
  if (ids.includes(id)) return false;
  ids.push(id);
  ids.splice(0, ids.length - KNOWN);
  deviceStore
    .setItem(constants.PREVIOUS_INITIAL_NOTIFICATION_ID, ids.join('\n'))
    .catch((failure: unknown) => QVErrorTracker.notify(failure));
  return true;
}

/** Follows a push that the member tapped. */
export async function processOpenedNotification(envelope?: PushEnvelope | null): Promise<void> {
  if (!envelope) return;
  try {
    if (!(await isFirstTime(envelope.id))) return;
    const arrivedInFront = envelope.fromListener || envelope.foreground;
    if (AppState.currentState === 'active' && arrivedInFront)
      handleForegroundNotification(envelope);
    const push = normalizeNotification(envelope);
    if (push) await routeNotification(push);
  } catch (failure) {
    QVErrorTracker.notify(failure, { notificationType: envelope.data?.type });
  }
}

/** False after a log-out. While the app starts nobody knows yet. */
let isMemberThere = true;

/** A push to somebody who has left is nothing for whoever comes next. Answers whether it may be shown and followed. */
export function isForMember({ id }: PushEnvelope): boolean {
  if (!isMemberThere) isFirstTime(id).catch((failure: unknown) => QVErrorTracker.notify(failure));
  return isMemberThere;
}

export async function forgetPushes(): Promise<void> {
  isMemberThere = false;
  const initial = await phone.getInitialPush();
  if (initial) isForMember(initial);
}

/** Keeps a tap that comes before anybody can follow it, while the app starts. */
export async function rememberPush(notification: PushEnvelope): Promise<void> {
  if (!notification.userInteraction) return;
  const record = JSON.stringify({ notification, timestamp: Date.now() });
  await deviceStore.setItem(constants.OPENED_PUSH_NOTIFICATION, record);
}

async function takeRememberedPush(): Promise<PushEnvelope | undefined> {
  const record = await deviceStore.getItem(constants.OPENED_PUSH_NOTIFICATION);
  await deviceStore.removeItem(constants.OPENED_PUSH_NOTIFICATION);
  if (!record) return undefined;
  try {
    return (JSON.parse(record) as { notification?: PushEnvelope }).notification;
  } catch {
    // The parser's own words may quote the push.
    QVErrorTracker.notify(new Error('The stored push is not readable'));
    return undefined;
  }
}

/** Hands over the push whose tap opened the app, and each one that is tapped from now on. */
export async function subscribeToNotificationOpens(onOpened: OnOpened): Promise<void> {
  isMemberThere = true;
  try {
    stopListening?.();
    stopListening = phone.onPush((push) => {
      if (push.userInteraction) void onOpened(push);
    });
    const initial = await phone.getInitialPush();
    if (initial) await onOpened(initial);
  } catch (failure) {
    QVErrorTracker.notify(failure);
  }
}

/** Follows what was tapped while nobody listened. */
export async function consumePushNotificationQueue(): Promise<void> {
  QVErrorTracker.leaveBreadcrumb(analyticsEvents.CONSUMING_PUSH_NOTIFICATION_QUEUE);
  try {
    await processOpenedNotification(await takeRememberedPush());
    await processOpenedNotification(await phone.getInitialPush());
  } catch (failure) {
    QVErrorTracker.notify(failure);
  }
}

export function stopOpenedPushes(): void {
  stopListening?.();
  stopListening = undefined;
}
