import { QVErrorTracker } from '@/services/analytics/QVErrorTracker';
import { goTo } from '@/services/navigation/goTo';
import { actions } from '@/services/session/appStore';
import { QVAuth } from '@/services/session/QVAuth';
import type { LoginResponse } from '@/store/auth/completeLogin';
import { finishSignIn } from './finishSignIn';

/**
 * Continues a sign-in after the password, with the second factor if the account has one. Returns whether the member is already
 * signed in. If not, another screen has opened.
 */
export async function askForSecondFactor(
  { proxyLogin, userAccount }: LoginResponse,
  email: string,
): Promise<boolean> {
  if (proxyLogin) {
    // no second factor is required
    finishSignIn();
    return true;
  }
  const { phoneNumber, countryDialingCode, emailAddress = email } = userAccount;
  if (phoneNumber && countryDialingCode) {
    // Don't await: the next screen opens immediately, and can request another code if this fails.
    actions()
      .requestPhoneVerificationCode(countryDialingCode, phoneNumber, emailAddress)
      .catch((failure: unknown) => QVErrorTracker.notify(failure));
    goTo('PhoneVerificationCodeVerifyContainer', {
      isSignInFlow: true,
      phoneNumber,
      countryDialingCode,
      email: emailAddress,
    });
    return false;
  }
  if (await QVAuth.hasPasskey(emailAddress)) {
    await QVAuth.signInWithPasskey(emailAddress);
    finishSignIn();
    return true;
  }
  goTo('PasskeySmsOptionContainer', { isSignInFlow: true });
  return false;
}
