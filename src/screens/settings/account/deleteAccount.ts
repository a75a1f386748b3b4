/*
 * Deletes the member's account at the back end, cleans up what this device keeps for it, and then
 * logs out. The order matters: a deletion that fails for good throws before any passkey is removed
 * or the log-out starts, so the member stays signed in and the caller can show the error.
 */
import { ErrorCode } from 'quorvane-mendra-core';
import { retryOnce } from '@/lib/lostResponses';
import { getErrorCode } from '@/lib/failures';
import { analyticsEvents } from '@/resources/analyticsEvents';
import { QVAnalytics } from '@/services/analytics/QVAnalytics';
import { QVErrorTracker } from '@/services/analytics/QVErrorTracker';
import { getLoadedPlayer } from '@/services/audio/loadedPlayer';
import { blockNewEntries } from '@/services/feeds/feedUser';
import { actions, member } from '@/services/session/appStore';
import { QVAuth } from '@/services/session/QVAuth';
import { removePasskeysOfAccount } from '@/store/auth/savedPasskeys';
import { currentSession } from '@/store/session';

async function deleteAndLogOut(): Promise<void> {
  // Read before the first await, while the member to be deleted is surely still the current one.
  const { email } = member();
  const session = currentSession();
  getLoadedPlayer()?.clearPlayer();
  try {
    await retryOnce(() => actions().deleteUser());
  } catch (failure) {
    // If the account no longer exists, an earlier request has deleted it and only the response was lost.
    if (getErrorCode(failure) !== ErrorCode.NON_EXISTENT_USER) throw failure;
  }
  // A failure here is only logged. The account is already gone, so it must not keep the log-out
  // from happening.
  await removePasskeysOfAccount(email).catch((failure: unknown) => QVErrorTracker.notify(failure));
  if (session !== currentSession()) return; // the rest would affect the next member
  QVAnalytics.event(analyticsEvents.ACCOUNT_DELETED);
  QVAnalytics.trackIterableEvent(analyticsEvents.ACCOUNT_DELETED);
  await QVAuth.logOut();
}

/**
 * The deletion is already under way when blockNewEntries is called, since it receives the promise
 * and not a function to start.
 */
export const deleteAccount = (): Promise<void> => blockNewEntries(deleteAndLogOut());
