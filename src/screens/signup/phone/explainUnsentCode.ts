import { codeOf, explain, titleOf } from '@/lib/failures';
import { QVAlerts } from '@/platform/dialogs/QVAlerts';
import { analyticsEvents } from '@/resources/analyticsEvents';
import { appEvents } from '@/resources/appEvents';
import { constants } from '@/resources/constants';
import { strings } from '@/resources/strings';
import { QVAnalytics } from '@/services/analytics/QVAnalytics';
import { QVErrorTracker } from '@/services/analytics/QVErrorTracker';
import { QVDeepLinks } from '@/services/links/QVDeepLinks';
import { askForVerification } from './askForVerification';

const { ERROR_TYPES, ONBOARDING } = analyticsEvents;

/** What the back end says of a number; anything else is a fault. */
const refusals: Record<string, string> = {
  [constants.API_CODE_PHONE_NUMBER_IN_USE]: ERROR_TYPES.ACCOUNT_EXISTS,
  [constants.API_CODE_PHONE_BLACKLISTED]: ERROR_TYPES.BLACKLISTED_USER,
  [constants.API_CODE_PHONE_PASSCODE_NOT_SENT]: ERROR_TYPES.PASSCODE_NOT_SENT,
  [constants.API_CODE_PHONE_MISSING_INFO]: ERROR_TYPES.BLANK_PHONE,
};

type Page = {
  isSignInFlow: boolean;
  /** The one who asks is signed in already. */
  forUnverifiedUser: boolean;
  leave: () => void;
};

/** Says why no code was sent, and what can be done. Resolves when the member has read it. */
export async function explainUnsentCode(
  failure: unknown,
  { isSignInFlow, forUnverifiedUser, leave }: Page,
): Promise<void> {
  const code = codeOf(failure);
  const title = titleOf(failure);
  const message = explain(failure);
  const refusal = refusals[code];
  QVErrorTracker.notify(failure, {}, refusal ? 'info' : 'error');
  if (!isSignInFlow) QVAnalytics.event(ONBOARDING.VERIFICATION_ERROR, { Type: refusal ?? code });

  if (code === constants.API_CODE_PHONE_NUMBER_IN_USE && !forUnverifiedUser) {
    const { verificationError } = strings.errors;
    const signIn = () => void QVDeepLinks.handleDeepLink(appEvents.SIGN_IN_ANIMATED_POP);
    await QVAlerts.showAlert(
      title || verificationError,
      message,
      signIn,
      strings.signup.signInButton,
    );
  } else if (!refusal && message.includes('Canadian number')) {
    askForVerification(leave);
  } else {
    await QVAlerts.showAlert(title || strings.errors.general, message);
  }
}
