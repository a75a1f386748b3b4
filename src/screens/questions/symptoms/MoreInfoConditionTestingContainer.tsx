/*
 * Asks about condition testing by passing the store's options and the current answer to
 * MultipleChoiceQuestion, whose changes come back through setAnswer.
 */
import { analyticsEvents } from '@/resources/analyticsEvents';
import { strings } from '@/resources/strings';
import { testIds } from '@/resources/testIds';
import { useAppSelector } from '@/store';
import { useAnswer } from '../base/useAnswer';
import { MultipleChoiceQuestion } from './MultipleChoiceQuestion';

export function MoreInfoConditionTestingContainer() {
  // These options also decide which selected codes are shown: a stored code that is no longer
  // offered stays in the answer until the next change.
  const options = useAppSelector(({ user }) => user.auth.conditionTestingOptions);
  const [answer, setAnswer] = useAnswer('conditionTestings');
  return (
    <MultipleChoiceQuestion
      title={strings.profile.conditionTesting}
      heading={strings.profile.conditionTestingHeader}
      headingTestId={testIds.PROFILE_CONDITION_TESTING_QUESTION}
      answer={answer}
      options={options}
      selected={answer.conditionTestings}
      onChange={(conditionTestings) => setAnswer({ conditionTestings })}
      screenName={analyticsEvents.MORE_INFO_CONDITION_TESTING}
    />
  );
}
