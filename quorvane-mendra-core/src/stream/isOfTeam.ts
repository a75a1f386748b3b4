import type { FeedUser } from './records';

/**
 * Whether an author belongs to the team, whose members can't be reported. Members can't forge this, because only the back
 * end sets the `permissions` in a user record.
 */
export const isOfTeam = (author: FeedUser | null | undefined): boolean =>
  author?.data?.permissions?.canBeReported === false;
