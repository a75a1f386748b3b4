/*
 * Collects an email and a password and signs in with them, or with a passkey. Both ways go through
 * `runSignIn`, which holds the busy state and hands failures to `showSignInFailure`. The functions
 * from `signIn` return whether the member is signed in: with true this page stays busy until it is
 * replaced, with false the page for the second factor has opened. A password sign-in first needs a
 * valid email, while a passkey works without one.
 */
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
import { OtherSignInOptions } from './OtherSignInOptions';
import { showSignInFailure } from './showSignInFailure';
import { signInByPasskey, signInByPassword } from './signIn';

/** `EMAIL_INPUT_REF` is the key of the validation rule, not a React ref. */
const getEmailError = (email: string): string =>
  FormValidation.errorOf(constants.EMAIL_INPUT_REF, email);

/** Sign-in page for password and passkey. */
export function SignInContainer() {
  const { params } = useRoute<ScreenProps<'SignInContainer'>['route']>();
  // Filled when another page sends the member here with their address, as the choice of the second
  // factor does after an expired sign-in.
  const initialEmail = typeof params?.email === 'string' ? params.email : '';
  // Kept as typed, spaces included, and trimmed only when signing in.
  const [email, setEmail] = useState(initialEmail);
  const [password, setPassword] = useState('');
  const [isPasswordVisible, setIsPasswordVisible] = useState(false);
  // Separate from `isComplete`, which follows each keystroke: this error is set on leaving a field
  // or submitting, so it doesn't appear while the user is still typing the address.
  const [emailError, setEmailError] = useState('');
  const [isBusy, setIsBusy] = useState(false);
  const passwordField = useRef<TextFieldHandle>(null);
  /** Whether the form can be submitted. Only the email is validated here: the back end checks the password. */
  const isComplete = getEmailError(email) === '';

  useEffect(() => {
    trackScreen(analyticsEvents.SIGN_IN_SCREEN);
  }, []);
  // Only show the banner while the form is untouched: answering it restarts the app, which empties the form.
  useConsentBanner(email === initialEmail && password === '');

  /** After a successful sign-in, the spinner stays until the member's own screens replace this page. */
  const runSignIn = async (signIn: () => Promise<boolean>) => {
    // Password and passkey share this check, so one doesn't start while the other is running.
    if (isBusy) return;
    setIsBusy(true);
    try {
      // Returns before the busy state is reset, which keeps the spinner. With false, the last line
      // is reached, so the form can be used again when the user comes back from the second factor.
      if (await signIn()) return;
    } catch (failure) {
      // Also called if the user closes the passkey dialog. That shows nothing, but the form still
      // has to become usable again below.
      showSignInFailure(failure);
    }
    setIsBusy(false);
  };

  const onPressNext = () => {
    // Validated again here, because the password field's keyboard calls this even while
    // `isComplete` is false.
    const error = getEmailError(email);
    setEmailError(error);
    if (!error) void runSignIn(() => signInByPassword(email.trim(), password));
  };

  const onChangeEmail = (text: string) => {
    setEmail(text);
    // Typing only removes an error, as soon as the address is valid. A new one waits for `onBlur`
    // or a submit.
    if (!getEmailError(text)) setEmailError('');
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
          onBlur={() => setEmailError(getEmailError(email))}
          onSubmitEditing={() => {
            // `submitBehavior` keeps this field focused on submit, so the keyboard stays open
            // while the focus moves to the password.
            setEmailError(getEmailError(email));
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
          isPassword={password.length} // an empty field needs no button to reveal it
          passwordVisible={isPasswordVisible}
          onPasswordPress={() => setIsPasswordVisible(!isPasswordVisible)}
          returnKeyType="done"
          onChangeText={setPassword}
          onBlur={() => setEmailError(getEmailError(email))}
          onSubmitEditing={onPressNext}
          {...qvTestID(testIds.SIGN_IN_PASSWORD_FIELD)}
        />
        <FormButton
          text={strings.labels.next}
          isComplete={isComplete}
          onPress={onPressNext}
          {...qvTestID(testIds.SIGN_IN_NEXT_BUTTON)}
        />
        <OtherSignInOptions
          onPressPasskey={() => void runSignIn(() => signInByPasskey(email.trim()))}
          onPressForgotPassword={() => goTo('ForgotPasswordContainer', { email })}
        />
        <LegalFooter />
      </FormPage>
      <QVSpinner visible={isBusy} />
    </>
  );
}
