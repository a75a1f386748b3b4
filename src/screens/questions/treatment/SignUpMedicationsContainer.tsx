/*
 * Shows the medication options from the store as bubbles, which a search field can narrow down.
 * Each press passes through `applyNoneOption` and then `orderedAnswers`, and the result is saved
 * with `setAnswer` as codes and texts together. The search term is local state and affects just
 * the options shown, because the selection is computed from the full list of options. Whether the
 * member can go on depends on the saved answer and on the questionnaire in which the question
 * appears.
 */
import { useMemo, useState } from 'react';
import { BubbleList } from '@/components/forms/choices/BubbleList';
import { QVTextField } from '@/components/forms/textField/QVTextField';
import { QVText } from '@/components/QVText';
import { getEnabledOptions } from '@/lib/enabledOptions';
import { createFuzzySearch } from '@/lib/fuzzySearch';
import type { CodeMap } from '@/lib/profileAnswers';
import { analyticsEvents } from '@/resources/analyticsEvents';
import { constants } from '@/resources/constants';
import { qvTestID } from '@/resources/qvTestID';
import { strings } from '@/resources/strings';
import { testIds } from '@/resources/testIds';
import { useAppSelector, type ProfileOption } from '@/store';
import { orderedAnswers } from '@/store/user/orderedAnswers';
import { QuestionPage } from '../base/QuestionPage';
import { useAnswer } from '../base/useAnswer';
import { useQuestionStep } from '../base/useQuestion';

const { NONE_OPTION, MEDICATIONS_FORM_ALLOW_SEARCH } = constants;
const { medicationsNavTitle, medicationsHeaderTitle, medicationsPlaceholder } = strings.signup;

/** "None" excludes all other answers. It is selected automatically when the last of them is cleared. */
function applyNoneOption(
  selected: CodeMap,
  pressedOption: ProfileOption,
  options: readonly ProfileOption[],
) {
  // `selected` is the selection after the press, so it can briefly contain "None" next to a
  // medication. With {none, a} after pressing a, the others are {a} and "None" is dropped. With
  // {none, a} after pressing "None", the result is "None" alone.
  const others = Object.entries(selected).filter(([code]) => code !== NONE_OPTION);
  // Pressing "None" while it is the only answer leaves no others, so it stays selected. Once the
  // question has been answered here, no press can empty the answer again.
  const isNone = pressedOption.code === NONE_OPTION || others.length === 0;
  // The text is empty if the options don't include "None". The code is stored even then.
  const text = options.find(({ code }) => code === NONE_OPTION)?.text ?? '';
  return isNone ? { [NONE_OPTION]: text } : Object.fromEntries(others);
}

/** Question about medications, for the sign-up, the more-info questionnaire and the profile editor. */
export function SignUpMedicationsContainer() {
  const options = useAppSelector(({ user }) => user.auth.medicationOptions);
  const [answer, setAnswer] = useAnswer('selectedMedications', 'medications');
  const { questionnaire, isRequired } = useQuestionStep();
  const [term, setTerm] = useState('');
  // The search is built again when the options change, not on each typed letter.
  const search = useMemo(() => createFuzzySearch(options, ({ text }) => text), [options]);

  const matches = search(term);

  const handleChange = (selected: CodeMap, pressedOption: ProfileOption) => {
    const [selectedMedications, medications] = orderedAnswers(
      applyNoneOption(selected, pressedOption, options),
    );
    setAnswer({ selectedMedications, medications });
  };
  // An empty map means that the question hasn't been answered yet. "None" counts as an answer,
  // because it is stored as an entry of its own.
  const hasAnswer = Object.keys(answer.selectedMedications).length > 0;
  return (
    <QuestionPage
      title={medicationsNavTitle}
      heading={medicationsHeaderTitle}
      headingTestId={testIds.PROFILE_MEDICATIONS_QUESTION}
      intro={strings.labels.selectAllThatApply}
      answer={answer}
      // The "Next" button below the question requires an answer, except in the more-info questionnaire.
      validationError={questionnaire !== 'moreInfo' && !hasAnswer}
      // The header's button can skip the question if it is optional.
      isHeaderButtonEnabled={!isRequired || hasAnswer}
      analytics={{
        screenView: analyticsEvents.MEDICATIONS_SCREEN,
        event: analyticsEvents.ONBOARDING.MEDICATIONS,
      }}
    >
      {MEDICATIONS_FORM_ALLOW_SEARCH && (
        <QVTextField
          isSearch
          label={medicationsPlaceholder}
          showLabelOnFocus={false}
          fontSize={18}
          maxFontSizeMultiplier={1.6}
          maxLength={50}
          autoCorrect={false}
          returnKeyType="next"
          value={term}
          onChangeText={setTerm}
          onClearButtonPressed={() => setTerm('')}
          {...qvTestID(testIds.SIGN_UP_MEDICATIONS_SEARCH_FIELD)}
        />
      )}
      {matches.length === 0 && options.length > 0 && <QVText>{strings.search.emptyResults}</QVText>}
      <BubbleList
        options={options}
        shownOptions={matches}
        selectedOptions={getEnabledOptions(answer.selectedMedications, options)}
        optionsUpdated={handleChange}
        testId={testIds.PROFILE_MORE_INFO_OPTION}
      />
    </QuestionPage>
  );
}
