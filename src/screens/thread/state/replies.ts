import type { FeedReaction } from '@/services/feeds/types';
import { inOrder } from './inOrder';
import type { ThreadComment } from './threadState';

/** Those that were read, newest first. The ones written since stand in `new_comments`. */
export const repliesOf = (comment: FeedReaction): readonly FeedReaction[] =>
  comment.latest_children?.comment ?? [];

const withReplies = (comment: ThreadComment, replies: readonly FeedReaction[]): ThreadComment => ({
  ...comment,
  latest_children: { ...comment.latest_children, comment: replies },
});

const newestFirst = (replies: readonly FeedReaction[]) => inOrder(replies).toReversed();

/** Of the replies that came with a comment the newest one shows, and the way to the others. */
export function withNewestReply(
  comment: ThreadComment,
  isHidden: (reply: FeedReaction) => boolean,
): ThreadComment {
  const replies = newestFirst(repliesOf(comment));
  const shown = replies.find((reply) => !isHidden(reply)) ?? replies[0];
  if (!shown || replies.length === 1) return comment;
  return { ...withReplies(comment, [shown]), prevOptions: { id_lt: shown.id } };
}

/** The thread was opened at this reply. Its neighbours follow on request. */
export function withReplyAlone(
  comment: ThreadComment,
  reply: FeedReaction,
  hasOlder: boolean,
): ThreadComment {
  const [newest] = newestFirst(repliesOf(comment));
  const isNewest = !newest || newest.id === reply.id;
  return {
    ...withReplies(comment, [reply]),
    prevOptions: hasOlder ? { id_lt: reply.id } : undefined,
    nextOptions: isNewest ? undefined : { id_gt: reply.id },
  };
}

export interface ReplyPage {
  replies: readonly FeedReaction[];
  hasMore: boolean;
}

/** Also for replies that have been told of since. */
const fresh = ({ new_comments: told = [], ...comment }: ThreadComment, replies: ReplyPage) => {
  const ids = new Set([...told, ...repliesOf(comment)].map(({ id }) => id));
  return replies.replies.filter(({ id }) => !ids.has(id));
};

export function withOlderReplies(comment: ThreadComment, page: ReplyPage): ThreadComment {
  const oldest = newestFirst(page.replies).at(-1);
  return {
    ...withReplies(comment, newestFirst([...repliesOf(comment), ...fresh(comment, page)])),
    isLoadingPrevious: false,
    prevOptions: page.hasMore && oldest ? { id_lt: oldest.id } : undefined,
  };
}

/** Ends where the replies begin that were told of since. */
export function withNewerReplies(comment: ThreadComment, page: ReplyPage): ThreadComment {
  const replies = fresh(comment, page);
  const newest = newestFirst(page.replies)[0];
  const hasMore = page.hasMore && replies.length === page.replies.length;
  return {
    ...withReplies(comment, newestFirst([...repliesOf(comment), ...replies])),
    isLoadingNext: false,
    nextOptions: hasMore && newest ? { id_gt: newest.id } : undefined,
  };
}

/** Shows a reply that has just been written, unless it is here. */
export function withReply(comment: ThreadComment, reply: FeedReaction): ThreadComment {
  const { new_comments: told = [] } = comment;
  if ([...told, ...repliesOf(comment)].some(({ id }) => id === reply.id)) return comment;
  return { ...comment, new_comments: inOrder([...told, reply]) };
}

export function siftedReplies(
  comment: ThreadComment,
  isHidden: (reply: FeedReaction) => boolean,
): ThreadComment {
  const { new_comments: told = [] } = comment;
  if (![...told, ...repliesOf(comment)].some(isHidden)) return comment;
  const isShown = (reply: FeedReaction) => !isHidden(reply);
  return {
    ...withReplies(comment, repliesOf(comment).filter(isShown)),
    new_comments: told.filter(isShown),
  };
}
