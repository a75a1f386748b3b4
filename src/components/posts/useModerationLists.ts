import { useMember } from '@/store';

/**
 * Ids of blocked and hidden members, of members who have blocked the signed-in one, and of reported posts. Cards subscribe to
 * these lists, so that changes show immediately.
 */
export const useModerationLists = () =>
  useMember('blockedUserIds', 'blockedByUserIds', 'hiddenUserIds', 'reportedPostIds');
