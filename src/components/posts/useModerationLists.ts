import { useMember } from '@/store';

/** Ids of blocked and hidden members, and of reported posts. Cards subscribe to them, so that changes show immediately. */
export const useModerationLists = () =>
  useMember('blockedUserIds', 'blockedByUserIds', 'hiddenUserIds', 'reportedPostIds');
