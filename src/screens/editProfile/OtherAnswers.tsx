/*
 * Renders the rows for medication, symptoms, personal life and interests in the profile editor.
 * Each row gets its text from the edited profile, so it shows changes that are not saved yet. The
 * helpers from `answerTexts` and `memberAnswers` turn lists, booleans and codes into one string,
 * with an empty string for a missing answer. Most rows name the question they stand for, while
 * work status opens a select list on this page instead. Two groups of rows depend on flags in
 * `profileConfig`.
 */
import { useRef } from 'react';
import {
  FullScreenInputSelect,
  type InputSelectHandle,
} from '@/components/forms/pickers/FullScreenInputSelect';
import { joinAnswers, formatTriggers } from '@/components/profile/memberAnswers';
import { profileConfig } from '@/config/profileConfig';
import { ucfirst } from '@/lib/texts';
import { strings } from '@/resources/strings';
import { editProfile, useEditedProfile } from '@/services/questions/profileEdits';
import { AnswerField, AnswerRow } from './AnswerRow';
import { childrenText, medicationsText, yesOrNo } from './answerTexts';
import { SectionHeading } from './SectionHeading';

const texts = strings.profile;
/**
 * Keep the object and read its flags while rendering. `answerRows.test.tsx` switches the flags on
 * after this module has loaded, and flags copied into constants here would miss that.
 */
const { fields } = profileConfig;

/** All answers in the profile editor that are neither in `BasicProfileForm` nor in `ConditionForm`. */
export function OtherAnswers({ isMale }: { isMale: boolean }) {
  // The selector returns the whole profile because the rows below use so many of its answers.
  const profile = useEditedProfile((edited) => edited);
  // Handle for opening the work status list, which is rendered next to its row. It is null until
  // the list is mounted, and also when `fields.workStatus` is off.
  const workStatusSelect = useRef<InputSelectHandle>(null);
  // The heading "Personal" belongs to these answers. Personality, topics and diets are below it, but have no heading of their own.
  const hasPersonalAnswers =
    profile.relationshipStatusCode !== '' ||
    yesOrNo(profile.hasChildren) !== '' ||
    yesOrNo(profile.pregnantNow) !== '';
  // Only the values are shown, those of the first type before those of the second: `{ a: 'X' }`
  // and `{ b: 'Y' }` become `['X', 'Y']`. Both records must be objects, because `Object.values`
  // throws on null and undefined.
  const subDiseaseTypes = [
    ...Object.values(profile.subDiseaseType1),
    ...Object.values(profile.subDiseaseType2),
  ];
  // A severity of 3 is shown as "3", while 0 or a missing one gives an empty string. Selecting a
  // work status writes text and code in one edit: the row shows the text and the list marks its
  // selection by the code, so the two must change together.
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
        value={joinAnswers(profile.symptoms.map(ucfirst))}
      />
      <AnswerRow question="triggers" label={texts.triggers} value={formatTriggers(profile)} />
      <AnswerRow
        question="subDiseaseType"
        label={texts.subDiseaseType}
        value={joinAnswers(subDiseaseTypes)}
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
        value={joinAnswers(profile.comorbidities)}
      />
      <AnswerRow
        question="conditionTesting"
        label={texts.conditionTesting}
        value={joinAnswers(profile.conditionTestings)}
      />

      {hasPersonalAnswers && <SectionHeading>{texts.personal}</SectionHeading>}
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
      {!isMale && (
        <AnswerRow
          question="pregnantNow"
          label={strings.signup.pregnantNowHeaderTitle}
          value={yesOrNo(profile.pregnantNow)}
        />
      )}
      <AnswerRow
        question="personalityType"
        label={texts.whatFeedsMySoul}
        value={joinAnswers(profile.personalityType)}
      />
      <AnswerRow
        question="topics"
        label={texts.topicsEditField}
        value={joinAnswers(profile.topics)}
        indicateRequired
      />
      <AnswerRow question="diets" label={texts.diet} value={joinAnswers(profile.diets)} />
      {fields.workStatus && (
        <>
          <AnswerField
            label={texts.workStatusLabel}
            value={profile.workStatus}
            onPress={() => workStatusSelect.current?.show()}
          />
          <FullScreenInputSelect
            ref={workStatusSelect}
            // `auth` contains the option lists of all questions.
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
