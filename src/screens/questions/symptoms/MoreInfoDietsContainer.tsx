/*
 * Asks about the member's diets. Stored diets are first matched against the options in the store,
 * and the result serves both as the page's answer and as the visible selection.
 */
import { getEnabledOptions } from '@/lib/enabledOptions';
import { analyticsEvents } from '@/resources/analyticsEvents';
import { strings } from '@/resources/strings';
import { testIds } from '@/resources/testIds';
import { useAppSelector } from '@/store';
import { useAnswer } from '../base/useAnswer';
import { MultipleChoiceQuestion } from './MultipleChoiceQuestion';

export function MoreInfoDietsContainer() {
  const options = useAppSelector(({ user }) => user.auth.dietOptions);
  // The stored map is renamed because it isn't used directly below: passing it on as the answer
  // would keep withdrawn diets until the member changes something.
  const [{ diets: selected }, setAnswer] = useAnswer('diets');
  // Remove diets that are no longer offered, unless the options couldn't be loaded.
  const diets = options.length > 0 ? getEnabledOptions(selected, options) : selected;
  return (
    <MultipleChoiceQuestion
      title={strings.profile.diet}
      heading={strings.profile.dietHeader}
      headingTestId={testIds.PROFILE_DIETS_QUESTION}
      answer={{ diets }}
      options={options}
      selected={diets}
      onChange={(next) => setAnswer({ diets: next })}
      screenName={analyticsEvents.MORE_INFO_DIETS}
    />
  );
}
