import { askForSecondFactor } from '@/services/onboarding/askForSecondFactor';
import { finishSignIn } from '@/services/onboarding/finishSignIn';
import { startAfresh } from '@/services/onboarding/startAfresh';
import { QVAuth } from '@/services/session/QVAuth';

/** Asks for the second factor that the account has. Answers whether the member is signed in already. */
export async function signInByPassword(email: string, password: string): Promise<boolean> {
  startAfresh();
  return askForSecondFactor(await QVAuth.signInWithEmail(email, password), email);
}

/** A passkey needs no second factor. Without an address any account will do that has one on this device. */
export async function signInByPasskey(email: string): Promise<boolean> {
  startAfresh();
  await QVAuth.signInWithPasskey(email);
  finishSignIn();
  return true;
}
