import { useEffect } from 'react';
import { QVText } from '@/components/QVText';
import { switchQuestionsByStage } from '@/config/questionSwitches';
import { QVConfig } from '@/config/QVConfig';
import { analyticsEvents } from '@/resources/analyticsEvents';
import { constants } from '@/resources/constants';
import { createStyles } from '@/resources/createStyles';
import { strings } from '@/resources/strings';
import { testIds } from '@/resources/testIds';
import { QVAnalytics } from '@/services/analytics/QVAnalytics';
import { useAppSelector, type ProfileOption } from '@/store';
import { QuestionPage } from '../base/QuestionPage';
import { SingleChoice } from '../base/SingleChoice';
import { useAnswer } from '../base/useAnswer';
import { useQuestionStep } from '../base/useQuestion';
import { isCaregiver, getMemberCountText, splitDiseaseTypes } from './diseaseTypeOptions';
import { QVTweaks } from './QVTweaks';

/** Enables the later steps that apply to this stage or to caregivers, and disables the others. */
function updateSteps(code: string): void {
  switchQuestionsByStage(code);
  QVConfig.updateProfileScreensStatus([constants.SCREEN_CAREGIVER], isCaregiver(code));
}

/** Question about the stage of the illness, for the sign-up, the complete-profile questionnaire and the profile editor. */
export function SignUpDiseaseTypeContainer() {
  const styles = useStyles();
  const { questionnaire } = useQuestionStep();
  const [answer, setAnswer] = useAnswer('diseaseType', 'diseaseTypeCode');
  const code = answer.diseaseTypeCode;
  const savedProfile = useAppSelector(({ user }) => user);
  // The back end stores the stage in two pairs of fields, but only returns one. If the other were always set, confirming the same
  // stage would count as a change.
  const { msTypeCode, msType } =
    code === savedProfile.diseaseTypeCode
      ? savedProfile
      : { msTypeCode: code, msType: answer.diseaseType };
  const { options, disclaimer } = splitDiseaseTypes(
    useAppSelector(({ user }) => user.auth.diseaseTypeOptions) ?? [],
  );

  useEffect(() => void QVTweaks.hideOnboardingAboutMeTweak(), []);

  const choose = (option: ProfileOption) => {
    setAnswer({ diseaseType: option.text, diseaseTypeCode: option.code });
    QVAnalytics.event(analyticsEvents.ONBOARDING.DISEASE_TYPE_SELECTED, { Action: option.text });
  };

  return (
    <QuestionPage
      title={strings.signup.diseaseTypeNavTitle}
      heading={strings.signup.diseaseHeaderTitle}
      headingTestId={testIds.PROFILE_DISEASE_TYPE_QUESTION}
      answer={{ ...answer, msTypeCode, msType }}
      validationError={code ? '' : strings.errors.selectDisease}
      onAnswered={() => updateSteps(code)}
      analytics={{
        screenView: analyticsEvents.DISEASE_CONDITION_SCREEN,
        event: analyticsEvents.ONBOARDING.DISEASE_TYPE,
        eventHasSource: false,
      }}
      finishText={strings.nav.done}
    >
      <SingleChoice
        label={strings.signup.diseaseHeaderTitle}
        // Members can't become caregivers in the profile editor.
        options={
          questionnaire === 'edit' ? options.filter((option) => !isCaregiver(option.code)) : options
        }
        selectedCode={code}
        onSelect={choose}
        getSubtext={getMemberCountText}
      />
      {disclaimer ? <QVText style={styles.disclaimer}>{disclaimer}</QVText> : null}
    </QuestionPage>
  );
}

const useStyles = createStyles({
  disclaimer: { marginTop: 16, fontSize: 16, lineHeight: 22, color: '$grayText' },
});
