import { getFailureKind } from '@/lib/failures';
import { QVAlerts } from '@/platform/dialogs/QVAlerts';
import { pause } from '@/platform/pause';
import { analyticsEvents } from '@/resources/analyticsEvents';
import { strings } from '@/resources/strings';
import { QVAnalytics } from '@/services/analytics/QVAnalytics';
import { QVErrorTracker } from '@/services/analytics/QVErrorTracker';
import { currentSession } from '@/store/session';
import { AccountHelper } from './AccountHelper';
import { actions, member } from './appStore';
import { logOut } from './logOut';

const { errors } = strings;
const SIGN_IN_FAILED = 'ERROR: Attempting to sign in the stored user failed';

/** Delays between retries. When the back end restarts, it responds with errors for a moment. */
const RETRY_DELAYS_MS = [1000, 4000];

/** The back end may reject with a plain object that contains a list of errors. */
function toError(failure: unknown): Error {
  if (failure instanceof Error) return failure;
  const { message = '', data } = failure as { message?: string; data?: { errors?: string[] } };
  return new Error([message, data?.errors?.join(',')].filter(Boolean).join(': '));
}

/** Loads the option lists if they are missing. The member's answers are stored as codes, and the lists contain their labels. */
async function loadMissingLists(): Promise<void> {
  if (member().auth.diseaseTypeOptions.length > 0) return;
  await actions()
    .fetchBaseData()
    .catch((failure: unknown) => QVErrorTracker.notify(failure));
}

/** Loads the member's profile with the stored token. Returns false if the back end has ended the session. */
async function signInAgain(): Promise<boolean> {
  await loadMissingLists();
  const profile = await actions().fetchMyProfile();
  return Boolean(profile) && member().isLoggedIn;
}

/** Retries if the service is down, so that a temporary error doesn't end the session. */
async function signInWithRetries(): Promise<boolean> {
  const session = currentSession();
  for (const delay of RETRY_DELAYS_MS) {
    try {
      return await signInAgain();
    } catch (failure) {
      if (getFailureKind(failure) !== 'serviceDown') throw failure;
      await pause(delay);
      if (session !== currentSession()) return false;
    }
  }
  return signInAgain();
}

function reportFailedSignIn(failure: Error): void {
  const context = {
    token: { type: member().oauthProvider || 'Unknown' },
    reason: { error: failure.message },
  };
  QVAnalytics.event(analyticsEvents.ERRORS.RECONNECTING_USER_FAILED);
  QVErrorTracker.notify(new Error(SIGN_IN_FAILED), context);
  QVErrorTracker.notify(failure, context);
}

const showServiceDownAlert = (retry: () => void) =>
  QVAlerts.showAlert(errors.dontWorry, errors.serverIsDown, retry, errors.tryAgain);

/**
 * Shows an alert with a Retry button. While another alert is open, this one would be dropped, and the member would have no way to
 * continue. So it waits until the other alert is closed, and then retries without asking: the connection may be back.
 */
function offerRetry(showAlert: (retry: () => void) => Promise<boolean>): void {
  const retry = () => void restoreSession();
  let hasWaited = false;
  QVAlerts.whenFree(() => {
    if (hasWaited) retry();
    else void showAlert(retry);
  });
  hasWaited = true;
}

function showMaintenanceAlert(): void {
  const { dontWorry, loggedOutForMaintenance } = errors;
  QVAlerts.whenFree(
    () => void QVAlerts.showAlert(dontWorry, loggedOutForMaintenance, () => void logOut()),
  );
}

/**
 * Signs the stored member in again while the app already shows saved data. Without a connection, or while the service is down, the
 * session stays and the member can retry: a sign-out would delete their unsent texts and photos. Other errors end the session after
 * an alert.
 */
export async function restoreSession(): Promise<void> {
  if (!member().isLoggedIn) return;
  QVErrorTracker.leaveBreadcrumb(analyticsEvents.RECONNECTING_USER);
  actions().setInitialMessageCount(member().messages.length);

  try {
    if (!(await signInWithRetries())) return;
    actions().setUserAutoLoggedIn(true);
  } catch (error) {
    const kind = getFailureKind(error);
    if (kind === 'offline') {
      QVAnalytics.event(analyticsEvents.ERRORS.RECONNECTING_USER_NETWORK_ISSUE);
      offerRetry(QVAlerts.showConnectionAlert);
      return;
    }
    if (kind === 'serviceDown') offerRetry(showServiceDownAlert);
    else showMaintenanceAlert();
    reportFailedSignIn(toError(error));
    return;
  }

  const { email, oauthId = '' } = member();
  QVAnalytics.setUserId(oauthId);
  QVAnalytics.setStreamUserId(oauthId);
  QVAnalytics.setEmail(email);
  actions().setUserLoggedIn();
  void AccountHelper.onPressConnect(); // connects the chat
}
