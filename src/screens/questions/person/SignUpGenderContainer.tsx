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

/** So many genders show until somebody asks for more. */
const FIRST_FEW = 2;
const ROOM_ABOVE = 50;

export function SignUpGenderContainer() {
  const styles = useStyles();
  const options = useAppSelector(({ user }) => user.auth.genderOptions) ?? [];
  const [gender, setGender] = useAnswer('genderCode', 'genderText');
  const [areAllShown, setAreAllShown] = useState(
    !['', 'male', 'female'].includes(gender.genderCode),
  );
  const page = useRef<KeyboardAwareScrollViewRef>(null);
  const hasScrolled = useRef(!areAllShown);

  const showSelected = (y: number) => {
    if (!hasScrolled.current) page.current?.scrollTo({ y: y - ROOM_ABOVE, animated: false });
    hasScrolled.current = true;
  };

  const heading = areAllShown ? strings.signup.genderExpanded : strings.signup.genderSimple;
  return (
    <QuestionPage
      title={strings.signup.genderNavbarTitle}
      heading={heading}
      headingTestId={testIds.PROFILE_GENDER_QUESTION}
      answer={gender}
      missing={!gender.genderCode}
      onAnswered={() => switchQuestionsByGender(gender.genderCode)}
      reports={{
        screenView: analyticsEvents.GENDER_SCREEN,
        event: analyticsEvents.ONBOARDING.GENDER,
      }}
      endText={strings.nav.done}
      scrollRef={page}
    >
      <SingleChoice
        label={heading}
        options={areAllShown ? options : options.slice(0, FIRST_FEW)}
        selectedCode={gender.genderCode}
        onSelect={({ code, text }) => setGender({ genderCode: code, genderText: text })}
        onPlaceSelected={showSelected}
      />
      {!areAllShown && options.length > FIRST_FEW && (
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
