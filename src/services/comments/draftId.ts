import type { OutgoingComment } from './types';

/** Prefix for the drafts of replies in a thread. It is followed by the id of the comment that gets the reply. */
export const answersOf = (threadId: string): string => `${threadId}/`;

export const draftId = (threadId: string, targetId: string): string =>
  targetId ? answersOf(threadId) + targetId : threadId;

export const editIn = (threadId: string): string => `edit in ${threadId}`;

/** Returns the id of the draft that the comment was written in. */
export const getCommentDraftId = ({
  activity,
  editing,
  replyTo,
  replyToActivity,
}: OutgoingComment): string =>
  editing
    ? editIn(activity.id)
    : draftId(activity.id, replyTo ? (replyToActivity?.id ?? replyTo.id) : '');
