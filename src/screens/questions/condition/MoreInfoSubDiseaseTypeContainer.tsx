/*
 * Lets the member pick several options in each of two lists that are kept in one answer. The
 * options come from the store, and the selected ones are worked out from the answer on each
 * render. A local flag decides whether the page's next button is overridden to reveal and scroll,
 * or left to the page's own handling. The same scroll ref is handed to the page and used by the
 * reveal step.
 */
import { useRef, useState } from 'react';
import { View } from 'react-native';
import { BubbleList } from '@/components/forms/choices/BubbleList';
import type { KeyboardAwareScrollViewRef } from '@/components/forms/keyboardViews';
import { QVText } from '@/components/QVText';
import { QVFormHeaderText } from '@/components/text/QVFormHeaderText';
import { getEnabledOptions } from '@/lib/enabledOptions';
import { analyticsEvents } from '@/resources/analyticsEvents';
import { createStyles } from '@/resources/createStyles';
import { qvTestID } from '@/resources/qvTestID';
import { strings } from '@/resources/strings';
import { testIds } from '@/resources/testIds';
import { useAppSelector } from '@/store';
import { QuestionPage } from '../base/QuestionPage';
import { useAnswer } from '../base/useAnswer';
import { useQuestionStep } from '../base/useQuestion';

const texts = strings.profile;
const screenName = analyticsEvents.MORE_INFO_SUB_DISEASE_TYPE;

/**
 * Two questions on one page. The first "Next" only reveals the second question. In the profile editor, both are visible, and the first
 * "Done" only scrolls to the second one.
 */
export function MoreInfoSubDiseaseTypeContainer() {
  const styles = useStyles();
  const firstOptions = useAppSelector(({ user }) => user.auth.subDiseaseType1Options);
  const secondOptions = useAppSelector(({ user }) => user.auth.subDiseaseType2Options);
  // Both lists share one answer object, so each list's update spreads the current answer first.
  // Without that, a change in one list would drop the selection in the other.
  const [answer, setAnswer] = useAnswer('subDiseaseType1', 'subDiseaseType2');
  const { questionnaire } = useQuestionStep();
  // Goes from false to true once and never back while the page is mounted. In the profile editor
  // it doesn't control visibility, but it still records that the first press has been used up.
  const [wasSecondRevealed, setWasSecondRevealed] = useState(false);
  const scrollView = useRef<KeyboardAwareScrollViewRef>(null);
  // Without second options this is false from the start, so the first press isn't overridden. With
  // options, it is true until revealSecond has run, and the second press then gets the page's
  // normal handling.
  const hasSecondToReveal = !wasSecondRevealed && secondOptions.length > 0;

  const revealSecond = () => {
    // Must come before the scroll, because outside the editor the second list isn't in the layout
    // until this state is rendered. The optional call in the timer covers a page that has been
    // closed within the 200 ms.
    setWasSecondRevealed(true);
    // Wait until the second question is rendered.
    setTimeout(() => scrollView.current?.scrollToEnd({ animated: true }), 200);
  };
  return (
    <QuestionPage
      title={texts.subDiseaseType}
      heading={texts.subDiseaseType1Header}
      headingTestId={testIds.PROFILE_SUB_DISEASE_FIRST}
      intro={strings.labels.selectAllThatApply}
      answer={answer}
      overrideNext={hasSecondToReveal ? revealSecond : undefined}
      analytics={{ screenView: screenName, breadcrumb: screenName }}
      scrollRef={scrollView}
    >
      <BubbleList
        options={firstOptions}
        selectedOptions={getEnabledOptions(answer.subDiseaseType1, firstOptions)}
        optionsUpdated={(subDiseaseType1) => setAnswer({ ...answer, subDiseaseType1 })}
        testId={testIds.PROFILE_SUB_DISEASE_FIRST_OPTION}
      />
      {(questionnaire === 'edit' || wasSecondRevealed) && (
        <View style={styles.second}>
          <QVFormHeaderText {...qvTestID(testIds.PROFILE_SUB_DISEASE_SECOND)}>
            {texts.subDiseaseType2Header}
          </QVFormHeaderText>
          <QVText style={styles.hint}>{strings.labels.selectAllThatApply}</QVText>
          <BubbleList
            options={secondOptions}
            selectedOptions={getEnabledOptions(answer.subDiseaseType2, secondOptions)}
            optionsUpdated={(subDiseaseType2) => setAnswer({ ...answer, subDiseaseType2 })}
            testId={testIds.PROFILE_SUB_DISEASE_SECOND_OPTION}
          />
        </View>
      )}
    </QuestionPage>
  );
}

const useStyles = createStyles({
  second: { marginTop: 40 },
  hint: { marginTop: 12, marginBottom: 24, lineHeight: 22, color: '$feedHeaderSecondaryText' },
});
