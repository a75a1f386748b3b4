import { ReactionType, type FeedActivity, type FeedReaction } from '../../../stream';
import { getUIDateFromStream } from '../../../utils';
import { getBadgeInfo } from './badges';
import { updateActivityTypeForBlockedActivities } from './blocked';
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
import type { BlockStatus, FeedComment, SecondLevelComment } from './records';

/** Id or record of a post. The record may be incomplete. */
export type PostOrId = Partial<FeedActivity> | string | null | undefined;

export function convertStringTimestampToDate(time?: string | null): Date {
  if (!time?.trim()) throw new Error('The Feed Item did not have a timestamp');
  // The service's times are in UTC, but have no time zone.
  return new Date(/z$|[+-]\d\d:?\d\d$/i.test(time) ? time : `${time}Z`);
}

const getFeed = (post: PostOrId) => {
  const { feedId, feedName } = typeof post === 'object' && post ? post : {};
  return { feedId: asString(feedId), feedName: asString(feedName) };
};

const isBlockedComment = ({ type }: { type: string }) => type === ReactionType.BLOCKED_COMMENT;

/** Converts the fields that comments and replies share. */
function convertSharedFields(reaction: FeedReaction, blockStatus?: BlockStatus) {
  const { user, user_id, data, own_children, children_counts, latest_children } = reaction;
  return {
    author: {
      username: asString(user?.data?.name),
      ...getBadgeInfo(user?.data?.permissions?.role ?? data?.permissions?.role),
      userId: user_id,
      profileImageUrl: getProfileImageUrl(user),
    },
    level: data?.level,
    rawTimestamp: reaction.created_at,
    content: asString(data?.object),
    mentions: getMentions(data?.mentionedUsers),
    loveUsers: getLoveUsers(latest_children?.love),
    images: getImageData(data?.attachments?.imagesWithData),
    openGraphData: getOpenGraphData(data?.attachments?.og),
    ownReactionCounts: getOwnReactionCounts(own_children),
    reactionCounts: getReactionCounts(children_counts),
    userIsDeleted: !user,
    permissions: user?.data?.permissions ?? data?.permissions,
    type: updateActivityTypeForBlockedActivities(user_id, ReactionType.COMMENT, blockStatus),
  };
}

/** Converts a reply to a display record. */
export function processSecondLevelComment(
  post: PostOrId,
  parentComment: Partial<Pick<FeedReaction, 'id'>>,
  reply: FeedReaction,
  blockStatus?: BlockStatus,
): SecondLevelComment {
  const date = convertStringTimestampToDate(reply.created_at);
  // The returned fields have a fixed order, see `records.ts`. `lastFields` are those at its end.
  const { author, level, rawTimestamp, content, mentions, ...otherFields } = convertSharedFields(
    reply,
    blockStatus,
  );
  const { feedId, feedName } = getFeed(post);
  const { loveUsers, images, openGraphData, ownReactionCounts, reactionCounts, ...lastFields } =
    otherFields;
  return {
    threadId: reply.activity_id,
    parentCommentId: parentComment.id || reply.parent || undefined,
    id: reply.id,
    ...author,
    groupId: feedId,
    groupName: feedName,
    level,
    rawTimestamp,
    formattedTimestamp: getUIDateFromStream(date),
    content,
    mentions,
    loveUsers,
    images,
    openGraphData,
    ownReactionCounts,
    reactionCounts,
    ...lastFields,
  };
}

/**
 * Selects the reply that is shown with a comment: the one with `chosenId`, or else the newest. `nextId` is the cursor for
 * older replies: the id of the selected reply, or null if it is the oldest.
 */
function selectReply(comment: FeedReaction, chosenId?: string | null) {
  const replies = comment.latest_children?.comments ?? comment.latest_children?.comment;
  const chosenIndex = replies?.findIndex(({ id }) => id === chosenId) ?? 0;
  const index = Math.max(0, chosenIndex);
  const reply = replies?.[index];
  // `replies` only contains the newest replies, so compare with the total count as well.
  const hasMore = index + 1 < Math.max(replies?.length ?? 0, comment.children_counts?.comment ?? 0);
  return { reply, hasPrevious: index > 0, nextId: (hasMore && reply?.id) || null };
}

/** Converts a comment to a display record. It contains one reply: the one with `chosenReplyId`, or else the newest. */
export function processIndividualComment(
  post: PostOrId,
  comment: FeedReaction,
  blockStatus?: BlockStatus,
  chosenReplyId?: string | null,
): FeedComment {
  const { reply, hasPrevious, nextId } = selectReply(comment, chosenReplyId);
  const responses = reply ? [processSecondLevelComment(post, comment, reply, blockStatus)] : [];
  const { author, content, mentions, loveUsers, ownReactionCounts, ...otherFields } =
    convertSharedFields(comment, blockStatus);
  const { feedId, feedName } = getFeed(post);
  const { data } = comment;
  const foreignId = (comment as { foreign_id?: string }).foreign_id;
  // The fields have a fixed order, see `records.ts`.
  return {
    id: comment.id,
    hasPrevious,
    nextId,
    foreignId: foreignId || comment.id,
    threadId: comment.activity_id,
    ...author,
    groupId: asString(data?.feedId) || feedId,
    level: otherFields.level,
    groupName: asString(data?.feedName) || feedName,
    rawTimestamp: otherFields.rawTimestamp,
    formattedTimestamp: getUIDateFromStream(comment.created_at),
    content,
    mentions,
    loveUsers,
    ownReactionCounts,
    images: otherFields.images,
    openGraphData: otherFields.openGraphData,
    reactionCounts: otherFields.reactionCounts,
    responses,
    numResponses: comment.children_counts?.comment,
    type: otherFields.type,
    numBlockedResponses: responses.filter(isBlockedComment).length,
    userIsDeleted: otherFields.userIsDeleted,
    permissions: otherFields.permissions,
  };
}

export const processComments = (
  post: PostOrId,
  comments: readonly FeedReaction[] | null | undefined,
  blockStatus?: BlockStatus,
  chosenReplyId?: string | null,
): FeedComment[] =>
  (comments ?? []).map((comment) =>
    processIndividualComment(post, comment, blockStatus, chosenReplyId),
  );
