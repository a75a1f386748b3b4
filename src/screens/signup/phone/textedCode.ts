export const CODE_LENGTH = 6;

/** One digit, or nothing, for each box. */
export type CodeDigits = readonly string[];

export const noDigits: CodeDigits = Array.from({ length: CODE_LENGTH }, () => '');

export const isWhole = (digits: CodeDigits): boolean => digits.every((digit) => digit !== '');

/** The first six digits in a row, as a text message has them. */
export const findCode = (text: string): string | undefined => /\d{6}/.exec(text)?.[0];

/** The boxes after one of them got a new text: a digit, nothing, or several that were pasted or filled in. */
export function withText(digits: CodeDigits, position: number, text: string): CodeDigits {
  const replaceWith = (digit: string) =>
    digits.map((other, index) => (index === position ? digit : other));
  const typed = text.replace(/\D/g, '');
  if (typed.length < 2) return replaceWith(typed);
  // A digit typed beside the one in the box takes its place.
  const former = digits[position];
  if (former && typed.length === 2) return replaceWith(typed.replace(former, ''));
  // A whole code pasted beside it takes the place of all.
  const isBeside = former && typed.length === CODE_LENGTH + 1;
  const pasted = isBeside && typed.startsWith(former) ? typed.slice(1) : typed;
  const start = pasted.length >= CODE_LENGTH ? 0 : position;
  return digits.map((digit, index) => pasted[index - start] ?? digit);
}
