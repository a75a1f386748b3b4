import { retryOnce } from '@/lib/lostResponses';
import { getFailureKind } from '@/lib/failures';
import { withTimeout } from '@/platform/withTimeout';
import { QVAnalytics } from '@/services/analytics/QVAnalytics';
import { QVErrorTracker } from '@/services/analytics/QVErrorTracker';
import { getLoadedPlayer } from '@/services/audio/loadedPlayer';
import { currentSession } from '@/store/session';
import { actions } from './appStore';
import { logOut } from './logOut';
import { suppressRejectionAlert } from './rejectedSession';

/** Maximum wait for each service. Requests continue after that. */
const TIMEOUT_MS = 5000;

/**
 * Logs this device out at all services, and ends the session on it. If the back end refuses, the member stays signed in and this
 * throws. The other services may fail: they can't send pushes to this device anyway, because `logOut` deletes its push token.
 */
export async function logOutAtAllServices(): Promise<void> {
  const session = currentSession();
  const allowRejectionAlert = suppressRejectionAlert();
  getLoadedPlayer()?.clearPlayer();
  try {
    const signOff = async () => {
      if (session === currentSession()) await actions().logoutUser(); // a late retry would log out the next member
    };
    await withTimeout(retryOnce(signOff), TIMEOUT_MS);
  } catch (failure) {
    // Log out even while offline: the access token may stay valid at the back end, but `logOut` deletes it from this device.
    if (!['offline', 'sessionEnded'].includes(getFailureKind(failure))) {
      allowRejectionAlert();
      throw failure;
    }
  }
  QVAnalytics.disableDeviceForCurrentUser();
  await withTimeout(actions().disableUserMessageNotificationsForToken(), TIMEOUT_MS).catch(
    (failure: unknown) => QVErrorTracker.notify(failure),
  );
  if (session === currentSession()) await logOut(); // a rejected request may already have ended the session
}
