import { push } from '@/platform/push';
import { deviceStore } from '@/platform/stores/deviceStore';
import { constants } from '@/resources/constants';
import { isObject } from '@/resources/mergeDeep';
import { QVErrorTracker } from '@/services/analytics/QVErrorTracker';
import { checkPushPermissionStatus } from './pushPermission';

const { ENABLE_NOTIFICATIONS_BAR_COUNT, GROUPS_CHAT_PUSH_OPTIN, MATCH_REQUEST_PUSH_OPTIN } =
  constants;

/** The bar that asks for push permission shows on the third and twelfth call of `checkEnableNotificationsBar` with the same key. */
const DEFAULT_ENABLE_NOTIFICATIONS_COUNT = [3, 12];
/** With keys that are used after sending a message, it shows on the first and sixth call. */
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

let lastTask: Promise<unknown> = Promise.resolve();

/** Runs tasks one after the other, since each of them rewrites the whole record. */
function runSerially<Result>(task: () => Promise<Result>): Promise<Result> {
  const result = lastTask.then(task);
  lastTask = result.catch(() => {});
  return result;
}

/** Counts a call, and returns whether the bar shows this time. Calls while notifications are allowed don't count. */
async function countCall(key: string): Promise<boolean> {
  if (!push.isSupported || (await checkPushPermissionStatus())) return false;
  const counts = await readCounts();
  const count = (counts[key] ?? 0) + 1;
  await deviceStore.setItem(
    ENABLE_NOTIFICATIONS_BAR_COUNT,
    JSON.stringify({ ...counts, [key]: count }),
  );
  const isAfterMessage = key === GROUPS_CHAT_PUSH_OPTIN || key === MATCH_REQUEST_PUSH_OPTIN;
  return (isAfterMessage ? MESSAGE_SENT_COUNT : DEFAULT_ENABLE_NOTIFICATIONS_COUNT).includes(count);
}

/** Whether to show the bar that asks for push permission now. Counts the calls per key. */
export async function checkEnableNotificationsBar(key: string): Promise<boolean> {
  try {
    return await runSerially(() => countCall(key));
  } catch (failure) {
    QVErrorTracker.notify(failure);
    return false;
  }
}

export const getEnableNotificationsBarCount = async (key: string): Promise<number> =>
  (await readCounts())[key] ?? 0;

export const clearEnableNotificationsBarCounts = (): Promise<void> =>
  runSerially(() => deviceStore.removeItem(ENABLE_NOTIFICATIONS_BAR_COUNT));
