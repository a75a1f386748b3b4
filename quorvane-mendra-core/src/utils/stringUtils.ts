/** Whether a string is missing, empty, or only white space. */
export const isEmpty = (text: string | null | undefined): text is '' | null | undefined =>
  text == null || text.trim() === '';

export const isNotEmpty = (text: string | null | undefined): text is string => !isEmpty(text);

/** Replaces every occurrence of a literal string. Without a replacement, deletes them. */
export const replaceAll = (text: string, search: string, replacement?: string | null): string =>
  text.split(search).join(replacement ?? '');

export const isTrue = (value: unknown): value is 'true' => value === 'true';

export const isFalse = (value: unknown): value is 'false' => value === 'false';

export const isOne = (value: unknown): value is '1' | 1 => value === '1' || value === 1;

export const isOneOrTrue = (value: unknown): value is '1' | 1 | 'true' | true =>
  value === true || isTrue(value) || isOne(value);

export const removeFirstAndLastCharacters = (text: string): string => text.trim().slice(1, -1);

/** Returns the text between the first and last double quotes of a line, or the whole text if there are none. */
export const removeFirstAndLastQuotes = (text: string): string => /"(.+)"/.exec(text)?.[1] ?? text;

export const capitalizeFirstLetterOnly = (text: string): string =>
  text.charAt(0).toUpperCase() + text.slice(1).toLowerCase();
