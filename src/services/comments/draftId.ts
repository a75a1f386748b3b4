import type { OutgoingComment } from './types';

/** Answers are kept under their thread as well, each under what it answers. */
export const answersOf = (threadId: string): string => `${threadId}/`;

export const draftId = (threadId: string, place: string): string =>
  place ? answersOf(threadId) + place : threadId;

/** What the device kept of it until it was sent. */
export const draftOf = ({ activity, replyTo, replyToActivity }: OutgoingComment): string =>
  draftId(activity.id, replyTo ? (replyToActivity?.id ?? replyTo.id) : '');
