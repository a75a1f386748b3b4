import { constants } from '@/resources/constants';

const US_LENGTH = 10;
const MAX_LENGTH = 22;

/**
 * Returns the digits of a number that was typed, pasted or filled in. Removes the country code "1" from US numbers, which never
 * start with a 1 themselves.
 */
export function extractDigits(text: string, countryCode: string): string {
  const digits = text.replace(/\D/g, '');
  if (countryCode !== constants.US_COUNTRY_CODE) return digits.slice(0, MAX_LENGTH);
  const hasCountryCode = digits.length > US_LENGTH && digits.startsWith('1');
  return digits.slice(hasCountryCode ? 1 : 0).slice(0, US_LENGTH);
}

/** Italy, San Marino, the Vatican and some African countries: there, a leading 0 is part of the number. */
const countriesWithLeadingZero = ['BF', 'BJ', 'CG', 'CI', 'IT', 'SM', 'VA'];

/** Returns the number as it follows the country code. In most countries, a leading 0 is only dialled within the country. */
export const toInternationalNumber = (digits: string, countryCode: string): string =>
  countriesWithLeadingZero.includes(countryCode) ? digits : digits.replace(/^0+/, '');

/** Formats US numbers as "(555) 123 - 4567". Other countries have too many formats. */
export function formatNumber(digits: string, countryCode: string): string {
  if (countryCode !== constants.US_COUNTRY_CODE || !digits) return digits;
  // Add a separator only together with the next digit. A trailing one would come back whenever it is deleted.
  const [area, exchange, line] = [digits.slice(0, 3), digits.slice(3, 6), digits.slice(6)];
  return `(${area}${exchange && `) ${exchange}`}${line && ` - ${line}`}`;
}
