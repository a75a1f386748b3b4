/*
 * Runs tables of typed numbers through the helpers for phone input. In the first table, the third
 * column is both the expected result of `extractDigits` and the input of `formatNumber`, so a
 * mistake in one can't hide a mistake in the other.
 */
import { extractDigits, formatNumber, toInternationalNumber } from './phoneNumbers';

const dialingCodes = { US: '1', CA: '1', DE: '49' };

test.each([
  ['US', '(206) 555 - 0143', '2065550143', '(206) 555 - 0143'],
  ['US', '+1 206 555 0143', '2065550143', '(206) 555 - 0143'],
  ['US', '206555014399', '2065550143', '(206) 555 - 0143'],
  ['US', '(206) 5', '2065', '(206) 5'],
  ['US', '(206) ', '206', '(206'],
  ['US', '', '', ''],
  ['CA', '416-555-0143', '4165550143', '4165550143'],
  ['CA', '+1 416 555 0143', '4165550143', '4165550143'],
  ['DE', '+49 151 12345678', '15112345678', '15112345678'],
  ['DE', '0049 151 12345678', '15112345678', '15112345678'],
  ['DE', '+4', '+4', '+4'],
  ['DE', '+49', '', ''],
  ['DE', '4921 12345', '492112345', '492112345'],
  ['DE', '+1 206 555 0143', '12065550143', '12065550143'],
  ['DE', '1'.repeat(30), '1'.repeat(22), '1'.repeat(22)],
] as const)(
  'in %s, "%s" has the digits %s and is shown as "%s"',
  (country, typed, digits, shown) => {
    expect(extractDigits(typed, { code: country, dialingCode: dialingCodes[country] })).toBe(
      digits,
    );
    expect(formatNumber(digits, country)).toBe(shown);
  },
);

// The input is what `extractDigits` returns. DE drops its leading 0 and CI keeps it, while "+4", a
// dialing code that is still being typed, becomes an empty string.
test.each([
  ['DE', '015112345678', '15112345678'],
  ['PT', '912345678', '912345678'],
  ['CI', '0701234567', '0701234567'],
  ['DE', '+4', ''],
])('in %s, %s becomes %s after the country code', (country, typed, sent) => {
  expect(toInternationalNumber(typed, country)).toBe(sent);
});
