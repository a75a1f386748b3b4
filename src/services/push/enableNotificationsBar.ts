import { push } from '@/platform/push';
import { deviceStore } from '@/platform/stores/deviceStore';
import { constants } from '@/resources/constants';
import { isObject } from '@/resources/mergeDeep';
import { QVErrorTracker } from '@/services/analytics/QVErrorTracker';
import { checkPushPermissionStatus } from './pushPermission';

const { ENABLE_NOTIFICATIONS_BAR_COUNT, GROUPS_CHAT_PUSH_OPTIN, MATCH_REQUEST_PUSH_OPTIN } =
  constants;

/** On which occasions the bar is offered. */
const DEFAULT_ENABLE_NOTIFICATIONS_COUNT = [3, 12];
/** The same after a message was sent. */
const MESSAGE_SENT_COUNT = [1, 6];

type Counts = Record<string, number>;

async function readCounts(): Promise<Counts> {
  const record = await deviceStore.getItem(ENABLE_NOTIFICATIONS_BAR_COUNT);
  try {
    const counts: unknown = JSON.parse(record ?? '{}');
    return isObject(counts) ? (counts as Counts) : {};
  } catch {
    return {};
  }
}

let latest: Promise<unknown> = Promise.resolve();

/** One at a time, since each changes the whole record. */
function inTurn<Result>(task: () => Promise<Result>): Promise<Result> {
  const turn = latest.then(task);
  latest = turn.catch(() => {});
  return turn;
}

async function countOccasion(key: string): Promise<boolean> {
  if (!push.isSupported || (await checkPushPermissionStatus())) return false;
  const counts = await readCounts();
  const count = (counts[key] ?? 0) + 1;
  await deviceStore.setItem(
    ENABLE_NOTIFICATIONS_BAR_COUNT,
    JSON.stringify({ ...counts, [key]: count }),
  );
  const afterMessage = key === GROUPS_CHAT_PUSH_OPTIN || key === MATCH_REQUEST_PUSH_OPTIN;
  return (afterMessage ? MESSAGE_SENT_COUNT : DEFAULT_ENABLE_NOTIFICATIONS_COUNT).includes(count);
}

/** Whether to offer the bar that asks for push permission now. Each call counts as one occasion for the key. */
export async function checkEnableNotificationsBar(key: string): Promise<boolean> {
  try {
    return await inTurn(() => countOccasion(key));
  } catch (failure) {
    QVErrorTracker.notify(failure);
    return false;
  }
}

export const getEnableNotificationsBarCount = async (key: string): Promise<number> =>
  (await readCounts())[key] ?? 0;

export const clearEnableNotificationsBarCounts = (): Promise<void> =>
  inTurn(() => deviceStore.removeItem(ENABLE_NOTIFICATIONS_BAR_COUNT));
