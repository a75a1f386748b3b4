/*
 * Lets the user request a reset email and then replaces the form with a confirmation. Typed text
 * goes through `onChangeText`, which stores the trimmed address and decides whether an error may
 * show yet. The form's button and the keyboard call `submit`, which validates before it calls
 * `send`; the header button calls `send` directly. Once `isSent` is true, the same component
 * renders the confirmation and the header gets no button text.
 */
import { useRoute } from '@react-navigation/native';
import { useEffect, useState } from 'react';
import { FormButton } from '@/components/forms/FormButton';
import { FormPage } from '@/components/forms/FormPage';
import { FormValidation } from '@/components/forms/FormValidation';
import { fieldKinds } from '@/components/forms/textField/fieldKinds';
import { QVTextField } from '@/components/forms/textField/QVTextField';
import { useFormHeader } from '@/components/header/useFormHeader';
import { QVSpinner } from '@/components/overlays/QVSpinner';
import { QVText } from '@/components/QVText';
import { mayHaveSucceeded } from '@/lib/failures';
import { announce } from '@/platform/announce';
import { useIsMounted } from '@/platform/useIsMounted';
import { analyticsEvents } from '@/resources/analyticsEvents';
import { constants } from '@/resources/constants';
import { createStyles } from '@/resources/createStyles';
import { isIPhone } from '@/resources/device';
import { strings } from '@/resources/strings';
import { QVAnalytics } from '@/services/analytics/QVAnalytics';
import { trackScreen } from '@/services/analytics/trackScreen';
import type { ScreenProps } from '@/services/navigation/screenProps';
import { showFailure } from '@/services/onboarding/showFailure';
import { useActions } from '@/store';

const { FORGOT_PASSWORD, FORGOT_PASSWORD_SCREEN, FORGOT_PASSWORD_SUCCESS_SCREEN } = analyticsEvents;

/** `EMAIL_INPUT_REF` is the key of the validation rule, not a React ref. */
const getEmailError = (email: string): string =>
  FormValidation.errorOf(constants.EMAIL_INPUT_REF, email);

/** Sends an email with a link to set a new password. */
export function ForgotPasswordContainer() {
  const styles = useStyles();
  const isMounted = useIsMounted();
  const { resetPassword } = useActions();
  const { params } = useRoute<ScreenProps<'ForgotPasswordContainer'>['route']>();
  // The sign-in page passes its email as typed, so spaces are removed here. Anything but a string
  // counts as empty.
  const initialEmail = typeof params?.email === 'string' ? params.email.trim() : '';
  const [email, setEmail] = useState(initialEmail);
  const [error, setError] = useState('');
  // Turns true once the address has been valid and stays true. From then on, mistakes show during
  // typing; with a valid prefilled address they do so from the start.
  const [wasValid, setWasValid] = useState(getEmailError(initialEmail) === '');
  const [isBusy, setIsBusy] = useState(false);
  const [isSent, setIsSent] = useState(false);

  useEffect(() => {
    trackScreen(FORGOT_PASSWORD_SCREEN);
    QVAnalytics.event(FORGOT_PASSWORD.VIEWED);
  }, []);

  const onChangeText = (text: string) => {
    const newEmail = text.trim();
    const newError = getEmailError(newEmail);
    setEmail(newEmail);
    // Don't show errors while the user types the email for the first time.
    if (wasValid || !newError) setError(newError);
    if (!newError) setWasValid(true);
  };

  const send = async () => {
    // Ignores a press while a request is running, which would otherwise send another email.
    if (isBusy) return;
    setIsBusy(true);
    try {
      await resetPassword(email);
      // The user may have left the page during the request. Then the success screen isn't tracked,
      // and the catch shows no alert over another page.
      if (isMounted()) trackScreen(FORGOT_PASSWORD_SUCCESS_SCREEN);
      setIsSent(true);
    } catch (failure) {
      // `mayHaveSucceeded` is false if the service refused the email address. Then show success anyway: an error would reveal who has an
      // account. Only show errors of the connection or the service.
      if (!mayHaveSucceeded(failure)) setIsSent(true);
      else if (isMounted()) showFailure(strings.errors.general, failure);
    }
    // Reached after success and failure alike, since the catch doesn't rethrow.
    setIsBusy(false);
  };

  const submit = () => {
    // Shows the error even if the address has never been valid, a case in which `onChangeText`
    // holds it back.
    setError(getEmailError(email));
    if (!getEmailError(email)) void send();
  };

  useFormHeader({
    title: strings.forgotPassword.navBarTitle,
    buttonText: isSent ? undefined : strings.labels.send,
    isButtonDisabled: getEmailError(email) !== '',
    // Can skip the check in `submit`, because the button is disabled while the address is invalid.
    onPressButton: () => void send(),
  });

  const { letsRecover, sendEmailWithLink, sentEmailTo, followInstructions } =
    strings.forgotPassword;
  const sentText = `${sentEmailTo} ${email}.`;
  useEffect(() => {
    if (isSent && isIPhone) announce(sentText); // iOS has no live regions
  }, [isSent, sentText]);

  // Has to stay below the hooks: returning before one of them would change their number between
  // renders, which React doesn't allow.
  if (isSent) {
    return (
      <FormPage heading={letsRecover}>
        <QVText accessibilityLiveRegion="polite" style={styles.text}>
          {sentEmailTo} <QVText style={styles.email}>{email}</QVText>.
        </QVText>
        <QVText style={styles.text}>{followInstructions}</QVText>
      </FormPage>
    );
  }
  return (
    <>
      <FormPage
        heading={letsRecover}
        intro={sendEmailWithLink}
        buttons={
          <FormButton
            text="Send reset link"
            isComplete={error === '' && (wasValid || initialEmail !== '')}
            onPress={submit}
          />
        }
      >
        <QVTextField
          {...fieldKinds.email}
          label={strings.signup.email}
          fontSize={20}
          value={email}
          error={error}
          returnKeyType="done"
          onChangeText={onChangeText}
          onSubmitEditing={submit}
        />
      </FormPage>
      <QVSpinner visible={isBusy} />
    </>
  );
}

const useStyles = createStyles({
  text: { marginBottom: 12, lineHeight: 22 },
  email: { fontFamily: '$fontTitle' },
});
