/*
 * Asks which comorbidities the member has, joining the option list in the store with the answer
 * from useAnswer and leaving display and selection to MultipleChoiceQuestion.
 */
import { analyticsEvents } from '@/resources/analyticsEvents';
import { strings } from '@/resources/strings';
import { testIds } from '@/resources/testIds';
import { useAppSelector } from '@/store';
import { useAnswer } from '../base/useAnswer';
import { MultipleChoiceQuestion } from './MultipleChoiceQuestion';

export function MoreInfoComorbidityContainer() {
  const options = useAppSelector(({ user }) => user.auth.comorbidityOptions);
  // The whole answer goes to the page unfiltered, while the list below it shows just the codes
  // still offered.
  const [answer, setAnswer] = useAnswer('comorbidities');
  return (
    <MultipleChoiceQuestion
      title={strings.profile.comorbidity}
      heading={strings.profile.comorbidityHeader}
      headingTestId={testIds.PROFILE_COMORBIDITY_QUESTION}
      answer={answer}
      options={options}
      selected={answer.comorbidities}
      onChange={(comorbidities) => setAnswer({ comorbidities })}
      screenName={analyticsEvents.MORE_INFO_COMORBIDITY}
    />
  );
}
