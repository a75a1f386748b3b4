/*
 * Asks for the member's gender with a single-choice list that starts with two options and can be
 * expanded. The options come from the store, and the chosen code and text are saved together as
 * one answer. Once the page is answered, the code goes to `switchQuestionsByGender`, which affects
 * which later questions are asked. A stored answer from the expanded part opens the full list and
 * is scrolled into view.
 */
import { useRef, useState } from 'react';
import { Pressable } from 'react-native';
import type { KeyboardAwareScrollViewRef } from '@/components/forms/keyboardViews';
import { QVText } from '@/components/QVText';
import { switchQuestionsByGender } from '@/config/questionSwitches';
import { analyticsEvents } from '@/resources/analyticsEvents';
import { createStyles } from '@/resources/createStyles';
import { strings } from '@/resources/strings';
import { testIds } from '@/resources/testIds';
import { useAppSelector } from '@/store';
import { QuestionPage } from '../base/QuestionPage';
import { SingleChoice } from '../base/SingleChoice';
import { useAnswer } from '../base/useAnswer';

/** Number of options before the member taps "More". */
const INITIAL_OPTION_COUNT = 2;
/** Space above the selected option after scrolling to it. */
const SPACE_ABOVE = 50;

export function SignUpGenderContainer() {
  const styles = useStyles();
  // Without options in the store the list is empty, and "More" stays hidden because 0 is not above
  // the initial count.
  const options = useAppSelector(({ user }) => user.auth.genderOptions) ?? [];
  const [gender, setGender] = useAnswer('genderCode', 'genderText');
  // Show all options from the start if the selected one is below "More".
  const [areAllShown, setAreAllShown] = useState(
    !['', 'male', 'female'].includes(gender.genderCode),
  );
  const scrollView = useRef<KeyboardAwareScrollViewRef>(null);
  // Scrolls once, and only to an answer that was below "More" when the page opened.
  const hasScrolled = useRef(!areAllShown);

  // Called with the position of the selected option once it is laid out. At y = 400 the page
  // scrolls to 350. The ref then blocks later layouts, so choosing another option doesn't make the
  // page jump. It starts as true when the list opens collapsed, so tapping "More" doesn't lead to
  // scrolling either.
  const scrollToSelected = (y: number) => {
    if (!hasScrolled.current) scrollView.current?.scrollTo({ y: y - SPACE_ABOVE, animated: false });
    hasScrolled.current = true;
  };

  // Also serves as the label of the choice, so both change together when the list expands.
  const heading = areAllShown ? strings.signup.genderExpanded : strings.signup.genderSimple;
  return (
    <QuestionPage
      title={strings.signup.genderNavbarTitle}
      heading={heading}
      headingTestId={testIds.PROFILE_GENDER_QUESTION}
      answer={gender}
      validationError={!gender.genderCode}
      onAnswered={() => switchQuestionsByGender(gender.genderCode)}
      analytics={{
        screenView: analyticsEvents.GENDER_SCREEN,
        event: analyticsEvents.ONBOARDING.GENDER,
      }}
      finishText={strings.nav.done}
      scrollRef={scrollView}
    >
      <SingleChoice
        label={heading}
        options={areAllShown ? options : options.slice(0, INITIAL_OPTION_COUNT)}
        selectedCode={gender.genderCode}
        onSelect={({ code, text }) => setGender({ genderCode: code, genderText: text })}
        onSelectedLayout={scrollToSelected}
      />
      {!areAllShown && options.length > INITIAL_OPTION_COUNT && (
        <Pressable
          role="button"
          onPress={() => setAreAllShown(true)}
          style={({ pressed }) => [styles.more, pressed && styles.pressed]}
        >
          <QVText style={styles.moreText}>{strings.input.more}</QVText>
        </Pressable>
      )}
    </QuestionPage>
  );
}

const useStyles = createStyles({
  more: {
    alignSelf: 'flex-start',
    minHeight: 44,
    marginTop: 4,
    marginLeft: 38,
    paddingHorizontal: 12,
    justifyContent: 'center',
    borderRadius: 22,
  },
  pressed: { backgroundColor: '$grayLightBackground' },
  moreText: { fontFamily: '$fontPrimaryMedium', fontSize: 18, lineHeight: 24, color: '$primary' },
});
