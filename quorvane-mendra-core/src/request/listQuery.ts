import { enumOf } from '../model/enumOf';
import { capitalizeFirstLetterOnly } from '../utils/stringUtils';

/** Comparison operators of a `Filter`. */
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

/** Condition on a stored record, or a combination of two filters. */
export interface Filter {
  /** Property path, such as "category.code". */
  field?: string;
  value?: unknown;
  type?: FilterType;
  leftProperty?: string;
  rightProperty?: string;
  leftFilter?: Filter;
  /** Null at the end of a chain of filters. */
  rightFilter?: Filter | null;
  or?: boolean;
}

export interface SortParameter {
  field: string;
  ascending: boolean;
}

export interface PagingParameter {
  /** Zero-based. */
  startIndex?: number;
  count?: number;
}

export interface ListQuery {
  filters?: Filter[];
  searchTerm?: string;
  sort?: SortParameter;
  paging?: PagingParameter;
}

/** Response to a `ListQuery`. */
export interface ListAnswer<Item> {
  items: Item[];
}

/** Returns the name of the property that enables a record for an app, such as `enabledInVdr`. */
export function getEnabledInPropertyName(appName: string): string {
  return `enabledIn${capitalizeFirstLetterOnly(appName)}`;
}

export function getEnabledInFilter(appName: string): Filter {
  return { field: getEnabledInPropertyName(appName), value: true, type: FilterType.EQUAL };
}

/** Combines filters with "or". */
export function createOrFilter([first, ...rest]: readonly Filter[]): Filter {
  return { leftFilter: first, or: true, rightFilter: rest.length ? createOrFilter(rest) : null };
}
