import { member } from '@/services/session/appStore';
import type { UserState } from '@/store';

type Blocks = Pick<UserState, 'blockedUserIds' | 'blockedByUserIds'>;

/** The signed-in member has blocked the other one, or was blocked by them. Components hand in the lists that they follow. */
export const isBlocked = (
  memberId: string | undefined,
  { blockedUserIds, blockedByUserIds }: Blocks = member(),
): boolean => memberId !== undefined && [...blockedUserIds, ...blockedByUserIds].includes(memberId);

/** Their posts and comments aren't shown: they are blocked, or the member has hidden them. */
export const isOutOfSight = (
  memberId: string | undefined,
  lists: Blocks & Pick<UserState, 'hiddenUserIds'> = member(),
): boolean =>
  isBlocked(memberId, lists) || (memberId !== undefined && lists.hiddenUserIds.includes(memberId));
