import type { ReplyPaging } from '@/components/posts/GroupChatMessageWithReactions';
import type { FeedActivity, FeedReaction } from '@/services/feeds/types';
import { isDeleted } from '@/services/posts/postCache';
import { sortByDate } from './sortByDate';
import { withoutHiddenReplies, withAddedReply } from './replies';

/**
 * A comment with its visible replies. `latest_children` are replies that were loaded (newest first), `new_comments` are those
 * that were written since then (oldest first). The screen shows all of them from oldest to newest.
 */
export type ThreadComment = FeedReaction & ReplyPaging;

/** A page of comments, without those that the member must not see. */
export interface CommentPage {
  comments: readonly ThreadComment[];
  /** The next page continues after the comment with this id. Null if there are no more pages. */
  next: string | null;
}

/** Where the list is scrolled to when the thread opens. */
export type StartAt = 'top' | 'end' | { commentId: string; replyId?: string };

type PageStatus = 'idle' | 'loading' | 'failed';

/**
 * Which comments a thread shows, and in which order. Their texts and counts are in `services/posts`. Comments are never
 * mutated, so that only changed rows re-render.
 */
export interface ThreadState {
  /** Until it is loaded, the version that the previous screen passed. */
  post: FeedActivity | null;
  postStatus: 'loading' | 'loaded' | 'failed' | 'gone';
  /** Status of the first page. "moving" means that the list stays visible while another part of the thread is loading. */
  status: 'loading' | 'loaded' | 'moving' | 'failed';
  /** Where the list is scrolled to when it is mounted. When `listKey` changes, the list is remounted. */
  start: { listKey: number; at: StartAt };
  /** Oldest first, without gaps. */
  comments: readonly ThreadComment[];
  /** Id of the comment before which more can be loaded. Null if the first one is loaded. */
  older: string | null;
  olderStatus: PageStatus;
  /** Id of the comment after which more can be loaded. Null if the last one is loaded. */
  newer: string | null;
  newerStatus: PageStatus;
  /** New comments that are hidden until all comments before them are loaded. */
  waitingComments: readonly ThreadComment[];
}

export const emptyThread: ThreadState = {
  post: null,
  postStatus: 'loading',
  status: 'loading',
  start: { listKey: 0, at: 'top' },
  comments: [],
  older: null,
  olderStatus: 'idle',
  newer: null,
  newerStatus: 'idle',
  waitingComments: [],
};

/** Whether comments are shown. They stay visible while another part of the thread is loading. */
export const isLoaded = ({ status }: ThreadState): boolean =>
  status === 'loaded' || status === 'moving';

/** Adds comments in chronological order. Those that are already listed stay as they are. */
function mergeComments(
  known: readonly ThreadComment[],
  more: readonly ThreadComment[],
): readonly ThreadComment[] {
  const ids = new Set(known.map(({ id }) => id));
  const newComments = more.filter(({ id }) => !isDeleted(id) && !ids.has(id) && ids.add(id));
  return newComments.length > 0 ? sortByDate([...known, ...newComments]) : known;
}

/** Adds the waiting comments once all comments before them are loaded. */
const withWaitingComments = (state: ThreadState): ThreadState =>
  state.newer === null && state.waitingComments.length > 0
    ? {
        ...state,
        comments: mergeComments(state.comments, state.waitingComments),
        waitingComments: [],
      }
    : state;

export type FirstPage = { comments: readonly ThreadComment[] } & Pick<
  ThreadState,
  'older' | 'newer'
>;

/** Replaces all comments by a first page. Comments that were written after it stay. */
export function withFirstPage(
  state: ThreadState,
  { comments, older, newer }: FirstPage,
  at: StartAt = 'top',
): ThreadState {
  const last = comments.at(-1)?.created_at ?? '';
  return withWaitingComments({
    ...state,
    status: 'loaded',
    start: at === 'top' ? state.start : { listKey: state.start.listKey + 1, at },
    comments: mergeComments([], comments),
    older,
    olderStatus: 'idle',
    newer,
    newerStatus: 'idle',
    waitingComments: [...state.comments, ...state.waitingComments].filter(
      ({ created_at }) => created_at > last,
    ),
  });
}

export const withOlderPage = (
  state: ThreadState,
  { comments, next }: CommentPage,
): ThreadState => ({
  ...state,
  comments: mergeComments(state.comments, comments),
  older: next,
  olderStatus: 'idle',
});

export const withNewerPage = (state: ThreadState, { comments, next }: CommentPage): ThreadState =>
  withWaitingComments({
    ...state,
    comments: mergeComments(state.comments, comments),
    newer: next,
    newerStatus: 'idle',
  });

/** Marks that there may be more comments after the last one, for example after a lost connection. */
export const withGap = (state: ThreadState): ThreadState => ({
  ...state,
  newer: state.comments.at(-1)?.id ?? null,
});

/** Updates the comment with this id. Returns the same state if nothing has changed, so that nothing re-renders. */
export const changeComment = (
  state: ThreadState,
  id: string,
  update: (comment: ThreadComment) => ThreadComment,
): ThreadState => {
  const change = (comments: readonly ThreadComment[]) => {
    const next = comments.map((comment) => (comment.id === id ? update(comment) : comment));
    return next.some((comment, index) => comment !== comments[index]) ? next : comments;
  };
  const comments = change(state.comments);
  const waiting = change(state.waitingComments);
  return comments === state.comments && waiting === state.waitingComments
    ? state
    : { ...state, comments, waitingComments: waiting };
};

/** Adds a comment or reply by any member, unless it is already listed. */
export function withComment(state: ThreadState, reaction: FeedReaction): ThreadState {
  const { id, parent } = reaction;
  if (isDeleted(id)) return state;
  if (parent) return changeComment(state, parent, (comment) => withAddedReply(comment, reaction));
  if ([...state.comments, ...state.waitingComments].some((comment) => comment.id === id))
    return state;
  const nextState = { ...state, waitingComments: mergeComments(state.waitingComments, [reaction]) };
  return isLoaded(state) ? withWaitingComments(nextState) : nextState;
}

/** Removes comments and replies that the member must not see any more. Unchanged comments keep their identity. */
export function withoutHidden(
  state: ThreadState,
  isHidden: (reaction: FeedReaction) => boolean,
): ThreadState {
  const removeHidden = (comments: readonly ThreadComment[]) => {
    const next = comments
      .filter((comment) => !isHidden(comment))
      .map((comment) => withoutHiddenReplies(comment, isHidden));
    const isSame =
      next.length === comments.length && next.every((row, index) => row === comments[index]);
    return isSame ? comments : next;
  };
  const comments = removeHidden(state.comments);
  const waiting = removeHidden(state.waitingComments);
  return comments === state.comments && waiting === state.waitingComments
    ? state
    : { ...state, comments, waitingComments: waiting };
}
