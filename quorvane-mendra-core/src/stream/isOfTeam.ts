import type { FeedUser } from './records';

/** Whether an author belongs to the team, whose members can't be reported. False for authors without permissions. */
export const isOfTeam = (author: FeedUser | null | undefined): boolean =>
  author?.data?.permissions?.canBeReported === false;
