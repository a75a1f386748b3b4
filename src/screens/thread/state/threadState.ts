import type { ReplyPaging } from '@/components/posts/GroupChatMessageWithReactions';
import type { FeedActivity, FeedReaction } from '@/services/feeds/types';
import { isGone } from '@/services/posts/posts';
import { inOrder } from './inOrder';
import { siftedReplies, withReply } from './replies';

/** A comment with the replies that are shown under it: `latest_children`, newest first, then `new_comments`. */
export type ThreadComment = FeedReaction & ReplyPaging;

/** Comments as a request brings them, without those that nobody is to see. */
export interface CommentPage {
  comments: readonly ThreadComment[];
  /** The comment that the following page begins behind; null at the end. */
  next: string | null;
}

/** Where the rows begin on screen. */
export type StartAt = 'top' | 'end' | { commentId: string; replyId?: string };

type PageStatus = 'idle' | 'loading' | 'failed';

/**
 * Which comments a thread shows, in which order. What they say and how many like them is known in `services/posts`. All of
 * it is replaced, never changed: rows tell by that whether to draw again.
 */
export interface ThreadState {
  /** At first as the screen that led here had it. */
  post: FeedActivity | null;
  postStatus: 'loading' | 'loaded' | 'failed' | 'gone';
  /** Of the first comments. "moving": they are there, and others are about to take their place. */
  status: 'loading' | 'loaded' | 'moving' | 'failed';
  /** Where the rows begin. `turn` goes up when they are to begin there anew. */
  start: { turn: number; at: StartAt };
  /** As they were written, without a gap. */
  comments: readonly ThreadComment[];
  /** Before this one there are more to read; null at the beginning. */
  older: string | null;
  olderStatus: PageStatus;
  /** The same behind the last one. */
  newer: string | null;
  newerStatus: PageStatus;
  /** Written while others before them are still to be read. They show when the rows have got there. */
  waiting: readonly ThreadComment[];
}

export const emptyThread: ThreadState = {
  post: null,
  postStatus: 'loading',
  status: 'loading',
  start: { turn: 0, at: 'top' },
  comments: [],
  older: null,
  olderStatus: 'idle',
  newer: null,
  newerStatus: 'idle',
  waiting: [],
};

export const isOpen = ({ status }: ThreadState): boolean =>
  status === 'loaded' || status === 'moving';

/** Puts more comments among those that are there. Where both have one, it stays as it is. */
function joined(
  known: readonly ThreadComment[],
  more: readonly ThreadComment[],
): readonly ThreadComment[] {
  const ids = new Set(known.map(({ id }) => id));
  const fresh = more.filter(({ id }) => !isGone(id) && !ids.has(id) && ids.add(id));
  return fresh.length > 0 ? inOrder([...known, ...fresh]) : known;
}

/** Once the rows reach the end, what waited for that follows. */
const upToDate = (state: ThreadState): ThreadState =>
  state.newer === null && state.waiting.length > 0
    ? { ...state, comments: joined(state.comments, state.waiting), waiting: [] }
    : state;

export type FirstPage = { comments: readonly ThreadComment[] } & Pick<
  ThreadState,
  'older' | 'newer'
>;

/** The first comments take the place of all that were there. What has been written since they were asked for stays. */
export function withFirstPage(
  state: ThreadState,
  { comments, older, newer }: FirstPage,
  at: StartAt = 'top',
): ThreadState {
  const last = comments.at(-1)?.created_at ?? '';
  return upToDate({
    ...state,
    status: 'loaded',
    start: at === 'top' ? state.start : { turn: state.start.turn + 1, at },
    comments: joined([], comments),
    older,
    olderStatus: 'idle',
    newer,
    newerStatus: 'idle',
    waiting: [...state.comments, ...state.waiting].filter(({ created_at }) => created_at > last),
  });
}

export const withOlderPage = (
  state: ThreadState,
  { comments, next }: CommentPage,
): ThreadState => ({
  ...state,
  comments: joined(state.comments, comments),
  older: next,
  olderStatus: 'idle',
});

export const withNewerPage = (state: ThreadState, { comments, next }: CommentPage): ThreadState =>
  upToDate({
    ...state,
    comments: joined(state.comments, comments),
    newer: next,
    newerStatus: 'idle',
  });

/** Behind the last comment there may be others again. */
export const withGap = (state: ThreadState): ThreadState => ({
  ...state,
  newer: state.comments.at(-1)?.id ?? null,
});

export const changeComment = (
  state: ThreadState,
  id: string,
  update: (comment: ThreadComment) => ThreadComment,
): ThreadState => {
  const change = (comments: readonly ThreadComment[]) => {
    const next = comments.map((comment) => (comment.id === id ? update(comment) : comment));
    return next.some((comment, place) => comment !== comments[place]) ? next : comments;
  };
  const comments = change(state.comments);
  const waiting = change(state.waiting);
  return comments === state.comments && waiting === state.waiting
    ? state
    : { ...state, comments, waiting };
};

/** Takes in a comment or a reply of whoever it was. Told twice, it shows once. */
export function withComment(state: ThreadState, written: FeedReaction): ThreadState {
  const { id, parent } = written;
  if (isGone(id)) return state;
  if (parent) return changeComment(state, parent, (comment) => withReply(comment, written));
  if ([...state.comments, ...state.waiting].some((comment) => comment.id === id)) return state;
  const waiting = { ...state, waiting: joined(state.waiting, [written]) };
  return isOpen(state) ? upToDate(waiting) : waiting;
}

/** Without the comments and replies that aren't to be seen any more. */
export function sifted(
  state: ThreadState,
  isHidden: (written: FeedReaction) => boolean,
): ThreadState {
  const sift = (comments: readonly ThreadComment[]) => {
    const next = comments
      .filter((comment) => !isHidden(comment))
      .map((comment) => siftedReplies(comment, isHidden));
    const isSame = next.length === comments.length && next.every((row, at) => row === comments[at]);
    return isSame ? comments : next;
  };
  const comments = sift(state.comments);
  const waiting = sift(state.waiting);
  return comments === state.comments && waiting === state.waiting
    ? state
    : { ...state, comments, waiting };
}
