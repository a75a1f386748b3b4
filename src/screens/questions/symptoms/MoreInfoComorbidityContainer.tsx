import { analyticsEvents } from '@/resources/analyticsEvents';
import { strings } from '@/resources/strings';
import { testIds } from '@/resources/testIds';
import { useAppSelector } from '@/store';
import { useAnswer } from '../base/useAnswer';
import { SeveralChoices } from './SeveralChoices';

export function MoreInfoComorbidityContainer() {
  const options = useAppSelector(({ user }) => user.auth.comorbidityOptions);
  const [answer, setAnswer] = useAnswer('comorbidities');
  return (
    <SeveralChoices
      title={strings.profile.comorbidity}
      heading={strings.profile.comorbidityHeader}
      headingTestId={testIds.PROFILE_COMORBIDITY_QUESTION}
      answer={answer}
      options={options}
      chosen={answer.comorbidities}
      onChoose={(comorbidities) => setAnswer({ comorbidities })}
      name={analyticsEvents.MORE_INFO_COMORBIDITY}
    />
  );
}
