/*
 * Asks about symptoms and keeps two fields of the answer in step: the selected map, which drives
 * the list, and the symptoms derived from it. The extra introduction is left out when the
 * questionnaire is being edited.
 */
import { analyticsEvents } from '@/resources/analyticsEvents';
import { strings } from '@/resources/strings';
import { testIds } from '@/resources/testIds';
import { useAppSelector } from '@/store';
import { orderedAnswers } from '@/store/user/orderedAnswers';
import { useAnswer } from '../base/useAnswer';
import { useQuestionStep } from '../base/useQuestion';
import { MultipleChoiceQuestion } from './MultipleChoiceQuestion';

const texts = strings.profile;

export function MoreInfoSymptomsContainer() {
  const options = useAppSelector(({ user }) => user.auth.symptomOptions);
  const [answer, setAnswer] = useAnswer('selectedSymptoms', 'symptoms');
  const { questionnaire } = useQuestionStep();
  return (
    <MultipleChoiceQuestion
      title={texts.symptoms}
      heading={texts.symptomsHeader}
      headingTestId={testIds.PROFILE_SYMPTOMS_QUESTION}
      intro={questionnaire === 'edit' ? undefined : texts.symptomsSubtext}
      answer={answer}
      options={options}
      selected={answer.selectedSymptoms}
      onChange={(selected) => {
        // Both fields come from the same selection and are set in one call, so neither can lag
        // behind the other.
        const [selectedSymptoms, symptoms] = orderedAnswers(selected);
        setAnswer({ selectedSymptoms, symptoms });
      }}
      screenName={analyticsEvents.MORE_INFO_SYMPTOMS}
    />
  );
}
