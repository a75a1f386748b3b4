import { QVErrorTracker } from '@/services/analytics/QVErrorTracker';
import { goTo } from '@/services/navigation/goTo';
import { finishSignIn } from '@/services/onboarding/finishSignIn';
import { actions } from '@/services/session/appStore';
import { QVAuth } from '@/services/session/QVAuth';
import { currentSession } from '@/store/session';

/** Nothing comes of a sign-in that a log-out has overtaken. */
async function unlessOver<Reply>(signIn: Promise<Reply>): Promise<Reply | undefined> {
  const session = currentSession();
  const reply = await signIn;
  return session === currentSession() ? reply : undefined;
}

/** Asks for the second factor that the account has. Answers whether the member is signed in already. */
export async function signInByPassword(email: string, password: string): Promise<boolean> {
  const reply = await unlessOver(QVAuth.signInWithEmail(email, password));
  if (!reply) return false;
  const { proxyLogin, userAccount } = reply;
  if (proxyLogin) {
    finishSignIn();
    return true;
  }

  const { phoneNumber, countryDialingCode, emailAddress = email } = userAccount;
  if (phoneNumber && countryDialingCode) {
    // The next screen doesn't wait for it, and can have another code sent.
    actions()
      .requestPhoneVerificationCode(countryDialingCode, phoneNumber, emailAddress)
      .catch((failure: unknown) => QVErrorTracker.notify(failure));
    goTo('PhoneVerificationCodeVerifyContainer', {
      isSignInFlow: true,
      phoneNumber,
      countryDialingCode,
      email: emailAddress,
    });
  } else {
    goTo('PasskeySmsOptionContainer', { isSignInFlow: true });
  }
  return false;
}

/** A passkey needs no second factor. Without an address any account will do that has one on this device. */
export async function signInByPasskey(email: string): Promise<boolean> {
  const reply = await unlessOver(QVAuth.signInWithPasskey(email));
  if (!reply) return false;
  finishSignIn();
  return true;
}
