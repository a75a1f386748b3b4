import type { OutgoingComment } from './types';

/** Prefix for the drafts of replies in a thread. It is followed by the id of the comment that gets the reply. */
export const getReplyDraftPrefix = (threadId: string): string => `${threadId}/`;

/** Returns the id of the draft for a reply to `targetId`, or for a comment on the post if `targetId` is empty. */
export const getDraftId = (threadId: string, targetId: string): string =>
  targetId ? getReplyDraftPrefix(threadId) + targetId : threadId;

export const getEditDraftId = (threadId: string): string => `edit in ${threadId}`;

/**
 * Returns the id of what the comment replies to, or an empty string for a comment on the post. A reply to the post itself has no
 * `replyToActivity`, so this is the id of the post's author.
 */
export const getCommentTargetId = ({ replyTo, replyToActivity }: OutgoingComment): string =>
  replyTo ? (replyToActivity?.id ?? replyTo.id) : '';

/** Returns the id of the draft that the comment was written in. */
export const getCommentDraftId = (comment: OutgoingComment): string =>
  comment.editing
    ? getEditDraftId(comment.activity.id)
    : getDraftId(comment.activity.id, getCommentTargetId(comment));
