/*
 * Asks for the first and last name and keeps the page incomplete while either fails validation.
 * Both names are validated on each render, but a field shows its error only after it was typed in,
 * left, or included in a failed submit. The keyboard's submit key leads from the first name to the
 * last name, and from there to the page's own "Next" handler.
 */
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

const sharedProps = { fontSize: 18, maxLength: 50, returnKeyType: 'next' } as const;

export function SignUpNameContainer() {
  const [answer, setAnswer] = useAnswer('firstName', 'lastName');
  const { isRequired } = useQuestionStep();
  /** Only fields that the member has used show errors. */
  const [touchedFields, setTouchedFields] = useState<readonly Field[]>([]);
  const lastName = useRef<TextFieldHandle>(null);

  // Keyed by field name. Valid fields must have no key, because the number of keys decides whether
  // the page is incomplete.
  const errors = FormValidation.validateFormData(answer);
  const isIncomplete = Object.keys(errors).length > 0;
  // Names may be added repeatedly, which does no harm: the list is only searched and checked for
  // being empty.
  const markTouched = (...fields: Field[]) => setTouchedFields((before) => [...before, ...fields]);
  const getFieldProps = (name: Field) => ({
    ...sharedProps,
    ...fieldKinds[name],
    value: answer[name],
    error: touchedFields.includes(name) ? errors[name] : '',
    // Typing "A" and deleting it shows the error at once, since the field already counts as used.
    onChangeText: (text: string) => {
      markTouched(name);
      // Builds on the latest answer, so changing one name can't overwrite the other with an older
      // value.
      setAnswer((before) => ({ ...before, [name]: text }));
    },
    // Leaving a field empty also counts as using it; the automatic focus on the first name
    // doesn't.
    onBlur: () => markTouched(name),
  });
  return (
    <QuestionPage
      title={strings.signup.nameFormNavTitle}
      heading={strings.signup.whatIsYourName}
      intro={strings.signup.nameIsPrivate}
      answer={answer}
      validationError={isIncomplete}
      // Unlike the "Next" button, the header's button can skip an optional question, as long as the member hasn't used a field.
      isHeaderButtonEnabled={!isIncomplete || (!isRequired && touchedFields.length === 0)}
      onIncompleteSubmit={() => markTouched('firstName', 'lastName')}
      analytics={{
        screenView: analyticsEvents.NAME_SCREEN,
        event: analyticsEvents.ONBOARDING.FULL_NAME,
      }}
    >
      {(onPressNext) => (
        <>
          <QVTextField
            {...getFieldProps('firstName')}
            autoFocus
            label="First name"
            onSubmitEditing={() => lastName.current?.focus()}
            {...qvTestID(testIds.SIGN_UP_FIRST_NAME_FIELD)}
          />
          <QVTextField
            {...getFieldProps('lastName')}
            ref={lastName}
            label="Last name"
            onSubmitEditing={onPressNext}
            {...qvTestID(testIds.SIGN_UP_LAST_NAME_FIELD)}
          />
        </>
      )}
    </QuestionPage>
  );
}
