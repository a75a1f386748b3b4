import { createStack, route } from './createStack';
import { questionsOf } from './questionPages';
import { account, community } from './screens';

/** Signing in and signing up. The order of the sign-up steps is that of the question lists. */
export const OnboardingStack = createStack([
  route('WelcomeScreenContainer', account.WelcomeScreenContainer, { headerShown: false }),
  route('SignInContainer', account.SignInContainer),
  route('ForgotPasswordContainer', account.ForgotPasswordContainer),
  ...questionsOf('onboarding'),
  route('SignUpCaregiverContainer', account.SignUpCaregiverContainer),
  route('SignUpCaregiverSuccessContainer', account.SignUpCaregiverContainer),
  route('WebBrowser', community.WebBrowser),
]);

export const PhoneVerificationModalStack = createStack([
  route('PhoneVerificationCodeInputModal', account.PhoneVerificationCodeInputContainer),
  route('PhoneVerificationCodeVerifyModal', account.PhoneVerificationCodeVerifyContainer),
]);
