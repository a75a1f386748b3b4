import type { FeedReaction } from '@/services/feeds/types';
import { getLoadedReplies, withNewestReply, withAddedReply } from './replies';
import type { ThreadComment } from './threadState';

const getIds = (reactions: readonly FeedReaction[]) => new Set(reactions.map(({ id }) => id));
const getVisibleReplies = (comment: ThreadComment) => [
  ...getLoadedReplies(comment),
  ...(comment.new_comments ?? []),
];

/** Whether a fetched comment includes all its replies. The service only includes the newest ones. */
const hasAllReplies = (fetchedComment: FeedReaction) =>
  (fetchedComment.children_counts?.comment ?? 0) <= getLoadedReplies(fetchedComment).length;

/** Returns the ids of visible replies that were deleted: those that the refetched comment should include, but doesn't. */
function getDeletedReplyIds(comment: ThreadComment, fetchedComment: FeedReaction): string[] {
  const ids = getIds(getLoadedReplies(fetchedComment));
  // An empty string comes before all dates.
  const oldest = hasAllReplies(fetchedComment)
    ? ''
    : (getLoadedReplies(fetchedComment).at(-1)?.created_at ?? '');
  return getVisibleReplies(comment)
    .filter(({ id, created_at }) => !ids.has(id) && created_at >= oldest)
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

/** Adds new replies from a refetched comment. If there may be more in between, shows a button that loads them instead. */
export function withMissedReplies(
  comment: ThreadComment,
  fetchedComment: FeedReaction,
): ThreadComment {
  if (comment.nextOptions) return comment; // the button that loads newer replies is already shown
  const replies = getLoadedReplies(fetchedComment);
  const newest = getVisibleReplies(comment).reduce<FeedReaction | undefined>(
    (latest, reply) => (latest && latest.created_at >= reply.created_at ? latest : reply),
    undefined,
  );
  if (!newest) {
    const { latest_children } = fetchedComment;
    return replies.length > 0
      ? withNewestReply({ ...comment, latest_children }, () => false)
      : comment;
  }
  const missed = replies.filter(({ created_at }) => created_at > newest.created_at);
  return missed.length === replies.length && !hasAllReplies(fetchedComment)
    ? { ...comment, nextOptions: { id_gt: newest.id } }
    : missed.reduce(withAddedReply, comment);
}
