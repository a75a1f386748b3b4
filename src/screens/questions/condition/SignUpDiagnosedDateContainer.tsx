/*
 * Asks when the member was diagnosed, with a year, an optional month and, if configured, a "not
 * diagnosed yet" choice. Typed text goes into the shared answer, errors are derived from that
 * answer on each render, and a separate list of finished fields decides which of them are visible.
 * The page itself is blocked by all errors, visible or not. Submitting an incomplete answer marks
 * both fields as finished, which brings the hidden errors out.
 */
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
import { getDiagnosisErrors, isUnanswered } from './getDiagnosisErrors';
import { DiagnosisFields, type DateField } from './DiagnosisFields';

const texts = strings.signup;
const fullLength = { monthDiagnosed: 2, yearDiagnosed: 4 };
/**
 * The year comes first because the message below the inputs shows the first visible error.
 */
const fields: DateField[] = ['yearDiagnosed', 'monthDiagnosed'];

export function SignUpDiagnosedDateContainer() {
  const styles = useStyles();
  const { isRequired } = useQuestionStep();
  const [answer, setAnswer] = useAnswer('yearDiagnosed', 'monthDiagnosed');
  // Keeps the answer object of the first render. It is compared by value to detect an unchanged
  // answer and by identity to control the automatic focus.
  const [initialAnswer] = useState(answer);
  /** Only fields that the member has finished show errors. */
  const [finishedFields, setFinishedFields] = useState<readonly DateField[]>([]);
  // Appends to the latest list, so several calls in one event all count. Duplicates do no harm,
  // since the list is only searched with includes.
  const markFinished = (...newFields: DateField[]) =>
    setFinishedFields((before) => [...before, ...newFields]);

  const { yearDiagnosed: year, monthDiagnosed: month } = answer;
  // A null year means "not diagnosed yet", whereas an empty string means that nothing has been
  // entered.
  const isNotDiagnosed = year === null;
  // Some records have a year without a month. The member may not remember it, and must still get past this question.
  const isUnchanged = fields.every((field) => answer[field] === initialAnswer[field]);
  // An optional question accepts the stored answer as it was. Typing something and then restoring
  // the old text counts as unchanged again, because the fields are compared by value.
  const errors = isUnchanged && !isRequired ? {} : getDiagnosisErrors(answer, isRequired);
  const invalidFields = fields.filter((field) => errors[field]);
  const visibleErrorFields = invalidFields.filter((field) => finishedFields.includes(field));

  const change = (field: DateField, text: string) => {
    setAnswer((before) => ({ ...before, [field]: text }));
    // A year of "19" isn't judged while typing, but "1987" has 4 characters and is. A cleared
    // field is finished at once, and a partial one when it loses the focus.
    if (text.length === fullLength[field] || text === '') markFinished(field);
  };

  return (
    <QuestionPage
      title={texts.diagnosedDateFormNavTitle}
      heading={texts.diagnosedDateHeaderTitle}
      headingTestId={testIds.PROFILE_DIAGNOSED_DATE_QUESTION}
      answer={answer}
      validationError={invalidFields.length > 0}
      isPartlyAnswered={invalidFields.length > 0 && !isUnanswered(answer)}
      onIncompleteSubmit={() => markFinished(...fields)}
      // The header can't show an error message, so its button stays disabled until the answer is valid.
      isHeaderButtonEnabled={
        invalidFields.length === 0 && (isNotDiagnosed || year?.length === fullLength.yearDiagnosed)
      }
      analytics={{
        screenView: analyticsEvents.YEAR_DIAGNOSED_SCREEN,
        event: analyticsEvents.ONBOARDING.DIAGNOSIS_YEAR,
      }}
    >
      <DiagnosisFields
        monthDiagnosed={screens.diagnosisMonth ? month : undefined}
        yearDiagnosed={year ?? ''}
        invalidFields={visibleErrorFields}
        // Only until the answer changes: if the member has selected "not diagnosed yet", focusing a field would deselect it.
        autoFocus={answer === initialAnswer && !isNotDiagnosed}
        onChange={change}
        onFocus={() => isNotDiagnosed && setAnswer({ yearDiagnosed: '', monthDiagnosed: '' })}
        onLeave={(field) => markFinished(field)}
      />
      <FormMessage
        error={visibleErrorFields[0] && errors[visibleErrorFields[0]]}
        style={styles.message}
      />
      {constants.DIAGNOSED_DATE_ALLOW_NOT_DIAGNOSED_YET && (
        <RadioButtonFormOption
          value={null}
          selected={isNotDiagnosed}
          onPress={() => {
            // This also blurs the focused input. A later tap on it then fires onFocus again, which
            // is what replaces the null year with an empty one.
            Keyboard.dismiss();
            // The month is cleared too, so that no old month remains next to a null year.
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
