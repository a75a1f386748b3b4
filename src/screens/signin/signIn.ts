import { isPasskeyError } from '@/platform/passkeys';
import { strings } from '@/resources/strings';
import { askForSecondFactor } from '@/services/onboarding/askForSecondFactor';
import { finishSignIn } from '@/services/onboarding/finishSignIn';
import { resetOnboarding } from '@/services/onboarding/resetOnboarding';
import { QVAuth } from '@/services/session/QVAuth';

/** The password was right, but the account also requires a passkey that this device doesn't have or can't use. */
export class MissingPasskeyError extends Error {}

/** Returns whether the member is signed in. If not, the page for their second factor opens. */
export async function signInByPassword(email: string, password: string): Promise<boolean> {
  resetOnboarding();
  const response = await QVAuth.signInWithEmail(email, password);
  try {
    return await askForSecondFactor(response, email);
  } catch (failure) {
    if (!isPasskeyError(failure)) throw failure;
    const { passkeyLockRequired, passkeyOnOtherDevice, passkeyNoLock } = strings.errors;
    const needsScreenLock = failure instanceof Error && failure.message === passkeyNoLock;
    throw new MissingPasskeyError(needsScreenLock ? passkeyLockRequired : passkeyOnOtherDevice, {
      cause: failure,
    });
  }
}

/** Signs in with a passkey, which needs no second factor. Without an email, the user selects one of this device's passkeys. */
export async function signInByPasskey(email: string): Promise<boolean> {
  resetOnboarding();
  await QVAuth.signInWithPasskey(email);
  finishSignIn();
  return true;
}
