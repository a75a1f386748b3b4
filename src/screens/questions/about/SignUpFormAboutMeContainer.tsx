/*
 * Lets the member write a free text about themselves as one page of the questions. The stored
 * answer seeds a saved draft, the field edits that draft, and `QuestionPage` receives the current
 * text as the answer. Once it reports the page as answered, the draft is cleared.
 */
import { QVTextField } from '@/components/forms/textField/QVTextField';
import { analyticsEvents } from '@/resources/analyticsEvents';
import { qvTestID } from '@/resources/qvTestID';
import { strings } from '@/resources/strings';
import { testIds } from '@/resources/testIds';
import { useSavedText } from '@/services/drafts/useSavedText';
import { ABOUT_ME_DRAFT_ID } from '@/services/questions/profileEdits';
import { QuestionPage } from '../base/QuestionPage';
import { useAnswer } from '../base/useAnswer';

const { aboutMe, aboutMeTitle, aboutMePlaceholderText } = strings.signup;

export function SignUpFormAboutMeContainer() {
  // Renamed because `aboutMe` is already the label from the strings. Without a stored answer, the
  // draft hook gets an empty string, so the text field has a string as its value from the start.
  const [{ aboutMe: storedText }] = useAnswer('aboutMe');
  const { text, setText, clear } = useSavedText(ABOUT_ME_DRAFT_ID, storedText ?? '');
  return (
    <QuestionPage
      title={aboutMe}
      heading={aboutMeTitle}
      headingTestId={testIds.PROFILE_ABOUT_ME_QUESTION}
      intro="Add anything else you’d like others to know about you."
      answer={{ aboutMe: text }}
      onAnswered={clear}
      // Analytics uses the names of the icebreaker question for this page.
      analytics={{
        screenView: analyticsEvents.ICEBREAKER_QUESTION_SCREEN,
        event: analyticsEvents.ONBOARDING.ICEBREAKER,
      }}
    >
      <QVTextField
        multiline
        autoFocus
        autoCorrect
        label={aboutMe}
        placeholder={aboutMePlaceholderText}
        maxLength={1000}
        value={text}
        onChangeText={setText}
        {...qvTestID(testIds.PROFILE_ABOUT_ME_BIO)}
      />
    </QuestionPage>
  );
}
