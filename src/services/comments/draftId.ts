import type { OutgoingComment } from './types';

/** Answers are kept under their thread as well, each under what it answers. */
export const answersOf = (threadId: string): string => `${threadId}/`;

export const draftId = (threadId: string, place: string): string =>
  place ? answersOf(threadId) + place : threadId;

export const editIn = (threadId: string): string => `edit in ${threadId}`;

/** What the device kept of it until it was sent. */
export const draftOf = ({ activity, editing, replyTo, replyToActivity }: OutgoingComment): string =>
  editing
    ? editIn(activity.id)
    : draftId(activity.id, replyTo ? (replyToActivity?.id ?? replyTo.id) : '');
