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
import { AnswerField, AnswerRow } from './AnswerRow';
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
      <AnswerRow
        question="medications"
        label={texts.medications}
        value={medicationsText(profile)}
      />
      <AnswerRow
        question="symptoms"
        label={texts.symptoms}
        value={severalText(profile.symptoms.map(ucfirst))}
      />
      <AnswerRow question="triggers" label={texts.triggers} value={triggerList(profile)} />
      <AnswerRow
        question="subDiseaseType"
        label={texts.subDiseaseType}
        value={severalText(kinds)}
      />
      <AnswerRow
        question="severity"
        label={texts.severity}
        value={profile.severity ? String(profile.severity) : ''}
        indicateRequired
      />
      <AnswerRow
        question="comorbidities"
        label={texts.comorbidity}
        value={severalText(profile.comorbidities)}
      />
      <AnswerRow
        question="conditionTesting"
        label={texts.conditionTesting}
        value={severalText(profile.conditionTestings)}
      />

      {isPersonalTold && <SectionHeading>{texts.personal}</SectionHeading>}
      <AnswerRow
        question="relationshipStatus"
        label={texts.relationshipStatusLabel}
        value={profile.relationshipStatus}
      />
      <AnswerRow
        question="childStatus"
        label={texts.haveChildrenEditProfile}
        value={childrenText(profile)}
      />
      {mayBePregnant && (
        <AnswerRow
          question="pregnantNow"
          label={strings.signup.pregnantNowHeaderTitle}
          value={yesOrNo(profile.pregnantNow)}
        />
      )}
      <AnswerRow
        question="personalityType"
        label={texts.whatFeedsMySoul}
        value={severalText(profile.personalityType)}
      />
      <AnswerRow
        question="topics"
        label={texts.topicsEditField}
        value={severalText(profile.topics)}
        indicateRequired
      />
      <AnswerRow question="diets" label={texts.diet} value={severalText(profile.diets)} />
      {fields.workStatus && (
        <>
          <AnswerField
            label={texts.workStatusLabel}
            value={profile.workStatus}
            onPress={() => workStatuses.current?.show()}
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
            question="icebreaker"
            label={texts.icebreakerQuestion}
            value={profile.question}
          />
        </>
      )}
    </>
  );
}
