/*
 * Turns a failed sign-in into an alert: the error code or the kind of failure selects the title,
 * and a missing passkey adds a button for help.
 */
import { getErrorCode, getFailureKind } from '@/lib/failures';
import { isPasskeyProcessCancelled } from '@/platform/passkeys';
import { analyticsEvents } from '@/resources/analyticsEvents';
import { strings } from '@/resources/strings';
import { openFAQ } from '@/services/links/openFAQ';
import { showFailure } from '@/services/onboarding/showFailure';
import { MissingPasskeyError } from './signIn';

const ACCOUNT_DELETED = 1100;

const helpButton = {
  text: strings.labels.helpAndSupport,
  onPress: () => openFAQ(analyticsEvents.SIGN_IN_SCREEN, 'WebBrowser'),
};

/** Shows why the sign-in failed, unless the user has closed the passkey dialog. */
export function showSignInFailure(failure: unknown): void {
  const { dontWorry, login, loginUserDeleted } = strings.errors;
  // Closing the dialog was the user's own choice, so it isn't presented as an error.
  if (isPasskeyProcessCancelled(failure)) return;
  const isServiceDown = getFailureKind(failure) === 'serviceDown';
  // The error code takes precedence: a failure with code 1100 gets `loginUserDeleted` even if its
  // kind is `serviceDown`.
  const title =
    getErrorCode(failure) === ACCOUNT_DELETED
      ? loginUserDeleted
      : isServiceDown
        ? dontWorry
        : login;
  showFailure(title, failure, {
    choice: failure instanceof MissingPasskeyError ? helpButton : undefined,
  });
}
