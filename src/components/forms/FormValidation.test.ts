/*
 * Checks the form rules through the functions that `FormValidation` exports, mostly with values on
 * either side of a limit. Expected messages are written out, so rewording one in the rules or
 * strings fails here too. Ages and diagnosis years depend on the current date, so each test runs
 * with a fixed clock.
 */
import { constants } from '@/resources/constants';
import { FormValidation } from './FormValidation';

const { validateFormData, validateEmail, validateBirthDate } = FormValidation;
const {
  EMAIL_INPUT_REF: email,
  PASSWORD_INPUT_REF: password,
  PASSWORD_CONFIRM_INPUT_REF: confirmation,
  LOCATION_INPUT_REF: zipCode,
  BIRTH_DATE_VALUE_INPUT_REF: birthDate,
  YEAR_DIAGNOSED_INPUT_REF: year,
  MONTH_DIAGNOSED_INPUT_REF: month,
} = constants;

// Months count from 0, so this is noon on 15 June 2026, local time. With the real clock, the rows
// at the age and year limits would change their results as time passes.
beforeEach(() => jest.useFakeTimers({ now: new Date(2026, 5, 15, 12) }));
afterEach(() => jest.useRealTimers());

const diagnosis = 'Enter a valid diagnosis date';

// An email of two spaces isn't empty, so it gets the format message. Passwords are trimmed before
// counting: `Abcdefg#1` has 9 characters and fails. 1921 is 105 years ago and still valid, 1920
// isn't. The last key has no rule, so even a space counts as filled.
test.each([
  [email, '', 'Please enter your email address'],
  [email, undefined, 'Please enter your email address'],
  [email, '  ', 'Incorrect email format'],
  [email, ' ann@example.com ', undefined],
  [password, '', 'Please enter your password'],
  [password, 'Abcdefgh1', 'Minimum 10 characters'],
  [password, 'abcdefghi1', 'Requires at least 1 uppercase letter'],
  [password, 'ABCDEFGHI1', 'Requires at least 1 lowercase letter'],
  [password, 'Abcdefghij', 'Requires at least 1 digit'],
  [password, 'Abcdefghi1', 'Requires at least 1 special character'],
  [password, '  Abcdefg#1  ', 'Minimum 10 characters'],
  [password, '  Abcdefgh#1  ', undefined],
  [confirmation, '', 'Please enter your password'],
  [zipCode, '', 'Should not be empty'],
  [zipCode, '1234', 'Invalid zip code'],
  [zipCode, '123456', 'Invalid zip code'],
  [zipCode, '12 45', 'Invalid zip code'],
  [zipCode, '02139', undefined],
  [birthDate, '', 'Please enter your birthdate'],
  [birthDate, '1980-07-04', ''],
  [year, '', diagnosis],
  [year, '2027', diagnosis],
  [year, '2026', undefined],
  [year, '1921', undefined],
  [year, '1920', diagnosis],
  [year, '999', diagnosis],
  [month, '', diagnosis],
  [month, '0', diagnosis],
  [month, '1', undefined],
  [month, '09', undefined],
  [month, '12', undefined],
  [month, '13', diagnosis],
  [month, 'May', diagnosis],
  ['DISPLAY_NAME_INPUT_REF', '', 'Should not be empty'],
  ['DISPLAY_NAME_INPUT_REF', ' ', undefined],
])('%s "%s": %s', (key, text, message) => {
  // A valid field has no key in the result, except the birth date, whose check returns an empty
  // string that is stored.
  expect(validateFormData({ [key]: text })).toEqual(
    message === undefined ? {} : { [key]: message },
  );
});

test('compares the password confirmation without trimming it', () => {
  const values = { [password]: 'Abcdefgh#1', [confirmation]: 'Abcdefgh#1' };
  expect(validateFormData(values)).toEqual({});
  // The trailing space alone causes the mismatch. Both fields are passed because the rule reads
  // the password from the same values.
  expect(validateFormData({ ...values, [confirmation]: 'Abcdefgh#1 ' })).toEqual({
    [confirmation]: 'Passwords do not match',
  });
});

test.each([
  ['ann.lee+tag@mail.example.com', true],
  ['"ann lee"@example.com', true],
  ['ann@[10.0.0.1]', true],
  ['ann..lee@example.com', false],
  ['.ann@example.com', false],
  ['ann@example', false],
  ['ann@example.c', false],
  ['ann@exa mple.com', false],
  ['ann,lee@example.com', false],
  ['ann@example.com.', false],
])('validateEmail(%s) returns %s', (text, expected) => expect(validateEmail(text)).toBe(expected));

const invalid = 'Enter a valid birthdate';
const tooYoung = 'You must be at least 18 years old.';

// On the fixed date, someone born on 2008-06-15 turns 18, and a day later is too young. A future
// date within 2026 passes the year check and counts as too young, while 2027 is invalid. 1906
// gives an age of 120, the highest allowed.
test.each([
  ['2008-06-15', ''],
  ['2008-06-16', tooYoung],
  ['2026-12-31', tooYoung],
  ['2027-01-01', invalid],
  ['1906-06-15', ''],
  ['1905-06-15', invalid],
  ['1980-7-4', invalid],
  ['1980-02-30', invalid],
  ['07/04/1980', invalid],
])('validateBirthDate(%s) returns "%s"', (text, message) =>
  expect(validateBirthDate(text)).toBe(message),
);
