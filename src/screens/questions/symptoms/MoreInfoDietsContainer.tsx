import { getEnabledOptions } from '@/lib/enabledOptions';
import { analyticsEvents } from '@/resources/analyticsEvents';
import { strings } from '@/resources/strings';
import { testIds } from '@/resources/testIds';
import { useAppSelector } from '@/store';
import { useAnswer } from '../base/useAnswer';
import { SeveralChoices } from './SeveralChoices';

export function MoreInfoDietsContainer() {
  const options = useAppSelector(({ user }) => user.auth.dietOptions);
  const [{ diets: chosen }, setAnswer] = useAnswer('diets');
  // What is no longer offered goes with this answer, unless nobody knows yet what is.
  const diets = options.length > 0 ? getEnabledOptions(chosen, options) : chosen;
  return (
    <SeveralChoices
      title={strings.profile.diet}
      heading={strings.profile.dietHeader}
      headingTestId={testIds.PROFILE_DIETS_QUESTION}
      answer={{ diets }}
      options={options}
      chosen={diets}
      onChoose={(next) => setAnswer({ diets: next })}
      name={analyticsEvents.MORE_INFO_DIETS}
    />
  );
}
