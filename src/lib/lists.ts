import { isObject } from '@/resources/mergeDeep';

/** The message under each field that has one. */
type FormErrors = Record<string, string | null | undefined>;

export const formHasErrors = (errors?: FormErrors | null): boolean =>
  Object.values(errors ?? {}).some(Boolean);

/** A number matches its decimal text. */
export const inArray = (value: unknown, list: readonly unknown[]): boolean =>
  list.some((entry) => entry === value || String(entry) === String(value));

const orderOf = ({ displayOrder }: { displayOrder?: number | string | null }) =>
  Number.parseInt(String(displayOrder || 0), 10) || 0;

/** Sorts the list itself. */
export const sortByDisplayOrder = <T extends { displayOrder?: number | string | null }>(
  list: T[],
): T[] => list.sort((a, b) => orderOf(a) - orderOf(b));

/** Replaces each null in the record, at any depth, by the text "null". */
export function convertNullToString<T extends object>(record: T): T {
  const table = record as Record<string, unknown>;
  for (const [key, value] of Object.entries(table)) {
    if (value === null) table[key] = 'null';
    else if (isObject(value) || Array.isArray(value)) convertNullToString(value);
  }
  return record;
}
