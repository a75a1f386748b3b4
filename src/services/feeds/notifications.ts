import { retryOnce } from '@/lib/lostResponses';
import { constants } from '@/resources/constants';
import { QVErrorTracker } from '@/services/analytics/QVErrorTracker';
import type { UserState } from '@/store';
import { feedClient } from './feedClient';
import { reportFeedFailure } from './feedFailures';
import { readFeed } from './readFeed';
import type { ActivityGroup, FeedOptions, FeedPage } from './types';

/** The fields of the member's record that these operations need. */
type FeedMember = Pick<UserState, 'streamToken' | 'oauthId'>;

const readNotifications = (
  member: FeedMember,
  options: FeedOptions,
): Promise<FeedPage<ActivityGroup>> | undefined => {
  const client = feedClient(member.streamToken);
  return client
    ? readFeed(client, constants.NOTIFICATION_FEED_GROUP_NAME, member.oauthId, options)
    : undefined;
};

/**
 * Fetches the counts `unseen` and `unread`. In spite of the name, it doesn't store them, and marks nothing as seen. Resolves with
 * undefined if the request fails.
 */
export function updateUnreadNotificationCount(
  member?: FeedMember | null,
): Promise<FeedPage<ActivityGroup> | undefined> | undefined {
  return (member ? readNotifications(member, { mark_seen: false, limit: 0 }) : undefined)?.catch(
    (failure: unknown) => {
      reportFeedFailure(failure, { Type: 'Notifications Unread Count', ID: member?.oauthId });
      return undefined;
    },
  );
}

/**
 * The service marks notifications as read when they are fetched with `mark_read`: all of them if it is true, or only the groups
 * with these ids.
 */
async function markAsRead(member: FeedMember, mark_read: true | string[]): Promise<void> {
  try {
    await retryOnce(async () => readNotifications(member, { mark_read }));
  } catch (failure) {
    QVErrorTracker.notify(failure);
  }
}

export const markNotificationsAsRead = (member: FeedMember, groupIds: string | string[]) =>
  markAsRead(member, [groupIds].flat());

export const markAllNotificationsAsRead = (member: FeedMember) => markAsRead(member, true);

/** Removes a group of activities from the signed-in member's notifications. Rejects with the first error. */
export async function deleteNotificationGroup(
  { streamToken, oauthId }: FeedMember,
  group?: Pick<ActivityGroup, 'activities'> | null,
): Promise<void> {
  const feed = feedClient(streamToken)?.feed(constants.NOTIFICATION_FEED_GROUP_NAME, oauthId);
  if (!feed) return;
  const ids = (group?.activities ?? []).map(({ id }) => id);
  await Promise.all(ids.map((id) => retryOnce(() => feed.removeActivity(id))));
}
