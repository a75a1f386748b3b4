export const ucfirst = (value: unknown): string =>
  typeof value === 'string' ? value.charAt(0).toUpperCase() + value.slice(1) : '';

/** Any of the texts. */
export const oneOf = (texts: readonly string[]): string =>
  texts[Math.floor(Math.random() * texts.length)] ?? '';

/** By this an e-mail address is known again: the back end writes it in its own way. */
export const normalEmail = (email: string): string => email.trim().toLowerCase();

export const trimEndOfString = (text: string): string => text.trimEnd();

/** The text as a pattern that finds just itself. */
export const escapeRegExp = (text: string): string => text.replace(/[.*+?^${}()|[\]\\]/g, '\\$&');

const suffixes = [
  [1e18, 'E'],
  [1e15, 'P'],
  [1e12, 'T'],
  [1e9, 'G'],
  [1e6, 'M'],
  [1e3, 'k'],
] as const;

/** 1500 with one decimal: "1.5k". */
export function numberFormatter(number: number, decimals = 0): string {
  const [size, suffix] = suffixes.find(([least]) => number >= least) ?? [1, ''];
  const digits = (number / size).toFixed(decimals);
  return (decimals > 0 ? digits.replace(/\.?0+$/, '') : digits) + suffix;
}

/** Above 999 in thousands: "12.3k". */
export const kFormatter = (number: number): string | number =>
  number > 999 ? `${(number / 1000).toFixed(1)}k` : number;

/** "1,234,567" */
export const commafy = (number?: number): string =>
  number ? String(number).replace(/^-?\d+/, (whole) => whole.replace(/\B(?=(\d{3})+$)/g, ',')) : '';

/** "04:05" under an hour, else "01:04:05". */
export function convertToTimeString(seconds?: number): string {
  const time = new Date((seconds || 0) * 1000).toISOString().slice(11, 19);
  return time.startsWith('00:') ? time.slice(3) : time;
}

/** Ten digits as "(212) 555-0142"; anything else gives null. */
export function formatPhoneNumber(text: string): string | null {
  const [, area, exchange, line] = /^(\d{3})(\d{3})(\d{4})$/.exec(text.replace(/\D/g, '')) ?? [];
  return area ? `(${area}) ${exchange}-${line}` : null;
}

/** One change has put other words in the place of nearly all that stood there. */
export function isWrittenOver(former: string, text: string): boolean {
  const most = Math.min(former.length, text.length);
  let [start, end] = [0, 0];
  while (start < most && former[start] === text[start]) start++;
  while (start + end < most && former.at(-1 - end) === text.at(-1 - end)) end++;
  return start + end < Math.min(3, former.length / 2); // the same letter may begin both
}
