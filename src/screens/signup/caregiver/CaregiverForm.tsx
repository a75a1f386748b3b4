/*
 * Collects a caregiver's email, sends it with addCaregiverEmail and then opens the success page.
 * The header button and the page button both go through onPressNext, which shows a validation
 * error or starts send. While a request runs, isBusy shows the spinner and blocks further presses.
 * A failure leads to an alert from which send can be started again.
 */
import { useState } from 'react';
import { FormButton } from '@/components/forms/FormButton';
import { FormPage } from '@/components/forms/FormPage';
import { FormValidation } from '@/components/forms/FormValidation';
import { fieldKinds } from '@/components/forms/textField/fieldKinds';
import { QVTextField } from '@/components/forms/textField/QVTextField';
import { useFormHeader } from '@/components/header/useFormHeader';
import { QVSpinner } from '@/components/overlays/QVSpinner';
import { QVText } from '@/components/QVText';
import { explainFailure } from '@/lib/failures';
import { QVAlerts } from '@/platform/dialogs/QVAlerts';
import { useIsMounted } from '@/platform/useIsMounted';
import { analyticsEvents } from '@/resources/analyticsEvents';
import { qvTestID } from '@/resources/qvTestID';
import { strings } from '@/resources/strings';
import { testIds } from '@/resources/testIds';
import { goTo } from '@/services/navigation/goTo';
import { getQuestionStep } from '@/services/questions/questionnaire';
import { useActions } from '@/store';
import { Handshake, useCaregiverStyles } from './Handshake';

const { CTA_BUTTON, NEXT_BUTTON } = analyticsEvents.MP_ACTIONS.FROM;

/** Asks caregivers for their email, because the community isn't open to them yet. */
export function CaregiverForm({ onboardingIndex }: { onboardingIndex?: number }) {
  const styles = useCaregiverStyles();
  const isMounted = useIsMounted();
  const { addCaregiverEmail } = useActions();
  const [email, setEmail] = useState('');
  const [error, setError] = useState('');
  const [isBusy, setIsBusy] = useState(false);
  // Recomputed on each render, so the buttons follow the text at once, whereas the error message
  // waits for a blur or a press.
  const isComplete = FormValidation.validateEmail(email);
  const validate = () => setError(isComplete ? '' : strings.errors.enterYourEmail);

  // `from` names the pressed button and is handed on to the success page. A retry passes the same
  // value again.
  const send = async (from: string) => {
    setIsBusy(true);
    try {
      await addCaregiverEmail(email);
    } catch (failure) {
      // Shows no alert over another page if the form is gone by the time the request fails.
      if (!isMounted()) return;
      // Goes to the alert as a callback instead of running right away, so the spinner can stay
      // until the alert is answered. When no alert could be shown nobody would call it, hence the
      // direct call below.
      const hideSpinner = () => setIsBusy(false);
      const isAlertShown = QVAlerts.showAlertWithRetry(
        strings.errors.wereBummedToo,
        explainFailure(failure),
        () => void send(from),
        hideSpinner,
      );
      if (!isAlertShown) hideSpinner(); // another alert is open
      return;
    }
    // Hides the spinner before navigating, since this form may stay mounted below the success page
    // and would otherwise still be busy on return.
    setIsBusy(false);
    // Don't navigate if the user has left the page.
    if (!isMounted()) return;
    goTo('SignUpCaregiverSuccessContainer', { successScreen: true, from });
  };
  const onPressNext = (from: string) => {
    validate();
    // Tests isComplete rather than the error, because the state set by validate is only visible in
    // the next render.
    if (isComplete && !isBusy) void send(from);
  };

  useFormHeader({
    title: strings.signup.caregiverFormNavTitle,
    buttonText: strings.nav.next,
    isButtonDisabled: !isComplete,
    onPressButton: () => onPressNext(NEXT_BUTTON),
    isBackHidden: getQuestionStep({ onboardingIndex }).isBackHidden,
  });

  return (
    <>
      <FormPage
        heading={<Handshake title={strings.signup.stayTuned} />}
        buttons={
          <FormButton
            text={strings.labels.imIn}
            isComplete={isComplete}
            onPress={() => onPressNext(CTA_BUTTON)}
            {...qvTestID(testIds.CTA_NEXT_BUTTON)}
          />
        }
        {...qvTestID(testIds.PROFILE_CAREGIVER_QUESTION)}
      >
        <QVText style={styles.text}>{strings.signup.caregiverNotAvailable}</QVText>
        <QVTextField
          {...fieldKinds.email}
          label={strings.signup.email}
          maxLength={50}
          value={email}
          error={error}
          returnKeyType="done"
          onChangeText={(text) => {
            setEmail(text);
            // Drops the old message on the first edit, so that it doesn't accuse a half-corrected
            // email; validation runs again on blur.
            setError('');
          }}
          onBlur={validate}
        />
      </FormPage>
      <QVSpinner visible={isBusy} />
    </>
  );
}
