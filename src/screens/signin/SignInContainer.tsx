import { useRoute } from '@react-navigation/native';
import { useEffect, useRef, useState } from 'react';
import { FormPage } from '@/components/forms/FormPage';
import { FormValidation } from '@/components/forms/FormValidation';
import { FormButton } from '@/components/forms/FormButton';
import { fieldKinds } from '@/components/forms/textField/fieldKinds';
import { QVTextField, type TextFieldHandle } from '@/components/forms/textField/QVTextField';
import { useFormHeader } from '@/components/header/useFormHeader';
import { LegalFooter } from '@/components/legal/LegalFooter';
import { useConsentBanner } from '@/components/legal/useConsentBanner';
import { QVSpinner } from '@/components/overlays/QVSpinner';
import { analyticsEvents } from '@/resources/analyticsEvents';
import { constants } from '@/resources/constants';
import { qvTestID } from '@/resources/qvTestID';
import { strings } from '@/resources/strings';
import { testIds } from '@/resources/testIds';
import { trackScreen } from '@/services/analytics/trackScreen';
import { goTo } from '@/services/navigation/goTo';
import type { ScreenProps } from '@/services/navigation/screenProps';
import { OtherWaysIn } from './OtherWaysIn';
import { showSignInFailure } from './showSignInFailure';
import { signInByPasskey, signInByPassword } from './signIn';

const emailErrorOf = (email: string): string =>
  FormValidation.errorOf(constants.EMAIL_INPUT_REF, email);

/** For members who come back: with a password, or with a passkey. */
export function SignInContainer() {
  const { params } = useRoute<ScreenProps<'SignInContainer'>['route']>();
  const given = typeof params?.email === 'string' ? params.email : '';
  const [email, setEmail] = useState(given);
  const [password, setPassword] = useState('');
  const [isPasswordVisible, setIsPasswordVisible] = useState(false);
  const [emailError, setEmailError] = useState('');
  const [isBusy, setIsBusy] = useState(false);
  const passwordField = useRef<TextFieldHandle>(null);
  const isComplete = emailErrorOf(email) === '';

  useEffect(() => {
    trackScreen(analyticsEvents.SIGN_IN_SCREEN);
  }, []);
  useConsentBanner(email === given && password === '');

  /** The page stays covered until the member's own screens take its place, or something went wrong. */
  const run = async (signIn: () => Promise<boolean>) => {
    if (isBusy) return;
    setIsBusy(true);
    try {
      if (await signIn()) return;
    } catch (failure) {
      showSignInFailure(failure);
    }
    setIsBusy(false);
  };

  const onPressNext = () => {
    const error = emailErrorOf(email);
    setEmailError(error);
    if (!error) void run(() => signInByPassword(email.trim(), password));
  };

  const onChangeEmail = (text: string) => {
    setEmail(text);
    if (!emailErrorOf(text)) setEmailError('');
  };

  useFormHeader({
    title: strings.labels.signIn,
    buttonText: strings.nav.next,
    isButtonDisabled: !isComplete,
    onPressButton: onPressNext,
  });

  return (
    <>
      <FormPage>
        <QVTextField
          {...fieldKinds.signInEmail}
          label={strings.signup.email}
          value={email}
          error={emailError}
          returnKeyType="next"
          submitBehavior="submit"
          onChangeText={onChangeEmail}
          onBlur={() => setEmailError(emailErrorOf(email))}
          onSubmitEditing={() => {
            setEmailError(emailErrorOf(email));
            passwordField.current?.focus();
          }}
          {...qvTestID(testIds.SIGN_IN_EMAIL_FIELD)}
        />
        <QVTextField
          ref={passwordField}
          {...fieldKinds.password}
          label={strings.signin.password}
          value={password}
          secureTextEntry={!isPasswordVisible}
          isPassword={password.length}
          passwordVisible={isPasswordVisible}
          onPasswordPress={() => setIsPasswordVisible(!isPasswordVisible)}
          returnKeyType="done"
          onChangeText={setPassword}
          onBlur={() => setEmailError(emailErrorOf(email))}
          onSubmitEditing={onPressNext}
          {...qvTestID(testIds.SIGN_IN_PASSWORD_FIELD)}
        />
        <FormButton
          text={strings.labels.next}
          isComplete={isComplete}
          onPress={onPressNext}
          {...qvTestID(testIds.SIGN_IN_NEXT_BUTTON)}
        />
        <OtherWaysIn
          onPressPasskey={() => void run(() => signInByPasskey(email.trim()))}
          onPressForgotPassword={() => goTo('ForgotPasswordContainer', { email })}
        />
        <LegalFooter />
      </FormPage>
      <QVSpinner visible={isBusy} />
    </>
  );
}
