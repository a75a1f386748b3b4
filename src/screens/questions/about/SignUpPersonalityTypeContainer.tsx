/*
 * Shows the personality types as rows that are switched on and off one by one, and hands the
 * answer to `QuestionPage`, which stores it when the member continues. The selection is a record
 * from option code to text, read from the local answer through `getEnabledOptions`. A tap builds a
 * new record from that selection and puts it into local state, so the rows and the validation
 * follow from the same value.
 */
import { StyleSheet, View } from 'react-native';
import { MissingOptions } from '@/components/forms/choices/MissingOptions';
import { getEnabledOptions } from '@/lib/enabledOptions';
import { analyticsEvents } from '@/resources/analyticsEvents';
import { qvTestID } from '@/resources/qvTestID';
import { strings } from '@/resources/strings';
import { testIds } from '@/resources/testIds';
import { useAppSelector, type ProfileOption } from '@/store';
import { QuestionPage } from '../base/QuestionPage';
import { useAnswer } from '../base/useAnswer';
import { useQuestionStep } from '../base/useQuestion';
import { PersonalityTypeListRow } from './PersonalityTypeListRow';

export function SignUpPersonalityTypeContainer() {
  const options = useAppSelector(({ user }) => user.auth.personalityTypeOptions);
  const [answer, setAnswer] = useAnswer('personalityType');
  const { isRequired } = useQuestionStep();
  const selected = getEnabledOptions(answer.personalityType, options);
  const isUnanswered = Object.keys(selected).length === 0;

  const toggle = ({ code, text }: ProfileOption) => {
    // Takes the tapped code out of the selection. With `{ a: 'Calm', b: 'Shy' }`, a tap on b
    // leaves `{ a: 'Calm' }`, while a tap on c finds no text, so c is added to the other two.
    const { [code]: selectedText, ...others } = selected;
    setAnswer({
      personalityType: selectedText === undefined ? { ...others, [code]: text } : others,
    });
  };
  return (
    <QuestionPage
      title={strings.signup.personalityTypeNavTitle}
      heading={strings.signup.personalityTypeHeaderTitle}
      headingTestId={testIds.PROFILE_PERSONALITY_TYPE_QUESTION}
      intro={strings.labels.selectAllThatApply}
      answer={answer}
      validationError={isRequired && isUnanswered ? strings.errors.personalityType : ''}
      analytics={{ event: analyticsEvents.ONBOARDING.PERSONALITY_TRAITS }}
    >
      {options.length === 0 && <MissingOptions />}
      <View style={styles.list}>
        {options.map((option, index) => (
          <PersonalityTypeListRow
            key={option.code}
            option={{ ...option, selected: option.code in selected }}
            onPress={toggle}
            {...qvTestID(`${testIds.PROFILE_MORE_INFO_OPTION}-${index}`)}
          />
        ))}
      </View>
    </QuestionPage>
  );
}

// The rows reach the edges of the screen.
const styles = StyleSheet.create({ list: { marginHorizontal: -16 } });
