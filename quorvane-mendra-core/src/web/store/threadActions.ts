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
import { appCode, attempt, inSession, sorry } from './attempt';
import { ownRole, react, takeReactionBack } from './feedActions';
import { packageStore } from './packageStore';
import type { Reply, StoredThread } from './state';

const NO_THREAD = "We're unable to load this thread, right now. Please try again.";
const NO_COMMENTS = "We're unable to load these comments right now. Please try again.";

/** Visitors' pages are asked for by their place, so any text will do to say that there are more. */
const visitorCursor = (hasMore: boolean): string | null =>
  hasMore ? 'next-unregistered-id' : null;

async function isMember(): Promise<boolean> {
  getPlatform();
  const isIn = await isLoggedIn();
  if (!isIn) console.log('Trying to load registered thread while not logged in!');
  return isIn;
}

/** Opens the thread at a comment, and at a reply to it, when they are named. */
export async function loadRegisteredThread(
  threadId: string,
  commentId?: string,
  replyId?: string,
): Promise<ActionOf<'LOAD_REGISTERED_THREAD'> | null | undefined> {
  if (!(await isMember())) return null;
  const failing = { log: `${NO_THREAD} ${threadId} - `, alert: sorry(NO_THREAD) };
  return attempt(failing, async () => {
    const user = await verifyUserIsLoggedIn();
    if (!user) throw new Error('The member is not known');
    const blockStatus = user.userAccount.blockStatus ?? undefined;
    const thread = await inSession(() => loadThreadData(threadId, commentId, replyId, blockStatus));
    return thread && { type: 'LOAD_REGISTERED_THREAD', thread };
  });
}

export async function loadUnregisteredThread(
  threadId: string,
  startIndex = 0,
): Promise<ActionOf<'LOAD_UNREGISTERED_THREAD'> | undefined> {
  const appName = await appCode();
  const failing = { log: `${NO_THREAD} ${threadId} - `, alert: sorry(NO_THREAD) };
  return attempt(failing, async () => {
    const answer = await getUnregisteredThreadById(threadId, startIndex, PAGE_SIZE, appName);
    const nextId = visitorCursor(answer.hasMoreComments);
    const thread = { ...(answer.thread as StoredThread), hasPrevious: false, nextId };
    return { type: 'LOAD_UNREGISTERED_THREAD', thread };
  });
}

/** The pages that are being read. */
const underWay = new Set<string>();

/** Null when the same page is on its way already. */
async function once<Result>(
  key: string,
  text: string,
  read: () => Promise<Result>,
): Promise<Result | null | undefined> {
  if (underWay.has(key)) return null;
  underWay.add(key);
  const answer = await attempt({ log: `${text} - `, alert: sorry(text) }, () => inSession(read));
  underWay.delete(key);
  return answer;
}

const keyOf = (id: string, { id_lt, id_gt }: PagingKeys): string => `${id}-${id_lt ?? id_gt}`;

export async function loadUnregisteredThreadComments(
  threadId: string,
  startIndex: number,
): Promise<ActionOf<'LOAD_NEXT_THREAD_COMMENTS'> | null | undefined> {
  const appName = await appCode();
  return once(`${threadId}-unregistered-${startIndex}`, NO_THREAD, async () => {
    const answer = await getCommentsForUnregisteredThread(threadId, startIndex, PAGE_SIZE, appName);
    const thread = {
      hasPrevious: false,
      nextId: visitorCursor(answer.hasMoreComments),
      comments: (answer.items ?? []) as FeedComment[],
    };
    return { type: 'LOAD_NEXT_THREAD_COMMENTS', threadId, thread };
  });
}

function ownBlocks() {
  const { userAccount } = packageStore.getCurrentState().userState;
  if (!userAccount) throw new Error('Nobody is signed in');
  return userAccount.blockStatus ?? undefined;
}

export async function loadThreadComments(
  threadId: string,
  paging: PagingKeys,
  previous = false,
): Promise<
  ActionOf<'LOAD_PREVIOUS_THREAD_COMMENTS' | 'LOAD_NEXT_THREAD_COMMENTS'> | null | undefined
> {
  if (!(await isMember())) return null;
  return once(keyOf(threadId, paging), NO_THREAD, async () => ({
    type: previous ? 'LOAD_PREVIOUS_THREAD_COMMENTS' : 'LOAD_NEXT_THREAD_COMMENTS',
    threadId,
    thread: await loadThreadCommentData(threadId, paging, ownBlocks(), previous),
  }));
}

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
  getPlatform();
  return once(keyOf(commentId, paging), NO_COMMENTS, async () => ({
    type: previous
      ? 'LOAD_PREVIOUS_SECOND_LEVEL_THREAD_COMMENTS'
      : 'LOAD_NEXT_SECOND_LEVEL_THREAD_COMMENTS',
    threadId,
    replyId: commentId,
    comment: await loadThreadSecondLevelCommentData(
      threadId,
      commentId,
      paging,
      ownBlocks(),
      previous,
    ),
  }));
}

/** A reaction to the post, to a comment, or to a reply. */
type Level = 'THREAD' | 'THREAD_COMMENT' | 'THREAD_RESPONSE';
const levelOf = (level: number): Level =>
  level === 1 ? 'THREAD' : level === 2 ? 'THREAD_COMMENT' : 'THREAD_RESPONSE';
const depthOf = ({ parentId, grandparentId }: FeedTargets): number =>
  parentId ? (grandparentId ? 3 : 2) : 1;

export async function sendThreadReactionToStreamAction(
  reactionType: string,
  threadId: string,
  targets: FeedTargets,
  level: number,
): Promise<void> {
  const about = { reactionType, threadId, targets };
  const name = levelOf(level);
  await react(
    `Failed to add reaction ${reactionType} to Feed: Activity ${targets.targetId}-`,
    { type: `ADD_${name}_REACTION`, ...about },
    () => sendReactionToStream(reactionType, targets, level),
    (reactionId) => ({ type: `UPDATE_${name}_REACTION`, reactionId, ...about }),
    { type: `REMOVE_${name}_REACTION`, ...about },
  );
}

export async function removeThreadReactionFromStreamAction(
  reactionType: string,
  threadId: string,
  targets: FeedTargets,
  reactionId: string,
): Promise<void> {
  if (!(await takeReactionBack(reactionId))) return;
  const type = `REMOVE_${levelOf(depthOf(targets))}_REACTION` as const;
  packageStore.dispatch({ type, reactionType, targets, threadId, reactionId } as PackageAction);
}

type Answered = ActionOf<'POST_SECOND_LEVEL_THREAD' | 'POST_TO_THREAD'>;

export const addItemToThread = (
  item: Reply,
  threadId: string,
  targets: FeedTargets,
  level: number,
): Answered => ({
  type: level === 2 ? 'POST_SECOND_LEVEL_THREAD' : 'POST_TO_THREAD',
  threadId,
  targets,
  item,
});

/** Writes a comment, or an answer to one: that one notifies nobody but those it mentions. */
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
): Promise<Answered | undefined> =>
  attempt(
    { log: `Failed to send group message to Group: ${groupId}- `, isCaptured: false },
    async () => {
      const { targetId, parentId, grandparentId, targetUserId } = targets;
      const role = ownRole();
      const feeds = [
        `${StreamFeeds.ACTIVITY_COMMENTS}:${threadId}`,
        `${StreamFeeds.REACTIONS_FEED_GROUP_NAME}:${StreamFeeds.ALL_REACTIONS_FEED_ID}`,
        ...mentions.map(({ userId }) => `${StreamFeeds.NOTIFICATION}:${userId}`),
      ];
      let stored: FeedReaction;
      if (level === 2) {
        const commentId = (grandparentId && parentId) || targetId;
        stored = await createStreamThreadSecondLevelReply(
          text,
          image,
          mentions,
          groupId,
          groupName,
          level,
          commentId,
          feeds,
          role,
          threadId,
        );
      } else {
        const { userId } = packageStore.getCurrentState().userState;
        const isGuide = roleName?.includes(UserRoleNames.COMMUNITY_GUIDE);
        if (targetUserId && targetUserId !== userId && !isGuide) {
          feeds.push(`${StreamFeeds.NOTIFICATION}:${targetUserId}`);
        }
        stored = await createStreamThreadReply(
          text,
          image,
          mentions,
          groupId,
          groupName,
          level,
          threadId,
          feeds,
          role,
        );
      }
      return addItemToThread(processIndividualComment(null, stored), threadId, targets, level);
    },
  );

export const saveThreadDraft = async (
  threadId: string,
  draft: unknown,
): Promise<ActionOf<'SAVE_THREAD_DRAFT'>> => ({ type: 'SAVE_THREAD_DRAFT', threadId, draft });

export const clearThreadDraft = async (
  threadId: string,
): Promise<ActionOf<'SAVE_THREAD_DRAFT'>> => ({ type: 'SAVE_THREAD_DRAFT', threadId });

export const editThread = async (
  item: FeedThread,
  threadId: string,
): Promise<ActionOf<'UPDATE_THREAD'>> => ({ type: 'UPDATE_THREAD', threadId, item });

/** Gives the edited comment, for `editThreadComment` with the same level. */
export const editReactionCommentInStream = (
  reactionId: string,
  text: string,
  level: number | string = 1,
): Promise<Reply | undefined> =>
  attempt(
    { log: `Failed to edit Stream comment, id: ${reactionId}- `, isCaptured: false },
    async () => {
      const answer: unknown = await editStreamComment(reactionId, text, await appCode());
      const comment = answer as FeedReaction;
      return Number(level) === 1
        ? processIndividualComment(null, comment)
        : processSecondLevelComment(null, { id: comment.parent ?? undefined }, comment);
    },
  );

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

export const resetNewComment = (threadId: string): ActionOf<'RESET_NEW_COMMENT'> => ({
  type: 'RESET_NEW_COMMENT',
  threadId,
});
