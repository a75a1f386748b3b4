import type { ReactionFilterConditions } from 'getstream';
import { getId } from '../../stream';
import { filterReactions, fullEnrichment, readActivities } from '../../stream/requests';
import { PAGE_SIZE, PAGE_SIZE_THREAD_FIRST_LEVEL, Reaction } from '../../stream/constants';
import {
  convertActivityToThread,
  processComments,
  type BlockStatus,
  type FeedComment,
  type FeedThread,
} from './converters';

/** Cursor of a page: `id_lt` for older comments, `id_gt` for newer ones. */
export type PagingKeys = Pick<ReactionFilterConditions, 'id_lt' | 'id_gt' | 'id_lte' | 'limit'>;

/** Accepts conditions that the service supports but the SDK's type lacks. */
const filter = (conditions: object) => filterReactions(conditions as ReactionFilterConditions);

const hasComments = async (conditions: object): Promise<boolean> =>
  (await filter({ kind: Reaction.COMMENT, limit: 1, with_own_children: true, ...conditions }))
    .results.length > 0;

// Parameters with an underscore are unused, but callers outside of this repository pass them.

/** Whether there are newer comments than the given one. */
export const hasPreviousComments = async (
  postId: string,
  commentId?: string | null,
  _blockStatus?: BlockStatus,
): Promise<boolean> =>
  commentId ? hasComments({ activity_id: postId, id_gt: commentId }) : Promise.resolve(false);

/** Whether there are newer replies than the given one. Without `replyId`, whether there are any replies. */
export const hasPreviousSecondLevelComments = async (
  _postId: string,
  commentId?: string | null,
  replyId?: string | null,
  _blockStatus?: BlockStatus,
): Promise<boolean> =>
  commentId
    ? hasComments({ reaction_id: commentId, ...(replyId && { id_gt: replyId }) })
    : Promise.resolve(false);

/** Loads a post with its comments. `commentId` and `replyId` select the first comment and reply to show. */
export async function loadThreadData(
  postId: string,
  commentId?: string | null,
  replyId?: string | null,
  blockStatus: BlockStatus = {},
): Promise<FeedThread> {
  const [[post], { results, next }, hasPrevious] = await Promise.all([
    readActivities([postId], { ...fullEnrichment, limit: PAGE_SIZE }),
    filter({
      activity_id: postId,
      kind: Reaction.COMMENT,
      limit: PAGE_SIZE_THREAD_FIRST_LEVEL,
      feed_slug: 'timeline',
      ranking: 'chronological_pinned',
      withOwnChildren: true,
      ...(commentId && { id_lte: commentId }),
    }),
    hasPreviousComments(postId, commentId, blockStatus),
  ]);
  return {
    ...convertActivityToThread(post, blockStatus),
    comments: processComments(postId, results, blockStatus, replyId),
    hasPrevious,
    nextId: getId(next),
  };
}

async function readPage(conditions: object, keys: PagingKeys, isReversed: boolean) {
  const page = { kind: Reaction.COMMENT, with_own_children: true, ...conditions, ...keys };
  const { results, next } = await filter(page);
  return { reactions: isReversed ? results.toReversed() : results, nextId: getId(next) };
}

export interface CommentPage {
  /** Whether there are newer comments than these. */
  hasPrevious: boolean;
  /** Cursor for older comments. */
  nextId: string | null;
  comments: FeedComment[];
}

/**
 * Loads a page of comments, newest first. `previous` must be true for newer comments (`id_gt`), because the service
 * returns those pages in the opposite order.
 */
export async function loadThreadCommentData(
  postId: string,
  keys: PagingKeys,
  blockStatus: BlockStatus = {},
  previous = false,
): Promise<CommentPage> {
  const limit = PAGE_SIZE_THREAD_FIRST_LEVEL;
  const { reactions, nextId } = await readPage({ activity_id: postId, limit }, keys, previous);
  const comments = processComments(postId, reactions, blockStatus);
  const hasPrevious = await hasPreviousComments(postId, comments[0]?.id, blockStatus);
  return { hasPrevious, nextId, comments };
}

export interface ReplyPage {
  /** Whether there are newer replies than these. */
  hasPrevious: boolean;
  /** Cursor for older replies. */
  nextId: string | null;
  responses: FeedComment[];
}

/** Loads a page of replies to a comment. `keys` and `previous` work as in `loadThreadCommentData`. */
export async function loadThreadSecondLevelCommentData(
  postId: string,
  commentId: string,
  keys: PagingKeys,
  blockStatus: BlockStatus = {},
  previous = false,
): Promise<ReplyPage> {
  const page = { reaction_id: commentId, limit: PAGE_SIZE };
  const { reactions, nextId } = await readPage(page, keys, previous);
  const responses = processComments(postId, reactions, blockStatus);
  const hasPrevious = await hasPreviousSecondLevelComments(
    postId,
    commentId,
    responses[0]?.id,
    blockStatus,
  );
  return { hasPrevious, nextId, responses };
}
