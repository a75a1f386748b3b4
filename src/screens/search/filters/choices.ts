import { constants } from '@/resources/constants';
import { strings } from '@/resources/strings';
import type { LoginData, UserState } from '@/store';
import type { ChoiceFilterId } from './memberFilters';
import type { FilterOption } from './MultiSelectFilterModal';
import { getDiagnosisPeriods } from './periods';

const { DISEASE_TYPE_NOTE, MS_TYPE_NOTE, NONE_OPTION, NO_SHARE_OPTION, SEARCH_ANY_GENDER_CODE } =
  constants;
const { search } = strings;

interface ChoiceFilterConfig {
  title: string;
  getOptions: (user: UserState) => readonly FilterOption[];
}

/**
 * Creates a getter for an option list of the back end. The excluded codes are answers that say nothing about a member, such as "None",
 * and disclaimers, which the back end sends as options.
 */
const createOptionsGetter =
  (list: keyof LoginData, ...excludedCodes: string[]) =>
  ({ auth }: UserState): readonly FilterOption[] =>
    ((auth[list] as FilterOption[] | undefined) ?? []).filter(
      ({ code }) => !excludedCodes.includes(code),
    );

/** The filters with any number of selected options. */
export const choiceFilters: Record<ChoiceFilterId, ChoiceFilterConfig> = {
  dateDiagnosed: {
    title: search.dateDiagnosedFilterTitle,
    getOptions: ({ yearDiagnosed }) => getDiagnosisPeriods(yearDiagnosed),
  },
  diseaseType: {
    title: search.diseaseTypeFilterTitle,
    getOptions: createOptionsGetter('diseaseTypeOptions', MS_TYPE_NOTE, DISEASE_TYPE_NOTE),
  },
  medications: {
    title: search.medicationsFilterTitle,
    getOptions: createOptionsGetter('medicationOptions', NONE_OPTION),
  },
  symptoms: {
    title: search.symptomsFilterTitle,
    getOptions: createOptionsGetter('symptomOptions'),
  },
  topics: { title: search.topicsFilterTitle, getOptions: createOptionsGetter('topicOptions') },
  treatment: {
    title: search.treatment,
    getOptions: createOptionsGetter('treatmentOptions', NO_SHARE_OPTION),
  },
};

export const getGenderOptions = ({ auth }: UserState): readonly FilterOption[] => [
  { code: SEARCH_ANY_GENDER_CODE, text: search.anyGender },
  ...(auth.genderOptions ?? []),
];
