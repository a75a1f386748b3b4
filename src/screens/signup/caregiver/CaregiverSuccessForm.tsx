/*
 * Thanks the caregiver and confirms that the email was received. It offers no way on: the header
 * gets neither a back button nor a next button, and the page has no form controls.
 */
import { FormPage } from '@/components/forms/FormPage';
import { useFormHeader } from '@/components/header/useFormHeader';
import { QVText } from '@/components/QVText';
import { strings } from '@/resources/strings';
import { Handshake, useCaregiverStyles } from './Handshake';

/** Last page of a caregiver's sign-up. */
export function CaregiverSuccessForm() {
  const styles = useCaregiverStyles();
  useFormHeader({ title: strings.signup.caregiverFormNavTitle, isBackHidden: true });
  return (
    <FormPage heading={<Handshake title={strings.signup.thankYou} />}>
      <QVText style={styles.text}>{strings.signup.emailReceived}</QVText>
    </FormPage>
  );
}
