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
  chosen: CodeMap;
  onChoose: (chosen: CodeMap, pressed: ProfileOption) => void;
  /** The page, as analytics knows it. */
  name: string;
  /** Below the answers. */
  children?: ReactNode;
};

/**
 * A question with any number of answers. One that is no longer on offer stays as it is until the member changes
 * something.
 */
export const SeveralChoices = ({
  intro,
  options,
  chosen,
  onChoose,
  name,
  children,
  ...page
}: Props) => (
  <QuestionPage
    {...page}
    intro={[intro, strings.labels.selectAllThatApply].filter(Boolean).join('\n')}
    reports={{ screenView: name, breadcrumb: name }}
  >
    <BubbleList
      options={options}
      selectedOptions={getEnabledOptions(chosen, options)}
      optionsUpdated={onChoose}
      testId={testIds.PROFILE_MORE_INFO_OPTION}
    />
    {children}
  </QuestionPage>
);
