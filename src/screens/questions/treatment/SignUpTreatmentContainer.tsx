/*
 * Asks for a single treatment and saves its code and text together, so that the two can't drift
 * apart. An empty code stands for a missing answer: it produces the validation message and, unless
 * the question is optional, disables the header's button. The options come from the store and the
 * rules for skipping from the current question step.
 */
import { analyticsEvents } from '@/resources/analyticsEvents';
import { strings } from '@/resources/strings';
import { testIds } from '@/resources/testIds';
import { useAppSelector } from '@/store';
import { QuestionPage } from '../base/QuestionPage';
import { SingleChoice } from '../base/SingleChoice';
import { useAnswer } from '../base/useAnswer';
import { useQuestionStep } from '../base/useQuestion';

const { treatmentNavTitle, treatmentHeaderTitle } = strings.signup;

/** Question about the treatment, for the sign-up, the more-info questionnaire and the profile editor. */
export function SignUpTreatmentContainer() {
  const options = useAppSelector(({ user }) => user.auth.treatmentOptions);
  const [answer, setAnswer] = useAnswer('treatmentCode', 'treatment');
  const { questionnaire, isRequired } = useQuestionStep();
  // The profile editor never counts as optional. With `questionnaire` "edit" and `isRequired`
  // false, the header's button still needs a selected treatment, whereas the same question in
  // another questionnaire could be skipped.
  const isOptional = questionnaire !== 'edit' && !isRequired;
  return (
    <QuestionPage
      title={treatmentNavTitle}
      heading={treatmentHeaderTitle}
      headingTestId={testIds.PROFILE_MORE_INFO_HEADER}
      testId={testIds.PROFILE_TREATMENT_QUESTION}
      answer={answer}
      validationError={answer.treatmentCode ? '' : strings.errors.treatment}
      // Unlike the "Next" button, the header's button can skip an optional question.
      isHeaderButtonEnabled={isOptional || answer.treatmentCode !== ''}
      canAlwaysExit
      analytics={{ event: analyticsEvents.ONBOARDING.TREATMENT_STATUS }}
    >
      <SingleChoice
        label={treatmentHeaderTitle}
        options={options}
        selectedCode={answer.treatmentCode}
        onSelect={({ code, text }) => setAnswer({ treatmentCode: code, treatment: text })}
      />
    </QuestionPage>
  );
}
