import { ActivityType, ReactionType } from '../../../stream';
import type { BlockStatus } from './records';

/** Whether the signed-in member has blocked this user, or was blocked by them. */
export const isBlocked = (userId: string | undefined, blockStatus: BlockStatus = {}): boolean =>
  userId !== undefined &&
  [blockStatus.blockedByMe, blockStatus.blockedMe].some((ids) => ids?.includes(userId));

type Blocked<Type extends string> = Type extends 'activity'
  ? 'blocked_activity'
  : 'blocked_comment';

/** Blocked posts and comments stay in the lists and only get another type, so that the UI decides what to show. */
export const getBlockedActivityType = <Type extends string>(type: Type) =>
  (type === ActivityType.ACTIVITY
    ? ActivityType.BLOCKED_ACTIVITY
    : ReactionType.BLOCKED_COMMENT) as Blocked<Type>;

/** Returns the type of a post or comment: `type`, or its blocked version if one of author and viewer blocked the other. */
export const updateActivityTypeForBlockedActivities = <Type extends string>(
  userId: string | undefined,
  type: Type,
  blockStatus?: BlockStatus,
): Type | Blocked<Type> => (isBlocked(userId, blockStatus) ? getBlockedActivityType(type) : type);
