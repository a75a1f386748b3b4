import { createStack, route } from './createStack';
import { getQuestionRoutes } from './questionPages';
import { account, community } from './screens';

/** Sign-in and sign-up. The order of the sign-up steps is defined by the question lists, not by the order here. */
export const OnboardingStack = createStack([
  route('WelcomeScreenContainer', account.WelcomeScreenContainer, { headerShown: false }),
  route('SignInContainer', account.SignInContainer),
  route('ForgotPasswordContainer', account.ForgotPasswordContainer),
  ...getQuestionRoutes('onboarding'),
  route('SignUpCaregiverContainer', account.SignUpCaregiverContainer),
  route('SignUpCaregiverSuccessContainer', account.SignUpCaregiverContainer),
  route('WebBrowser', community.WebBrowser),
]);

export const PhoneVerificationModalStack = createStack([
  route('PhoneVerificationCodeInputModal', account.PhoneVerificationCodeInputContainer),
  route('PhoneVerificationCodeVerifyModal', account.PhoneVerificationCodeVerifyContainer),
]);
