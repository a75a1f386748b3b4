import { ActivityType, ReactionType } from '../../../stream';
import type { BlockStatus } from './records';

export const isBlocked = (userId: string | undefined, blockStatus: BlockStatus = {}): boolean =>
  userId !== undefined &&
  [blockStatus.blockedByMe, blockStatus.blockedMe].some((ids) => ids?.includes(userId));

/** What is blocked stays in the lists and is marked: the display decides what to show. */
export const getBlockedActivityType = (type: string): string =>
  type === ActivityType.ACTIVITY ? ActivityType.BLOCKED_ACTIVITY : ReactionType.BLOCKED_COMMENT;

export const updateActivityTypeForBlockedActivities = (
  userId: string | undefined,
  type: string,
  blockStatus?: BlockStatus,
): string => (isBlocked(userId, blockStatus) ? getBlockedActivityType(type) : type);
