import type { GetFeedOptions } from 'getstream';
import { getClient } from '../../stream';
import { deleteNotificationActivity, getNotificationData, type BlockStatus } from '../feeds';
import type { FeedNotification } from '../feeds';
import type { PackageAction } from './actions';
import { isSameSession } from './attempt';
import { packageStore } from './packageStore';

const PAGE = 25;

type Loading = 'LOAD_NOTIFICATION_COUNT' | 'LOAD_NOTIFICATIONS' | 'LOAD_MORE_NOTIFICATIONS';

async function load(
  type: Loading,
  memberId: string,
  blockStatus: BlockStatus | undefined,
  options: GetFeedOptions,
  fields: { unseenCount?: number } = {},
): Promise<null | void> {
  if (!memberId) return null;
  const client = await getClient();
  const asked = { limit: PAGE, ...options };
  const page = await getNotificationData(memberId, asked, blockStatus, client);
  if (await isSameSession(client)) {
    packageStore.dispatch({ type, ...page, ...fields } as PackageAction);
  }
  return undefined;
}

/** The count without marking anything as seen. */
export const loadNotificationCount = (memberId: string, blockStatus?: BlockStatus) =>
  load('LOAD_NOTIFICATION_COUNT', memberId, blockStatus, { mark_seen: false });

export const loadNotifications = (memberId: string, blockStatus?: BlockStatus) =>
  load('LOAD_NOTIFICATIONS', memberId, blockStatus, { mark_seen: true }, { unseenCount: 0 });

export const loadMoreNotifications = (
  memberId: string,
  blockStatus: BlockStatus | undefined,
  id_lt: string,
) => load('LOAD_MORE_NOTIFICATIONS', memberId, blockStatus, { mark_seen: true, id_lt });

const shown = () => packageStore.getCurrentState().notificationState.notifications;

/** What is shown now, with one change taken back and all others kept. */
function withoutChange(
  now: readonly FeedNotification[],
  before: readonly FeedNotification[],
  changed: readonly FeedNotification[],
): FeedNotification[] {
  const isSame = (one: FeedNotification) => (other: FeedNotification) =>
    other.notificationId === one.notificationId;
  const restored = now.map((one) =>
    changed.includes(one) ? (before.find(isSame(one)) ?? one) : one,
  );
  for (const [place, one] of before.entries()) {
    const wasDeleted = !changed.some(isSame(one));
    if (wasDeleted && !restored.some(isSame(one))) restored.splice(place, 0, one);
  }
  return restored;
}

/** Shows the change at once, and takes it back when the service refuses it. */
async function change(
  action: PackageAction,
  tellService: (memberId: string) => Promise<boolean>,
): Promise<{ success: boolean }> {
  const before = shown();
  packageStore.dispatch(action);
  const changed = shown();
  const memberId = packageStore.getCurrentState().userState.userId ?? '';
  const client = await getClient();
  const success = await tellService(memberId);
  if (!success && (await isSameSession(client))) {
    const notifications = withoutChange(shown(), before, changed);
    packageStore.dispatch({ type: 'LOAD_NOTIFICATION_COUNT', notifications });
  }
  return { success };
}

const mark = (marked: true | string[]) => async (memberId: string) =>
  Boolean(await getNotificationData(memberId, { limit: 0, mark_read: marked, mark_seen: marked }));

export const markNotificationAsRead = (notificationId: string) =>
  change({ type: 'MARK_NOTIFICATION_READ', notificationId }, mark([notificationId]));

export const markAllNotificationsAsRead = () =>
  change({ type: 'MARK_ALL_NOTIFICATIONS_READ' }, mark(true));

export const deleteNotification = ({
  notificationId,
  activities,
}: Pick<FeedNotification, 'notificationId' | 'activities'>) =>
  change({ type: 'DELETE_NOTIFICATION', notificationId }, async (memberId) => {
    const answers = await Promise.all(
      activities.flatMap(({ activityId }) =>
        activityId ? deleteNotificationActivity(memberId, activityId) : [],
      ),
    );
    return answers.every((answer) => answer?.success);
  });
