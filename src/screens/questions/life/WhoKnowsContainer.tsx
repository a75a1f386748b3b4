/*
 * Asks who knows, as a single choice from the options in the store. The chosen code and text form
 * the answer, and the step decides whether a choice is required.
 */
import { strings } from '@/resources/strings';
import { testIds } from '@/resources/testIds';
import { useAppSelector } from '@/store';
import { QuestionPage } from '../base/QuestionPage';
import { SingleChoice } from '../base/SingleChoice';
import { useAnswer } from '../base/useAnswer';
import { useQuestionStep } from '../base/useQuestion';

const { whoKnowsHeaderTitle } = strings.signup;

export function WhoKnowsContainer() {
  const options = useAppSelector(({ user }) => user.auth.whoKnowsOptions);
  const [answer, setAnswer] = useAnswer('whoKnowsCode', 'whoKnows');
  // The page gets an error text only if the step is required and no code is chosen. In all other
  // cases it gets an empty string.
  const { isRequired } = useQuestionStep();
  return (
    <QuestionPage
      title={strings.profile.whoKnowsAbout}
      heading={whoKnowsHeaderTitle}
      headingTestId={testIds.PROFILE_WHO_KNOWS_QUESTION}
      answer={answer}
      validationError={isRequired && !answer.whoKnowsCode ? strings.errors.whoKnows : ''}
    >
      <SingleChoice
        label={whoKnowsHeaderTitle}
        options={options}
        selectedCode={answer.whoKnowsCode}
        onSelect={({ code, text }) => setAnswer({ whoKnowsCode: code, whoKnows: text })}
      />
    </QuestionPage>
  );
}
