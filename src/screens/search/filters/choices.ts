import { constants } from '@/resources/constants';
import { strings } from '@/resources/strings';
import type { LoginData, UserState } from '@/store';
import type { ChoiceFilter } from './memberFilters';
import type { FilterOption } from './MultiSelectFilterModal';
import { periods } from './periods';

const { DISEASE_TYPE_NOTE, MS_TYPE_NOTE, NONE_OPTION, NO_SHARE_OPTION, SEARCH_ANY_GENDER_CODE } =
  constants;
const { search } = strings;

interface Choice {
  title: string;
  options: (user: UserState) => readonly FilterOption[];
}

/** An option list of the back end, without what says nothing about a member. */
const listed =
  (list: keyof LoginData, ...leftOut: string[]) =>
  ({ auth }: UserState): readonly FilterOption[] =>
    ((auth[list] as FilterOption[] | undefined) ?? []).filter(
      ({ code }) => !leftOut.includes(code),
    );

/** The filters for any number of options. */
export const choices: Record<ChoiceFilter, Choice> = {
  dateDiagnosed: {
    title: search.dateDiagnosedFilterTitle,
    options: ({ yearDiagnosed }) => periods(yearDiagnosed),
  },
  diseaseType: {
    title: search.diseaseTypeFilterTitle,
    options: listed('diseaseTypeOptions', MS_TYPE_NOTE, DISEASE_TYPE_NOTE),
  },
  medications: {
    title: search.medicationsFilterTitle,
    options: listed('medicationOptions', NONE_OPTION),
  },
  symptoms: { title: search.symptomsFilterTitle, options: listed('symptomOptions') },
  topics: { title: search.topicsFilterTitle, options: listed('topicOptions') },
  treatment: { title: search.treatment, options: listed('treatmentOptions', NO_SHARE_OPTION) },
};

export const genders = ({ auth }: UserState): readonly FilterOption[] => [
  { code: SEARCH_ANY_GENDER_CODE, text: search.anyGender },
  ...(auth.genderOptions ?? []),
];
