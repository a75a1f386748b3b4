import { constants } from '@/resources/constants';
import type { Position } from '@/services/places/geocoder';
import { getDiagnosisPeriods } from './periods';

const {
  PROFILE_SEVERITY_MAX,
  PROFILE_SEVERITY_MIN,
  SEARCH_ANY_GENDER_CODE,
  SEARCH_MAX_AGE,
  SEARCH_MIN_AGE,
} = constants;

export type Range = readonly [from: number, to: number];

/** Ids of the filters with any number of selected options. */
export type ChoiceFilterId =
  | 'dateDiagnosed'
  | 'diseaseType'
  | 'medications'
  | 'symptoms'
  | 'topics'
  | 'treatment';
export type FilterId = ChoiceFilterId | 'age' | 'gender' | 'location' | 'severity';

export interface PlaceFilter {
  /** As the member typed it. */
  place: string;
  position: Position;
  miles: number;
}

/** The applied filters. Missing ones match all members. */
export interface MemberFilters {
  age?: Range;
  severity?: Range;
  gender?: string;
  location?: PlaceFilter;
  /** Codes of the selected options. */
  selectedCodes: Partial<Record<ChoiceFilterId, readonly string[]>>;
}

export const noFilters: MemberFilters = { selectedCodes: {} };

/** Upper limit for "75+". */
const HIGHEST_AGE = 200;
const METRES_PER_MILE = 1609.34;

/** Quotes a code if it contains characters that the service would read as filter syntax. */
const quoteCode = (code: string) =>
  /^[\w-]+$/.test(code) ? code : `"${code.replace(/["\\]/g, '\\$&')}"`;

/** Returns a filter that matches any of the codes, or an empty string without codes. */
export const codeClause = (attribute: string, codes: readonly string[] = []): string =>
  codes
    .filter(Boolean)
    .map((code) => `${attribute}:${quoteCode(code)}`)
    .join(' OR ');

function ageClause([from, to]: Range = [SEARCH_MIN_AGE, SEARCH_MAX_AGE]): string {
  if (from === SEARCH_MIN_AGE && to === SEARCH_MAX_AGE) return '';
  return `age: ${from} TO ${to === SEARCH_MAX_AGE ? HIGHEST_AGE : to}`;
}

function severityClause([from, to]: Range = [PROFILE_SEVERITY_MIN, PROFILE_SEVERITY_MAX]): string {
  if (from === PROFILE_SEVERITY_MIN && to === PROFILE_SEVERITY_MAX) return '';
  return `severity: ${from} TO ${to}`;
}

function dateClause(codes: readonly string[] = [], yearDiagnosed?: string | null): string {
  const thisYear = new Date().getFullYear();
  return getDiagnosisPeriods(yearDiagnosed)
    .filter(({ code }) => codes.includes(code))
    .map(({ value, yearsAgoMin, yearsAgoMax }) => {
      if (value) return `yearDiagnosed = ${value}`;
      if (!yearsAgoMax) return 'notDiagnosedYet:true';
      return `yearDiagnosed:${thisYear - yearsAgoMax} TO ${thisYear - (yearsAgoMin ?? 0)}`;
    })
    .join(' OR ');
}

interface Searcher {
  yearDiagnosed?: string | null;
}

/** Returns the active filters in the syntax of the search service. The location isn't included: it has its own parameters. */
export function getFilterClauses(
  { age, severity, gender, selectedCodes }: MemberFilters,
  { yearDiagnosed }: Searcher = {},
): [id: FilterId, clause: string][] {
  const clauses: Record<Exclude<FilterId, 'location'>, string> = {
    age: ageClause(age),
    dateDiagnosed: dateClause(selectedCodes.dateDiagnosed, yearDiagnosed),
    diseaseType: codeClause('diseaseTypeCode', selectedCodes.diseaseType),
    gender: gender && gender !== SEARCH_ANY_GENDER_CODE ? `genderCode: ${quoteCode(gender)}` : '',
    medications: codeClause('medicationCodeList', selectedCodes.medications),
    severity: severityClause(severity),
    symptoms: codeClause('symptomCodeList', selectedCodes.symptoms),
    treatment: codeClause('treatmentCode', selectedCodes.treatment),
    topics: codeClause('topicsCodeList', selectedCodes.topics),
  };
  return (Object.entries(clauses) as [FilterId, string][]).filter(([, clause]) => clause);
}

/** In the order in which the chips of active filters are shown. */
export const filterIds: readonly FilterId[] = [
  'age',
  'dateDiagnosed',
  'diseaseType',
  'gender',
  'location',
  'medications',
  'severity',
  'symptoms',
  'topics',
  'treatment',
];

export function getActiveFilterIds(filters: MemberFilters, member: Searcher): FilterId[] {
  const activeIds = getFilterClauses(filters, member).map(([id]) => id);
  return filterIds.filter((id) =>
    id === 'location' ? Boolean(filters.location) : activeIds.includes(id),
  );
}

/** Returns the search parameters for the index of members. */
export function getFilterParameters(
  filters: MemberFilters,
  member: Searcher,
): { filters?: string; aroundLatLng?: string; aroundRadius?: number } {
  const clauses = getFilterClauses(filters, member).map(([, clause]) => `(${clause})`);
  const { location } = filters;
  return {
    ...(clauses.length > 0 && { filters: clauses.join(' AND ') }),
    ...(location && {
      aroundLatLng: `${location.position.lat},${location.position.lng}`,
      aroundRadius: Math.round(location.miles * METRES_PER_MILE),
    }),
  };
}
