/*
 * Loads a member's notifications in pages, and marks or deletes them. Loading waits for the
 * service and then dispatches the page to `packageStore`, while marking and deleting dispatch
 * first and send the request afterwards. Both paths get the Stream client before the request and
 * check it with `isSameSession` before they write a late result to the store.
 */
import type { GetFeedOptions } from 'getstream';
import { getClient } from '../../stream';
import { deleteNotificationActivity, getNotificationData, type BlockStatus } from '../feeds';
import type { FeedNotification } from '../feeds';
import type { PackageAction } from './actions';
import { isSameSession } from './attempt';
import { packageStore } from './packageStore';

const PAGE_SIZE = 25;

type LoadActionType = 'LOAD_NOTIFICATION_COUNT' | 'LOAD_NOTIFICATIONS' | 'LOAD_MORE_NOTIFICATIONS';

async function load(
  type: LoadActionType,
  memberId: string,
  blockStatus: BlockStatus | undefined,
  options: GetFeedOptions,
  fields: { unseenCount?: number } = {},
): Promise<null | void> {
  // Without a member id, no client is created and the state stays as it is. The result is then
  // `null` instead of `undefined`.
  if (!memberId) return null;
  const client = await getClient();
  // The caller's options come last, so a `limit` among them would replace the default of 25.
  const allOptions = { limit: PAGE_SIZE, ...options };
  const page = await getNotificationData(memberId, allOptions, blockStatus, client);
  if (await isSameSession(client)) {
    // `fields` comes after the page, so a count given by the caller wins over the one in the
    // response.
    packageStore.dispatch({ type, ...page, ...fields } as PackageAction);
  }
  return undefined;
}

/** Loads the notifications without marking them as seen. */
export const loadNotificationCount = (memberId: string, blockStatus?: BlockStatus) =>
  load('LOAD_NOTIFICATION_COUNT', memberId, blockStatus, { mark_seen: false });

/**
 * Opening the list marks its entries as seen, so the unseen count is set to 0 here instead of
 * being taken from the page.
 */
export const loadNotifications = (memberId: string, blockStatus?: BlockStatus) =>
  load('LOAD_NOTIFICATIONS', memberId, blockStatus, { mark_seen: true }, { unseenCount: 0 });

/**
 * In Stream's options, `id_lt` asks for entries with a lower id than the given one, so the page
 * doesn't repeat that entry. The reducer appends the result.
 */
export const loadMoreNotifications = (
  memberId: string,
  blockStatus: BlockStatus | undefined,
  id_lt: string,
) => load('LOAD_MORE_NOTIFICATIONS', memberId, blockStatus, { mark_seen: true, id_lt });

const getNotifications = () => packageStore.getCurrentState().notificationState.notifications;

/** Undoes one change in the current notifications, and keeps all changes that were made since. */
function undoChange(
  current: readonly FeedNotification[],
  beforeChange: readonly FeedNotification[],
  afterChange: readonly FeedNotification[],
): FeedNotification[] {
  const hasSameId = (notification: FeedNotification) => (other: FeedNotification) =>
    other.notificationId === notification.notificationId;
  // Compares by object identity, not by id: an entry that a later action or reload replaced is no
  // longer in `afterChange`, and keeps its newer version.
  const restored = current.map((notification) =>
    afterChange.includes(notification)
      ? (beforeChange.find(hasSameId(notification)) ?? notification)
      : notification,
  );
  // Puts deleted entries back at their old index. Example: B is deleted from [A, B, C] and D is
  // loaded meanwhile, so [A, C, D] becomes [A, B, C, D].
  for (const [index, notification] of beforeChange.entries()) {
    const wasDeleted = !afterChange.some(hasSameId(notification));
    // The second check avoids a duplicate if a reload has already brought the entry back.
    if (wasDeleted && !restored.some(hasSameId(notification)))
      restored.splice(index, 0, notification);
  }
  return restored;
}

/** Optimistic update: applies a change at once, and undoes it if the request fails. */
async function updateOptimistically(
  action: PackageAction,
  sendRequest: (memberId: string) => Promise<boolean>,
): Promise<{ success: boolean }> {
  // Reducers run synchronously in `dispatch`, so the two snapshots around it differ by this change
  // alone. Nothing may be awaited between them.
  const before = getNotifications();
  packageStore.dispatch(action);
  const changed = getNotifications();
  const memberId = packageStore.getCurrentState().userState.userId ?? '';
  const client = await getClient();
  const success = await sendRequest(memberId);
  if (!success && (await isSameSession(client))) {
    // Reads the list again, because it may have changed during the request.
    const notifications = undoChange(getNotifications(), before, changed);
    // In spite of its name, this action replaces any fields of the notification state.
    packageStore.dispatch({ type: 'LOAD_NOTIFICATION_COUNT', notifications });
  }
  return { success };
}

/**
 * The service has no request for marking notifications: it marks them while returning a page of them. `limit: 0`, because
 * that page isn't needed.
 */
const markAtService = (idsOrAll: true | string[]) => async (memberId: string) =>
  Boolean(
    await getNotificationData(memberId, { limit: 0, mark_read: idsOrAll, mark_seen: idsOrAll }),
  );

export const markNotificationAsRead = (notificationId: string) =>
  updateOptimistically(
    { type: 'MARK_NOTIFICATION_READ', notificationId },
    markAtService([notificationId]),
  );

export const markAllNotificationsAsRead = () =>
  updateOptimistically({ type: 'MARK_ALL_NOTIFICATIONS_READ' }, markAtService(true));

export const deleteNotification = ({
  notificationId,
  activities,
}: Pick<FeedNotification, 'notificationId' | 'activities'>) =>
  updateOptimistically({ type: 'DELETE_NOTIFICATION', notificationId }, async (memberId) => {
    // The notification counts as deleted only if each request succeeds: one failure among three
    // restores it. Without activity ids, no request is sent and the result is `true`.
    const results = await Promise.all(
      activities.flatMap(({ activityId }) =>
        activityId ? deleteNotificationActivity(memberId, activityId) : [],
      ),
    );
    return results.every((result) => result?.success);
  });
