import type { FeedReaction } from '@/services/feeds/types';
import { repliesOf, withNewestReply, withReply } from './replies';
import type { ThreadComment } from './threadState';

const idsOf = (written: readonly FeedReaction[]) => new Set(written.map(({ id }) => id));
const shownUnder = (comment: ThreadComment) => [
  ...repliesOf(comment),
  ...(comment.new_comments ?? []),
];

/** The newest replies come with a comment. They may be all there are. */
const isWhole = (fresh: FeedReaction) =>
  (fresh.children_counts?.comment ?? 0) <= repliesOf(fresh).length;

/** Replies that are shown, and that the service would have sent along if they were still there. */
function missingReplies(comment: ThreadComment, fresh: FeedReaction): string[] {
  const ids = idsOf(repliesOf(fresh));
  const oldest = isWhole(fresh) ? '' : (repliesOf(fresh).at(-1)?.created_at ?? '');
  return shownUnder(comment)
    .filter(({ id, created_at }) => !ids.has(id) && created_at >= oldest)
    .map(({ id }) => id);
}

/** What is no longer there of the comments and replies that are shown, now that all these comments were read again. */
export function missingIn(
  comments: readonly ThreadComment[],
  found: readonly FeedReaction[],
): string[] {
  return comments.flatMap((comment) => {
    const fresh = found.find(({ id }) => id === comment.id);
    return fresh ? missingReplies(comment, fresh) : [comment.id];
  });
}

/** The comment with the replies that nobody told of. After too many of them it shows the way there. */
export function withMissedReplies(comment: ThreadComment, fresh: FeedReaction): ThreadComment {
  if (comment.nextOptions) return comment;
  const replies = repliesOf(fresh);
  const newest = shownUnder(comment).reduce<FeedReaction | undefined>(
    (latest, reply) => (latest && latest.created_at >= reply.created_at ? latest : reply),
    undefined,
  );
  if (!newest) {
    const { latest_children } = fresh;
    return replies.length > 0
      ? withNewestReply({ ...comment, latest_children }, () => false)
      : comment;
  }
  const missed = replies.filter(({ created_at }) => created_at > newest.created_at);
  return missed.length === replies.length && !isWhole(fresh)
    ? { ...comment, nextOptions: { id_gt: newest.id } }
    : missed.reduce(withReply, comment);
}
