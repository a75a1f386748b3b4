import { useNavigation, useRoute } from '@react-navigation/native';
import { useEffect, useRef, useState } from 'react';
import { FormButton } from '@/components/forms/FormButton';
import { FormPage } from '@/components/forms/FormPage';
import { FormValidation, type FormFieldErrors } from '@/components/forms/FormValidation';
import { fieldKinds } from '@/components/forms/textField/fieldKinds';
import { QVTextField, type TextFieldHandle } from '@/components/forms/textField/QVTextField';
import { useFormHeader } from '@/components/header/useFormHeader';
import { LegalFooter } from '@/components/legal/LegalFooter';
import { NewsletterCheckbox } from '@/components/legal/NewsletterCheckbox';
import { useConsentBanner } from '@/components/legal/useConsentBanner';
import { QVSpinner } from '@/components/overlays/QVSpinner';
import { QVText } from '@/components/QVText';
import { getFailureKind } from '@/lib/failures';
import { normalizeEmail } from '@/lib/texts';
import { analyticsEvents } from '@/resources/analyticsEvents';
import { constants } from '@/resources/constants';
import { createStyles } from '@/resources/createStyles';
import { qvTestID } from '@/resources/qvTestID';
import { strings } from '@/resources/strings';
import { testIds } from '@/resources/testIds';
import { QVAnalytics } from '@/services/analytics/QVAnalytics';
import { QVFirebaseAnalytics } from '@/services/analytics/QVFirebaseAnalytics';
import { goTo } from '@/services/navigation/goTo';
import type { ScreenProps } from '@/services/navigation/screenProps';
import { signInIfAccountExists, finishSignUp } from '@/services/onboarding/finishSignUp';
import { hasAccount } from '@/services/onboarding/hasAccount';
import { goToNext, getQuestionStep } from '@/services/questions/questionnaire';
import { showFailure } from '@/services/onboarding/showFailure';
import { resetOnboarding } from '@/services/onboarding/resetOnboarding';
import { member } from '@/services/session/appStore';
import { useActions, useAppSelector } from '@/store';

/** Keys of the validation rules, not React refs. */
const { EMAIL_INPUT_REF, PASSWORD_INPUT_REF } = constants;
const { ACCOUNT_CREATION } = analyticsEvents.ONBOARDING;
const { NEXT_BUTTON } = analyticsEvents.MP_ACTIONS.FROM;

/**
 * Shows why the form couldn't be submitted. If the back end rejected it, the email usually has an account already, so the alert also
 * offers to sign in.
 */
function showSignUpError(failure: unknown, email: string): void {
  const { emailSignupValidation } = strings.errors;
  const signInButton = {
    text: strings.labels.signIn,
    onPress: () => goTo('SignInContainer', { email }),
  };
  const isRejected = getFailureKind(failure) === 'refused';
  showFailure(emailSignupValidation, failure, { choice: isRejected ? signInButton : undefined });
}

type Form = { email: string; password: string };

/**
 * After an error, signs in to the account that an earlier submission of the same email and password may have created although its
 * response was lost. Returns true if the member is signed in, false if another step follows or they cancelled (show no error), and
 * undefined if there is no such account or the sign-in failed (show the original error).
 */
async function signInToOwnAccount(
  failure: unknown,
  { email, password }: Form,
): Promise<boolean | undefined> {
  const wasSubmittedBefore = email.trim() === member().email && password === member().password;
  if (getFailureKind(failure) !== 'refused' || !wasSubmittedBefore) return undefined;
  return signInIfAccountExists().catch(() => undefined);
}

/** Sign-up step for email and password. */
export function SignUpContainer() {
  const styles = useStyles();
  const navigation = useNavigation();
  const { setOauthProvider, setUserProfile, toggleNewsletterOptIn, validateEmailAndPassword } =
    useActions();
  const { params } = useRoute<ScreenProps<'SignUpContainer'>['route']>();
  const { onboardingIndex = 1, from } = params ?? {}; // a URL may lack the index
  const { isFinal, isBackHidden } = getQuestionStep({ onboardingIndex });
  const storedEmail = useAppSelector(({ user }) => user.email);
  const newsletterOptIn = useAppSelector(({ user }) => user.enableSubscriptionLetter);

  const [form, setForm] = useState({ email: storedEmail, password: '' });
  const [errors, setErrors] = useState<FormFieldErrors>({});
  const [isPasswordVisible, setIsPasswordVisible] = useState(false);
  const [isBusy, setIsBusy] = useState(false);
  const passwordField = useRef<TextFieldHandle>(null);
  /**
   * Email that was submitted before this page opened. If a different one is submitted now, it may be somebody else who signs up, so the
   * earlier answers are discarded.
   */
  const previousEmail = useRef(storedEmail);

  const validate = ({ email, password }: typeof form): FormFieldErrors =>
    FormValidation.validateFormData({ [EMAIL_INPUT_REF]: email, [PASSWORD_INPUT_REF]: password });
  const isComplete = Object.values(validate(form)).every((error) => !error);
  // Errors appear when a field loses the focus, and disappear when the whole form is valid.
  if (isComplete && Object.keys(errors).length > 0) setErrors({});

  useEffect(() => {
    QVFirebaseAnalytics.trackScreenView(analyticsEvents.SIGN_UP_SCREEN);
    QVAnalytics.event(ACCOUNT_CREATION, { from });
  }, [from]);
  // Only show the banner while the form is empty: answering it restarts the app, which empties the form.
  useConsentBanner(form.email === '' && form.password === '');

  // Password managers change both fields before the page renders again, so `form` may be outdated here.
  const changeField = (field: Partial<typeof form>) =>
    setForm((latest) => ({ ...latest, ...field }));
  const validateField = (key: string) =>
    setErrors(isComplete ? {} : { ...errors, [key]: validate(form)[key] ?? '' });

  const submit = async () => {
    if (isBusy) return;
    setIsBusy(true);
    const email = form.email.trim();
    const hasAccountWithOtherEmail =
      hasAccount() && normalizeEmail(member().email) !== normalizeEmail(email);
    const isOtherUser =
      hasAccountWithOtherEmail || (previousEmail.current !== '' && previousEmail.current !== email);
    previousEmail.current = ''; // from now on, another email is a correction
    try {
      if (isOtherUser) {
        resetOnboarding();
        await setUserProfile({ enableSubscriptionLetter: newsletterOptIn });
      }
      await setOauthProvider(constants.OAUTH_PROVIDER_QUORVANE);
      await validateEmailAndPassword(email, form.password);
    } catch (failure) {
      const isSignedIn = await signInToOwnAccount(failure, form);
      if (isSignedIn) return;
      setIsBusy(false);
      if (isSignedIn === undefined) showSignUpError(failure, email);
      return;
    }
    if (isFinal && (await finishSignUp())) return;
    setIsBusy(false);
    // Don't navigate if the user has left the page.
    if (navigation.isFocused()) goToNext({ onboardingIndex }, NEXT_BUTTON);
  };

  const onPressButton = () => {
    setErrors(validate(form));
    if (isComplete) void submit();
  };

  useFormHeader({
    title: strings.signup.signUpNavTitle,
    buttonText: isFinal ? strings.labels.finish : strings.labels.next,
    isButtonDisabled: !isComplete,
    onPressButton: () => void submit(),
    isBackHidden,
  });

  return (
    <>
      <FormPage heading={strings.signup.signUpHeaderTitle}>
        <QVTextField
          {...fieldKinds.email}
          label={strings.signup.email}
          value={form.email}
          error={errors[EMAIL_INPUT_REF]}
          returnKeyType="next"
          submitBehavior="submit"
          onChangeText={(email) => changeField({ email })}
          onBlur={() => validateField(EMAIL_INPUT_REF)}
          onSubmitEditing={() => passwordField.current?.focus()}
          {...qvTestID(testIds.SIGN_UP_EMAIL_FIELD)}
        />
        <QVText style={styles.rule}>{strings.signup.passwordRequirements}</QVText>
        <QVTextField
          ref={passwordField}
          {...fieldKinds.newPassword}
          label={strings.signup.password}
          labelHeight={52}
          value={form.password}
          error={errors[PASSWORD_INPUT_REF]}
          secureTextEntry={!isPasswordVisible}
          isPassword={form.password.length} // an empty field needs no button to reveal it
          passwordVisible={isPasswordVisible}
          onPasswordPress={() => setIsPasswordVisible(!isPasswordVisible)}
          returnKeyType="done"
          onChangeText={(password) => changeField({ password })}
          onBlur={() => validateField(PASSWORD_INPUT_REF)}
          onSubmitEditing={() => validateField(PASSWORD_INPUT_REF)}
          {...qvTestID(testIds.SIGN_UP_PASSWORD_FIELD)}
        />
        <FormButton
          text={strings.signup.createAccount}
          isComplete={isComplete}
          style={styles.button}
          onPress={onPressButton}
          {...qvTestID(testIds.SIGN_UP_NEXT_BUTTON)}
        />
        <NewsletterCheckbox
          newsletterChecked={newsletterOptIn}
          toggleNewsletterOptIn={() => void toggleNewsletterOptIn()}
        />
        <LegalFooter />
      </FormPage>
      <QVSpinner visible={isBusy} />
    </>
  );
}

const useStyles = createStyles({
  button: { marginTop: 12 },
  rule: { marginTop: 12, fontSize: 14, lineHeight: 20, color: '$feedHeaderSecondaryText' },
});
