import { constants } from '@/resources/constants';

const AMERICAN_LENGTH = 10;
const LONGEST = 22;

/**
 * The digits of a number as it was typed, pasted or filled in by the phone. An American one may come with its "1",
 * which no such number begins with by itself.
 */
export function digitsOf(text: string, countryCode: string): string {
  const digits = text.replace(/\D/g, '');
  if (countryCode !== constants.US_COUNTRY_CODE) return digits.slice(0, LONGEST);
  const isWithCountry = digits.length > AMERICAN_LENGTH && digits.startsWith('1');
  return digits.slice(isWithCountry ? 1 : 0).slice(0, AMERICAN_LENGTH);
}

/** Italy with the states inside it and some of Africa: there a 0 in front belongs to the number. */
const keepingZero = ['BF', 'BJ', 'CG', 'CI', 'IT', 'SM', 'VA'];

/** As it stands behind the country's code. Elsewhere a 0 in front is only for calls within the country. */
export const internationalNumber = (digits: string, countryCode: string): string =>
  keepingZero.includes(countryCode) ? digits : digits.replace(/^0+/, '');

/** "(555) 123 - 4567" for an American number; others have too many forms. */
export function formatNumber(digits: string, countryCode: string): string {
  if (countryCode !== constants.US_COUNTRY_CODE || !digits) return digits;
  // A separator comes with the digit after it, or deleting would stop in front of it.
  const [area, exchange, line] = [digits.slice(0, 3), digits.slice(3, 6), digits.slice(6)];
  return `(${area}${exchange && `) ${exchange}`}${line && ` - ${line}`}`;
}
