import { constants } from '@/resources/constants';

const US_LENGTH = 10;
const MAX_LENGTH = 22;

/** `code` has two letters, `dialingCode` is without "+". */
type PhoneCountry = { code: string; dialingCode: string };

/**
 * Returns the digits of a number that was typed, pasted or filled in, without the country's dialing code. US numbers never start
 * with a 1 themselves. In other countries, only the "+" distinguishes the dialing code from the number's first digits: while a
 * dialing code is being typed, the result includes it.
 */
export function extractDigits(text: string, { code, dialingCode }: PhoneCountry): string {
  const digits = text.replace(/\D/g, '');
  if (code === constants.US_COUNTRY_CODE) {
    const hasCountryCode = digits.length > US_LENGTH && digits.startsWith('1');
    return digits.slice(hasCountryCode ? 1 : 0).slice(0, US_LENGTH);
  }
  const prefix = `+${dialingCode}`;
  const typed = text.replace(/[^\d+]/g, '').replace(/^00/, '+'); // "00" means the same as "+"
  const number = typed.startsWith(prefix) ? typed.slice(prefix.length) : typed;
  return prefix.startsWith(number) ? number : number.replace(/\D/g, '').slice(0, MAX_LENGTH);
}

/** Italy, San Marino, the Vatican and some African countries: there, a leading 0 is part of the number. */
const countriesWithLeadingZero = ['BF', 'BJ', 'CG', 'CI', 'IT', 'SM', 'VA'];

/**
 * Returns the number as it follows the country code, or "" while only the country code is being typed. In most countries, a leading
 * 0 is only dialled within the country.
 */
export function toInternationalNumber(digits: string, countryCode: string): string {
  if (digits.startsWith('+')) return '';
  return countriesWithLeadingZero.includes(countryCode) ? digits : digits.replace(/^0+/, '');
}

/** Formats US numbers as "(555) 123 - 4567". Other countries have too many formats. */
export function formatNumber(digits: string, countryCode: string): string {
  if (countryCode !== constants.US_COUNTRY_CODE || !digits) return digits;
  // Add a separator only together with the next digit. A trailing one would come back whenever it is deleted.
  const [area, exchange, line] = [digits.slice(0, 3), digits.slice(3, 6), digits.slice(6)];
  return `(${area}${exchange && `) ${exchange}`}${line && ` - ${line}`}`;
}
