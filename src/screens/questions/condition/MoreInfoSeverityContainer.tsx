/*
 * Asks for a severity on a slider and, in one variant of the onboarding, offers a caregiver option
 * below it. The severity lives in the shared answer, while the caregiver choice is local state
 * that reaches the profile steps when the page is answered. The two controls exclude each other
 * visually: choosing caregiver dims the slider, and moving the slider deselects caregiver.
 */
import { useState } from 'react';
import { View } from 'react-native';
import { RadioButtonFormOption } from '@/components/forms/choices/RadioButtonFormOption';
import { RangeSlider } from '@/components/forms/slider/RangeSlider';
import { markerSize } from '@/components/forms/slider/SliderCustomMarker';
import { QVText } from '@/components/QVText';
import { QVConfig } from '@/config/QVConfig';
import { screens } from '@/config/screens';
import { analyticsEvents } from '@/resources/analyticsEvents';
import { constants } from '@/resources/constants';
import { createStyles } from '@/resources/createStyles';
import { strings } from '@/resources/strings';
import { testIds } from '@/resources/testIds';
import { QuestionPage } from '../base/QuestionPage';
import { useAnswer } from '../base/useAnswer';
import { useQuestionStep } from '../base/useQuestion';

const { PROFILE_SEVERITY_MIN: min, PROFILE_SEVERITY_MAX: max } = constants;
const { DISEASE_TYPE_CAREGIVER_CODE, PROFILE_SEVERITY_DEFAULT, SCREEN_CAREGIVER } = constants;
const { severity: title, severityHeader } = strings.profile;
const screenName = analyticsEvents.MORE_INFO_SEVERITY;
/**
 * Both ends are included, hence the + 1. A range from 1 to 5 would have length 5 and give 1, 2, 3,
 * 4, 5.
 */
const scale = Array.from({ length: max - min + 1 }, (_, index) => min + index);

/** Severity of the illness, on a slider. The page is part of all questionnaires, including the sign-up. */
export function MoreInfoSeverityContainer() {
  const styles = useStyles();
  const [{ severity }, setAnswer] = useAnswer('severity');
  const { questionnaire } = useQuestionStep();
  // Not part of the submitted answer. It starts as false on each mount, so without a tap on the
  // option the caregiver step is disabled when the page is answered.
  const [isCaregiver, setIsCaregiver] = useState(false);
  // Without a stored severity the default is shown, and the same value is passed to the page as
  // the answer. What the member sees on the slider is therefore what gets submitted, even if they
  // never touch it.
  const currentSeverity = severity || PROFILE_SEVERITY_DEFAULT;
  return (
    <QuestionPage
      title={title}
      heading={severityHeader}
      headingTestId={testIds.PROFILE_SEVERITY_QUESTION}
      answer={{ severity: currentSeverity }}
      // Only caregivers get the caregiver step.
      onAnswered={() => QVConfig.updateProfileScreensStatus([SCREEN_CAREGIVER], isCaregiver)}
      analytics={{ screenView: screenName, breadcrumb: screenName }}
    >
      <View aria-hidden style={styles.scale}>
        {scale.map((value) => (
          <QVText key={value} maxFontSizeMultiplier={1.3} style={styles.number}>
            {value}
          </QVText>
        ))}
      </View>
      <RangeSlider
        min={min}
        max={max}
        values={[currentSeverity]}
        labels={[severityHeader]}
        isDimmed={isCaregiver}
        onChange={([value]) => {
          // The slider works with a list of values, and this page uses a list of one.
          setAnswer({ severity: value });
          // Choosing a severity takes back the caregiver choice. The reverse isn't symmetrical:
          // choosing caregiver leaves the severity in the answer.
          setIsCaregiver(false);
        }}
      />
      {questionnaire === 'onboarding' && screens.showCaregiverOptionWithSeverityOnboarding && (
        <RadioButtonFormOption
          value={DISEASE_TYPE_CAREGIVER_CODE}
          selected={isCaregiver}
          // Blank, so that the row is as high as one with a subtext.
          selectedSubtext=" "
          onPress={() => setIsCaregiver(true)}
          style={styles.caregiver}
          testId={testIds.DISEASE_TYPE_PREFIX + DISEASE_TYPE_CAREGIVER_CODE}
        >
          {strings.signup.caregiverOption}
        </RadioButtonFormOption>
      )}
    </QuestionPage>
  );
}

const useStyles = createStyles({
  scale: { flexDirection: 'row', justifyContent: 'space-between' },
  // As wide as the slider's thumb, so that each number is above its value.
  number: { width: markerSize, fontSize: 18, lineHeight: 24, textAlign: 'center' },
  caregiver: { marginTop: 40 },
});
