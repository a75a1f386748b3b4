/*
 * Loads threads and pages of comments, writes and edits comments, and sends reactions. Most
 * functions don't change the store: they return an action that the caller has to dispatch, and
 * `threadReducer` then applies it. Reactions are the exception, because their actions are
 * dispatched from here or handed to `addReaction`. Callers must expect undefined instead of an
 * action after a failure, and null from a loader if nobody is signed in or the same page is
 * already being loaded. Visitors have loaders of their own, which page by index.
 */
import { UserRoleNames } from '../../model';
import { getPlatform } from '../../platform';
import {
  editStreamComment,
  getCommentsForUnregisteredThread,
  getUnregisteredThreadById,
  isLoggedIn,
  verifyUserIsLoggedIn,
} from '../../services';
import { PAGE_SIZE, StreamFeeds, type FeedReaction } from '../../stream';
import {
  createStreamThreadReply,
  createStreamThreadSecondLevelReply,
  loadThreadCommentData,
  loadThreadData,
  loadThreadSecondLevelCommentData,
  processIndividualComment,
  processSecondLevelComment,
  sendReactionToStream,
  type FeedComment,
  type FeedThread,
  type Mention,
  type PagingKeys,
} from '../feeds';
import type { ActionOf, FeedTargets, PackageAction } from './actions';
import { getAppName, attempt, inSession, errorAlert } from './attempt';
import { getOwnRole, addReaction, deleteReaction } from './feedActions';
import { packageStore } from './packageStore';
import type { Reply, StoredThread } from './state';

const THREAD_ERROR = "We're unable to load this thread, right now. Please try again.";
const COMMENTS_ERROR = "We're unable to load these comments right now. Please try again.";

/** Pages for visitors are loaded by index, not by cursor. Their `nextId` only shows whether there are more comments. */
const getVisitorCursor = (hasMore: boolean): string | null =>
  hasMore ? 'next-unregistered-id' : null;

/**
 * A missing platform makes the promise reject. A visitor merely gets false and a line in the log,
 * so callers can return null without an alert.
 */
async function isMember(): Promise<boolean> {
  getPlatform(); // throws if no platform is set
  const isSignedIn = await isLoggedIn();
  if (!isSignedIn) console.log('Trying to load registered thread while not logged in!');
  return isSignedIn;
}

/**
 * Loads a post with its comments for signed-in members, and returns null for visitors. `commentId` and `replyId` select
 * the first comment and reply to show.
 */
export async function loadRegisteredThread(
  threadId: string,
  commentId?: string,
  replyId?: string,
): Promise<ActionOf<'LOAD_REGISTERED_THREAD'> | null | undefined> {
  if (!(await isMember())) return null;
  // The id of the thread goes into the log, while the member sees just the plain message.
  const failureOptions = { log: `${THREAD_ERROR} ${threadId} - `, alert: errorAlert(THREAD_ERROR) };
  return attempt(failureOptions, async () => {
    // Being signed in isn't enough: the account is needed for its block status. The error is
    // thrown inside the callback, so that `attempt` handles it like a failed request.
    const user = await verifyUserIsLoggedIn();
    if (!user) throw new Error('The member is not known');
    const blockStatus = user.userAccount.blockStatus ?? undefined;
    const thread = await inSession(() => loadThreadData(threadId, commentId, replyId, blockStatus));
    // If no thread comes back, that empty result is returned instead of an action, so there is
    // nothing to dispatch.
    return thread && { type: 'LOAD_REGISTERED_THREAD', thread };
  });
}

/**
 * Counterpart of `loadRegisteredThread` for visitors. It doesn't check the sign-in and passes no
 * block status.
 */
export async function loadUnregisteredThread(
  threadId: string,
  startIndex = 0,
): Promise<ActionOf<'LOAD_UNREGISTERED_THREAD'> | undefined> {
  const appName = await getAppName();
  const failureOptions = { log: `${THREAD_ERROR} ${threadId} - `, alert: errorAlert(THREAD_ERROR) };
  return attempt(failureOptions, async () => {
    const response = await getUnregisteredThreadById(threadId, startIndex, PAGE_SIZE, appName);
    const nextId = getVisitorCursor(response.hasMoreComments);
    // These two fields come after the spread, so they win over fields of the same name in the
    // response.
    const thread = { ...(response.thread as StoredThread), hasPrevious: false, nextId };
    return { type: 'LOAD_UNREGISTERED_THREAD', thread };
  });
}

/** Keys of the pages that are being loaded. */
const pendingPages = new Set<string>();

/** Runs `load`, or returns null if the same page is already being loaded. */
async function loadOnce<Result>(
  key: string,
  errorMessage: string,
  load: () => Promise<Result>,
): Promise<Result | null | undefined> {
  // Nothing is awaited between this check and `add`, so two calls in quick succession can't both
  // get through.
  if (pendingPages.has(key)) return null;
  pendingPages.add(key);
  const result = await attempt({ log: `${errorMessage} - `, alert: errorAlert(errorMessage) }, () =>
    inSession(load),
  );
  // Released once the attempt is over, so that the page can be requested again, for example after
  // a failure.
  pendingPages.delete(key);
  return result;
}

/**
 * For comment `c` with `id_lt` 'x', the key is 'c-x'. `id_gt` is used if `id_lt` is null or
 * undefined.
 */
const getPageKey = (id: string, { id_lt, id_gt }: PagingKeys): string => `${id}-${id_lt ?? id_gt}`;

export async function loadUnregisteredThreadComments(
  threadId: string,
  startIndex: number,
): Promise<ActionOf<'LOAD_NEXT_THREAD_COMMENTS'> | null | undefined> {
  const appName = await getAppName();
  // The index is part of the key, so different pages of a thread can load at the same time:
  // '7-unregistered-25' doesn't block '7-unregistered-50'.
  return loadOnce(`${threadId}-unregistered-${startIndex}`, THREAD_ERROR, async () => {
    const response = await getCommentsForUnregisteredThread(
      threadId,
      startIndex,
      PAGE_SIZE,
      appName,
    );
    // Has the shape of a member's page, so that the same reducer case can append it. A null
    // `nextId` tells the front end that there are no more comments.
    const thread = {
      hasPrevious: false,
      nextId: getVisitorCursor(response.hasMoreComments),
      comments: (response.items ?? []) as FeedComment[],
    };
    return { type: 'LOAD_NEXT_THREAD_COMMENTS', threadId, thread };
  });
}

/**
 * Reads the account from the store instead of requesting it. Call it inside the callback of
 * `loadOnce`, as both callers do, so that its error is handled there. A block status of null
 * becomes undefined.
 */
function getOwnBlockStatus() {
  const { userAccount } = packageStore.getCurrentState().userState;
  if (!userAccount) throw new Error('Nobody is signed in');
  return userAccount.blockStatus ?? undefined;
}

/** Loads a page of older comments. With `previous`, loads newer ones, which are shown above the others. */
export async function loadThreadComments(
  threadId: string,
  paging: PagingKeys,
  previous = false,
): Promise<
  ActionOf<'LOAD_PREVIOUS_THREAD_COMMENTS' | 'LOAD_NEXT_THREAD_COMMENTS'> | null | undefined
> {
  // Checked before `loadOnce`, so a visitor gets null without an alert and without reserving the
  // page.
  if (!(await isMember())) return null;
  return loadOnce(getPageKey(threadId, paging), THREAD_ERROR, async () => ({
    type: previous ? 'LOAD_PREVIOUS_THREAD_COMMENTS' : 'LOAD_NEXT_THREAD_COMMENTS',
    threadId,
    thread: await loadThreadCommentData(threadId, paging, getOwnBlockStatus(), previous),
  }));
}

/** Loads a page of replies to a comment. `previous` works as in `loadThreadComments`. */
export async function loadThreadSecondLevelComments(
  threadId: string,
  commentId: string,
  paging: PagingKeys,
  previous = false,
): Promise<
  | ActionOf<
      'LOAD_PREVIOUS_SECOND_LEVEL_THREAD_COMMENTS' | 'LOAD_NEXT_SECOND_LEVEL_THREAD_COMMENTS'
    >
  | null
  | undefined
> {
  getPlatform(); // throws if no platform is set
  // There is no sign-in check here as in `loadThreadComments`. Without an account in the store,
  // `getOwnBlockStatus` throws instead. The key starts with the id of the comment, so replies to
  // different comments can load side by side.
  return loadOnce(getPageKey(commentId, paging), COMMENTS_ERROR, async () => ({
    type: previous
      ? 'LOAD_PREVIOUS_SECOND_LEVEL_THREAD_COMMENTS'
      : 'LOAD_NEXT_SECOND_LEVEL_THREAD_COMMENTS',
    threadId,
    replyId: commentId,
    comment: await loadThreadSecondLevelCommentData(
      threadId,
      commentId,
      paging,
      getOwnBlockStatus(),
      previous,
    ),
  }));
}

/** Part of an action type: says whether a reaction belongs to a post, a comment or a reply. */
type LevelName = 'THREAD' | 'THREAD_COMMENT' | 'THREAD_RESPONSE';
/**
 * These levels are those of reactions, from 1 for the post to 3 for a reply. `postStreamThread`
 * counts differently: there, 1 is a comment and 2 a reply.
 */
const getLevelName = (level: number): LevelName =>
  level === 1 ? 'THREAD' : level === 2 ? 'THREAD_COMMENT' : 'THREAD_RESPONSE';
/**
 * Derives the level from the ids: no `parentId` gives 1, a `parentId` alone 2, and both ids 3. A
 * `grandparentId` without `parentId` still gives 1.
 */
const getLevel = ({ parentId, grandparentId }: FeedTargets): number =>
  parentId ? (grandparentId ? 3 : 2) : 1;

export async function sendThreadReactionToStreamAction(
  reactionType: string,
  threadId: string,
  targets: FeedTargets,
  level: number,
): Promise<void> {
  // Contains no `loggedInUserId`, so for the add action built from it `threadReducer` raises the
  // count without marking the reaction as the member's own. The update action then sets the id.
  const payload = { reactionType, threadId, targets };
  const levelName = getLevelName(level);
  // Passes the request together with three actions: one that adds the reaction, one built from the
  // id in the response, and one that takes the reaction back. All share the same payload, so they
  // reach the same item.
  await addReaction(
    `Failed to add reaction ${reactionType} to Feed: Activity ${targets.targetId}-`,
    { type: `ADD_${levelName}_REACTION`, ...payload },
    () => sendReactionToStream(reactionType, targets, level),
    (reactionId) => ({ type: `UPDATE_${levelName}_REACTION`, reactionId, ...payload }),
    { type: `REMOVE_${levelName}_REACTION`, ...payload },
  );
}

export async function removeThreadReactionFromStreamAction(
  reactionType: string,
  threadId: string,
  targets: FeedTargets,
  reactionId: string,
): Promise<void> {
  // If the reaction wasn't deleted, nothing is dispatched, so the count and the own id stay as
  // they are.
  if (!(await deleteReaction(reactionId))) return;
  // The caller passes no level here, so it is derived from the targets. With `parentId` but no
  // `grandparentId`, the type is `REMOVE_THREAD_COMMENT_REACTION`.
  const type = `REMOVE_${getLevelName(getLevel(targets))}_REACTION` as const;
  packageStore.dispatch({ type, reactionType, targets, threadId, reactionId } as PackageAction);
}

type PostCommentAction = ActionOf<'POST_SECOND_LEVEL_THREAD' | 'POST_TO_THREAD'>;

/**
 * Any level other than 2 is treated as a comment on the post.
 */
export const addItemToThread = (
  item: Reply,
  threadId: string,
  targets: FeedTargets,
  level: number,
): PostCommentAction => ({
  type: level === 2 ? 'POST_SECOND_LEVEL_THREAD' : 'POST_TO_THREAD',
  threadId,
  targets,
  item,
});

/**
 * Writes a comment (level 1) or a reply (level 2). Both notify the mentioned members. Only comments notify the author
 * of the post, unless `roleName` is the role of a community guide.
 */
export const postStreamThread = (
  text: string,
  image: unknown,
  mentions: readonly Mention[],
  threadId: string,
  groupId: string,
  groupName: string,
  targets: FeedTargets,
  level: number,
  roleName?: string,
): Promise<PostCommentAction | undefined> =>
  attempt(
    { log: `Failed to send group message to Group: ${groupId}- `, isCaptured: false },
    async () => {
      const { targetId, parentId, grandparentId, targetUserId } = targets;
      const role = getOwnRole();
      // Mentions add one notification feed each: with two mentioned members, the list starts with
      // four feeds.
      const targetFeeds = [
        `${StreamFeeds.ACTIVITY_COMMENTS}:${threadId}`,
        `${StreamFeeds.REACTIONS_FEED_GROUP_NAME}:${StreamFeeds.ALL_REACTIONS_FEED_ID}`,
        ...mentions.map(({ userId }) => `${StreamFeeds.NOTIFICATION}:${userId}`),
      ];
      let reaction: FeedReaction;
      // With the targets r, c and t (target, parent, grandparent), the comment is c. With c and t
      // alone, t is the post, so the target c is itself the comment.
      if (level === 2) {
        // A reply to another reply is added to the comment above both.
        const commentId = (grandparentId && parentId) || targetId;
        reaction = await createStreamThreadSecondLevelReply(
          text,
          image,
          mentions,
          groupId,
          groupName,
          level,
          commentId,
          targetFeeds,
          role,
          threadId,
        );
      } else {
        const { userId } = packageStore.getCurrentState().userState;
        const isGuide = roleName?.includes(UserRoleNames.COMMUNITY_GUIDE);
        // Members aren't notified of comments on their own posts. Without a `roleName`, `isGuide`
        // is undefined, so the author is notified.
        if (targetUserId && targetUserId !== userId && !isGuide) {
          targetFeeds.push(`${StreamFeeds.NOTIFICATION}:${targetUserId}`);
        }
        reaction = await createStreamThreadReply(
          text,
          image,
          mentions,
          groupId,
          groupName,
          level,
          threadId,
          targetFeeds,
          role,
        );
      }
      // The new item isn't in the store yet. It appears in the thread once the caller dispatches
      // this action.
      return addItemToThread(processIndividualComment(null, reaction), threadId, targets, level);
    },
  );

/**
 * Nothing is awaited, but callers get a promise, as they do from the loaders.
 */
export const saveThreadDraft = async (
  threadId: string,
  draft: unknown,
): Promise<ActionOf<'SAVE_THREAD_DRAFT'>> => ({ type: 'SAVE_THREAD_DRAFT', threadId, draft });

/**
 * Removes the draft by saving an undefined one. `CLEAR_THREAD_DRAFT` also removes it, but is only dispatched by the web
 * front end itself.
 */
export const clearThreadDraft = async (
  threadId: string,
): Promise<ActionOf<'SAVE_THREAD_DRAFT'>> => ({ type: 'SAVE_THREAD_DRAFT', threadId });

/**
 * The reducer takes nothing but `content` from `item`, so other changed fields have no effect on
 * the opened thread.
 */
export const editThread = async (
  item: FeedThread,
  threadId: string,
): Promise<ActionOf<'UPDATE_THREAD'>> => ({ type: 'UPDATE_THREAD', threadId, item });

/** Returns the edited comment. Pass it to `editThreadComment` with the same `level`. */
export const editReactionCommentInStream = (
  reactionId: string,
  text: string,
  level: number | string = 1,
): Promise<Reply | undefined> =>
  attempt(
    { log: `Failed to edit Stream comment, id: ${reactionId}- `, isCaptured: false },
    async () => {
      const response: unknown = await editStreamComment(reactionId, text, await getAppName());
      const comment = response as FeedReaction;
      // `Number` lets the level be passed as 1 or '1'. For a reply, a parent record with nothing
      // but the id is enough, and a null parent becomes undefined.
      return Number(level) === 1
        ? processIndividualComment(null, comment)
        : processSecondLevelComment(null, { id: comment.parent ?? undefined }, comment);
    },
  );

/**
 * The level decides where the reducer looks for the item: 1 searches the comments, any other value
 * the replies. A wrong level therefore changes nothing.
 */
export const editThreadComment = async (
  item: Reply,
  threadId: string,
  level: number | string,
): Promise<ActionOf<'UPDATE_THREAD_COMMENT'>> => ({
  type: 'UPDATE_THREAD_COMMENT',
  threadId,
  item,
  level,
});

/**
 * Returns the action itself, not a promise.
 */
export const resetNewComment = (threadId: string): ActionOf<'RESET_NEW_COMMENT'> => ({
  type: 'RESET_NEW_COMMENT',
  threadId,
});
