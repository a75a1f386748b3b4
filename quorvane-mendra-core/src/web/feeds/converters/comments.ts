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
  pictureOf,
  textOf,
} from './parts';
import type { BlockStatus, FeedComment, SecondLevelComment } from './records';

/** The post itself, as much of it as is known, or its id. */
export type PostOrId = Partial<FeedActivity> | string | null | undefined;

export function convertStringTimestampToDate(time?: string | null): Date {
  if (!time?.trim()) throw new Error('The Feed Item did not have a timestamp');
  // The service's times are UTC without saying so.
  return new Date(/z$|[+-]\d\d:?\d\d$/i.test(time) ? time : `${time}Z`);
}

const feedOf = (post: PostOrId) => {
  const { feedId, feedName } = typeof post === 'object' && post ? post : {};
  return { feedId: textOf(feedId), feedName: textOf(feedName) };
};

const isBlockedComment = ({ type }: { type: string }) => type === ReactionType.BLOCKED_COMMENT;

/** What comments and replies have in common. */
function sharedParts(reaction: FeedReaction, blockStatus?: BlockStatus) {
  const { user, user_id, data, own_children, children_counts, latest_children } = reaction;
  return {
    author: {
      username: textOf(user?.data?.name),
      ...getBadgeInfo(user?.data?.permissions?.role ?? data?.permissions?.role),
      userId: user_id,
      profileImageUrl: pictureOf(user),
    },
    level: data?.level,
    rawTimestamp: reaction.created_at,
    content: textOf(data?.object),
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

export function processSecondLevelComment(
  post: PostOrId,
  parentComment: Partial<Pick<FeedReaction, 'id'>>,
  reply: FeedReaction,
  blockStatus?: BlockStatus,
): SecondLevelComment {
  const date = convertStringTimestampToDate(reply.created_at);
  const { author, level, rawTimestamp, content, mentions, ...others } = sharedParts(
    reply,
    blockStatus,
  );
  const { feedId, feedName } = feedOf(post);
  const { loveUsers, images, openGraphData, ownReactionCounts, reactionCounts, ...end } = others;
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
    ...end,
  };
}

/** The reply shown with a comment: the chosen one, else the first, and what lies around it. */
function shownReply(comment: FeedReaction, chosenId?: string | null) {
  const replies = comment.latest_children?.comments ?? comment.latest_children?.comment;
  const chosen = replies?.findIndex(({ id }) => id === chosenId) ?? 0;
  const place = Math.max(0, chosen);
  const reply = replies?.[place];
  // Only the newest came along.
  const hasMore = place + 1 < Math.max(replies?.length ?? 0, comment.children_counts?.comment ?? 0);
  return { reply, hasPrevious: place > 0, nextId: (hasMore && reply?.id) || null };
}

export function processIndividualComment(
  post: PostOrId,
  comment: FeedReaction,
  blockStatus?: BlockStatus,
  chosenReplyId?: string | null,
): FeedComment {
  const { reply, hasPrevious, nextId } = shownReply(comment, chosenReplyId);
  const responses = reply ? [processSecondLevelComment(post, comment, reply, blockStatus)] : [];
  const { author, content, mentions, loveUsers, ownReactionCounts, ...others } = sharedParts(
    comment,
    blockStatus,
  );
  const { feedId, feedName } = feedOf(post);
  const { data } = comment;
  const foreignId = (comment as { foreign_id?: string }).foreign_id;
  return {
    id: comment.id,
    hasPrevious,
    nextId,
    foreignId: foreignId || comment.id,
    threadId: comment.activity_id,
    ...author,
    groupId: textOf(data?.feedId) || feedId,
    level: others.level,
    groupName: textOf(data?.feedName) || feedName,
    rawTimestamp: others.rawTimestamp,
    formattedTimestamp: getUIDateFromStream(comment.created_at),
    content,
    mentions,
    loveUsers,
    ownReactionCounts,
    images: others.images,
    openGraphData: others.openGraphData,
    reactionCounts: others.reactionCounts,
    responses,
    numResponses: comment.children_counts?.comment,
    type: others.type,
    numBlockedResponses: responses.filter(isBlockedComment).length,
    userIsDeleted: others.userIsDeleted,
    permissions: others.permissions,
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
