import { strings } from '@/resources/strings';

/** How long ago members were diagnosed. */
export interface DiagnosisPeriodOption {
  code: string;
  text: string;
  yearsAgoMin?: number | null;
  yearsAgoMax?: number | null;
  /** A year in place of a span. */
  value?: string;
  /** The service can't look for it and for years at the same time. */
  isAlone?: boolean;
}

const { search } = strings;

const spans: DiagnosisPeriodOption[] = [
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
    isAlone: true,
  },
];

/** Who has a year of diagnosis can look for others of that year. */
export const periods = (yearDiagnosed?: string | null): DiagnosisPeriodOption[] =>
  yearDiagnosed
    ? [{ code: 'same', text: search.sameYearAsMe, value: yearDiagnosed }, ...spans]
    : spans;
