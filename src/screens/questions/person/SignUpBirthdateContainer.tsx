/*
 * Asks for the birth date during sign-up and treats the page as unanswered until the date passes
 * validation. The date lives as text in the answer from `useAnswer`: the picker's date is
 * formatted, stored, and handed back to the picker. Validation runs again on every render, and its
 * result drives both the page's state and the picker's error.
 */
import { useState } from 'react';
import { Pressable, StyleSheet } from 'react-native';
import { FormValidation } from '@/components/forms/FormValidation';
import { BirthDatePicker } from '@/components/forms/pickers/BirthDatePicker';
import { formatBirthDate } from '@/components/forms/pickers/birthDates';
import { QVConfig } from '@/config/QVConfig';
import { analyticsEvents } from '@/resources/analyticsEvents';
import { qvTestID } from '@/resources/qvTestID';
import { strings } from '@/resources/strings';
import { testIds } from '@/resources/testIds';
import { goTo } from '@/services/navigation/goTo';
import { QuestionPage } from '../base/QuestionPage';
import { useAnswer } from '../base/useAnswer';
import { BirthdateHelpButton } from '@/components/forms/profile/BirthdateHelpButton';

export function SignUpBirthdateContainer() {
  const [{ birthDate }, setAnswer] = useAnswer('birthDate');
  const setBirthDate = (date: string) => setAnswer({ birthDate: date });
  // State without a setter keeps the value from the first render. Computed each time, it would
  // turn true as soon as a date is picked, and the back button would appear in the middle of the
  // question.
  const [hadBirthDate] = useState(Boolean(birthDate));
  const isValid = FormValidation.validateBirthDate(birthDate) === '';
  // An empty date shows no error until the member tries to continue; a date that was entered but
  // is invalid shows it at once.
  const [hasTriedToContinue, setHasTriedToContinue] = useState(false);

  return (
    <QuestionPage
      title={strings.signup.birthdateFormNavTitle}
      heading={strings.signup.birthdateFormHeaderTitle}
      headingTestId={testIds.PROFILE_BIRTHDATE_QUESTION}
      headingButton={<BirthdateHelpButton onPress={() => goTo('BirthdateHelpModal')} />}
      intro={`You must be at least 18 years old to be a member of ${strings.appName}.`}
      answer={{ birthDate }}
      validationError={!isValid}
      isPartlyAnswered={Boolean(birthDate) && !isValid}
      onIncompleteSubmit={() => setHasTriedToContinue(true)}
      analytics={{
        screenView: analyticsEvents.BIRTH_DATE_SCREEN,
        event: analyticsEvents.ONBOARDING.BIRTHDATE,
      }}
      // Members who have already answered can always go back.
      isBackShown={hadBirthDate}
    >
      <BirthDatePicker
        birthDate={birthDate}
        onDateChange={(date) => setBirthDate(formatBirthDate(date))}
        error={!isValid && (birthDate || hasTriedToContinue) ? strings.errors.invalidBirthdate : ''}
        {...qvTestID(testIds.SIGN_UP_BIRTHDATE_DATEPICKER)}
      />
      {QVConfig.get('devMode') && (
        // Automated tests can't use the date picker.
        <Pressable
          onPress={() => setBirthDate('1980-06-30')}
          style={styles.automation}
          {...qvTestID(testIds.SIGN_UP_BIRTHDATE_AUTOMATION_BUTTON)}
        />
      )}
    </QuestionPage>
  );
}

const styles = StyleSheet.create({ automation: { width: 10, height: 10 } });
