import type { FeedReaction } from '@/services/feeds/types';
import {
  getLoadedReplies,
  getReplyCount,
  hasAllReplies,
  withNewestReply,
  withAddedReply,
} from './replies';
import { sortByDate } from './sortByDate';
import type { ThreadComment } from './threadState';

const getIds = (reactions: readonly FeedReaction[]) => new Set(reactions.map(({ id }) => id));
const getVisibleReplies = (comment: ThreadComment) => [
  ...getLoadedReplies(comment),
  ...(comment.new_comments ?? []),
];

/** Returns the ids of visible replies that were deleted: those that the refetched comment should include, but doesn't. */
function getDeletedReplyIds(comment: ThreadComment, fetchedComment: FeedReaction): string[] {
  const ids = getIds(getLoadedReplies(fetchedComment));
  // Replies older than all included reactions may still exist.
  const [oldest] = sortByDate(
    Object.values(fetchedComment.latest_children ?? {}).flatMap((children) => children ?? []),
  );
  const shouldBeIncluded = ({ created_at }: FeedReaction) =>
    hasAllReplies(fetchedComment) || (oldest && created_at >= oldest.created_at);
  return getVisibleReplies(comment)
    .filter((reply) => !ids.has(reply.id) && shouldBeIncluded(reply))
    .map(({ id }) => id);
}

/** Compares the visible comments and replies with refetched comments. Returns the ids of those that were deleted. */
export function getDeletedIds(
  comments: readonly ThreadComment[],
  fetchedComments: readonly FeedReaction[],
): string[] {
  return comments.flatMap((comment) => {
    const fetchedComment = fetchedComments.find(({ id }) => id === comment.id);
    return fetchedComment ? getDeletedReplyIds(comment, fetchedComment) : [comment.id];
  });
}

/**
 * Adds new replies from a refetched comment. If there may be more in between, shows a button that loads them instead.
 * `previousCount` is the number of replies before the refetch.
 */
export function withMissedReplies(
  comment: ThreadComment,
  fetchedComment: FeedReaction,
  previousCount: number,
): ThreadComment {
  if (comment.nextOptions) return comment; // the button that loads newer replies is already shown
  const replies = getLoadedReplies(fetchedComment);
  const newest = getVisibleReplies(comment).reduce<FeedReaction | undefined>(
    (latest, reply) => (latest && latest.created_at >= reply.created_at ? latest : reply),
    undefined,
  );
  if (!newest) {
    const { latest_children, children_counts } = fetchedComment;
    return getReplyCount(fetchedComment) > 0
      ? withNewestReply({ ...comment, latest_children, children_counts }, () => false)
      : comment;
  }
  const missed = replies.filter(({ created_at }) => created_at > newest.created_at);
  // Newer likes may leave no room for any reply. Then only the count tells whether there are new ones.
  const mayBeMore =
    replies.length > 0
      ? missed.length === replies.length && !hasAllReplies(fetchedComment)
      : getReplyCount(fetchedComment) > previousCount;
  return mayBeMore
    ? { ...comment, nextOptions: { id_gt: newest.id } }
    : missed.reduce(withAddedReply, comment);
}
