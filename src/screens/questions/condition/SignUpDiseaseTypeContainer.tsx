import { useEffect, useState } from 'react';
import { QVText } from '@/components/QVText';
import { switchQuestionsByStage } from '@/config/questionSwitches';
import { QVConfig } from '@/config/QVConfig';
import { convertUserToQuorvaneData } from '@/lib/userRequest';
import { analyticsEvents } from '@/resources/analyticsEvents';
import { constants } from '@/resources/constants';
import { createStyles } from '@/resources/createStyles';
import { strings } from '@/resources/strings';
import { testIds } from '@/resources/testIds';
import { QVAnalytics } from '@/services/analytics/QVAnalytics';
import { actions, member } from '@/services/session/appStore';
import { useAppSelector, type ProfileOption } from '@/store';
import { QuestionPage } from '../base/QuestionPage';
import { SingleChoice } from '../base/SingleChoice';
import { useQuestionStep } from '../base/useQuestion';
import { isCaregiver, membersWith, splitDiseaseTypes } from './diseaseTypeOptions';
import { QVTweaks } from './QVTweaks';

function switchQuestions(code: string): void {
  switchQuestionsByStage(code);
  QVConfig.updateProfileScreensStatus([constants.SCREEN_CAREGIVER], isCaregiver(code));
}

const sendRecord = async () =>
  actions().updateUserProfile(await convertUserToQuorvaneData(member()));

/** The stage of the illness. */
export function SignUpDiseaseTypeContainer() {
  const styles = useStyles();
  const { mode } = useQuestionStep();
  const { diseaseType, diseaseTypeCode, auth } = useAppSelector(({ user }) => user);
  const [{ code, text }, setChosen] = useState({ code: diseaseTypeCode, text: diseaseType });
  const { options, disclaimer } = splitDiseaseTypes(auth.diseaseTypeOptions ?? []);

  useEffect(() => void QVTweaks.hideOnboardingAboutMeTweak(), []);

  const choose = (option: ProfileOption) => {
    setChosen(option);
    QVAnalytics.event(analyticsEvents.ONBOARDING.DISEASE_TYPE_SELECTED, { Action: option.text });
  };

  return (
    <QuestionPage
      title={strings.signup.diseaseTypeNavTitle}
      heading={strings.signup.diseaseHeaderTitle}
      headingTestId={testIds.PROFILE_DISEASE_TYPE_QUESTION}
      answer={{ diseaseTypeCode: code, diseaseType: text, msTypeCode: code, msType: text }}
      missing={code ? '' : strings.errors.selectDisease}
      onAnswered={() => switchQuestions(code)}
      send={sendRecord}
      reports={{
        screenView: analyticsEvents.DISEASE_CONDITION_SCREEN,
        event: analyticsEvents.ONBOARDING.DISEASE_TYPE,
        eventHasSource: false,
      }}
      endText={strings.nav.done}
      hasSpinner={false}
    >
      <SingleChoice
        label={strings.signup.diseaseHeaderTitle}
        // Nobody turns into a caregiver by editing the profile.
        options={mode === 'edit' ? options.filter((option) => !isCaregiver(option.code)) : options}
        selectedCode={code}
        onSelect={choose}
        subtextOf={membersWith}
      />
      {disclaimer ? <QVText style={styles.disclaimer}>{disclaimer}</QVText> : null}
    </QuestionPage>
  );
}

const useStyles = createStyles({
  disclaimer: { marginTop: 16, fontSize: 16, lineHeight: 22, color: '$grayText' },
});
