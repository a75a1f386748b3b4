import { retryOnce } from '@/lib/lostResponses';
import { getFailureKind } from '@/lib/failures';
import { withTimeout } from '@/platform/withTimeout';
import { QVAnalytics } from '@/services/analytics/QVAnalytics';
import { QVErrorTracker } from '@/services/analytics/QVErrorTracker';
import { getLoadedPlayer } from '@/services/audio/loadedPlayer';
import { currentSession } from '@/store/session';
import { actions } from './appStore';
import { logOut } from './logOut';
import { expectLogOut } from './rejectedSession';

/** Maximum wait for each service. Requests continue after that. */
const TIMEOUT_MS = 5000;

/**
 * Logs out at all services and ends the session on this device. If the back end rejects the request, the member stays signed
 * in. Other services may fail: they can't reach this device any more, because its push token is deleted.
 */
export async function logOutEverywhere(): Promise<void> {
  const session = currentSession();
  const cancelLogOut = expectLogOut();
  getLoadedPlayer()?.clearPlayer();
  try {
    const signOff = async () => {
      if (session === currentSession()) await actions().logoutUser(); // a late retry would log out the next member
    };
    await withTimeout(retryOnce(signOff), TIMEOUT_MS);
  } catch (failure) {
    // Log out even while offline: once this device has deleted the token, nobody can use it.
    if (!['offline', 'sessionEnded'].includes(getFailureKind(failure))) {
      cancelLogOut();
      throw failure;
    }
  }
  QVAnalytics.disableDeviceForCurrentUser();
  await withTimeout(actions().disableUserMessageNotificationsForToken(), TIMEOUT_MS).catch(
    (failure: unknown) => QVErrorTracker.notify(failure),
  );
  if (session === currentSession()) await logOut(); // a rejected request may already have ended the session
}
