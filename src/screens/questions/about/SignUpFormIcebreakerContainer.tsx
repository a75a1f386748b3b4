/*
 * Lets the member pick a prepared icebreaker question or type one. Both inputs write to a single
 * form state, which the functions of `icebreakerForm` build and translate: the stored answer
 * becomes the form state, and the form state becomes the answer given to `QuestionPage`. Custom
 * text and a selected option exclude each other on the screen, so a change to one has to update
 * the other.
 */
import { useState } from 'react';
import { QVTextField } from '@/components/forms/textField/QVTextField';
import { QVText } from '@/components/QVText';
import { analyticsEvents } from '@/resources/analyticsEvents';
import { createStyles } from '@/resources/createStyles';
import { qvTestID } from '@/resources/qvTestID';
import { strings } from '@/resources/strings';
import { testIds } from '@/resources/testIds';
import { useAppSelector } from '@/store';
import { QuestionPage } from '../base/QuestionPage';
import { SingleChoice } from '../base/SingleChoice';
import { useAnswer } from '../base/useAnswer';
import { useQuestionStep } from '../base/useQuestion';
import {
  withOption,
  hasQuestion,
  toChosenIcebreaker,
  toFormState,
  withCustomQuestion,
} from './icebreakerForm';

const texts = strings.signup;

/**
 * The member selects an icebreaker question, or writes their own. The page is part of the sign-up, the more-info questionnaire and
 * the profile editor.
 */
export function SignUpFormIcebreakerContainer() {
  const styles = useStyles();
  const options = useAppSelector(({ user }) => user.auth.questionOptions);
  const { questionnaire, isRequired } = useQuestionStep();
  const [storedAnswer] = useAnswer(
    'question',
    'questionText',
    'questionCode',
    'questionCodeInactive',
  );
  // The stored answer is read for the first render only. Later changes to it don't overwrite what
  // the member is editing.
  const [icebreaker, setIcebreaker] = useState(() => toFormState(storedAnswer));
  // Tells `hasQuestion` which input was used last: true after the text field was focused while
  // empty or edited, false after an option was selected.
  const [wasFieldUsed, setWasFieldUsed] = useState(false);
  // In the profile editor a question is required whatever the step says. In the other
  // questionnaires, `isRequired` decides.
  const isQuestionRequired = questionnaire === 'edit' || isRequired;

  // Also called with an empty text, when the empty field gets the focus. The updater form builds
  // on the latest state, even if several changes come before the next render.
  const changeCustomQuestion = (text: string) => {
    setWasFieldUsed(true);
    setIcebreaker((before) => withCustomQuestion(before, text));
  };
  return (
    <QuestionPage
      title={texts.icebreakerFormNavTitle}
      headerTestId={testIds.CTA_FINISH_BUTTON_HEADER}
      overline={questionnaire === 'onboarding' ? texts.almostThere : undefined}
      heading={texts.icebreakerChooseQuestion}
      headingTestId={testIds.PROFILE_ICE_BREAKER_QUESTION}
      intro={texts.icebreakerSubText}
      answer={toChosenIcebreaker(icebreaker)}
      validationError={isQuestionRequired && !hasQuestion(icebreaker, wasFieldUsed)}
      showNextButton
      analytics={{
        screenView: analyticsEvents.ICEBREAKER_QUESTION_SCREEN,
        event: analyticsEvents.ONBOARDING.ICEBREAKER,
      }}
    >
      <QVTextField
        multiline
        autoCorrect
        label={texts.orCreateYourOwn}
        placeholder={texts.icebreakerPlaceholderText}
        maxLength={500}
        value={icebreaker.customQuestion}
        // Focusing the empty field deselects the option.
        onFocus={() => icebreaker.customQuestion || changeCustomQuestion('')}
        // Ignore calls without a change: selecting an option clears the field, which also calls this.
        onChangeText={(text) => text === icebreaker.customQuestion || changeCustomQuestion(text)}
        {...qvTestID(testIds.PROFILE_ICE_BREAKER)}
      />
      <QVText style={styles.heading}>{texts.orChooseBelow}</QVText>
      <SingleChoice
        label={texts.orChooseBelow}
        options={options}
        selectedCode={icebreaker.customQuestion ? undefined : icebreaker.code}
        onSelect={(option) => {
          // The flag is reset together with the new state. The field then reports its cleared
          // text, which equals `customQuestion` and is ignored; otherwise that call would set the
          // flag again and drop the option just selected.
          setWasFieldUsed(false);
          setIcebreaker(withOption(option));
        }}
      />
    </QuestionPage>
  );
}

const useStyles = createStyles({
  heading: {
    marginTop: 16,
    marginBottom: 8,
    fontFamily: '$fontPrimarySemiBold',
    fontSize: 18,
    lineHeight: 24,
  },
});
