/*
 * Renders the illness part of the profile editor as read-only rows that open their questions. The
 * texts come from the edited profile, either directly or through the helpers of `answerTexts`
 * where an answer needs formatting. A row can be missing for several reasons: the configuration
 * turns its question off, the member hasn't answered it, or `isMale` excludes it. The parent
 * validates the disease type and holds the refs of two rows.
 */
import type { Ref } from 'react';
import { View, type ViewInstance } from 'react-native';
import { isAnswered } from '@/lib/profileAnswers';
import { qvTestID } from '@/resources/qvTestID';
import { strings } from '@/resources/strings';
import { testIds } from '@/resources/testIds';
import { useEditedProfile } from '@/services/questions/profileEdits';
import { AnswerRow } from './AnswerRow';
import { diagnosisText, pathologyText, therapyText } from './answerTexts';

type Props = {
  /**
   * Hides the second pathology question. The parent fixes the value when the editor opens, so this
   * row doesn't come or go during editing.
   */
  isMale: boolean;
  /**
   * An empty string means that there is no error.
   */
  diseaseTypeError: string;
  diseaseTypeRow: Ref<ViewInstance>;
  /**
   * Stays unset while the row isn't rendered, which is the case without a diagnosis date, so code
   * that scrolls to it has to expect null.
   */
  diagnosisRow: Ref<ViewInstance>;
};

const texts = strings.profile;

/**
 * Answers about the illness in the profile editor. The rows for the date of the diagnosis and for who knows about the illness are only
 * shown if the member has answered these questions before.
 */
export function ConditionForm({ isMale, diseaseTypeError, diseaseTypeRow, diagnosisRow }: Props) {
  const profile = useEditedProfile((edited) => edited);
  return (
    <View {...qvTestID(testIds.PROFILE_CONDITION_QUESTION)}>
      <AnswerRow
        question="diseaseType"
        ref={diseaseTypeRow}
        label={texts.conditionType}
        value={profile.diseaseType}
        error={diseaseTypeError}
        indicateRequired
      />
      <AnswerRow question="pathology" label={texts.pathology} value={pathologyText(profile)} />
      {isAnswered('diagnosedDate', profile) && (
        <AnswerRow
          question="diagnosedDate"
          ref={diagnosisRow}
          label={texts.whenDiagnosed}
          value={diagnosisText(profile)}
          indicateRequired
        />
      )}
      <AnswerRow question="treatment" label={texts.treatment} value={profile.treatment} />
      <AnswerRow
        question="altTherapy"
        label={texts.altTherapyEditProfileLabel}
        value={therapyText(profile)}
      />
      {!isMale && (
        <AnswerRow
          question="pathology2"
          label={texts.pathology2MenopauseEditProfileLabel}
          value={profile.pathology2MenopauseStatus}
        />
      )}
      {profile.whoKnowsCode !== '' && (
        <AnswerRow question="whoKnows" label={texts.whoKnowsAbout} value={profile.whoKnows} />
      )}
    </View>
  );
}
