import { QVTextField } from '@/components/forms/textField/QVTextField';
import { analyticsEvents } from '@/resources/analyticsEvents';
import { qvTestID } from '@/resources/qvTestID';
import { strings } from '@/resources/strings';
import { testIds } from '@/resources/testIds';
import { QuestionPage } from '../base/QuestionPage';
import { useAnswer } from '../base/useAnswer';

const { aboutMe, aboutMeTitle, aboutMePlaceholderText } = strings.signup;

export function SignUpFormAboutMeContainer() {
  const [answer, setAnswer] = useAnswer('aboutMe');
  return (
    <QuestionPage
      title={aboutMe}
      heading={aboutMeTitle}
      headingTestId={testIds.PROFILE_ABOUT_ME_QUESTION}
      intro="Add anything else you’d like others to know about you."
      answer={{ aboutMe: answer.aboutMe ?? '' }}
      // Known to analytics by the name of the question after it.
      reports={{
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
        value={answer.aboutMe ?? ''}
        onChangeText={(text) => setAnswer({ aboutMe: text })}
        {...qvTestID(testIds.PROFILE_ABOUT_ME_BIO)}
      />
    </QuestionPage>
  );
}
