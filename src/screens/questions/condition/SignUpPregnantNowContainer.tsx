/*
 * Asks whether the member is pregnant now, with a yes/no input inside the shared question page. A
 * choice goes into the answer held by `useAnswer`, and that same answer feeds both the input and
 * the page.
 */
import { TrueFalseInput } from '@/components/forms/choices/TrueFalseInput';
import { strings } from '@/resources/strings';
import { testIds } from '@/resources/testIds';
import { QuestionPage } from '../base/QuestionPage';
import { useAnswer } from '../base/useAnswer';

const { pregnantNowHeaderTitle, pregnantNowNavTitle } = strings.signup;

export function SignUpPregnantNowContainer() {
  const [answer, setAnswer] = useAnswer('pregnantNow');
  return (
    <QuestionPage
      title={pregnantNowNavTitle}
      heading={pregnantNowHeaderTitle}
      testId={testIds.PROFILE_PREGNANT_NOW_QUESTION}
      answer={answer}
    >
      <TrueFalseInput
        label={pregnantNowHeaderTitle}
        value={answer.pregnantNow}
        onChange={(pregnantNow) => setAnswer({ pregnantNow })}
      />
    </QuestionPage>
  );
}
