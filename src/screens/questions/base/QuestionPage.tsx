import { useState, type ComponentProps, type ReactNode } from 'react';
import { FormButton } from '@/components/forms/FormButton';
import { FormPage } from '@/components/forms/FormPage';
import { QVSpinner } from '@/components/overlays/QVSpinner';
import { QVText } from '@/components/QVText';
import { QVFormHeaderText } from '@/components/text/QVFormHeaderText';
import { analyticsEvents } from '@/resources/analyticsEvents';
import { createStyles } from '@/resources/createStyles';
import { qvTestID } from '@/resources/qvTestID';
import { strings } from '@/resources/strings';
import { testIds } from '@/resources/testIds';
import { useQuestion, type QuestionProps } from './useQuestion';

type Props = QuestionProps &
  Pick<ComponentProps<typeof FormPage>, 'headingButton' | 'intro' | 'scrollRef'> & {
    /** Small text above the heading. */
    overline?: string;
    heading: string;
    headingTestId?: string;
    /** Test id of the whole page. */
    testId?: string;
    /**
     * Error message while the answer is incomplete, otherwise "". It appears when the member tries to continue, or removes an
     * answer. `true` also means incomplete, but without a message: the page needs none, or shows its own.
     */
    validationError?: string | boolean;
    /**
     * Whether part of the answer is entered. "Save and exit" accepts a missing answer, but an incomplete one must be completed or
     * cleared first.
     */
    isPartlyAnswered?: boolean;
    onIncompleteSubmit?: () => void;
    /** Whether there are buttons below the question, besides the one in the header. By default, only the profile editor has none. */
    showNextButton?: boolean;
    /** Shows "Save and exit" even on the last question. */
    canAlwaysExit?: boolean;
    /** A function receives the handler of the "Next" button, for the return key of a keyboard. */
    children: ReactNode | ((onPressNext: () => void) => ReactNode);
  };

/**
 * Page of a question about the member. The question provides texts, inputs and the answer. The page then works during sign-up, in
 * the more-info and complete-profile questionnaires, and in the profile editor.
 */
export function QuestionPage({
  overline,
  heading,
  headingTestId,
  headingButton,
  intro,
  scrollRef,
  testId,
  validationError = false,
  isPartlyAnswered = false,
  onIncompleteSubmit,
  showNextButton,
  canAlwaysExit = false,
  children,
  ...question
}: Props) {
  const styles = useStyles();
  const isComplete = !validationError;
  const { step, nextText, goNext, saveAndExit, isPending } = useQuestion({
    isHeaderButtonEnabled: isComplete,
    ...question,
  });
  // Initially, a missing answer shows no error. If the member removes a complete answer, the error appears immediately.
  const [isErrorVisible, setIsErrorVisible] = useState(isComplete);
  if (isComplete && !isErrorVisible) setIsErrorVisible(true);

  const showError = () => {
    setIsErrorVisible(true);
    onIncompleteSubmit?.();
  };
  const onPressNext = () =>
    isComplete ? void goNext(analyticsEvents.MP_ACTIONS.FROM.CTA_BUTTON) : showError();
  const onPressExit = () => (isPartlyAnswered ? showError() : void saveAndExit());

  const errorMessage = typeof validationError === 'string' ? validationError : undefined;
  const buttons = (
    <>
      <FormButton
        text={nextText}
        isComplete={isComplete}
        onPress={onPressNext}
        {...qvTestID(testIds.CTA_NEXT_BUTTON)}
      />
      {step.questionnaire === 'moreInfo' && (canAlwaysExit || !step.isFinal) && (
        <FormButton
          isSecondary
          text={strings.labels.saveAndExit}
          onPress={onPressExit}
          {...qvTestID(testIds.CTA_SAVE_BUTTON)}
        />
      )}
    </>
  );
  return (
    <>
      <FormPage
        heading={
          <>
            {overline ? <QVText style={styles.overline}>{overline}</QVText> : null}
            <QVFormHeaderText {...qvTestID(headingTestId)}>{heading}</QVFormHeaderText>
          </>
        }
        headingButton={headingButton}
        intro={intro}
        // While the message is hidden, an empty string reserves the space for it.
        error={errorMessage === undefined || isErrorVisible ? errorMessage : ''}
        scrollRef={scrollRef}
        testID={qvTestID(testId).testID}
        buttons={(showNextButton ?? step.questionnaire !== 'edit') && buttons}
      >
        {typeof children === 'function' ? children(onPressNext) : children}
      </FormPage>
      <QVSpinner visible={isPending} />
    </>
  );
}

const useStyles = createStyles({
  overline: {
    marginBottom: 8,
    fontFamily: '$fontPrimarySemiBold',
    fontSize: 18,
    lineHeight: 24,
    color: '$primary',
  },
});
