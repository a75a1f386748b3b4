import { useRef, useState } from 'react';
import { FormValidation } from '@/components/forms/FormValidation';
import { fieldKinds } from '@/components/forms/textField/fieldKinds';
import { QVTextField, type TextFieldHandle } from '@/components/forms/textField/QVTextField';
import { analyticsEvents } from '@/resources/analyticsEvents';
import { qvTestID } from '@/resources/qvTestID';
import { strings } from '@/resources/strings';
import { testIds } from '@/resources/testIds';
import { QuestionPage } from '../base/QuestionPage';
import { useAnswer } from '../base/useAnswer';
import { useQuestionStep } from '../base/useQuestion';

type Field = 'firstName' | 'lastName';

const field = { fontSize: 18, maxLength: 50, returnKeyType: 'next' } as const;

export function SignUpNameContainer() {
  const [answer, setAnswer] = useAnswer('firstName', 'lastName');
  const { isRequired } = useQuestionStep();
  /** The fields that the member has been to, and so may be told about. */
  const [visited, setVisited] = useState<readonly Field[]>([]);
  const lastName = useRef<TextFieldHandle>(null);

  const errors = FormValidation.validateFormData(answer);
  const isMissing = Object.keys(errors).length > 0;
  const visit = (...fields: Field[]) => setVisited((before) => [...before, ...fields]);
  const common = (name: Field) => ({
    ...field,
    ...fieldKinds[name],
    value: answer[name],
    error: visited.includes(name) ? errors[name] : '',
    onChangeText: (text: string) => {
      visit(name);
      setAnswer((before) => ({ ...before, [name]: text }));
    },
    onBlur: () => visit(name),
  });
  return (
    <QuestionPage
      title={strings.signup.nameFormNavTitle}
      heading={strings.signup.whatIsYourName}
      intro={strings.signup.nameIsPrivate}
      answer={answer}
      missing={isMissing}
      isHeaderReady={!isMissing || (!isRequired && visited.length === 0)}
      onPressIncomplete={() => visit('firstName', 'lastName')}
      reports={{
        screenView: analyticsEvents.NAME_SCREEN,
        event: analyticsEvents.ONBOARDING.FULL_NAME,
      }}
    >
      {(pressNext) => (
        <>
          <QVTextField
            {...common('firstName')}
            autoFocus
            label="First name"
            onSubmitEditing={() => lastName.current?.focus()}
            {...qvTestID(testIds.SIGN_UP_FIRST_NAME_FIELD)}
          />
          <QVTextField
            {...common('lastName')}
            ref={lastName}
            label="Last name"
            onSubmitEditing={pressNext}
            {...qvTestID(testIds.SIGN_UP_LAST_NAME_FIELD)}
          />
        </>
      )}
    </QuestionPage>
  );
}
