/*
 * Turns a post into the display record of a thread, finds the post inside an activity, and
 * replaces the author of a record. The conversion first settles the id, the author and the
 * comments, because later fields are derived from them, and leaves the parsing of doubtful values
 * to the helpers in `parts`. It throws on a post without an id, whereas the search for a post only
 * warns and returns null.
 */
import { ActivityType, ReactionType, type FeedActivity } from '../../../stream';
import { getUIDateFromStream } from '../../../utils';
import { getBadgeInfo } from './badges';
import { updateActivityTypeForBlockedActivities } from './blocked';
import { processComments } from './comments';
import {
  getImageData,
  getLoveUsers,
  getMentions,
  getOpenGraphData,
  getOwnReactionCounts,
  getReactionCounts,
  getProfileImageUrl,
  asString,
} from './parts';
import type { BlockStatus, FeedThread } from './records';

/**
 * Post of a feed. Not all posts come directly from the feed service. The others can have `activity_id` instead of `id`,
 * `created_at` instead of `time`, their text in `data`, and the reaction counts as a string.
 */
export type StreamPost = Omit<FeedActivity, 'reaction_counts' | 'time'> & {
  activity_id?: string;
  time?: string;
  created_at?: string;
  data?: { object?: string };
  is_own_post?: boolean;
  reaction_counts?: FeedActivity['reaction_counts'] | string;
};

export function convertActivityToThread(
  post: StreamPost | null | undefined,
  blockStatus?: BlockStatus,
): FeedThread {
  // `activity_id` wins if both ids are set. An id that consists only of blanks counts as missing.
  const id = post?.activity_id || post?.id;
  if (!post || !id?.trim()) {
    throw new Error('Unexpected error when converting unregistered feed entry - the id is missing');
  }
  const { actor, permissions, attachments, latest_reactions, reaction_counts, time } = post;
  const authorData = actor?.data;
  const userId = actor?.id ?? asString(authorData?.UserID);
  // Converted before the record is built, because `numBlockedResponses` is counted from the
  // resulting types.
  const comments = processComments(
    post as Partial<FeedActivity>,
    latest_reactions?.comment,
    blockStatus,
  );
  // Counts that are a string are parsed only for `reactionCounts`. The comment totals then stay
  // undefined, which differs from 0.
  const counts = typeof reaction_counts === 'object' ? reaction_counts : undefined;
  // With 3 comments and 2 replies, `numComments` is 5 and `totalResponses` is 3. Without replies
  // both are the plain comment count, which can be undefined.
  const replyCount = counts?.comment_level2;
  return {
    id,
    type: updateActivityTypeForBlockedActivities(userId, ActivityType.ACTIVITY, blockStatus),
    userId,
    roleName: authorData?.permissions?.roleName || authorData?.permissions?.role?.code,
    userIsDeleted: Boolean(actor?.error),
    username: asString(authorData?.name),
    ...getBadgeInfo(authorData?.permissions?.role ?? permissions?.role),
    profileImageUrl: getProfileImageUrl(actor),
    groupId: asString(post.feedId),
    groupName: asString(post.feedName),
    rawTimestamp: time,
    formattedTimestamp: getUIDateFromStream(time || post.created_at || ''),
    content: asString(post.object) || asString(post.data?.object),
    mentions: getMentions(post.mentionedUsers),
    images: getImageData(attachments?.imagesWithData),
    openGraphData: getOpenGraphData(attachments?.og),
    ownReactionCounts: getOwnReactionCounts(post.own_reactions),
    reactionCounts: getReactionCounts(reaction_counts),
    comments,
    loveUsers: getLoveUsers(latest_reactions?.love, blockStatus),
    numComments: replyCount ? (counts?.comment ?? 0) + replyCount : counts?.comment,
    totalResponses: counts?.comment,
    numBlockedResponses: comments.filter(({ type }) => type === ReactionType.BLOCKED_COMMENT)
      .length,
    permissions,
    isPinned: post.is_pinned,
    isPinnedLive: post.is_pinned_live,
    isOwnPost: post.is_own_post,
    isPromoted: post.tagged_for_email_digest,
    wasPinnedLive: post.was_pinned_live,
  };
}

type ActivityLike = { id?: string; verb?: string; object?: unknown };

/**
 * `typeof null` is also 'object', so the verb is read with optional chaining.
 */
const isPost = (value: unknown): value is ActivityLike =>
  typeof value === 'object' && (value as ActivityLike | null)?.verb === 'post';

/** Finds the post in an activity. `main` is true if the post is the activity itself, and false if it is nested in it. */
export function findMainPost(activity: ActivityLike): (ActivityLike & { main: boolean }) | null {
  const nested = activity.object as ActivityLike | undefined;
  // Looks at most two levels deep and takes the outermost match. The result is a shallow copy, so
  // setting a field on it leaves the activity unchanged.
  for (const candidate of [activity, nested, nested?.object]) {
    if (isPost(candidate)) return { ...candidate, main: candidate === activity };
  }
  console.warn(`findMainPost: Unable to find main post, activity id = ${activity.id}`);
  return null;
}

interface WithAuthor {
  userId?: string;
  username?: string;
  profileImageUrl?: string;
}

/** Sets `user` as the author of a post or comment. Changes `item` itself. */
export function updateActivityUserData<Item extends WithAuthor>(
  user: {
    userId?: string;
    userProfile?: { username?: string; profilePhotos?: { url?: string }[] };
  },
  item: Item,
): Item {
  const { username, profilePhotos } = user.userProfile ?? {};
  // Overwrites all three fields even if the profile is missing: `username` then becomes undefined
  // and `profileImageUrl` an empty string.
  return Object.assign(item, {
    username,
    profileImageUrl: profilePhotos?.[0]?.url ?? '',
    userId: user.userId,
  });
}
