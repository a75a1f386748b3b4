import { createStack, route } from './createStack';
import { screens } from './screenTable';

/** Signing in and signing up. The order of the sign-up steps is that of the question lists. */
export const OnboardingStack = createStack([
  route('WelcomeScreenContainer', screens.WelcomeScreenContainer, { headerShown: false }),
  route('SignInContainer', screens.SignInContainer),
  route('ForgotPasswordContainer', screens.ForgotPasswordContainer),
  route('PhoneVerificationCodeInputContainer', screens.PhoneVerificationCodeInputContainer),
  route('PhoneVerificationCodeVerifyContainer', screens.PhoneVerificationCodeVerifyContainer),
  route('SignUpDiseaseTypeContainer', screens.SignUpDiseaseTypeContainer),
  route('SignUpDiagnosedDateContainer', screens.SignUpDiagnosedDateContainer),
  route('SignUpMedicationsContainer', screens.SignUpMedicationsContainer),
  route('SignUpLocationContainer', screens.SignUpLocationContainer),
  route('SignUpGenderContainer', screens.SignUpGenderContainer),
  route('SignUpBirthdateContainer', screens.SignUpBirthdateContainer),
  route('SignUpProfilePictureContainer', screens.SignUpProfilePictureContainer),
  route('SignUpProfilePictureCompleteContainer', screens.SignUpProfilePictureCompleteContainer),
  route('SignUpNameContainer', screens.SignUpNameContainer),
  route('SignUpUsernameContainer', screens.SignUpUsernameContainer),
  route('SignUpFormIcebreakerContainer', screens.SignUpFormIcebreakerContainer),
  route('SignUpContainer', screens.SignUpContainer),
  route('SignUpPathologyContainer', screens.SignUpPathologyContainer),
  route('SignUpPathology2Container', screens.SignUpPathology2Container),
  route('SignUpTreatmentContainer', screens.SignUpTreatmentContainer),
  route('SignUpSeverity', screens.MoreInfoSeverityContainer),
  route('SignUpTopicsContainer', screens.SignUpTopicsContainer),
  route('SignUpPersonalityTypeContainer', screens.SignUpPersonalityTypeContainer),
  route('SignUpCaregiverContainer', screens.SignUpCaregiverContainer),
  route('SignUpCaregiverSuccessContainer', screens.SignUpCaregiverContainer),
  route('WebBrowser', screens.WebBrowser),
  route('PasskeySmsOptionContainer', screens.PasskeySmsOptionContainer),
]);

export const PhoneVerificationModalStack = createStack([
  route('PhoneVerificationCodeInputModal', screens.PhoneVerificationCodeInputContainer),
  route('PhoneVerificationCodeVerifyModal', screens.PhoneVerificationCodeVerifyContainer),
]);
