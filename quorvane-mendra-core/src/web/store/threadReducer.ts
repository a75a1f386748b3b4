/*
 * Keeps the opened threads up to date, with their comments, replies, reactions and drafts.
 * Handlers reach an item through nested helpers: `changeReply` uses `changeComment`, which uses
 * `changeThread`, and each level copies what it changes instead of modifying it. Actions for a
 * thread that isn't in the state mostly have no effect, but loading a thread or saving a draft
 * creates an entry. Newer comments come first in the lists, so earlier pages are put in front and
 * later ones at the end. A new reply also updates the comment count of the post in its group feed.
 */
import { ActivityType, ReactionType, StreamPinType } from '../../stream/constants';
import type { FeedComment } from '../feeds';
import { createReducer, withSlice, type FeedTargets } from './actions';
import { changeGroupItem } from './feedReducer';
import { withOwnReaction, withoutReaction, withReaction, withTemporaryReaction } from './reactions';
import type { PackageState, Reply, StoredThread } from './state';

type Change<Item> = (item: Item) => Item;

/**
 * Returns the same state object if the thread isn't in the state, so a response that arrives after
 * the thread was removed doesn't bring it back.
 */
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

/**
 * If no loaded comment has the id, or the id is null, the comments keep their content. A thread
 * without a comment list, such as one with just a draft, stays without one.
 */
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

/** Returns the id of the comment that contains a reply, or null if no loaded comment contains it. */
export const findParentIdInThread = (replyId: string, thread?: StoredThread): string | null =>
  thread?.comments?.find(({ responses }) => responses?.some(({ id }) => id === replyId))?.id ??
  null;

/**
 * Needs the comment above the reply. If the action doesn't name it, the loaded replies are
 * searched, and if that finds nothing either, no reply changes. `change` also receives the
 * comment, because `ADD_THREAD_RESPONSE_REACTION` needs its author.
 */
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

/**
 * Counts a new reaction. If `loggedInUserId` is the id of the author, also marks the reaction as the member's own, see
 * `ThreadReactionPayload`.
 */
const addReaction =
  <Item extends StoredThread | Reply | FeedComment>(
    kind: string,
    loggedInUserId: string | undefined,
    authorId: string | undefined,
  ): Change<Item> =>
  (item) =>
    loggedInUserId !== undefined && loggedInUserId === authorId
      ? withTemporaryReaction(item, kind)
      : withReaction(item, kind);

/**
 * Replaces the whole entry, including pages that were loaded before and `newComment`. Just the
 * draft is carried over, since the service doesn't deliver it. A missing or cleared draft becomes
 * an empty object.
 */
const withLoadedThread = (
  state: PackageState,
  { thread }: { thread: StoredThread },
): PackageState => {
  const { threads } = state.threadState;
  const id = thread.id ?? '';
  const draft = threads[id]?.draft ?? {};
  return withSlice(state, 'threadState', { threads: { ...threads, [id]: { ...thread, draft } } });
};

/**
 * Never goes below zero: 2 becomes 1, while 0 and a missing count become 0.
 */
const decrement = (count: number | undefined): number => Math.max(0, (count ?? 0) - 1);

function withoutThread(state: PackageState, threadId: string): PackageState {
  const others = Object.entries(state.threadState.threads).filter(([id]) => id !== threadId);
  return withSlice(state, 'threadState', { threads: Object.fromEntries(others) });
}

/**
 * The ids that are present tell what is deleted. With both parents, the target is a reply,
 * `parentId` its comment and `grandparentId` the thread. With `parentId` alone, the target is a
 * comment and `parentId` the thread. With neither, it is the post, and its whole entry goes, draft
 * included.
 */
function removePost(
  state: PackageState,
  { targetId, parentId, grandparentId }: FeedTargets,
): PackageState {
  if (parentId && grandparentId) {
    return changeComment(state, grandparentId, parentId, (comment) => ({
      ...comment,
      responses: (comment.responses ?? []).filter(({ id }) => id !== targetId),
      numResponses: decrement(comment.numResponses),
    }));
  }
  if (parentId) {
    return changeThread(state, parentId, (thread) => ({
      ...thread,
      comments: thread.comments?.filter(({ id }) => id !== targetId),
      numComments: decrement(thread.numComments),
    }));
  }
  return withoutThread(state, targetId);
}

/** Finds a comment or reply that another member deleted. Any other id is treated as that of a post. */
function findTargets(
  thread: StoredThread | undefined,
  threadId: string,
  targetId: string,
): FeedTargets {
  // For thread t, comment c gives the parent t, and reply r below c gives the parent c and the
  // grandparent t, which is the form that `removePost` expects.
  for (const { id, responses } of thread?.comments ?? []) {
    if (id === targetId) return { targetId, parentId: threadId };
    // Replies of blocked members aren't found, so they stay. `removePost` wouldn't subtract them from `numBlockedResponses`.
    const containsReply = (responses ?? []).some(
      (reply) => reply.id === targetId && reply.type === ReactionType.COMMENT,
    );
    if (containsReply) return { targetId, parentId: id, grandparentId: threadId };
  }
  // If the id is that of the thread, `removePost` removes the thread. If it belongs to no opened
  // thread, all entries stay.
  return { targetId };
}

/**
 * Changes the type and nothing else. The text remains in the state, so whoever shows the item has
 * to go by its type.
 */
const markAsBlocked = <Item extends Reply | FeedComment>(item: Item): Item => ({
  ...item,
  type: ReactionType.BLOCKED_COMMENT,
});

function markItemsOfBlockedMember(thread: StoredThread, userId: string): StoredThread {
  // If the member wrote the post, marking the thread is enough, and its comments aren't looked at.
  if (thread.userId === userId) {
    return { ...thread, type: ActivityType.BLOCKED_ACTIVITY };
  }
  const isByMember = (item: { userId?: string }) => item.userId === userId;
  const { comments } = thread;
  if (!comments) return thread;
  // Each level counts its own items. If the member wrote one of the comments and two replies below
  // another comment, the thread's count rises by 1 and that other comment's by 2.
  return {
    ...thread,
    numBlockedResponses: (thread.numBlockedResponses ?? 0) + comments.filter(isByMember).length,
    comments: comments.map((comment) => {
      // Replies below a blocked comment are neither marked nor counted.
      if (isByMember(comment)) return markAsBlocked(comment);
      const replies = comment.responses ?? [];
      const count = replies.filter(isByMember).length;
      // Comments without replies by the member keep their identity, so a comparison by reference
      // sees no change.
      return count === 0
        ? comment
        : {
            ...comment,
            numBlockedResponses: (comment.numBlockedResponses ?? 0) + count,
            responses: replies.map((reply) => (isByMember(reply) ? markAsBlocked(reply) : reply)),
          };
    }),
  };
}

/** Handles opened threads and their drafts. */
export const threadReducer = createReducer({
  LOAD_REGISTERED_THREAD: withLoadedThread,
  LOAD_UNREGISTERED_THREAD: withLoadedThread,
  // These comments are newer than the loaded ones, so they go in front. A `hasPrevious` of false
  // is stored as null.
  LOAD_PREVIOUS_THREAD_COMMENTS: (state, { threadId, thread: page }) =>
    changeThread(state, threadId, (thread) => ({
      ...thread,
      comments: [...(page.comments ?? []), ...(thread.comments ?? [])],
      hasPrevious: page.hasPrevious || null,
    })),
  // `hasPrevious` is about newer comments, so a page of older ones doesn't change it.
  LOAD_NEXT_THREAD_COMMENTS: (state, { threadId, thread: page }) =>
    changeThread(state, threadId, (thread) => ({
      ...thread,
      comments: [...(thread.comments ?? []), ...(page.comments ?? [])],
      nextId: page.nextId ?? null,
    })),
  // Works like the case for comments, one level deeper, but a missing `hasPrevious` is stored as
  // false, not null.
  LOAD_PREVIOUS_SECOND_LEVEL_THREAD_COMMENTS: (state, { threadId, replyId, comment: page }) =>
    changeComment(state, threadId, replyId, (comment) => ({
      ...comment,
      responses: [...(page.responses ?? []), ...(comment.responses ?? [])],
      hasPrevious: page.hasPrevious ?? false,
    })),
  // Older replies go to the end. `hasPrevious` stays, as it concerns the other end of the list.
  LOAD_NEXT_SECOND_LEVEL_THREAD_COMMENTS: (state, { threadId, replyId, comment: page }) =>
    changeComment(state, threadId, replyId, (comment) => ({
      ...comment,
      responses: [...(comment.responses ?? []), ...(page.responses ?? [])],
      nextId: page.nextId ?? null,
    })),
  // A post has two independent pins, and `pinType` selects which flag is set. Any type other than
  // `LIVE` sets `isPinned`.
  UPDATE_PIN: (state, { activityId, pinned, pinType }) =>
    changeThread(state, activityId, (thread) => ({
      ...thread,
      [pinType === StreamPinType.LIVE ? 'isPinnedLive' : 'isPinned']: pinned,
    })),
  UPDATE_PROMOTION_TAG: (state, { activityId, promoted }) =>
    changeThread(state, activityId, (thread) => ({ ...thread, isPromoted: promoted })),
  // `thread.userId` is the author of the post. If it equals `loggedInUserId`, the placeholder id
  // is set along with the count.
  ADD_THREAD_REACTION: (state, { threadId, reactionType, loggedInUserId }) =>
    changeThread(state, threadId, (thread) =>
      addReaction<StoredThread>(reactionType, loggedInUserId, thread.userId)(thread),
    ),
  // Sets the id and leaves the count alone, because the add action has already raised it. Counting
  // here too would turn 2 into 4 instead of 3.
  UPDATE_THREAD_REACTION: (state, { threadId, reactionType, reactionId }) =>
    changeThread(state, threadId, (thread) => withOwnReaction(thread, reactionType, reactionId)),
  REMOVE_THREAD_REACTION: (state, { threadId, reactionType }) =>
    changeThread(state, threadId, (thread) => withoutReaction(thread, reactionType)),
  // `targets.targetId` is the id of the comment here; the thread comes from `threadId`.
  ADD_THREAD_COMMENT_REACTION: (state, { threadId, targets, reactionType, loggedInUserId }) =>
    changeComment(state, threadId, targets.targetId, (comment) =>
      addReaction<FeedComment>(reactionType, loggedInUserId, comment.userId)(comment),
    ),
  UPDATE_THREAD_COMMENT_REACTION: (state, { threadId, targets, reactionType, reactionId }) =>
    changeComment(state, threadId, targets.targetId, (comment) =>
      withOwnReaction(comment, reactionType, reactionId),
    ),
  REMOVE_THREAD_COMMENT_REACTION: (state, { threadId, targets, reactionType }) =>
    changeComment(state, threadId, targets.targetId, (comment) =>
      withoutReaction(comment, reactionType),
    ),
  // Compares `loggedInUserId` with the author of the comment, not of the reply. Don't change it, see `ThreadReactionPayload`.
  ADD_THREAD_RESPONSE_REACTION: (state, { threadId, targets, reactionType, loggedInUserId }) =>
    changeReply(state, threadId, targets, (reply, parent) =>
      addReaction<Reply>(reactionType, loggedInUserId, parent.userId)(reply),
    ),
  // Finds the reply through `targets.parentId` or, without it, by searching the loaded comments.
  UPDATE_THREAD_RESPONSE_REACTION: (state, { threadId, targets, reactionType, reactionId }) =>
    changeReply(state, threadId, targets, (reply) =>
      withOwnReaction(reply, reactionType, reactionId),
    ),
  REMOVE_THREAD_RESPONSE_REACTION: (state, { threadId, targets, reactionType }) =>
    changeReply(state, threadId, targets, (reply) => withoutReaction(reply, reactionType)),
  // Puts the new comment on top, where the newest ones are. `newComment` is a separate copy, so
  // resetting it leaves the list alone.
  POST_TO_THREAD: (state, { threadId, item }) =>
    changeThread(state, threadId, (thread) => ({
      ...thread,
      comments: [item as FeedComment, ...(thread.comments ?? [])],
      numComments: (thread.numComments ?? 0) + 1,
      newComment: { ...item },
    })),
  POST_SECOND_LEVEL_THREAD: (state, { threadId, targets, item }) => {
    // A reply to another reply is added to the comment above both.
    const parentId = targets.grandparentId ? targets.parentId : targets.targetId;
    // Gives -1 both if the thread isn't opened and if the comment isn't loaded. In these cases
    // nothing is added or counted below.
    const commentIndex =
      state.threadState.threads[threadId]?.comments?.findIndex(({ id }) => id === parentId) ?? -1;
    // Adds the reply to the comment first, then updates the thread around it. The index stays
    // valid in between, because the order of the comments doesn't change.
    const changedState =
      commentIndex < 0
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
              newComment: { ...item, parentCommentIndex: commentIndex },
            }),
          );
    // Read from the changed state, so that the total includes the new reply. If it was 4, the post
    // in the group feed gets 5.
    const thread = changedState.threadState.threads[threadId];
    return thread
      ? changeGroupItem(changedState, thread.groupId, threadId, (post) => ({
          ...post,
          numComments: thread.numComments,
        }))
      : changedState;
  },
  // Doesn't use `changeThread`, which would drop the draft of a thread that isn't loaded yet.
  // Spreading a missing entry adds nothing, so the new entry then has just the draft.
  SAVE_THREAD_DRAFT: (state, { threadId, draft }) => {
    const { threads } = state.threadState;
    return withSlice(state, 'threadState', {
      threads: { ...threads, [threadId]: { ...threads[threadId], draft } },
    });
  },
  // Unlike saving a draft, this creates no entry for an unknown thread.
  CLEAR_THREAD_DRAFT: (state, { threadId }) =>
    changeThread(state, threadId, (thread) => ({ ...thread, draft: null })),
  UPDATE_THREAD: (state, { threadId, item }) =>
    changeThread(state, threadId, (thread) => ({ ...thread, content: item.content })),
  // Only copies the text, because the edited record has no replies or counts.
  UPDATE_THREAD_COMMENT: (state, { threadId, item, level }) => {
    const { content } = item;
    // The level may be a number or a string, so '1' also means a comment.
    if (Number(level) === 1) {
      return changeComment(state, threadId, item.id, (comment) => ({ ...comment, content }));
    }
    // Not every item has `parentCommentId`. Without it, `changeReply` searches the loaded comments
    // for the reply.
    const parentId = 'parentCommentId' in item ? item.parentCommentId : undefined;
    return changeReply(state, threadId, { targetId: item.id, parentId }, (reply) => ({
      ...reply,
      content,
    }));
  },
  BLOCK_USER: (state, { userId }) => {
    // Goes through all opened threads. An entry with just a draft has neither author nor comments
    // and is returned as it is.
    const threads = Object.entries(state.threadState.threads).map(([id, thread]) => [
      id,
      markItemsOfBlockedMember(thread, userId),
    ]);
    return withSlice(state, 'threadState', { threads: Object.fromEntries(threads) });
  },
  REMOVE_POST: (state, { targets }) => removePost(state, targets),
  // This action names the thread and the deleted item but not the item's level, so the position is
  // looked up in the loaded comments first.
  REMOVE_POST_BY_REALTIME_LISTENER: (state, { threadId, targetId }) =>
    removePost(state, findTargets(state.threadState.threads[threadId], threadId, targetId)),
  RESET_NEW_COMMENT: (state, { threadId }) =>
    changeThread(state, threadId, (thread) => ({ ...thread, newComment: null })),
});
