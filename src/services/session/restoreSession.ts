import { kindOf } from '@/lib/failures';
import { QVAlerts } from '@/platform/dialogs/QVAlerts';
import { pause } from '@/platform/pause';
import { isNetworkFailure } from '@/platform/request';
import { analyticsEvents } from '@/resources/analyticsEvents';
import { strings } from '@/resources/strings';
import { QVAnalytics } from '@/services/analytics/QVAnalytics';
import { QVErrorTracker } from '@/services/analytics/QVErrorTracker';
import { currentSession } from '@/store/session';
import { AccountHelper } from './AccountHelper';
import { actions, member } from './appStore';
import { logOut } from './logOut';

const SIGN_IN_FAILED = 'ERROR: Attempting to sign in the stored user failed';

/** A back end that has just been restarted fails for a moment. Between the tries it has this long, in milliseconds. */
const WAITS = [1000, 4000];

/** The back end may answer with a plain record that lists what is wrong. */
function toError(failure: unknown): Error {
  if (failure instanceof Error) return failure;
  const { message = '', data } = failure as { message?: string; data?: { errors?: string[] } };
  return new Error([message, data?.errors?.join(',')].filter(Boolean).join(': '));
}

/** Answers are kept as codes: without the lists that came with the sign-in they would have no texts. */
async function loadMissingLists(): Promise<void> {
  if (member().auth.diseaseTypeOptions.length > 0) return;
  await actions()
    .fetchBaseData()
    .catch((failure: unknown) => QVErrorTracker.notify(failure));
}

/** Reads the member's profile with the stored token. False when the back end has ended the session instead. */
async function signInAgain(): Promise<boolean> {
  await loadMissingLists();
  const profile = await actions().fetchMyProfile();
  return Boolean(profile) && member().isLoggedIn;
}

/** One bad answer must not cost the member their session. */
async function signInPatiently(): Promise<boolean> {
  const session = currentSession();
  for (const wait of WAITS) {
    try {
      return await signInAgain();
    } catch (failure) {
      if (kindOf(failure) !== 'serviceDown') throw failure;
      await pause(wait);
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

/**
 * The next step hangs on the button, so these alerts wait their turn if another one is open. Until then the connection may
 * have come back: it is tried before anything is said.
 */
function askToTryAgain(): void {
  const again = () => void restoreSession();
  let hasWaited = false;
  QVAlerts.whenFree(() => {
    if (hasWaited) again();
    else void QVAlerts.showConnectionAlert(again);
  });
  hasWaited = true;
}
function sayGoodbye(): void {
  const { dontWorry, loggedOutForMaintenance } = strings.errors;
  QVAlerts.whenFree(
    () => void QVAlerts.showAlert(dontWorry, loggedOutForMaintenance, () => void logOut()),
  );
}

/**
 * Signs the stored member in again while the app already shows what it knows. Without a connection the session stays
 * and the member can try again; any other failure that lasts ends it, with a word of explanation.
 */
export async function restoreSession(): Promise<void> {
  if (!member().isLoggedIn) return;
  QVErrorTracker.leaveBreadcrumb(analyticsEvents.RECONNECTING_USER);
  actions().setInitialMessageCount(member().messages.length);

  try {
    if (!(await signInPatiently())) return;
    actions().setUserAutoLoggedIn(true);
  } catch (reason) {
    const failure = toError(reason);
    if (isNetworkFailure(failure)) {
      QVAnalytics.event(analyticsEvents.ERRORS.RECONNECTING_USER_NETWORK_ISSUE);
      askToTryAgain();
    } else {
      sayGoodbye();
      reportFailedSignIn(failure);
    }
    return;
  }

  const { email, oauthId = '' } = member();
  QVAnalytics.setUserId(oauthId);
  QVAnalytics.setStreamUserId(oauthId);
  QVAnalytics.setEmail(email);
  actions().setUserLoggedIn();
  void AccountHelper.onPressConnect();
}
