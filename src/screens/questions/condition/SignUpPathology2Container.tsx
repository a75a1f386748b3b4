/*
 * Shows the menopause options from the store as a single choice and keeps the selected one in the
 * shared answer. The code decides what is selected and whether the answer is valid, while the text
 * is stored along with it.
 */
import { analyticsEvents } from '@/resources/analyticsEvents';
import { strings } from '@/resources/strings';
import { testIds } from '@/resources/testIds';
import { useAppSelector } from '@/store';
import { QuestionPage } from '../base/QuestionPage';
import { SingleChoice } from '../base/SingleChoice';
import { useAnswer } from '../base/useAnswer';

/** Question about the menopause. Men aren't asked. */
export function SignUpPathology2Container() {
  const options = useAppSelector(({ user }) => user.auth.pathology2MenopauseOptions);
  // Both fields describe the same option and have to be set together, or the stored text would no
  // longer match the code.
  const [answer, setAnswer] = useAnswer(
    'pathology2MenopauseStatusCode',
    'pathology2MenopauseStatus',
  );
  // While this is empty, the page gets an error text. An empty error string means that the answer
  // is valid.
  const code = answer.pathology2MenopauseStatusCode;
  return (
    <QuestionPage
      title={strings.signup.pathology2NavTitle}
      heading={strings.signup.pathology2HeaderTitle}
      headingTestId={testIds.PROFILE_PATHOLOGY_2_QUESTION}
      answer={answer}
      validationError={code ? '' : strings.errors.pathology2}
      analytics={{ event: analyticsEvents.ONBOARDING.MENOPAUSE_STATUS }}
    >
      <SingleChoice
        label={strings.signup.pathology2HeaderTitle}
        options={options}
        selectedCode={code}
        onSelect={(option) =>
          setAnswer({
            pathology2MenopauseStatusCode: option.code,
            pathology2MenopauseStatus: option.text,
          })
        }
      />
    </QuestionPage>
  );
}
