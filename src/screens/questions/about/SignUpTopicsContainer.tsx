/*
 * Lets the member pick topics as bubbles and keeps them in local state until `QuestionPage` stores
 * them. An answer without topics has an error even where the question is optional, so the button
 * below then shows that error instead of continuing. The header's button gets its own condition,
 * which overrides the page's default.
 */
import { useState } from 'react';
import { BubbleList } from '@/components/forms/choices/BubbleList';
import { getEnabledOptions } from '@/lib/enabledOptions';
import { analyticsEvents } from '@/resources/analyticsEvents';
import { strings } from '@/resources/strings';
import { useAppSelector } from '@/store';
import { QuestionPage } from '../base/QuestionPage';
import { useAnswer } from '../base/useAnswer';
import { useQuestionStep } from '../base/useQuestion';

export function SignUpTopicsContainer() {
  const options = useAppSelector(({ user }) => user.auth.topicOptions);
  const [answer, setAnswer] = useAnswer('topics');
  // Never goes back to false while the page is mounted: picking a topic and removing it again
  // leaves an optional question with a disabled header button.
  const [isChanged, setIsChanged] = useState(false);
  const { isRequired } = useQuestionStep();
  const hasAnswer = Object.keys(answer.topics).length > 0;
  return (
    <QuestionPage
      title={strings.signup.topicsNavTitle}
      heading={strings.signup.topicsHeaderTitle}
      intro={strings.labels.selectAllThatApply}
      answer={answer}
      validationError={hasAnswer ? '' : strings.errors.topics}
      // Unlike the "Next" button, the header's button can skip an optional question, as long as the member hasn't changed anything.
      isHeaderButtonEnabled={hasAnswer || !(isRequired || isChanged)}
      analytics={{ event: analyticsEvents.ONBOARDING.TOPICS_INTERESTED_IN }}
    >
      <BubbleList
        options={options}
        selectedOptions={getEnabledOptions(answer.topics, options)}
        optionsUpdated={(topics) => {
          setIsChanged(true);
          setAnswer({ topics });
        }}
      />
    </QuestionPage>
  );
}
