import { Image } from 'expo-image';
import { useState } from 'react';
import { Pressable } from 'react-native';
import { FormValidation } from '@/components/forms/FormValidation';
import { BirthDatePicker } from '@/components/forms/pickers/BirthDatePicker';
import { asText } from '@/components/forms/pickers/birthDates';
import { QVConfig } from '@/config/QVConfig';
import { analyticsEvents } from '@/resources/analyticsEvents';
import { createStyles, useStyleVariables } from '@/resources/createStyles';
import { images } from '@/resources/images';
import { qvTestID } from '@/resources/qvTestID';
import { strings } from '@/resources/strings';
import { testIds } from '@/resources/testIds';
import { goTo } from '@/services/navigation/goTo';
import { useAppSelector } from '@/store';
import { QuestionPage } from '../base/QuestionPage';

export function SignUpBirthdateContainer() {
  const styles = useStyles();
  const { $grayIcon } = useStyleVariables();
  const stored = useAppSelector(({ user }) => user.birthDate);
  const [birthDate, setBirthDate] = useState(stored);
  const [wasKnown] = useState(Boolean(stored));
  const isValid = FormValidation.validateBirthDate(birthDate) === '';
  const { invalidBirthdate } = strings.errors;

  const help = (
    <Pressable
      role="button"
      aria-label="Why do we need your birthdate?"
      onPress={() => goTo('BirthdateHelpModal')}
      style={({ pressed }) => [styles.help, pressed && styles.pressed]}
    >
      <Image source={images.icons.help} tintColor={$grayIcon} style={styles.icon} />
    </Pressable>
  );
  return (
    <QuestionPage
      title={strings.signup.birthdateFormNavTitle}
      heading={strings.signup.birthdateFormHeaderTitle}
      headingTestId={testIds.PROFILE_BIRTHDATE_QUESTION}
      headingButton={help}
      intro={`You must be at least 18 years old to be a member of ${strings.appName}.`}
      answer={{ birthDate }}
      missing={birthDate ? '' : invalidBirthdate}
      error={birthDate && !isValid ? invalidBirthdate : ''}
      reports={{
        screenView: analyticsEvents.BIRTH_DATE_SCREEN,
        event: analyticsEvents.ONBOARDING.BIRTHDATE,
      }}
      isBackShown={wasKnown}
      hasSpinner={false}
    >
      <BirthDatePicker
        birthDate={birthDate}
        onDateChange={(date) => setBirthDate(asText(date))}
        {...qvTestID(testIds.SIGN_UP_BIRTHDATE_DATEPICKER)}
      />
      {QVConfig.get('devMode') && (
        // Automated tests can't turn a wheel.
        <Pressable
          onPress={() => setBirthDate('1980-06-30')}
          style={styles.automation}
          {...qvTestID(testIds.SIGN_UP_BIRTHDATE_AUTOMATION_BUTTON)}
        />
      )}
    </QuestionPage>
  );
}

const useStyles = createStyles({
  help: {
    width: 44,
    height: 44,
    marginTop: -4,
    marginRight: -8,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 22,
  },
  pressed: { backgroundColor: '$grayLightBackground' },
  icon: { width: 24, height: 24 },
  automation: { width: 10, height: 10 },
});
