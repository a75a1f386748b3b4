import { useState } from 'react';
import { Keyboard } from 'react-native';
import { RadioButtonFormOption } from '@/components/forms/choices/RadioButtonFormOption';
import { FormMessage } from '@/components/forms/FormMessage';
import { screens } from '@/config/screens';
import { analyticsEvents } from '@/resources/analyticsEvents';
import { constants } from '@/resources/constants';
import { createStyles } from '@/resources/createStyles';
import { strings } from '@/resources/strings';
import { testIds } from '@/resources/testIds';
import { QuestionPage } from '../base/QuestionPage';
import { useAnswer } from '../base/useAnswer';
import { useQuestionStep } from '../base/useQuestion';
import { diagnosisErrors, isUnanswered } from './diagnosisErrors';
import { DiagnosisFields, type DateField } from './DiagnosisFields';

const texts = strings.signup;
const fullLength = { monthDiagnosed: 2, yearDiagnosed: 4 };
const fields: DateField[] = ['yearDiagnosed', 'monthDiagnosed'];

export function SignUpDiagnosedDateContainer() {
  const styles = useStyles();
  const { isRequired } = useQuestionStep();
  const [answer, setAnswer] = useAnswer('yearDiagnosed', 'monthDiagnosed');
  const [found] = useState(answer);
  /** The fields that the member has finished with, and so may be told about. */
  const [finished, setFinished] = useState<readonly DateField[]>([]);
  const finish = (...more: DateField[]) => setFinished((before) => [...before, ...more]);

  const { yearDiagnosed: year, monthDiagnosed: month } = answer;
  const isNotYet = year === null;
  const errors = diagnosisErrors(answer, isRequired);
  const wrong = fields.filter((field) => errors[field]);
  const told = wrong.filter((field) => finished.includes(field));

  const change = (field: DateField, text: string) => {
    setAnswer((before) => ({ ...before, [field]: text }));
    if (text.length === fullLength[field] || text === '') finish(field);
  };

  return (
    <QuestionPage
      title={texts.diagnosedDateFormNavTitle}
      heading={texts.diagnosedDateHeaderTitle}
      headingTestId={testIds.PROFILE_DIAGNOSED_DATE_QUESTION}
      answer={answer}
      missing={wrong.length > 0}
      isHalfGiven={wrong.length > 0 && !isUnanswered(answer)}
      onPressIncomplete={() => finish(...fields)}
      // The header has no room to say what is wrong: it waits for an answer.
      isHeaderReady={wrong.length === 0 && (isNotYet || year?.length === fullLength.yearDiagnosed)}
      reports={{
        screenView: analyticsEvents.YEAR_DIAGNOSED_SCREEN,
        event: analyticsEvents.ONBOARDING.DIAGNOSIS_YEAR,
      }}
    >
      <DiagnosisFields
        monthDiagnosed={screens.diagnosisMonth ? month : undefined}
        yearDiagnosed={year ?? ''}
        wrong={told}
        // Until the first answer: a late focus would take it back.
        takesFocus={answer === found && !isNotYet}
        onChange={change}
        onFocus={() => isNotYet && setAnswer({ yearDiagnosed: '', monthDiagnosed: '' })}
        onLeave={(field) => finish(field)}
      />
      <FormMessage error={told[0] && errors[told[0]]} style={styles.message} />
      {constants.DIAGNOSED_DATE_ALLOW_NOT_DIAGNOSED_YET && (
        <RadioButtonFormOption
          value={null}
          selected={isNotYet}
          onPress={() => {
            Keyboard.dismiss();
            setAnswer({ yearDiagnosed: null, monthDiagnosed: '' });
          }}
          testId={testIds.NOT_DIAGNOSED_YET}
        >
          {texts.notDiagnosedYet}
        </RadioButtonFormOption>
      )}
    </QuestionPage>
  );
}

const useStyles = createStyles({
  message: { marginTop: 12, marginBottom: 24, textAlign: 'center' },
});
