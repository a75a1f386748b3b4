import type { FeedReaction } from '@/services/feeds/types';
import { sortByDate } from './sortByDate';
import type { ThreadComment } from './threadState';

/** Replies that were loaded, newest first. Those that were written since are in `new_comments`. */
export const getLoadedReplies = (comment: FeedReaction): readonly FeedReaction[] =>
  comment.latest_children?.comment ?? [];

export const getReplyCount = (comment: FeedReaction): number =>
  comment.children_counts?.comment ?? 0;

/** Whether a fetched comment includes all its replies. The service only includes the newest ten replies and likes together. */
export const hasAllReplies = (fetchedComment: FeedReaction): boolean =>
  getReplyCount(fetchedComment) <= getLoadedReplies(fetchedComment).length;

const withReplies = (comment: ThreadComment, replies: readonly FeedReaction[]): ThreadComment => ({
  ...comment,
  latest_children: { ...comment.latest_children, comment: replies },
});

const sortNewestFirst = (replies: readonly FeedReaction[]) => sortByDate(replies).toReversed();

/** Shows only the newest of the replies that came with a comment, and a button that loads the others. */
export function withNewestReply(
  comment: ThreadComment,
  isHidden: (reply: FeedReaction) => boolean,
): ThreadComment {
  const replies = sortNewestFirst(getLoadedReplies(comment));
  // If all are hidden, the newest one still marks where the older ones begin. Cards of hidden members render nothing.
  const shown = replies.find((reply) => !isHidden(reply)) ?? replies[0];
  if (!shown) return hasAllReplies(comment) ? comment : { ...comment, prevOptions: {} };
  if (replies.length === 1 && hasAllReplies(comment)) return comment;
  return { ...withReplies(comment, [shown]), prevOptions: { id_lt: shown.id } };
}

/** Shows only the reply that the thread was opened at, and buttons that load the ones before and after it. */
export function withReplyAlone(
  comment: ThreadComment,
  reply: FeedReaction,
  { hasOlder, hasNewer }: { hasOlder: boolean; hasNewer: boolean },
): ThreadComment {
  return {
    ...withReplies(comment, [reply]),
    prevOptions: hasOlder ? { id_lt: reply.id } : undefined,
    nextOptions: hasNewer ? { id_gt: reply.id } : undefined,
  };
}

export interface ReplyPage {
  replies: readonly FeedReaction[];
  hasMore: boolean;
}

/** Returns the replies of a page that aren't listed yet. */
const getNewReplies = (
  { new_comments: newComments = [], ...comment }: ThreadComment,
  page: ReplyPage,
) => {
  const ids = new Set([...newComments, ...getLoadedReplies(comment)].map(({ id }) => id));
  return page.replies.filter(({ id }) => !ids.has(id));
};

export function withOlderReplies(comment: ThreadComment, page: ReplyPage): ThreadComment {
  const oldest = sortNewestFirst(page.replies).at(-1);
  return {
    ...withReplies(
      comment,
      sortNewestFirst([...getLoadedReplies(comment), ...getNewReplies(comment, page)]),
    ),
    isLoadingPrevious: false,
    prevOptions: page.hasMore && oldest ? { id_lt: oldest.id } : undefined,
  };
}

/** Adds a page of newer replies. If it overlaps with the replies in `new_comments`, there are no more to load. */
export function withNewerReplies(comment: ThreadComment, page: ReplyPage): ThreadComment {
  const newReplies = getNewReplies(comment, page);
  const newest = sortNewestFirst(page.replies)[0];
  const hasMore = page.hasMore && newReplies.length === page.replies.length;
  return {
    ...withReplies(comment, sortNewestFirst([...getLoadedReplies(comment), ...newReplies])),
    isLoadingNext: false,
    nextOptions: hasMore && newest ? { id_gt: newest.id } : undefined,
  };
}

/** Adds a reply that was just written, unless it is already listed. */
export function withAddedReply(comment: ThreadComment, reply: FeedReaction): ThreadComment {
  const { new_comments: newComments = [] } = comment;
  if ([...newComments, ...getLoadedReplies(comment)].some(({ id }) => id === reply.id))
    return comment;
  return { ...comment, new_comments: sortByDate([...newComments, reply]) };
}

export function withoutHiddenReplies(
  comment: ThreadComment,
  isHidden: (reply: FeedReaction) => boolean,
): ThreadComment {
  const { new_comments: newComments = [] } = comment;
  if (![...newComments, ...getLoadedReplies(comment)].some(isHidden)) return comment;
  const isShown = (reply: FeedReaction) => !isHidden(reply);
  return {
    ...withReplies(comment, getLoadedReplies(comment).filter(isShown)),
    new_comments: newComments.filter(isShown),
  };
}
