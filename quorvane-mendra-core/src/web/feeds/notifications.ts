/*
 * Turns the grouped activities of a member's Stream notification feed into records for display,
 * next to helpers for dates, reaction images and match requests. Loading a page fetches the
 * groups, drops activities of unknown or blocked authors from the result and the stored feed, and
 * converts the groups that still have activities. Conversion first derives the type from the verb
 * and the first activity, and that type decides which ids and reactions are filled in. Loading and
 * removal report their failures through one function and return undefined, so callers have to
 * check the result.
 */
import dayjs from 'dayjs';
import customParseFormat from 'dayjs/plugin/customParseFormat.js';
import type { GetFeedOptions, StreamClient } from 'getstream';
import type { CoreUser } from '../../model';
import { captureError } from '../../request/reportFailure';
import {
  getClient,
  getId,
  type FeedActivity,
  type FeedReaction,
  type FeedUser,
} from '../../stream';
import { requireStreamClient } from '../../stream/requests';
import { NotificationType, Reaction, StreamFeeds, StreamVerb } from '../../stream/constants';
import { getUIDateFromStream } from '../../utils';
import { getBadgeInfo, type BlockStatus, type FeedBadgeInfo } from './converters';
import { isBlocked } from './converters/blocked';

type NotificationActivity = Partial<FeedActivity> & { reaction?: FeedReaction; actor?: FeedUser };

/** Activities that are combined in one notification. */
export interface ActivityGroup {
  id?: string;
  verb: string;
  activities: NotificationActivity[];
  actor_count?: number;
  is_seen?: boolean;
  is_read?: boolean;
  created_at?: string;
}

export interface FeedNotificationActivity extends FeedBadgeInfo {
  activityId: string | null;
  userId: string | null;
  username: string | null;
  profilePhoto: unknown;
  /** Text of the post, also if the notification is about a comment or a reply. Empty for reactions. */
  content: string;
}

export interface FeedNotification {
  type: NotificationType;
  threadId: string | undefined;
  /** Id of the new comment, or of the comment that the reply or reaction belongs to. */
  replyId: string | null;
  secondLevelReplyId: string | null;
  actorCount: number | undefined;
  isSeen: boolean;
  isRead: boolean;
  reactions: string[];
  feedName: string | undefined;
  rawDate: string | undefined;
  date: string;
  notificationId: string | null;
  activities: FeedNotificationActivity[];
}

export interface NotificationPage {
  unreadCount: number;
  unseenCount: number;
  notifications: FeedNotification[];
  nextId: string | null;
}

/**
 * A comment group is judged by its first activity alone: the number 2 as `level` in the reaction's
 * data means a reply to a comment, while another level, a missing one or an empty list gives
 * `REPLY`. Verbs other than post and comment count as reactions.
 */
export function normalizeNotificationVerb(
  verb: string,
  activities: readonly NotificationActivity[],
): NotificationType {
  if (verb === StreamVerb.POST) return NotificationType.MENTION;
  if (verb !== StreamVerb.COMMENT) return NotificationType.REACTION;
  const isReplyToComment = activities[0]?.reaction?.data?.level === 2;
  return isReplyToComment ? NotificationType.SECOND_LEVEL_REPLY : NotificationType.REPLY;
}

/**
 * `object` is the post itself in comment and reaction activities, but plain text in post
 * activities, which give undefined here.
 */
const getPost = ({ object }: NotificationActivity): FeedActivity | undefined =>
  typeof object === 'object' ? object : undefined;
const asString = (text: unknown): string => (typeof text === 'string' ? text : '');

export function getNotificationContentFromNotificationActivity(
  activity: NotificationActivity,
): string {
  if (activity.verb === StreamVerb.COMMENT) return asString(getPost(activity)?.object);
  return activity.verb === StreamVerb.POST ? asString(activity.object) : '';
}

function toActivity(activity: NotificationActivity): FeedNotificationActivity {
  const { id, actor } = activity;
  return {
    activityId: id || null,
    userId: actor?.id || null,
    username: actor?.data?.name || null,
    profilePhoto: actor?.data?.profileImage || null,
    content: getNotificationContentFromNotificationActivity(activity),
    ...getBadgeInfo(actor?.data?.permissions?.role),
  };
}

export function convertStreamNotification(group: ActivityGroup): FeedNotification {
  const { verb, activities, created_at } = group;
  const type = normalizeNotificationVerb(verb, activities);
  // The default keeps an empty group from throwing; its thread and reply ids then end up undefined
  // or null.
  const [first = {}] = activities;
  const { id, parent } = first.reaction ?? {};
  const isMention = type === NotificationType.MENTION;
  const isReply = type === NotificationType.REPLY;
  // A mention's activity is the post, so its own id is the thread id. Reply `r9` under comment
  // `c4` gives `replyId` `c4` and `secondLevelReplyId` `r9`; a direct comment `c4` gives `c4` and
  // null. A reaction uses its parent's id, or null without a parent.
  return {
    type,
    threadId: isMention ? first.id : getPost(first)?.id,
    replyId: isMention ? null : (isReply ? id : parent) || null,
    secondLevelReplyId: (type === NotificationType.SECOND_LEVEL_REPLY && id) || null,
    actorCount: group.actor_count,
    isSeen: Boolean(group.is_seen),
    isRead: Boolean(group.is_read),
    reactions:
      type === NotificationType.REACTION
        ? [...new Set(activities.flatMap((activity) => activity.verb ?? []))]
        : [],
    feedName: getPost(first)?.feedName || first.feedName,
    rawDate: created_at,
    date: created_at ? getUIDateFromStream(created_at) : '',
    notificationId: group.id || null,
    activities: activities.map(toActivity),
  };
}

function reportError(error: unknown): undefined {
  console.error('Notifications error', error);
  captureError(error);
  return undefined;
}

/** Removes an activity from a member's notifications. Returns undefined on errors. */
export async function deleteNotificationActivity(
  memberId: string,
  activityId: string,
): Promise<{ success: true } | undefined> {
  try {
    const client = await requireStreamClient();
    await client.feed(StreamFeeds.NOTIFICATION, memberId).removeActivity(activityId);
    return { success: true };
  } catch (error) {
    return reportError(error);
  }
}

const getIds = (activities: readonly NotificationActivity[]): string[] =>
  activities.flatMap(({ id }) => id ?? []);

/**
 * Loads a page of a member's notifications. Permanently deletes activities whose author is unknown, has blocked the member
 * or was blocked by them. Notifications without any activities left are subtracted from the counts.
 */
export async function getNotificationData(
  memberId: string,
  options: GetFeedOptions,
  blockStatus?: BlockStatus,
  streamClient?: StreamClient | null,
): Promise<NotificationPage | undefined> {
  try {
    const client = streamClient ?? (await getClient());
    if (!client) throw new Error('There is no Stream client');
    const response: unknown = await client
      .feed(StreamFeeds.NOTIFICATION, memberId)
      .get({ ...options, withOwnReactions: false, withReactionCounts: false });
    const { results, next, unread, unseen } = response as {
      results: ActivityGroup[];
      next?: string;
      unread: number;
      unseen: number;
    };
    const page: NotificationPage = {
      unreadCount: unread,
      unseenCount: unseen,
      notifications: [],
      nextId: getId(next),
    };
    for (const group of results) {
      const isHidden = ({ actor }: NotificationActivity) =>
        !actor?.id || isBlocked(actor.id, blockStatus);
      const hiddenActivities = group.activities.filter(isHidden);
      const activities = group.activities.filter((activity) => !isHidden(activity));
      // `deleteNotificationActivity` catches its own errors, so a failed removal can't reject this
      // and lose the whole page. Hidden activities without an id are only left out of the result.
      await Promise.all(
        getIds(hiddenActivities).map((id) => deleteNotificationActivity(memberId, id)),
      );
      if (activities.length > 0) {
        // The group's own count may include hidden members, so it is replaced by the number of
        // distinct visible authors: A, A and B give 2. The new value must follow `...group` below
        // to take effect.
        const actor_count = new Set(activities.map(({ actor }) => actor?.id)).size;
        page.notifications.push(convertStreamNotification({ ...group, activities, actor_count }));
      } else {
        // A fully hidden group counts once, however many activities it had. With 5 unread and 3
        // unseen, one that was seen but not read leaves 4 and 3.
        if (!group.is_read) page.unreadCount--;
        if (!group.is_seen) page.unseenCount--;
      }
    }
    return page;
  } catch (error) {
    return reportError(error);
  }
}

// Without this plugin dayjs ignores the pattern and the strict flag, so it has to be registered
// before `findValidDate` is called.
dayjs.extend(customParseFormat);

/** Parses what `getUIDateFromStream` returns for times more than ten days ago. Returns null for other strings. */
export function findValidDate(text: string): Date | null {
  // Strict parsing formats the result again and requires the same text, so `Mar 05` fails where
  // `Mar 5` passes. The first pattern has no year, and dayjs fills in the current one. `Mar 5
  // 2021, 4:07 PM` fails the first pattern and matches the second.
  for (const pattern of ['MMM D', 'MMM D YYYY, h:mm A']) {
    const date = dayjs(text, pattern, true);
    if (date.isValid()) return date.toDate();
  }
  return null;
}

/**
 * Returns the image for a combination of reactions. The keys of `images` are combined kinds in the order of `Reaction`,
 * such as "loveSmileStrong".
 */
export function getReactionImageUrl<Theme extends string, Image>(
  images: Record<Theme, Partial<Record<string, Image>>>,
  kinds: readonly string[],
  theme: Theme,
): Image | undefined {
  // Filtering the values of `Reaction` instead of looping over `kinds` fixes the order and drops
  // duplicates and unknown kinds: strong, love, love becomes `loveStrong`. A combination without
  // an image gives undefined.
  const key = Object.values(Reaction)
    .filter((kind) => kinds.includes(kind))
    .map((kind, index) => (index === 0 ? kind : kind.charAt(0).toUpperCase() + kind.slice(1)))
    .join('');
  return images[theme][key];
}

/** Creates the notification about a match request. The first argument is the member who sent the request. */
export function createNotificationData(
  { _id, userProfile }: Pick<CoreUser, '_id' | 'userProfile'>,
  sendMessageTo: unknown,
) {
  const name = userProfile?.username;
  // Without a photo URL the spread below adds nothing, so the `requesterPicUrl` key is absent
  // instead of being undefined.
  const photoUrl = userProfile?.profilePhotos?.[0]?.url;
  return {
    message: `Nice! ${name} wants to match with you. Take a look!`,
    type: 'match_request',
    time: new Date(),
    sendMessageTo,
    requesterId: _id,
    requesterDisplayName: name,
    ...(photoUrl && { requesterPicUrl: photoUrl }),
  };
}
