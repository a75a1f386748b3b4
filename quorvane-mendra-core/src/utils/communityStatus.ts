/**
 * Derives a member's standing as a list of labels from two moderator flags, `isReported` and
 * `isWatched`.
 */
export const GOOD_STANDING = 'Good Standing';
export const REPORTED = 'Reported';
export const WATCHED = 'Watched';

/** Member account with the fields that only moderators see. */
export interface AccountWithAdminStatus {
  adminStatus?: {
    notes?: string;
    isWatched?: boolean;
    isReported?: boolean;
    isSupported?: boolean;
    addedToWatchlistBy?: string;
  } | null;
}

/**
 * A missing account, a null `adminStatus` and missing flags all count as good standing.
 */
export const isInGoodStanding = (account?: AccountWithAdminStatus | null): boolean =>
  !account?.adminStatus?.isReported && !account?.adminStatus?.isWatched;

export const getCommunityStatus = (account?: AccountWithAdminStatus | null): string[] => {
  if (isInGoodStanding(account)) return [GOOD_STANDING];
  // Never returned empty, since at least one flag is set here. With both set, the result is
  // ['Reported', 'Watched'].
  const status: string[] = [];
  if (account?.adminStatus?.isReported) status.push(REPORTED);
  if (account?.adminStatus?.isWatched) status.push(WATCHED);
  return status;
};
