import { askTwice } from '@/lib/lostAnswers';
import { kindOf } from '@/lib/failures';
import { withinTime } from '@/platform/withinTime';
import { QVAnalytics } from '@/services/analytics/QVAnalytics';
import { QVErrorTracker } from '@/services/analytics/QVErrorTracker';
import { loadedPlayer } from '@/services/audio/loadedPlayer';
import { currentSession } from '@/store/session';
import { actions } from './appStore';
import { logOut } from './logOut';
import { expectEnd } from './refusedSession';

/** So long the member waits for each service, in milliseconds. What is on its way still arrives after that. */
const PATIENCE = 5000;

/**
 * Signs this device off at every service and ends the session. Only the back end can refuse: then the member stays signed
 * in. Any other service that can't be told has nobody to send to any more, since the device forgets its push token.
 */
export async function logOutEverywhere(): Promise<void> {
  const session = currentSession();
  const stay = expectEnd();
  loadedPlayer()?.clearPlayer();
  try {
    const signOff = async () => {
      if (session === currentSession()) await actions().logoutUser(); // later it would be the next member's
    };
    await withinTime(askTwice(signOff), PATIENCE);
  } catch (failure) {
    // Without an answer the token is of no use to anybody either, once this device has forgotten it.
    if (!['offline', 'sessionEnded'].includes(kindOf(failure))) {
      stay();
      throw failure;
    }
  }
  QVAnalytics.disableDeviceForCurrentUser();
  await withinTime(actions().disableUserMessageNotificationsForToken(), PATIENCE).catch(
    (failure: unknown) => QVErrorTracker.notify(failure),
  );
  if (session === currentSession()) await logOut(); // another refused request may have done it
}
