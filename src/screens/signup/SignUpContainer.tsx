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
import { kindOf } from '@/lib/failures';
import { normalEmail } from '@/lib/texts';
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
import { enterOwnAccount, finishSignUp } from '@/services/onboarding/finishSignUp';
import { hasAccount } from '@/services/onboarding/hasAccount';
import { goToNext, questionStep } from '@/services/questions/questionRun';
import { showFailure } from '@/services/onboarding/showFailure';
import { startAfresh } from '@/services/onboarding/startAfresh';
import { member } from '@/services/session/appStore';
import { useActions, useAppSelector } from '@/store';

const { EMAIL_INPUT_REF, PASSWORD_INPUT_REF } = constants;
const { ACCOUNT_CREATION } = analyticsEvents.ONBOARDING;
const { NEXT_BUTTON } = analyticsEvents.MP_ACTIONS.FROM;

/** What the form itself can't see is mostly an account that is there already. */
function explainRefusal(failure: unknown, email: string): void {
  const { emailSignupValidation } = strings.errors;
  const signIn = { text: strings.labels.signIn, onPress: () => goTo('SignInContainer', { email }) };
  const isRefused = kindOf(failure) === 'refused';
  showFailure(emailSignupValidation, failure, { choice: isRefused ? signIn : undefined });
}

type Form = { email: string; password: string };

/** The account that is there already may be the one that this sign-up has made, unheard. */
async function enterOwn(failure: unknown, { email, password }: Form): Promise<boolean | undefined> {
  const isSame = email.trim() === member().email && password === member().password;
  if (kindOf(failure) !== 'refused' || !isSame) return undefined;
  return enterOwnAccount().catch(() => undefined);
}

/** The account that a sign-up is for. */
export function SignUpContainer() {
  const styles = useStyles();
  const navigation = useNavigation();
  const { setOauthProvider, setUserProfile, toggleNewsletterOptIn, validateEmailAndPassword } =
    useActions();
  const { params } = useRoute<ScreenProps<'SignUpContainer'>['route']>();
  const { onboardingIndex = 1, from } = params ?? {}; // an address may come without its place
  const { isFinal, isBackHidden } = questionStep({ onboardingIndex });
  const known = useAppSelector(({ user }) => user.email);
  const newsletterOptIn = useAppSelector(({ user }) => user.enableSubscriptionLetter);

  const [form, setForm] = useState({ email: known, password: '' });
  const [errors, setErrors] = useState<FormFieldErrors>({});
  const [isPasswordVisible, setIsPasswordVisible] = useState(false);
  const [isBusy, setIsBusy] = useState(false);
  const passwordField = useRef<TextFieldHandle>(null);
  /** Whose answers were there when the page opened: somebody went back to the welcome screen. */
  const former = useRef(known);

  const check = ({ email, password }: typeof form): FormFieldErrors =>
    FormValidation.validateFormData({ [EMAIL_INPUT_REF]: email, [PASSWORD_INPUT_REF]: password });
  const isRight = (values: typeof form) => Object.values(check(values)).every((error) => !error);
  const isComplete = isRight(form);

  useEffect(() => {
    QVFirebaseAnalytics.trackScreenView(analyticsEvents.SIGN_UP_SCREEN);
    QVAnalytics.event(ACCOUNT_CREATION, { from });
  }, [from]);
  useConsentBanner(form.email === '' && form.password === '');

  /** What is wrong shows once a field is left, and stays until everything is right. */
  const change = (field: Partial<typeof form>) => {
    const next = { ...form, ...field };
    setForm(next);
    if (isRight(next)) setErrors({});
  };
  const checkField = (key: string) =>
    setErrors(isComplete ? {} : { ...errors, [key]: check(form)[key] ?? '' });

  const start = async () => {
    if (isBusy) return;
    setIsBusy(true);
    const email = form.email.trim();
    const isOthersAccount = hasAccount() && normalEmail(member().email) !== normalEmail(email);
    const isSomebodyElse = isOthersAccount || (former.current !== '' && former.current !== email);
    former.current = ''; // from now on another address is a correction
    try {
      if (isSomebodyElse) {
        startAfresh();
        await setUserProfile({ enableSubscriptionLetter: newsletterOptIn });
      }
      await setOauthProvider(constants.OAUTH_PROVIDER_QUORVANE);
      await validateEmailAndPassword(email, form.password);
    } catch (failure) {
      const isIn = await enterOwn(failure, form);
      if (isIn) return;
      setIsBusy(false);
      if (isIn === undefined) explainRefusal(failure, email);
      return;
    }
    if (isFinal && (await finishSignUp())) return;
    setIsBusy(false);
    // Whoever has gone back meanwhile isn't led on.
    if (navigation.isFocused()) goToNext({ onboardingIndex }, NEXT_BUTTON);
  };

  const onPressButton = () => {
    setErrors(check(form));
    if (isComplete) void start();
  };

  useFormHeader({
    title: strings.signup.signUpNavTitle,
    buttonText: isFinal ? strings.labels.finish : strings.labels.next,
    isButtonDisabled: !isComplete,
    onPressButton: () => void start(),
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
          onChangeText={(email) => change({ email })}
          onBlur={() => checkField(EMAIL_INPUT_REF)}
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
          isPassword={form.password.length}
          passwordVisible={isPasswordVisible}
          onPasswordPress={() => setIsPasswordVisible(!isPasswordVisible)}
          returnKeyType="done"
          onChangeText={(password) => change({ password })}
          onBlur={() => checkField(PASSWORD_INPUT_REF)}
          onSubmitEditing={() => checkField(PASSWORD_INPUT_REF)}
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
