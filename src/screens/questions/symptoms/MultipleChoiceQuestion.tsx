import type { ReactNode } from 'react';
import { BubbleList } from '@/components/forms/choices/BubbleList';
import { getEnabledOptions } from '@/lib/enabledOptions';
import type { CodeMap } from '@/lib/profileAnswers';
import { strings } from '@/resources/strings';
import { testIds } from '@/resources/testIds';
import type { ProfileEdits, ProfileOption } from '@/store';
import { QuestionPage } from '../base/QuestionPage';

type Props = {
  title: string;
  heading: string;
  headingTestId: string;
  intro?: string;
  answer: ProfileEdits;
  options: readonly ProfileOption[];
  selected: CodeMap;
  onChange: (selected: CodeMap, pressedOption: ProfileOption) => void;
  /** Name of the screen in analytics. */
  screenName: string;
  /** Shown below the options. */
  children?: ReactNode;
};

/** Question with several answers. Answers that are no longer offered are hidden, and removed with the member's next change. */
export const MultipleChoiceQuestion = ({
  intro,
  options,
  selected,
  onChange,
  screenName,
  children,
  ...page
}: Props) => (
  <QuestionPage
    {...page}
    intro={[intro, strings.labels.selectAllThatApply].filter(Boolean).join('\n')}
    analytics={{ screenView: screenName, breadcrumb: screenName }}
  >
    <BubbleList
      options={options}
      selectedOptions={getEnabledOptions(selected, options)}
      optionsUpdated={onChange}
      testId={testIds.PROFILE_MORE_INFO_OPTION}
    />
    {children}
  </QuestionPage>
);
