import { useMember } from '@/store';

/** What decides how the signed-in member sees others. Cards read it themselves, so that a block or report shows at once. */
export const useMemberLists = () =>
  useMember('blockedUserIds', 'blockedByUserIds', 'hiddenUserIds', 'reportedPostIds');
