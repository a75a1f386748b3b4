import { ActivityType, ReactionType, StreamPinType } from '../../stream/vocabulary';
import type { FeedComment } from '../feeds';
import { createReducer, withSlice, type FeedTargets } from './actions';
import { changeInGroup } from './feedReducer';
import { withOwn, withoutReaction, withReaction, withTemporaryReaction } from './reactionsOf';
import type { PackageState, Reply, StoredThread } from './state';

type Change<Item> = (item: Item) => Item;

function changeThread(
  state: PackageState,
  threadId: string,
  change: Change<StoredThread>,
): PackageState {
  const { threads } = state.threadState;
  const thread = threads[threadId];
  return thread
    ? withSlice(state, 'threadState', { threads: { ...threads, [threadId]: change(thread) } })
    : state;
}

const changeComment = (
  state: PackageState,
  threadId: string,
  commentId: string | null | undefined,
  change: Change<FeedComment>,
): PackageState =>
  changeThread(state, threadId, (thread) => ({
    ...thread,
    comments: thread.comments?.map((comment) =>
      comment.id === commentId ? change(comment) : comment,
    ),
  }));

/** The comment that a reply stands under, as far as its thread is loaded. */
export const findParentIdInThread = (replyId: string, thread?: StoredThread): string | null =>
  thread?.comments?.find(({ responses }) => responses?.some(({ id }) => id === replyId))?.id ??
  null;

const changeReply = (
  state: PackageState,
  threadId: string,
  { targetId, parentId }: Pick<FeedTargets, 'targetId' | 'parentId'>,
  change: (reply: Reply, parent: FeedComment) => Reply,
): PackageState =>
  changeComment(
    state,
    threadId,
    parentId || findParentIdInThread(targetId, state.threadState.threads[threadId]),
    (parent) => ({
      ...parent,
      responses: (parent.responses ?? []).map((reply) =>
        reply.id === targetId ? change(reply, parent) : reply,
      ),
    }),
  );

/** The own entry changes only where the host names a member, and it is the author's. */
const reactedBy =
  <Item extends StoredThread | Reply | FeedComment>(
    kind: string,
    memberId: string | undefined,
    authorId: string | undefined,
  ): Change<Item> =>
  (item) =>
    memberId !== undefined && memberId === authorId
      ? withTemporaryReaction(item, kind)
      : withReaction(item, kind);

const load = (state: PackageState, { thread }: { thread: StoredThread }): PackageState => {
  const { threads } = state.threadState;
  const id = thread.id ?? '';
  const draft = threads[id]?.draft ?? {};
  return withSlice(state, 'threadState', { threads: { ...threads, [id]: { ...thread, draft } } });
};

const fewer = (count: number | undefined): number => Math.max(0, (count ?? 0) - 1);

function withoutThread(state: PackageState, threadId: string): PackageState {
  const others = Object.entries(state.threadState.threads).filter(([id]) => id !== threadId);
  return withSlice(state, 'threadState', { threads: Object.fromEntries(others) });
}

function removePost(
  state: PackageState,
  { targetId, parentId, grandparentId }: FeedTargets,
): PackageState {
  if (parentId && grandparentId) {
    return changeComment(state, grandparentId, parentId, (comment) => ({
      ...comment,
      responses: (comment.responses ?? []).filter(({ id }) => id !== targetId),
      numResponses: fewer(comment.numResponses),
    }));
  }
  if (parentId) {
    return changeThread(state, parentId, (thread) => ({
      ...thread,
      comments: thread.comments?.filter(({ id }) => id !== targetId),
      numComments: fewer(thread.numComments),
    }));
  }
  return withoutThread(state, targetId);
}

/** Where in an open thread something stands that somebody else deleted. */
function placeIn(
  thread: StoredThread | undefined,
  threadId: string,
  targetId: string,
): FeedTargets {
  for (const { id, responses } of thread?.comments ?? []) {
    if (id === targetId) return { targetId, parentId: threadId };
    const isHere = (responses ?? []).some(
      (reply) => reply.id === targetId && reply.type === ReactionType.COMMENT,
    );
    if (isHere) return { targetId, parentId: id, grandparentId: threadId };
  }
  return { targetId };
}

const blocked = <Item extends Reply | FeedComment>(item: Item): Item => ({
  ...item,
  type: ReactionType.BLOCKED_COMMENT,
});

function withBlocked(thread: StoredThread, userId: string): StoredThread {
  if (thread.userId === userId) {
    return { ...thread, type: ActivityType.BLOCKED_ACTIVITY };
  }
  const isTheirs = (item: { userId?: string }) => item.userId === userId;
  const { comments } = thread;
  if (!comments) return thread;
  return {
    ...thread,
    numBlockedResponses: (thread.numBlockedResponses ?? 0) + comments.filter(isTheirs).length,
    comments: comments.map((comment) => {
      if (isTheirs(comment)) return blocked(comment);
      const replies = comment.responses ?? [];
      const count = replies.filter(isTheirs).length;
      return count === 0
        ? comment
        : {
            ...comment,
            numBlockedResponses: (comment.numBlockedResponses ?? 0) + count,
            responses: replies.map((reply) => (isTheirs(reply) ? blocked(reply) : reply)),
          };
    }),
  };
}

/** The threads that were opened, with what the member hasn't sent yet. */
export const threadReducer = createReducer({
  LOAD_REGISTERED_THREAD: load,
  LOAD_UNREGISTERED_THREAD: load,
  LOAD_PREVIOUS_THREAD_COMMENTS: (state, { threadId, thread: page }) =>
    changeThread(state, threadId, (thread) => ({
      ...thread,
      comments: [...(page.comments ?? []), ...(thread.comments ?? [])],
      hasPrevious: page.hasPrevious || null,
    })),
  // Older ones say nothing about the newer.
  LOAD_NEXT_THREAD_COMMENTS: (state, { threadId, thread: page }) =>
    changeThread(state, threadId, (thread) => ({
      ...thread,
      comments: [...(thread.comments ?? []), ...(page.comments ?? [])],
      nextId: page.nextId ?? null,
    })),
  LOAD_PREVIOUS_SECOND_LEVEL_THREAD_COMMENTS: (state, { threadId, replyId, comment: page }) =>
    changeComment(state, threadId, replyId, (comment) => ({
      ...comment,
      responses: [...(page.responses ?? []), ...(comment.responses ?? [])],
      hasPrevious: page.hasPrevious ?? false,
    })),
  LOAD_NEXT_SECOND_LEVEL_THREAD_COMMENTS: (state, { threadId, replyId, comment: page }) =>
    changeComment(state, threadId, replyId, (comment) => ({
      ...comment,
      responses: [...(comment.responses ?? []), ...(page.responses ?? [])],
      nextId: page.nextId ?? null,
    })),
  UPDATE_PIN: (state, { activityId, pinned, pinType }) =>
    changeThread(state, activityId, (thread) => ({
      ...thread,
      [pinType === StreamPinType.LIVE ? 'isPinnedLive' : 'isPinned']: pinned,
    })),
  UPDATE_PROMOTION_TAG: (state, { activityId, promoted }) =>
    changeThread(state, activityId, (thread) => ({ ...thread, isPromoted: promoted })),
  ADD_THREAD_REACTION: (state, { threadId, reactionType, loggedInUserId }) =>
    changeThread(state, threadId, (thread) =>
      reactedBy<StoredThread>(reactionType, loggedInUserId, thread.userId)(thread),
    ),
  UPDATE_THREAD_REACTION: (state, { threadId, reactionType, reactionId }) =>
    changeThread(state, threadId, (thread) => withOwn(thread, reactionType, reactionId)),
  REMOVE_THREAD_REACTION: (state, { threadId, reactionType }) =>
    changeThread(state, threadId, (thread) => withoutReaction(thread, reactionType)),
  ADD_THREAD_COMMENT_REACTION: (state, { threadId, targets, reactionType, loggedInUserId }) =>
    changeComment(state, threadId, targets.targetId, (comment) =>
      reactedBy<FeedComment>(reactionType, loggedInUserId, comment.userId)(comment),
    ),
  UPDATE_THREAD_COMMENT_REACTION: (state, { threadId, targets, reactionType, reactionId }) =>
    changeComment(state, threadId, targets.targetId, (comment) =>
      withOwn(comment, reactionType, reactionId),
    ),
  REMOVE_THREAD_COMMENT_REACTION: (state, { threadId, targets, reactionType }) =>
    changeComment(state, threadId, targets.targetId, (comment) =>
      withoutReaction(comment, reactionType),
    ),
  ADD_THREAD_RESPONSE_REACTION: (state, { threadId, targets, reactionType, loggedInUserId }) =>
    changeReply(state, threadId, targets, (reply, parent) =>
      reactedBy<Reply>(reactionType, loggedInUserId, parent.userId)(reply),
    ),
  UPDATE_THREAD_RESPONSE_REACTION: (state, { threadId, targets, reactionType, reactionId }) =>
    changeReply(state, threadId, targets, (reply) => withOwn(reply, reactionType, reactionId)),
  REMOVE_THREAD_RESPONSE_REACTION: (state, { threadId, targets, reactionType }) =>
    changeReply(state, threadId, targets, (reply) => withoutReaction(reply, reactionType)),
  POST_TO_THREAD: (state, { threadId, item }) =>
    changeThread(state, threadId, (thread) => ({
      ...thread,
      comments: [item as FeedComment, ...(thread.comments ?? [])],
      numComments: (thread.numComments ?? 0) + 1,
      newComment: { ...item },
    })),
  POST_SECOND_LEVEL_THREAD: (state, { threadId, targets, item }) => {
    const parentId = targets.grandparentId ? targets.parentId : targets.targetId;
    const place =
      state.threadState.threads[threadId]?.comments?.findIndex(({ id }) => id === parentId) ?? -1;
    const answered =
      place < 0
        ? state
        : changeThread(
            changeComment(state, threadId, parentId, (comment) => ({
              ...comment,
              responses: [item, ...(comment.responses ?? [])],
              numResponses: (comment.numResponses ?? 0) + 1,
            })),
            threadId,
            (thread) => ({
              ...thread,
              numComments: (thread.numComments ?? 0) + 1,
              newComment: { ...item, parentCommentIndex: place },
            }),
          );
    const thread = answered.threadState.threads[threadId];
    return thread
      ? changeInGroup(answered, thread.groupId, threadId, (post) => ({
          ...post,
          numComments: thread.numComments,
        }))
      : answered;
  },
  SAVE_THREAD_DRAFT: (state, { threadId, draft }) => {
    const { threads } = state.threadState;
    return withSlice(state, 'threadState', {
      threads: { ...threads, [threadId]: { ...threads[threadId], draft } },
    });
  },
  CLEAR_THREAD_DRAFT: (state, { threadId }) =>
    changeThread(state, threadId, (thread) => ({ ...thread, draft: null })),
  UPDATE_THREAD: (state, { threadId, item }) =>
    changeThread(state, threadId, (thread) => ({ ...thread, content: item.content })),
  // An edit changes the text. The record that comes with it knows nothing of replies and counts.
  UPDATE_THREAD_COMMENT: (state, { threadId, item, level }) => {
    const { content } = item;
    if (Number(level) === 1) {
      return changeComment(state, threadId, item.id, (comment) => ({ ...comment, content }));
    }
    const parentId = 'parentCommentId' in item ? item.parentCommentId : undefined;
    return changeReply(state, threadId, { targetId: item.id, parentId }, (reply) => ({
      ...reply,
      content,
    }));
  },
  BLOCK_USER: (state, { userId }) => {
    const threads = Object.entries(state.threadState.threads).map(([id, thread]) => [
      id,
      withBlocked(thread, userId),
    ]);
    return withSlice(state, 'threadState', { threads: Object.fromEntries(threads) });
  },
  REMOVE_POST: (state, { targets }) => removePost(state, targets),
  REMOVE_POST_BY_REALTIME_LISTENER: (state, { threadId, targetId }) =>
    removePost(state, placeIn(state.threadState.threads[threadId], threadId, targetId)),
  RESET_NEW_COMMENT: (state, { threadId }) =>
    changeThread(state, threadId, (thread) => ({ ...thread, newComment: null })),
});
