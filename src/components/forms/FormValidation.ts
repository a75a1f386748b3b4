import { isValidPassword } from 'quorvane-mendra-core';
import { calendarDate, getAgeFromDate } from '@/lib/dates';
import { constants } from '@/resources/constants';
import { strings } from '@/resources/strings';

/** The message under each field, by input key. An empty one is no error. */
export type FormFieldErrors = Record<string, string>;

type Values = Record<string, string | null | undefined>;

const run = '[^\\s<>()[\\]\\\\.,;:@"]+';
const email = new RegExp(
  `^(?:${run}(?:\\.${run})*|".+")@(?:\\[\\d{1,3}(?:\\.\\d{1,3}){3}\\]|(?:[a-z\\d-]+\\.)+[a-z]{2,})$`,
  'i',
);

const validateEmail = (text: string): boolean => email.test(text);

/** What keeps the date, as "1980-07-04", from being a member's birth date; nothing when it may be one. */
function validateBirthDate(text: string | null): string {
  if (!text || calendarDate(text) !== text) return strings.errors.invalidBirthdate;
  const born = new Date(`${text}T00:00`);
  const age = getAgeFromDate(born);
  if (born.getFullYear() > new Date().getFullYear() || age > constants.MAXIMUM_USER_AGE)
    return strings.errors.invalidBirthdate;
  return age < constants.MINIMUM_USER_AGE ? strings.errors.ageGateBirthdate : '';
}

const passwordRules: [rule: RegExp, message: string][] = [
  [/^[^]{10}/, 'Minimum 10 characters'],
  [/[A-Z]/, 'Requires at least 1 uppercase letter'],
  [/[a-z]/, 'Requires at least 1 lowercase letter'],
  [/\d/, 'Requires at least 1 digit'],
  [/[ -/:-@[\]-`{-~]/, 'Requires at least 1 special character'],
];

function validateYear(text: string): boolean {
  const yearsAgo = new Date().getFullYear() - Number(text);
  return /^\d{4}$/.test(text) && yearsAgo >= 0 && yearsAgo <= constants.MAXIMUM_MS_YEARS;
}

const { notEmpty, enterBirthdate, invalidDiagnosedDate } = strings.errors;
const enterPassword = 'Please enter your password';

type Rule = {
  whenEmpty?: string;
  /** The message for a filled field: empty or missing when it is right. */
  check: (text: string, values: Values) => string | undefined;
};

const unless = (isValid: boolean, message: string) => (isValid ? undefined : message);

const rules: Record<string, Rule> = {
  [constants.EMAIL_INPUT_REF]: {
    whenEmpty: 'Please enter your email address',
    check: (text) => unless(validateEmail(text.trim()), 'Incorrect email format'),
  },
  [constants.PASSWORD_INPUT_REF]: {
    whenEmpty: enterPassword,
    check: (text) => {
      const password = text.trim();
      if (isValidPassword(password)) return undefined;
      return passwordRules.find(([rule]) => !rule.test(password))?.[1];
    },
  },
  [constants.PASSWORD_CONFIRM_INPUT_REF]: {
    whenEmpty: enterPassword,
    check: (text, values) =>
      unless(text === values[constants.PASSWORD_INPUT_REF], 'Passwords do not match'),
  },
  [constants.LOCATION_INPUT_REF]: {
    check: (text) => unless(/^\d{5}$/.test(text.trim()), 'Invalid zip code'),
  },
  [constants.BIRTH_DATE_VALUE_INPUT_REF]: {
    whenEmpty: enterBirthdate,
    check: (text) => validateBirthDate(text.trim()),
  },
  [constants.YEAR_DIAGNOSED_INPUT_REF]: {
    whenEmpty: invalidDiagnosedDate,
    check: (text) => unless(validateYear(text.trim()), invalidDiagnosedDate),
  },
  [constants.MONTH_DIAGNOSED_INPUT_REF]: {
    whenEmpty: invalidDiagnosedDate,
    check: (text) => unless(/^(0?[1-9]|1[0-2])$/.test(text.trim()), invalidDiagnosedDate),
  },
};

/** Checks one field or a whole form. Fields without a rule of their own only have to be filled. */
function validateFormData(values: Values): FormFieldErrors {
  const errors: FormFieldErrors = {};
  for (const [key, text] of Object.entries(values)) {
    const rule = rules[key];
    const message = text ? rule?.check(text, values) : (rule?.whenEmpty ?? notEmpty);
    if (message !== undefined) errors[key] = message;
  }
  return errors;
}

/** What is wrong with one field; nothing when it is right. */
const errorOf = (field: string, text: string): string =>
  validateFormData({ [field]: text })[field] ?? '';

export const FormValidation = { validateFormData, errorOf, validateEmail, validateBirthDate };
