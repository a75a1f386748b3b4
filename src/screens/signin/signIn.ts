import { isWithoutPasskey } from '@/platform/passkeys';
import { strings } from '@/resources/strings';
import { askForSecondFactor } from '@/services/onboarding/askForSecondFactor';
import { finishSignIn } from '@/services/onboarding/finishSignIn';
import { startAfresh } from '@/services/onboarding/startAfresh';
import { QVAuth } from '@/services/session/QVAuth';

/** The password was right, and this device doesn't give the passkey that the account asks for as well. */
export class PasskeyElsewhere extends Error {}

/** Asks for the second factor that the account has. Answers whether the member is signed in already. */
export async function signInByPassword(email: string, password: string): Promise<boolean> {
  startAfresh();
  const reply = await QVAuth.signInWithEmail(email, password);
  try {
    return await askForSecondFactor(reply, email);
  } catch (failure) {
    if (!isWithoutPasskey(failure)) throw failure;
    const { passkeyLockRequired, passkeyElsewhere, passkeyNoLock } = strings.errors;
    const needsLock = failure instanceof Error && failure.message === passkeyNoLock;
    throw new PasskeyElsewhere(needsLock ? passkeyLockRequired : passkeyElsewhere, {
      cause: failure,
    });
  }
}

/** A passkey needs no second factor. Without an address any account will do that has one on this device. */
export async function signInByPasskey(email: string): Promise<boolean> {
  startAfresh();
  await QVAuth.signInWithPasskey(email);
  finishSignIn();
  return true;
}
