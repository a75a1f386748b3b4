import { member } from '@/services/session/appStore';
import type { UserState } from '@/store';

type Blocks = Pick<UserState, 'blockedUserIds' | 'blockedByUserIds'>;

/**
 * Whether the signed-in member has blocked this member, or was blocked by them. Components pass the lists, so that they re-render
 * when these change.
 */
export const isBlocked = (
  memberId: string | undefined,
  { blockedUserIds, blockedByUserIds }: Blocks = member(),
): boolean => memberId !== undefined && [...blockedUserIds, ...blockedByUserIds].includes(memberId);

/** Whether this member's posts and comments are hidden: after a block, or because the signed-in member has hidden them. */
export const isBlockedOrHidden = (
  memberId: string | undefined,
  lists: Blocks & Pick<UserState, 'hiddenUserIds'> = member(),
): boolean =>
  isBlocked(memberId, lists) || (memberId !== undefined && lists.hiddenUserIds.includes(memberId));
