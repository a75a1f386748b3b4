import type { OutgoingComment } from './types';

/** Prefix for the drafts of replies in a thread. It is followed by the id of the comment that gets the reply. */
export const getReplyDraftPrefix = (threadId: string): string => `${threadId}/`;

/** Returns the id of the draft for a reply to `targetId`, or for a comment on the post if `targetId` is empty. */
export const getDraftId = (threadId: string, targetId: string): string =>
  targetId ? getReplyDraftPrefix(threadId) + targetId : threadId;

export const getEditDraftId = (threadId: string): string => `edit in ${threadId}`;

/**
 * Returns the id of the draft that the comment was written in. A reply to the post itself has no `replyToActivity`, so its draft's
 * id contains the id of the post's author instead of a comment's id.
 */
export const getCommentDraftId = ({
  activity,
  editing,
  replyTo,
  replyToActivity,
}: OutgoingComment): string =>
  editing
    ? getEditDraftId(activity.id)
    : getDraftId(activity.id, replyTo ? (replyToActivity?.id ?? replyTo.id) : '');
