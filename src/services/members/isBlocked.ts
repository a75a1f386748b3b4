import { member } from '@/services/session/appStore';

/** The signed-in member has blocked the other one, or was blocked by them. */
export function isBlocked(memberId: string | undefined): boolean {
  const { blockedUserIds, blockedByUserIds } = member();
  return memberId !== undefined && [...blockedUserIds, ...blockedByUserIds].includes(memberId);
}
