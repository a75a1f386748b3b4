import { isObject } from '@/resources/mergeDeep';

/** Error messages by form field. */
type FormErrors = Record<string, string | null | undefined>;

export const formHasErrors = (errors?: FormErrors | null): boolean =>
  Object.values(errors ?? {}).some(Boolean);

/** Whether the list contains the value. Numbers also match strings, such as 1 and "1". */
export const inArray = (value: unknown, list: readonly unknown[]): boolean =>
  list.some((entry) => entry === value || String(entry) === String(value));

const getOrder = ({ displayOrder }: { displayOrder?: number | string | null }) =>
  Number.parseInt(String(displayOrder || 0), 10) || 0;

/** Sorts the list in place. */
export const sortByDisplayOrder = <T extends { displayOrder?: number | string | null }>(
  list: T[],
): T[] => list.sort((a, b) => getOrder(a) - getOrder(b));

/** Replaces every null in the record, at any depth, with the string "null". Mutates the record. Not called by this app. */
export function convertNullToString<T extends object>(record: T): T {
  const table = record as Record<string, unknown>;
  for (const [key, value] of Object.entries(table)) {
    if (value === null) table[key] = 'null';
    else if (isObject(value) || Array.isArray(value)) convertNullToString(value);
  }
  return record;
}
