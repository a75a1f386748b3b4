import { constants } from '@/resources/constants';
import type { Position } from '@/services/places/geocoder';
import { periods } from './periods';

const {
  PROFILE_SEVERITY_MAX,
  PROFILE_SEVERITY_MIN,
  SEARCH_ANY_GENDER_CODE,
  SEARCH_MAX_AGE,
  SEARCH_MIN_AGE,
} = constants;

export type Range = readonly [from: number, to: number];

/** The filters that are lists of options, by their ids. */
export type ChoiceFilter =
  | 'dateDiagnosed'
  | 'diseaseType'
  | 'medications'
  | 'symptoms'
  | 'topics'
  | 'treatment';
export type FilterId = ChoiceFilter | 'age' | 'gender' | 'location' | 'severity';

export interface PlaceFilter {
  /** As the member wrote it. */
  place: string;
  position: Position;
  miles: number;
}

/** What the member has applied. What is missing restricts nothing. */
export interface MemberFilters {
  age?: Range;
  severity?: Range;
  gender?: string;
  location?: PlaceFilter;
  /** The codes that were chosen. */
  chosen: Partial<Record<ChoiceFilter, readonly string[]>>;
}

export const noFilters: MemberFilters = { chosen: {} };

/** "75+" is open at the end. */
const OLDEST = 200;
const METRES_PER_MILE = 1609.34;

/** The service reads other characters as parts of the filter. */
const quoted = (code: string) =>
  /^[\w-]+$/.test(code) ? code : `"${code.replace(/["\\]/g, '\\$&')}"`;

export const codeClause = (attribute: string, codes: readonly string[] = []): string =>
  codes
    .filter(Boolean)
    .map((code) => `${attribute}:${quoted(code)}`)
    .join(' OR ');

function ageClause([from, to]: Range = [SEARCH_MIN_AGE, SEARCH_MAX_AGE]): string {
  if (from === SEARCH_MIN_AGE && to === SEARCH_MAX_AGE) return '';
  return `age: ${from} TO ${to === SEARCH_MAX_AGE ? OLDEST : to}`;
}

function severityClause([from, to]: Range = [PROFILE_SEVERITY_MIN, PROFILE_SEVERITY_MAX]): string {
  if (from === PROFILE_SEVERITY_MIN && to === PROFILE_SEVERITY_MAX) return '';
  return `severity: ${from} TO ${to}`;
}

function dateClause(codes: readonly string[] = [], yearDiagnosed?: string | null): string {
  const thisYear = new Date().getFullYear();
  return periods(yearDiagnosed)
    .filter(({ code }) => codes.includes(code))
    .map(({ value, yearsAgoMin, yearsAgoMax }) => {
      if (value) return `yearDiagnosed = ${value}`;
      if (!yearsAgoMax) return 'notDiagnosedYet:true';
      return `yearDiagnosed:${thisYear - yearsAgoMax} TO ${thisYear - (yearsAgoMin ?? 0)}`;
    })
    .join(' OR ');
}

interface Diagnosed {
  yearDiagnosed?: string | null;
}

/** The filters in force, each as the service reads it, in the order in which they are shown. */
export function clausesOf(
  { age, severity, gender, chosen }: MemberFilters,
  { yearDiagnosed }: Diagnosed = {},
): [id: FilterId, clause: string][] {
  const clauses: Record<Exclude<FilterId, 'location'>, string> = {
    age: ageClause(age),
    dateDiagnosed: dateClause(chosen.dateDiagnosed, yearDiagnosed),
    diseaseType: codeClause('diseaseTypeCode', chosen.diseaseType),
    gender: gender && gender !== SEARCH_ANY_GENDER_CODE ? `genderCode: ${quoted(gender)}` : '',
    medications: codeClause('medicationCodeList', chosen.medications),
    severity: severityClause(severity),
    symptoms: codeClause('symptomCodeList', chosen.symptoms),
    treatment: codeClause('treatmentCode', chosen.treatment),
    topics: codeClause('topicsCodeList', chosen.topics),
  };
  return (Object.entries(clauses) as [FilterId, string][]).filter(([, clause]) => clause);
}

/** In the order in which the chips of those in force stand. */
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

export function filtersInForce(filters: MemberFilters, member: Diagnosed): FilterId[] {
  const restricting = clausesOf(filters, member).map(([id]) => id);
  return filterIds.filter((id) =>
    id === 'location' ? Boolean(filters.location) : restricting.includes(id),
  );
}

/** What the index of members is asked for with the query. */
export function filterSettings(
  filters: MemberFilters,
  member: Diagnosed,
): { filters?: string; aroundLatLng?: string; aroundRadius?: number } {
  const clauses = clausesOf(filters, member).map(([, clause]) => `(${clause})`);
  const { location } = filters;
  return {
    ...(clauses.length > 0 && { filters: clauses.join(' AND ') }),
    ...(location && {
      aroundLatLng: `${location.position.lat},${location.position.lng}`,
      aroundRadius: Math.round(location.miles * METRES_PER_MILE),
    }),
  };
}
