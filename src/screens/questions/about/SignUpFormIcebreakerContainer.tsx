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
import { choose, isAsked, toAnswer, toIcebreaker, write } from './icebreakerAnswer';

const texts = strings.signup;

/** One of the questions on offer, or one of the member's own. */
export function SignUpFormIcebreakerContainer() {
  const styles = useStyles();
  const options = useAppSelector(({ user }) => user.auth.questionOptions);
  const { run, isRequired } = useQuestionStep();
  const [stored] = useAnswer('question', 'questionText', 'questionCode', 'questionCodeInactive');
  const [icebreaker, setIcebreaker] = useState(() => toIcebreaker(stored));
  const [wasWritten, setWasWritten] = useState(false);
  const isNeeded = run === 'edit' || isRequired;

  const writeOwn = (text: string) => {
    setWasWritten(true);
    setIcebreaker((before) => write(before, text));
  };
  return (
    <QuestionPage
      title={texts.icebreakerFormNavTitle}
      headerTestId={testIds.CTA_FINISH_BUTTON_HEADER}
      overline={run === 'onboarding' ? texts.almostThere : undefined}
      heading={texts.icebreakerChooseQuestion}
      headingTestId={testIds.PROFILE_ICE_BREAKER_QUESTION}
      intro={texts.icebreakerSubText}
      answer={toAnswer(icebreaker)}
      missing={isNeeded && !isAsked(icebreaker, wasWritten)}
      showNextButton
      reports={{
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
        value={icebreaker.own}
        onFocus={() => icebreaker.own || writeOwn('')}
        // It also tells of the text that a choice takes out.
        onChangeText={(text) => text === icebreaker.own || writeOwn(text)}
        {...qvTestID(testIds.PROFILE_ICE_BREAKER)}
      />
      <QVText style={styles.heading}>{texts.orChooseBelow}</QVText>
      <SingleChoice
        label={texts.orChooseBelow}
        options={options}
        selectedCode={icebreaker.own ? undefined : icebreaker.code}
        onSelect={(option) => {
          setWasWritten(false);
          setIcebreaker(choose(option));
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
