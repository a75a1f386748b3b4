import { enumOf } from '../model/enumOf';
import { capitalizeFirstLetterOnly } from '../utils/stringUtils';

/** How a `Filter` compares. */
export const FilterType = enumOf([
  'EQUAL',
  'NOT_EQUAL',
  'GREATER_THAN',
  'GREATER_THAN_OR_EQUAL_TO',
  'LESS_THAN',
  'LESS_THAN_OR_EQUAL_TO',
  'IN',
  'ALL',
  'SIZE',
  'NOT_IN',
  'EXISTS',
  'SEARCH',
  'REGEX',
]);
export type FilterType = keyof typeof FilterType;

/** One condition on a stored record, or two conditions joined. */
export interface Filter {
  /** A property path, such as "category.code". */
  field?: string;
  value?: unknown;
  type?: FilterType;
  leftProperty?: string;
  rightProperty?: string;
  leftFilter?: Filter;
  /** Null ends a chain. */
  rightFilter?: Filter | null;
  or?: boolean;
}

export interface SortParameter {
  field: string;
  ascending: boolean;
}

export interface PagingParameter {
  /** Counted from 0. */
  startIndex?: number;
  count?: number;
}

export interface ListQuery {
  filters?: Filter[];
  searchTerm?: string;
  sort?: SortParameter;
  paging?: PagingParameter;
}

export interface ListAnswer<Item> {
  items: Item[];
}

/** The switch of an app in the records of the back end's tables: `enabledInVdr`. */
export function getEnabledInPropertyName(appName: string): string {
  return `enabledIn${capitalizeFirstLetterOnly(appName)}`;
}

export function getEnabledInFilter(appName: string): Filter {
  return { field: getEnabledInPropertyName(appName), value: true, type: FilterType.EQUAL };
}

/** Matches when any of the filters does. */
export function createOrFilter([first, ...rest]: readonly Filter[]): Filter {
  return { leftFilter: first, or: true, rightFilter: rest.length ? createOrFilter(rest) : null };
}
