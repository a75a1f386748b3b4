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
import { useQuestion, type Question } from './useQuestion';

type Props = Question &
  Pick<ComponentProps<typeof FormPage>, 'headingButton' | 'intro' | 'scrollRef'> & {
    /** Above the question. */
    overline?: string;
    /** The question itself. */
    heading: string;
    headingTestId?: string;
    /** Of the whole page. */
    testId?: string;
    /**
     * What the answer lacks, "" when nothing. The page says it once the member wanted to go on, or has taken an answer
     * back. True where the question says enough itself.
     */
    missing?: string | boolean;
    /**
     * Part of an answer is there. Without any, "Save and exit" ends the run; half of one has to be finished or taken
     * back.
     */
    isHalfGiven?: boolean;
    onPressIncomplete?: () => void;
    /** The page's own buttons; the header has one as well. The profile editor needs no others. */
    showNextButton?: boolean;
    /** "Save and exit" on the last question, too. */
    canAlwaysExit?: boolean;
    /** A function gets what the page's own button does, for a keyboard's return key. */
    children: ReactNode | ((pressNext: () => void) => ReactNode);
  };

/**
 * The page of a question about the member. A question gives it its texts, its answer and the controls to answer with;
 * it then works in a sign-up, in the more-info and complete-profile runs and in the profile editor.
 */
export function QuestionPage({
  overline,
  heading,
  headingTestId,
  headingButton,
  intro,
  scrollRef,
  testId,
  missing = false,
  isHalfGiven = false,
  onPressIncomplete,
  showNextButton,
  canAlwaysExit = false,
  children,
  ...question
}: Props) {
  const styles = useStyles();
  const isComplete = !missing;
  const { step, nextText, goOn, saveAndExit, isWaiting } = useQuestion({
    isHeaderReady: isComplete,
    ...question,
  });
  const [isTold, setIsTold] = useState(isComplete);
  if (isComplete && !isTold) setIsTold(true);

  const sayWhatIsMissing = () => {
    setIsTold(true);
    onPressIncomplete?.();
  };
  const pressNext = () =>
    isComplete ? void goOn(analyticsEvents.MP_ACTIONS.FROM.CTA_BUTTON) : sayWhatIsMissing();
  const pressExit = () => (isHalfGiven ? sayWhatIsMissing() : void saveAndExit());

  const lack = typeof missing === 'string' ? missing : undefined;
  const buttons = (
    <>
      <FormButton
        text={nextText}
        isComplete={isComplete}
        onPress={pressNext}
        {...qvTestID(testIds.CTA_NEXT_BUTTON)}
      />
      {step.run === 'moreInfo' && (canAlwaysExit || !step.isFinal) && (
        <FormButton
          isQuiet
          text={strings.labels.saveAndExit}
          onPress={pressExit}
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
        error={lack === undefined || isTold ? lack : ''}
        scrollRef={scrollRef}
        testID={qvTestID(testId).testID}
        buttons={(showNextButton ?? step.run !== 'edit') && buttons}
      >
        {typeof children === 'function' ? children(pressNext) : children}
      </FormPage>
      <QVSpinner visible={isWaiting} />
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
