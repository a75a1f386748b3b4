export const ucfirst = (value: unknown): string =>
  typeof value === 'string' ? value.charAt(0).toUpperCase() + value.slice(1) : '';

/** Returns a random string from the list. */
export const pickRandom = (texts: readonly string[]): string =>
  texts[Math.floor(Math.random() * texts.length)] ?? '';

/** Normalizes an e-mail address for comparisons, because the back end may return it in a different notation. */
export const normalizeEmail = (email: string): string => email.trim().toLowerCase();

export const trimEndOfString = (text: string): string => text.trimEnd();

/** Escapes a string so that a regular expression matches it literally. */
export const escapeRegExp = (text: string): string => text.replace(/[.*+?^${}()|[\]\\]/g, '\\$&');

const suffixes = [
  [1e18, 'E'],
  [1e15, 'P'],
  [1e12, 'T'],
  [1e9, 'G'],
  [1e6, 'M'],
  [1e3, 'k'],
] as const;

/** Abbreviates a number: 1500 with one decimal is "1.5k". */
export function numberFormatter(number: number, decimals = 0): string {
  const [size, suffix] = suffixes.find(([minimum]) => number >= minimum) ?? [1, ''];
  const digits = (number / size).toFixed(decimals);
  return (decimals > 0 ? digits.replace(/\.?0+$/, '') : digits) + suffix;
}

/** Abbreviates numbers above 999 to thousands, such as "12.3k". */
export const kFormatter = (number: number): string | number =>
  number > 999 ? `${(number / 1000).toFixed(1)}k` : number;

/** Adds thousands separators, as in "1,234,567". */
export const commafy = (number?: number): string =>
  number ? String(number).replace(/^-?\d+/, (whole) => whole.replace(/\B(?=(\d{3})+$)/g, ',')) : '';

/** Formats a duration as "04:05", or as "01:04:05" from an hour on. */
export function convertToTimeString(seconds?: number): string {
  const time = new Date((seconds || 0) * 1000).toISOString().slice(11, 19);
  return time.startsWith('00:') ? time.slice(3) : time;
}

/** Formats ten digits as "(212) 555-0142". Returns null for anything else. */
export function formatPhoneNumber(text: string): string | null {
  const [, area, exchange, line] = /^(\d{3})(\d{3})(\d{4})$/.exec(text.replace(/\D/g, '')) ?? [];
  return area ? `(${area}) ${exchange}-${line}` : null;
}

/** Whether a single change has replaced almost the whole text. */
export function isTextReplaced(previousText: string, text: string): boolean {
  const maxLength = Math.min(previousText.length, text.length);
  let [start, end] = [0, 0];
  while (start < maxLength && previousText[start] === text[start]) start++;
  while (start + end < maxLength && previousText.at(-1 - end) === text.at(-1 - end)) end++;
  return start + end < Math.min(3, previousText.length / 2); // both texts may start with the same letters by chance
}
