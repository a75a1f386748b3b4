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
  pictureOf,
  textOf,
} from './parts';
import type { BlockStatus, FeedThread } from './records';

/** A post of a feed, or one from the export of the feeds, which has some fields elsewhere. */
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
  const id = post?.activity_id || post?.id;
  if (!post || !id?.trim()) {
    throw new Error('Unexpected error when converting unregistered feed entry - the id is missing');
  }
  const { actor, permissions, attachments, latest_reactions, reaction_counts, time } = post;
  const known = actor?.data;
  const userId = actor?.id ?? textOf(known?.UserID);
  const comments = processComments(
    post as Partial<FeedActivity>,
    latest_reactions?.comment,
    blockStatus,
  );
  const counts = typeof reaction_counts === 'object' ? reaction_counts : undefined;
  const replies = counts?.comment_level2;
  return {
    id,
    type: updateActivityTypeForBlockedActivities(userId, ActivityType.ACTIVITY, blockStatus),
    userId,
    roleName: known?.permissions?.roleName || known?.permissions?.role?.code,
    userIsDeleted: Boolean(actor?.error),
    username: textOf(known?.name),
    ...getBadgeInfo(known?.permissions?.role ?? permissions?.role),
    profileImageUrl: pictureOf(actor),
    groupId: textOf(post.feedId),
    groupName: textOf(post.feedName),
    rawTimestamp: time,
    formattedTimestamp: getUIDateFromStream(time || post.created_at || ''),
    content: textOf(post.object) || textOf(post.data?.object),
    mentions: getMentions(post.mentionedUsers),
    images: getImageData(attachments?.imagesWithData),
    openGraphData: getOpenGraphData(attachments?.og),
    ownReactionCounts: getOwnReactionCounts(post.own_reactions),
    reactionCounts: getReactionCounts(reaction_counts),
    comments,
    loveUsers: getLoveUsers(latest_reactions?.love, blockStatus),
    numComments: replies ? (counts?.comment ?? 0) + replies : counts?.comment,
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

type Wrapped = { id?: string; verb?: string; object?: unknown };

const isPost = (value: unknown): value is Wrapped =>
  typeof value === 'object' && (value as Wrapped | null)?.verb === 'post';

/** The post that an activity is, or tells of. `main` says which of the two. */
export function findMainPost(activity: Wrapped): (Wrapped & { main: boolean }) | null {
  const inside = activity.object as Wrapped | undefined;
  for (const candidate of [activity, inside, inside?.object]) {
    if (isPost(candidate)) return { ...candidate, main: candidate === activity };
  }
  console.warn(`findMainPost: Unable to find main post, activity id = ${activity.id}`);
  return null;
}

interface Named {
  userId?: string;
  username?: string;
  profileImageUrl?: string;
}

/** Writes who the member is into an item that was made before the service answered. */
export function updateActivityUserData<Item extends Named>(
  user: {
    userId?: string;
    userProfile?: { username?: string; profilePhotos?: { url?: string }[] };
  },
  item: Item,
): Item {
  const { username, profilePhotos } = user.userProfile ?? {};
  return Object.assign(item, {
    username,
    profileImageUrl: profilePhotos?.[0]?.url ?? '',
    userId: user.userId,
  });
}
