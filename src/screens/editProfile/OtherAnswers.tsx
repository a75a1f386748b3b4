import { useRef, useState } from 'react';
import {
  FullScreenInputSelect,
  type InputSelectHandle,
} from '@/components/forms/pickers/FullScreenInputSelect';
import { severalText, triggerList } from '@/components/profile/memberAnswers';
import { profileConfig } from '@/config/profileConfig';
import { ucfirst } from '@/lib/texts';
import { constants } from '@/resources/constants';
import { strings } from '@/resources/strings';
import { editProfile, useEditedProfile } from '@/services/questions/profileEdits';
import { AnswerRow } from './AnswerRow';
import { childrenText, medicationsText, yesOrNo } from './answerTexts';
import { SectionHeading } from './SectionHeading';

const texts = strings.profile;
const { fields } = profileConfig;

/** All that has a question of its own and belongs neither to the illness nor to who the member is. */
export function OtherAnswers() {
  const profile = useEditedProfile((edited) => edited);
  const workStatuses = useRef<InputSelectHandle>(null);
  // A change of the gender takes nothing away under the member's eyes.
  const [mayBePregnant] = useState(profile.genderCode !== constants.MALE_GENDER_CODE);
  const isPersonalTold =
    profile.relationshipStatusCode !== '' ||
    yesOrNo(profile.hasChildren) !== '' ||
    yesOrNo(profile.pregnantNow) !== '';
  const kinds = [
    ...Object.values(profile.subDiseaseType1),
    ...Object.values(profile.subDiseaseType2),
  ];
  return (
    <>
      {fields.medications && (
        <AnswerRow
          label={texts.medications}
          value={medicationsText(profile)}
          opens="MedicationsModal"
        />
      )}
      {fields.symptoms && (
        <AnswerRow
          label={texts.symptoms}
          value={severalText(profile.symptoms.map(ucfirst))}
          opens="MoreInfoSymptomsModal"
        />
      )}
      {fields.triggers && (
        <AnswerRow
          label={texts.triggers}
          value={triggerList(profile)}
          opens="MoreInfoTriggersModal"
        />
      )}
      {fields.subDiseaseType && (
        <AnswerRow
          label={texts.subDiseaseType}
          value={severalText(kinds)}
          opens="MoreInfoSubDiseaseTypeModal"
        />
      )}
      {fields.severity && (
        <AnswerRow
          label={texts.severity}
          value={profile.severity ? String(profile.severity) : ''}
          indicateRequired
          opens="MoreInfoSeverityModal"
        />
      )}
      {fields.comorbidities && (
        <AnswerRow
          label={texts.comorbidity}
          value={severalText(profile.comorbidities)}
          opens="MoreInfoComorbidityModal"
        />
      )}
      {fields.conditionTesting && (
        <AnswerRow
          label={texts.conditionTesting}
          value={severalText(profile.conditionTestings)}
          opens="MoreInfoConditionTestingModal"
        />
      )}

      {isPersonalTold && <SectionHeading>{texts.personal}</SectionHeading>}
      {fields.relationshipStatus && (
        <AnswerRow
          label={texts.relationshipStatusLabel}
          value={profile.relationshipStatus}
          opens="MoreInfoRelationshipModal"
        />
      )}
      {fields.childStatus && (
        <AnswerRow
          label={texts.haveChildrenEditProfile}
          value={childrenText(profile)}
          opens="MoreInfoChildrenModal"
        />
      )}
      {fields.pregnantNow && mayBePregnant && (
        <AnswerRow
          label={strings.signup.pregnantNowHeaderTitle}
          value={yesOrNo(profile.pregnantNow)}
          opens="PregnantNowModal"
        />
      )}
      {fields.personalityType && (
        <AnswerRow
          label={texts.whatFeedsMySoul}
          value={severalText(profile.personalityType)}
          opens="PersonalityTypeModal"
        />
      )}
      {fields.topics && (
        <AnswerRow
          label={texts.topicsEditField}
          value={severalText(profile.topics)}
          indicateRequired
          opens="TopicsModal"
        />
      )}
      {fields.diets && (
        <AnswerRow
          label={texts.diet}
          value={severalText(profile.diets)}
          opens="MoreInfoDietsModal"
        />
      )}
      {fields.workStatus && (
        <>
          <AnswerRow
            label={texts.workStatusLabel}
            value={profile.workStatus}
            opens={() => workStatuses.current?.show()}
          />
          <FullScreenInputSelect
            ref={workStatuses}
            options={profile.auth.workStatusOptions}
            optionPadding={15}
            selectedCode={profile.workStatusCode}
            onSelect={({ text, code }) =>
              void editProfile({ workStatus: text, workStatusCode: code })
            }
          />
        </>
      )}
      {fields.icebreaker && (
        <>
          <SectionHeading>{texts.icebreakerQuestion}</SectionHeading>
          <AnswerRow
            label={texts.icebreakerQuestion}
            value={profile.question}
            opens="IcebreakerModal"
          />
        </>
      )}
    </>
  );
}
