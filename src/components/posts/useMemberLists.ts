import { shallowEqual } from 'react-redux';
import { useAppSelector, type UserState } from '@/store';

type Lists = 'blockedUserIds' | 'blockedByUserIds' | 'hiddenUserIds' | 'reportedPostIds';

/** What decides how the signed-in member sees others. Cards read it themselves, so that a block or report shows at once. */
export const useMemberLists = (): Readonly<Pick<UserState, Lists>> =>
  useAppSelector(
    ({ user: { blockedUserIds, blockedByUserIds, hiddenUserIds, reportedPostIds } }) => ({
      blockedUserIds,
      blockedByUserIds,
      hiddenUserIds,
      reportedPostIds,
    }),
    shallowEqual,
  );
