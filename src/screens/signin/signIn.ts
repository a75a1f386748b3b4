import { QVErrorTracker } from '@/services/analytics/QVErrorTracker';
import { goTo } from '@/services/navigation/goTo';
import { finishSignIn } from '@/services/onboarding/finishSignIn';
import { actions } from '@/services/session/appStore';
import { QVAuth } from '@/services/session/QVAuth';

/** Asks for the second factor that the account has. Answers whether the member is signed in already. */
export async function signInByPassword(email: string, password: string): Promise<boolean> {
  const { proxyLogin, userAccount } = await QVAuth.signInWithEmail(email, password);
  if (proxyLogin) return finishSignIn();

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
  await QVAuth.signInWithPasskey(email);
  return finishSignIn();
}
