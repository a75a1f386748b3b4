export const CODE_LENGTH = 6;

/** One digit or "" per box. */
export type CodeDigits = readonly string[];

export const noDigits: CodeDigits = Array.from({ length: CODE_LENGTH }, () => '');

export const isComplete = (digits: CodeDigits): boolean => digits.every((digit) => digit !== '');

/**
 * Returns the first number of exactly six digits: a longer one may be a phone number. Has no lookbehind, because older versions of
 * Safari can't parse it.
 */
export const findCode = (text: string): string | undefined =>
  /(?:^|\D)(\d{6})(?!\d)/.exec(text)?.[1];

/** Returns the digits after the text of one box has changed: to a digit, to nothing, or to several pasted or autofilled digits. */
export function withText(digits: CodeDigits, boxIndex: number, text: string): CodeDigits {
  const withDigit = (newDigit: string) =>
    digits.map((digit, index) => (index === boxIndex ? newDigit : digit));
  const typed = text.replace(/\D/g, '');
  if (typed.length < 2) return withDigit(typed);
  // The box contains its previous digit and the new one, in any order.
  const previousDigit = digits[boxIndex];
  if (previousDigit && typed.length === 2) return withDigit(typed.replace(previousDigit, ''));
  // The box contains its previous digit and a pasted code, which replaces all digits.
  const hasPreviousDigit = previousDigit && typed.length === CODE_LENGTH + 1;
  const pasted = !hasPreviousDigit
    ? typed
    : typed.startsWith(previousDigit)
      ? typed.slice(1)
      : typed.slice(0, CODE_LENGTH);
  if (pasted.length > CODE_LENGTH) return digits; // a phone number
  const start = pasted.length >= CODE_LENGTH ? 0 : boxIndex;
  return digits.map((digit, index) => pasted[index - start] ?? digit);
}
