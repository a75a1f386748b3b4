/*
 * Asks for the work status as a single choice from the options in the store. The chosen code and
 * text go into the answer, which is passed on to the question page.
 */
import { analyticsEvents } from '@/resources/analyticsEvents';
import { strings } from '@/resources/strings';
import { testIds } from '@/resources/testIds';
import { useAppSelector } from '@/store';
import { QuestionPage } from '../base/QuestionPage';
import { SingleChoice } from '../base/SingleChoice';
import { useAnswer } from '../base/useAnswer';

const { workStatus, workStatusLabel, workStatusSubtext } = strings.profile;
const screenName = analyticsEvents.MORE_INFO_WORK;

export function MoreInfoWorkContainer() {
  const options = useAppSelector(({ user }) => user.auth.workStatusOptions);
  // Set both fields in one call: the code drives the selection in the list, and the text has to
  // describe the same option.
  const [answer, setAnswer] = useAnswer('workStatusCode', 'workStatus');
  return (
    <QuestionPage
      title={workStatus}
      heading={workStatusLabel}
      headingTestId={testIds.PROFILE_WORK_QUESTION}
      intro={workStatusSubtext}
      answer={answer}
      analytics={{ screenView: screenName, breadcrumb: screenName }}
    >
      <SingleChoice
        label={workStatusLabel}
        options={options}
        selectedCode={answer.workStatusCode}
        onSelect={({ code, text }) => setAnswer({ workStatusCode: code, workStatus: text })}
      />
    </QuestionPage>
  );
}
