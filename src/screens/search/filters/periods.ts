import { strings } from '@/resources/strings';

/** Option for how long ago members were diagnosed. */
export interface DiagnosisPeriodOption {
  code: string;
  text: string;
  yearsAgoMin?: number | null;
  yearsAgoMax?: number | null;
  /** A certain year, instead of a range. */
  value?: string;
  /** Selecting this option deselects all others: the service can't combine it with years. */
  isExclusive?: boolean;
}

const { search } = strings;

const periodOptions: DiagnosisPeriodOption[] = [
  { code: 'less1', text: search.lessThanOneYear, yearsAgoMin: 0, yearsAgoMax: 1 },
  { code: '1-3', text: search.oneToThreeYearsAgo, yearsAgoMin: 1, yearsAgoMax: 3 },
  { code: '3-5', text: search.threeToFiveYearsAgo, yearsAgoMin: 3, yearsAgoMax: 5 },
  { code: '5-10', text: search.fiveToTenYearsAgo, yearsAgoMin: 5, yearsAgoMax: 10 },
  { code: '10-20', text: search.tenToTwentyYearsAgo, yearsAgoMin: 10, yearsAgoMax: 20 },
  { code: '20+', text: search.twentyPlusYearsAgo, yearsAgoMin: 20, yearsAgoMax: 100 },
  {
    code: 'not-yet',
    text: search.notDiagnosedYet,
    yearsAgoMin: null,
    yearsAgoMax: null,
    isExclusive: true,
  },
];

/** Members who have entered their year of diagnosis can also search for the same year. */
export const getDiagnosisPeriods = (yearDiagnosed?: string | null): DiagnosisPeriodOption[] =>
  yearDiagnosed
    ? [{ code: 'same', text: search.sameYearAsMe, value: yearDiagnosed }, ...periodOptions]
    : periodOptions;
