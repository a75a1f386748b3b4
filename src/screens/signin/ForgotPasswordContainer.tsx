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
import { isUncertain } from '@/lib/failures';
import { useIsHere } from '@/platform/useIsHere';
import { analyticsEvents } from '@/resources/analyticsEvents';
import { constants } from '@/resources/constants';
import { createStyles } from '@/resources/createStyles';
import { strings } from '@/resources/strings';
import { QVAnalytics } from '@/services/analytics/QVAnalytics';
import { trackScreen } from '@/services/analytics/trackScreen';
import type { ScreenProps } from '@/services/navigation/screenProps';
import { showFailure } from '@/services/onboarding/showFailure';
import { useActions } from '@/store';

const { FORGOT_PASSWORD, FORGOT_PASSWORD_SCREEN, FORGOT_PASSWORD_SUCCESS_SCREEN } = analyticsEvents;

const errorOf = (email: string): string => FormValidation.errorOf(constants.EMAIL_INPUT_REF, email);

/** Has a link sent with which a new password can be set. */
export function ForgotPasswordContainer() {
  const styles = useStyles();
  const isHere = useIsHere();
  const { resetPassword } = useActions();
  const { params } = useRoute<ScreenProps<'ForgotPasswordContainer'>['route']>();
  const given = typeof params?.email === 'string' ? params.email.trim() : '';
  const [email, setEmail] = useState(given);
  const [error, setError] = useState('');
  const [wasValid, setWasValid] = useState(errorOf(given) === '');
  const [isBusy, setIsBusy] = useState(false);
  const [isSent, setIsSent] = useState(false);

  useEffect(() => {
    trackScreen(FORGOT_PASSWORD_SCREEN);
    QVAnalytics.event(FORGOT_PASSWORD.VIEWED);
  }, []);

  const onChangeText = (text: string) => {
    const next = text.trim();
    const nextError = errorOf(next);
    setEmail(next);
    // Nobody is told off before the address could be finished.
    if (wasValid || !nextError) setError(nextError);
    if (!nextError) setWasValid(true);
  };

  const send = async () => {
    if (isBusy) return;
    setIsBusy(true);
    try {
      await resetPassword(email);
      if (isHere()) trackScreen(FORGOT_PASSWORD_SUCCESS_SCREEN);
      setIsSent(true);
    } catch (failure) {
      // A refusal would tell who has an account, so it looks like a success.
      if (!isUncertain(failure)) setIsSent(true);
      else if (isHere()) showFailure(strings.errors.general, failure);
    }
    setIsBusy(false);
  };

  const submit = () => {
    setError(errorOf(email));
    if (!errorOf(email)) void send();
  };

  useFormHeader({
    title: strings.forgotPassword.navBarTitle,
    buttonText: isSent ? undefined : strings.labels.send,
    isButtonDisabled: errorOf(email) !== '',
    onPressButton: () => void send(),
  });

  const { letsRecover, sendEmailWithLink, sentEmailTo, followInstructions } =
    strings.forgotPassword;
  if (isSent) {
    return (
      <FormPage heading={letsRecover}>
        <QVText aria-live="polite" style={styles.text}>
          {sentEmailTo} <QVText style={styles.address}>{email}</QVText>.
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
            isComplete={error === '' && (wasValid || given !== '')}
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
  address: { fontFamily: '$fontTitle' },
});
