import { analyticsEvents } from '@/resources/analyticsEvents';
import { strings } from '@/resources/strings';
import { testIds } from '@/resources/testIds';
import { useAppSelector } from '@/store';
import { orderedAnswers } from '@/store/user/orderedAnswers';
import { useAnswer } from '../base/useAnswer';
import { useQuestionStep } from '../base/useQuestion';
import { SeveralChoices } from './SeveralChoices';

const texts = strings.profile;

export function MoreInfoSymptomsContainer() {
  const options = useAppSelector(({ user }) => user.auth.symptomOptions);
  const [answer, setAnswer] = useAnswer('selectedSymptoms', 'symptoms');
  const { run } = useQuestionStep();
  return (
    <SeveralChoices
      title={texts.symptoms}
      heading={texts.symptomsHeader}
      headingTestId={testIds.PROFILE_SYMPTOMS_QUESTION}
      intro={run === 'edit' ? undefined : texts.symptomsSubtext}
      answer={answer}
      options={options}
      chosen={answer.selectedSymptoms}
      onChoose={(chosen) => {
        const [selectedSymptoms, symptoms] = orderedAnswers(chosen);
        setAnswer({ selectedSymptoms, symptoms });
      }}
      name={analyticsEvents.MORE_INFO_SYMPTOMS}
    />
  );
}
