import type { ReplyPaging } from '@/components/posts/GroupChatMessageWithReactions';
import { withChild, withReaction } from '@/services/feeds/state/reactions';
import type { FeedActivity, FeedReaction } from '@/services/feeds/types';
import { inOrder } from './inOrder';
import { changeReply, repliesOf, withoutReply, withReply } from './replies';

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

/** All of it is replaced, never changed: rows tell by that whether to draw again. */
export interface ThreadState {
  /** At first as the screen that led here had it. */
  post: FeedActivity | null;
  postStatus: 'loading' | 'loaded' | 'failed';
  /** Said about the post while it loads: the answer may not know of it. */
  sincePost: readonly FeedReaction[];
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
  /** Deleted or taken away. What was on its way then must not bring them back. */
  gone: readonly string[];
}

export const emptyThread: ThreadState = {
  post: null,
  postStatus: 'loading',
  sincePost: [],
  status: 'loading',
  start: { turn: 0, at: 'top' },
  comments: [],
  older: null,
  olderStatus: 'idle',
  newer: null,
  newerStatus: 'idle',
  waiting: [],
  gone: [],
};

export const isOpen = ({ status }: ThreadState): boolean =>
  status === 'loaded' || status === 'moving';

/** Puts more comments among those that are there. Where both have one, it stays as it is. */
function joined(
  { gone }: ThreadState,
  known: readonly ThreadComment[],
  more: readonly ThreadComment[],
): readonly ThreadComment[] {
  const ids = new Set([...gone, ...known.map(({ id }) => id)]);
  const fresh = more.filter(({ id }) => !ids.has(id) && ids.add(id));
  return fresh.length > 0 ? inOrder([...known, ...fresh]) : known;
}

/** Once the rows reach the end, what waited for that follows. */
const upToDate = (state: ThreadState): ThreadState =>
  state.newer === null && state.waiting.length > 0
    ? { ...state, comments: joined(state, state.comments, state.waiting), waiting: [] }
    : state;

export const withPost = (
  state: ThreadState,
  post: FeedActivity,
  memberId?: string,
): ThreadState => ({
  ...state,
  post: state.sincePost.reduce(
    (counted, reaction) => withReaction(counted, reaction, reaction.user_id === memberId),
    post,
  ),
  postStatus: 'loaded',
  sincePost: [],
});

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
    comments: joined(state, [], comments),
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
  comments: joined(state, state.comments, comments),
  older: next,
  olderStatus: 'idle',
});

export const withNewerPage = (state: ThreadState, { comments, next }: CommentPage): ThreadState =>
  upToDate({
    ...state,
    comments: joined(state, state.comments, comments),
    newer: next,
    newerStatus: 'idle',
  });

/** Behind the last comment there may be others again. */
export const withGap = (state: ThreadState): ThreadState => ({
  ...state,
  newer: state.comments.at(-1)?.id ?? null,
});

function changeComments(
  state: ThreadState,
  update: (comment: ThreadComment) => ThreadComment,
): ThreadState {
  const change = (comments: readonly ThreadComment[]) => {
    const next = comments.map(update);
    return next.some((comment, place) => comment !== comments[place]) ? next : comments;
  };
  const comments = change(state.comments);
  const waiting = change(state.waiting);
  return comments === state.comments && waiting === state.waiting
    ? state
    : { ...state, comments, waiting };
}

export const changeComment = (
  state: ThreadState,
  id: string,
  update: (comment: ThreadComment) => ThreadComment,
): ThreadState =>
  changeComments(state, (comment) => (comment.id === id ? update(comment) : comment));

/** Changes a comment or a reply, whichever has the id. */
export const changeRecord = (
  state: ThreadState,
  id: string,
  update: (record: FeedReaction) => FeedReaction,
): ThreadState =>
  changeComments(state, (comment) =>
    comment.id === id ? { ...comment, ...update(comment) } : changeReply(comment, id, update),
  );

function countAtPost(state: ThreadState, reaction: FeedReaction, isOwn: boolean): ThreadState {
  const { post, postStatus, sincePost } = state;
  return {
    ...state,
    post: post && withReaction(post, reaction, isOwn),
    sincePost: postStatus === 'loaded' ? sincePost : [...sincePost, reaction],
  };
}

/**
 * Takes in a comment, a reply or a feeling of whoever it was: by what the realtime channel tells, or as the service
 * answered it. Told twice, it counts once.
 */
export function withSaid(state: ThreadState, reaction: FeedReaction, isOwn: boolean): ThreadState {
  const { id, kind, parent } = reaction;
  if (state.gone.includes(id)) return state;
  if (kind !== 'comment') {
    return parent
      ? changeRecord(state, parent, (record) => withChild(record, reaction, isOwn))
      : countAtPost(state, reaction, isOwn);
  }
  if (parent) return changeComment(state, parent, (comment) => withReply(comment, reaction));
  const counted = countAtPost(state, reaction, isOwn);
  if (state.comments.some((comment) => comment.id === id)) return counted;
  const waiting = { ...counted, waiting: joined(counted, counted.waiting, [reaction]) };
  return isOpen(state) ? upToDate(waiting) : waiting;
}

/** The post, comment or reply as the thread has it now. */
export const findRecord = (
  { post, comments }: ThreadState,
  id: string,
): FeedActivity | FeedReaction | undefined =>
  post?.id === id
    ? post
    : comments
        .flatMap((comment) => [comment, ...repliesOf(comment), ...(comment.new_comments ?? [])])
        .find((record) => record.id === id);

/** How many replies a comment takes with it. */
const repliesTo = (comment?: ThreadComment) => comment?.children_counts?.comment ?? 0;

/** Without a comment and the replies to it, or without a reply. */
export function withoutComment(state: ThreadState, id: string): ThreadState {
  const isOther = (comment: ThreadComment) => comment.id !== id;
  const comment = [...state.comments, ...state.waiting].find((known) => known.id === id);
  const parent = state.comments.find((known) => withoutReply(known, id) !== known);
  const rest = {
    ...state,
    gone: [...state.gone, id],
    comments: state.comments.filter(isOther),
    waiting: state.waiting.filter(isOther),
  };
  const { post } = state;
  if (!post || (!comment && !parent)) return rest;

  const { comment: comments = 0, comment_level2: replies = 0 } = post.reaction_counts ?? {};
  const remaining = {
    comment: Math.max(0, comments - (comment ? 1 : 0)),
    comment_level2: Math.max(0, replies - (comment ? repliesTo(comment) : 1)),
  };
  return changeComment(
    { ...rest, post: { ...post, reaction_counts: { ...post.reaction_counts, ...remaining } } },
    parent?.id ?? '',
    (known) => withoutReply(known, id),
  );
}
