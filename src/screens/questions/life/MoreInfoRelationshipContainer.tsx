/*
 * Asks for the relationship status as a single choice from the options in the store. Selecting an
 * option puts its code and its text into the answer, and the code then marks the selected option.
 */
import { analyticsEvents } from '@/resources/analyticsEvents';
import { strings } from '@/resources/strings';
import { testIds } from '@/resources/testIds';
import { useAppSelector } from '@/store';
import { QuestionPage } from '../base/QuestionPage';
import { SingleChoice } from '../base/SingleChoice';
import { useAnswer } from '../base/useAnswer';

const { relationship, relationshipStatusLabel, relationshipStatusSubtext } = strings.profile;
const screenName = analyticsEvents.MORE_INFO_MARRIED;

export function MoreInfoRelationshipContainer() {
  const options = useAppSelector(({ user }) => user.auth.relationshipOptions);
  // The two fields are always set together. Only the code decides what is shown as selected, so a
  // text updated without it would disagree with the page.
  const [answer, setAnswer] = useAnswer('relationshipStatusCode', 'relationshipStatus');
  return (
    <QuestionPage
      title={relationship}
      heading={relationshipStatusLabel}
      headingTestId={testIds.PROFILE_RELATIONSHIP_QUESTION}
      intro={relationshipStatusSubtext}
      answer={answer}
      analytics={{ screenView: screenName, breadcrumb: screenName }}
    >
      <SingleChoice
        label={relationshipStatusLabel}
        options={options}
        selectedCode={answer.relationshipStatusCode}
        onSelect={({ code, text }) =>
          setAnswer({ relationshipStatusCode: code, relationshipStatus: text })
        }
      />
    </QuestionPage>
  );
}
