import type { Ref } from 'react';
import { View } from 'react-native';
import { profileConfig } from '@/config/profileConfig';
import { isGiven } from '@/lib/profileAnswers';
import { qvTestID } from '@/resources/qvTestID';
import { strings } from '@/resources/strings';
import { testIds } from '@/resources/testIds';
import { useEditedProfile } from '@/services/questions/profileEdits';
import { AnswerRow } from './AnswerRow';
import { diagnosisText, pathologyText, therapyText } from './answerTexts';

type Props = {
  diseaseTypeError: string;
  diseaseTypeRow: Ref<View>;
  diagnosisRow: Ref<View>;
};

const texts = strings.profile;
const { fields } = profileConfig;

/** What the member tells of the illness. */
export function ConditionForm({ diseaseTypeError, diseaseTypeRow, diagnosisRow }: Props) {
  const profile = useEditedProfile((edited) => edited);
  return (
    <View {...qvTestID(testIds.PROFILE_CONDITION_QUESTION)}>
      {fields.diseaseType && (
        <AnswerRow
          ref={diseaseTypeRow}
          label={texts.conditionType}
          value={profile.diseaseType}
          error={diseaseTypeError}
          indicateRequired
          opens="DiseaseTypeModal"
        />
      )}
      {fields.pathology && (
        <AnswerRow label={texts.pathology} value={pathologyText(profile)} opens="PathologyModal" />
      )}
      {fields.diagnosedDate && isGiven('diagnosedDate', profile) && (
        <AnswerRow
          ref={diagnosisRow}
          label={texts.whenDiagnosed}
          value={diagnosisText(profile)}
          indicateRequired
          opens="DiagnosedDateModal"
        />
      )}
      {fields.treatment && (
        <AnswerRow label={texts.treatment} value={profile.treatment} opens="TreatmentModal" />
      )}
      {fields.altTherapy && (
        <AnswerRow
          label={texts.altTherapyEditProfileLabel}
          value={therapyText(profile)}
          opens="AltTherapyModal"
        />
      )}
      {fields.pathology2 && (
        <AnswerRow
          label={texts.pathology2MenopauseEditProfileLabel}
          value={profile.pathology2MenopauseStatus}
          opens="Pathology2Modal"
        />
      )}
      {fields.whoKnows && profile.whoKnowsCode !== '' && (
        <AnswerRow label={texts.whoKnowsAbout} value={profile.whoKnows} opens="WhoKnowsModal" />
      )}
    </View>
  );
}
