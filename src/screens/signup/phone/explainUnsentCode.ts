import { getErrorCode, explainFailure, getErrorTitle } from '@/lib/failures';
import { QVAlerts } from '@/platform/dialogs/QVAlerts';
import { analyticsEvents } from '@/resources/analyticsEvents';
import { appEvents } from '@/resources/appEvents';
import { constants } from '@/resources/constants';
import { strings } from '@/resources/strings';
import { QVAnalytics } from '@/services/analytics/QVAnalytics';
import { QVErrorTracker } from '@/services/analytics/QVErrorTracker';
import { QVDeepLinks } from '@/services/links/QVDeepLinks';
import { offerManualVerification } from './offerManualVerification';

const { ERROR_TYPES, ONBOARDING } = analyticsEvents;

/** Expected errors and their names in analytics. The error tracker gets them as "info", and all others as "error". */
const expectedErrors: Record<string, string> = {
  [constants.API_CODE_PHONE_NUMBER_IN_USE]: ERROR_TYPES.ACCOUNT_EXISTS,
  [constants.API_CODE_PHONE_BLACKLISTED]: ERROR_TYPES.BLACKLISTED_USER,
  [constants.API_CODE_PHONE_PASSCODE_NOT_SENT]: ERROR_TYPES.PASSCODE_NOT_SENT,
  [constants.API_CODE_PHONE_MISSING_INFO]: ERROR_TYPES.BLANK_PHONE,
};

type PageContext = {
  isSignInFlow: boolean;
  /** Whether a signed-in member verifies their number. Otherwise, the user is signing up or in. */
  isSignedIn: boolean;
  leave: () => void;
};

/** Shows why no code was sent, and offers a way to continue if there is one. */
export async function explainUnsentCode(
  failure: unknown,
  { isSignInFlow, isSignedIn, leave }: PageContext,
): Promise<void> {
  const code = getErrorCode(failure);
  const title = getErrorTitle(failure);
  const message = explainFailure(failure);
  const errorType = expectedErrors[code];
  QVErrorTracker.notify(failure, {}, errorType ? 'info' : 'error');
  if (!isSignInFlow) QVAnalytics.event(ONBOARDING.VERIFICATION_ERROR, { Type: errorType ?? code });

  if (code === constants.API_CODE_PHONE_NUMBER_IN_USE && !isSignedIn) {
    const { verificationError } = strings.errors;
    // Deep link that returns to the welcome screen and opens the sign-in.
    const signIn = () => void QVDeepLinks.handleDeepLink(appEvents.SIGN_IN_ANIMATED_POP);
    await QVAlerts.showAlert(
      title || verificationError,
      message,
      signIn,
      strings.signup.signInButton,
    );
  } else if (!errorType && message.includes('Canadian number')) {
    // The back end has no error code for this case, only the message.
    offerManualVerification(leave);
  } else {
    await QVAlerts.showAlert(title || strings.errors.general, message);
  }
}
