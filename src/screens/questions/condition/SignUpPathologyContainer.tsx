/*
 * Asks for a positive or negative result for each receptor, or a single "not sure" for the whole
 * question. The options from the store drive the list, and their codes double as the names of the
 * answer fields. Choosing a result marks the question as answered with results, and "not sure"
 * wipes them. If the member submits too early, the page scrolls to the first receptor without a
 * result, using positions recorded during layout.
 */
import { useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import { MissingOptions } from '@/components/forms/choices/MissingOptions';
import { RadioButtonFormOption } from '@/components/forms/choices/RadioButtonFormOption';
import type { KeyboardAwareScrollViewRef } from '@/components/forms/keyboardViews';
import { QVText } from '@/components/QVText';
import { analyticsEvents } from '@/resources/analyticsEvents';
import { constants } from '@/resources/constants';
import { createStyles } from '@/resources/createStyles';
import { qvTestID } from '@/resources/qvTestID';
import { strings } from '@/resources/strings';
import { testIds } from '@/resources/testIds';
import { useAppSelector } from '@/store';
import { QuestionPage } from '../base/QuestionPage';
import { useAnswer } from '../base/useAnswer';

/**
 * In the list of options, PATHOLOGY_ANSWERED is the code of the "not sure" entry, hence the new
 * name.
 */
const { PATHOLOGY_ANSWERED: NOT_SURE_CODE, PATHOLOGY_POSITIVE, PATHOLOGY_NEGATIVE } = constants;

/**
 * The codes of the receptor options must equal these field names, because they are used as keys of
 * the answer. The casts below don't check that at runtime.
 */
type Receptor = 'pathology1Er' | 'pathology1Pr' | 'pathology1Her2';

const results = [
  { value: PATHOLOGY_POSITIVE, text: strings.profile.pathologyPositive },
  { value: PATHOLOGY_NEGATIVE, text: strings.profile.pathologyNegative },
];
/**
 * Replaces the whole answer, so that results chosen earlier don't survive next to "not sure". The
 * false is a complete answer, not a missing one.
 */
const notSure = {
  pathology1Answered: false,
  pathology1Er: '',
  pathology1Pr: '',
  pathology1Her2: '',
};

/** Question about the receptors of the cancer. */
export function SignUpPathologyContainer() {
  const styles = useStyles();
  const options = useAppSelector(({ user }) => user.auth.pathologyOptions);
  // `pathology1Answered` is true if there are results and false for "not sure". Without an answer, it isn't a boolean.
  const [answer, setAnswer] = useAnswer(
    'pathology1Answered',
    'pathology1Er',
    'pathology1Pr',
    'pathology1Her2',
  );
  const scrollView = useRef<KeyboardAwareScrollViewRef>(null);
  // Vertical positions by option code. A ref is enough because they are only read when scrolling,
  // and storing them must not cause another render.
  const receptorPositions = useRef<Record<string, number>>({});

  // The options are the receptors and "not sure".
  const receptors = options.filter(({ code }) => code !== NOT_SURE_CODE);
  // Searched only when there are results. With pathology1Er set and the other two empty, this is
  // the first of those two in the order of the options. For "not sure" it stays undefined, which
  // lets the answer pass.
  const unansweredReceptor =
    answer.pathology1Answered === true
      ? receptors.find(({ code }) => !answer[code as Receptor])
      : undefined;
  /** The unanswered receptor may be outside the visible area. */
  const scrollToUnanswered = () => {
    // If nothing has been chosen at all, there is no such receptor and the page stays where it is.
    if (unansweredReceptor)
      scrollView.current?.scrollTo({
        y: receptorPositions.current[unansweredReceptor.code],
        animated: true,
      });
  };

  return (
    <QuestionPage
      title={strings.signup.pathologyNavTitle}
      heading={strings.signup.pathologyHeaderTitle}
      headingTestId={testIds.PROFILE_PATHOLOGY_QUESTION}
      answer={answer}
      validationError={
        typeof answer.pathology1Answered !== 'boolean' || unansweredReceptor !== undefined
      }
      onIncompleteSubmit={scrollToUnanswered}
      analytics={{ event: analyticsEvents.ONBOARDING.PATHOLOGY }}
      scrollRef={scrollView}
    >
      {options.length === 0 && <MissingOptions />}
      {options.map(({ code, text }, index) => {
        const testID = qvTestID(`${testIds.PROFILE_MORE_INFO_OPTION}-${index}`);
        // This entry stands for the whole question, so it gets one button with the value false
        // instead of a pair of results.
        if (code === NOT_SURE_CODE) {
          return (
            <View key={code} style={styles.notSure}>
              <RadioButtonFormOption
                value={false}
                selected={answer.pathology1Answered === false}
                onPress={() => setAnswer(notSure)}
                {...testID}
              >
                {strings.labels.notSure}
              </RadioButtonFormOption>
            </View>
          );
        }
        return (
          <View
            key={code}
            role="radiogroup"
            aria-label={text}
            onLayout={({ nativeEvent }) => {
              // The position is relative to the parent view, but it is used as a scroll offset.
              // Another wrapper around these groups would shift the target. It is updated whenever
              // the layout changes, for example with a larger font.
              receptorPositions.current[code] = nativeEvent.layout.y;
            }}
          >
            <QVText style={styles.receptor}>{text}</QVText>
            {results.map((result) => (
              <RadioButtonFormOption
                key={result.value}
                value={result.value}
                selected={answer[code as Receptor] === result.value}
                onPress={(value) =>
                  setAnswer((before) => ({ ...before, pathology1Answered: true, [code]: value }))
                }
                {...testID}
              >
                {result.text}
              </RadioButtonFormOption>
            ))}
          </View>
        );
      })}
    </QuestionPage>
  );
}

const useStyles = createStyles({
  notSure: {
    paddingVertical: 16,
    borderBottomWidth: StyleSheet.hairlineWidth,
    borderBottomColor: '$borderGray',
  },
  receptor: {
    marginTop: 24,
    marginBottom: 4,
    fontFamily: '$fontPrimarySemiBold',
    fontSize: 18,
    lineHeight: 24,
  },
});
