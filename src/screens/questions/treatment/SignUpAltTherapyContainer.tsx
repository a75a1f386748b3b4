/*
 * Asks whether the member uses an alternative therapy and, after a yes, which one. The yes or no
 * and the chosen therapy's code and text form one answer, updated together so that a therapy
 * doesn't outlast a changed yes or no. The scroll view's ref is shared between the page and the
 * follow-up question.
 */
import { useRef, useState } from 'react';
import { TrueFalseInput } from '@/components/forms/choices/TrueFalseInput';
import type { KeyboardAwareScrollViewRef } from '@/components/forms/keyboardViews';
import { constants } from '@/resources/constants';
import { strings } from '@/resources/strings';
import { testIds } from '@/resources/testIds';
import { useAppSelector } from '@/store';
import { FollowUp } from '../base/FollowUp';
import { QuestionPage } from '../base/QuestionPage';
import { SingleChoice } from '../base/SingleChoice';
import { useAnswer } from '../base/useAnswer';

const { altTherapyNavTitle, altTherapyHeaderTitle, altTherapyOptionsHeaderTitle } = strings.signup;
const noTherapy = { altTherapyCode: '', altTherapyText: '' };

export function SignUpAltTherapyContainer() {
  const options = useAppSelector(({ user }) => user.auth.altTherapyOptions);
  const [answer, setAnswer] = useAnswer('altTherapy', 'altTherapyCode', 'altTherapyText');
  // Without a setter, this keeps its value from the first render: true if the page opened with a
  // yes, false if the member answers yes later. The comparison also turns a missing answer into
  // false.
  const [isInitiallyVisible] = useState(answer.altTherapy === true);
  const scrollView = useRef<KeyboardAwareScrollViewRef>(null);
  return (
    <QuestionPage
      title={altTherapyNavTitle}
      headerTestId={testIds.CTA_FINISH_BUTTON_HEADER}
      heading={altTherapyHeaderTitle}
      testId={testIds.PROFILE_ALT_THERAPY_QUESTION}
      answer={answer}
      scrollRef={scrollView}
    >
      <TrueFalseInput
        label={altTherapyHeaderTitle}
        value={answer.altTherapy}
        onChange={(altTherapy) => {
          // Pressing the current answer again must change nothing. Otherwise a second press on yes
          // would empty the therapy already chosen. A real change, such as yes to no, resets code
          // and text to empty strings.
          if (altTherapy !== answer.altTherapy) setAnswer({ altTherapy, ...noTherapy });
        }}
      />
      {answer.altTherapy && (
        <FollowUp
          heading={altTherapyOptionsHeaderTitle}
          scrollView={scrollView}
          isInitiallyVisible={isInitiallyVisible}
        >
          <SingleChoice
            label={altTherapyOptionsHeaderTitle}
            // Without "None of these": the back end stores it when the member answers "No" above.
            options={options.filter(({ code }) => code !== constants.NONE_OPTION)}
            selectedCode={answer.altTherapyCode}
            onSelect={({ code, text }) =>
              setAnswer({ altTherapy: true, altTherapyCode: code, altTherapyText: text })
            }
          />
        </FollowUp>
      )}
    </QuestionPage>
  );
}
