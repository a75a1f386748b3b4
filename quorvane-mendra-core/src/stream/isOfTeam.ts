import type { FeedUser } from './records';

/** Nobody reports the team. Without a word about it the author is a member like all others. */
export const isOfTeam = (author: FeedUser | null | undefined): boolean =>
  author?.data?.permissions?.canBeReported === false;
