/*
 * Asks whether the member has children and, after a yes, for their age group. Both parts share one
 * answer of three fields, so the page receives them together. Changing the yes/no choice clears
 * the age, and choosing an age writes all three fields.
 */
import { useRef, useState } from 'react';
import { TrueFalseInput } from '@/components/forms/choices/TrueFalseInput';
import type { KeyboardAwareScrollViewRef } from '@/components/forms/keyboardViews';
import { analyticsEvents } from '@/resources/analyticsEvents';
import { strings } from '@/resources/strings';
import { testIds } from '@/resources/testIds';
import { useAppSelector } from '@/store';
import { FollowUp } from '../base/FollowUp';
import { QuestionPage } from '../base/QuestionPage';
import { SingleChoice } from '../base/SingleChoice';
import { useAnswer } from '../base/useAnswer';

const texts = strings.profile;
const screenName = analyticsEvents.MORE_INFO_CHILDREN;
/**
 * Spread into the answer when the yes/no choice changes, so that no age outlives the choice it
 * belonged to.
 */
const noAge = { childrenAgeCode: '', childrenAge: '' };

export function MoreInfoChildrenContainer() {
  const options = useAppSelector(({ user }) => user.auth.childAgeOptions);
  const [answer, setAnswer] = useAnswer('hasChildren', 'childrenAgeCode', 'childrenAge');
  // `useState` keeps the value of the first render. It is true only if the answer was already yes
  // then, and stays false when the member chooses yes later.
  const [isInitiallyVisible] = useState(answer.hasChildren === true);
  const scrollView = useRef<KeyboardAwareScrollViewRef>(null);
  return (
    <QuestionPage
      title={texts.children}
      heading={texts.haveChildren}
      headingTestId={testIds.PROFILE_CHILDREN_QUESTION}
      intro={texts.childrenSubtext}
      answer={answer}
      analytics={{ screenView: screenName, breadcrumb: screenName }}
      scrollRef={scrollView}
    >
      <TrueFalseInput
        label={texts.haveChildrenEditProfile}
        value={answer.hasChildren}
        onChange={(hasChildren) => {
          // Choosing the selected value again must not erase the age: a second yes changes
          // nothing, a no clears both age fields.
          if (hasChildren !== answer.hasChildren) setAnswer({ hasChildren, ...noAge });
        }}
      />
      {answer.hasChildren && (
        <FollowUp
          heading={texts.childrenAge}
          scrollView={scrollView}
          isInitiallyVisible={isInitiallyVisible}
        >
          <SingleChoice
            label={texts.childrenAge}
            options={options}
            selectedCode={answer.childrenAgeCode}
            onSelect={({ code, text }) =>
              setAnswer({ hasChildren: true, childrenAgeCode: code, childrenAge: text })
            }
          />
        </FollowUp>
      )}
    </QuestionPage>
  );
}
