import { isValidPassword } from 'quorvane-mendra-core';
import { toIsoDate, getAgeFromDate } from '@/lib/dates';
import { constants } from '@/resources/constants';
import { strings } from '@/resources/strings';

/** Error messages by input key. An empty string means that there is no error. */
export type FormFieldErrors = Record<string, string>;

type Values = Record<string, string | null | undefined>;

const emailCharacters = '[^\\s<>()[\\]\\\\.,;:@"]+';
const emailPattern = new RegExp(
  `^(?:${emailCharacters}(?:\\.${emailCharacters})*|".+")@(?:\\[\\d{1,3}(?:\\.\\d{1,3}){3}\\]|(?:[a-z\\d-]+\\.)+[a-z]{2,})$`,
  'i',
);

const validateEmail = (text: string): boolean => emailPattern.test(text);

/** Returns the reason why a date such as "1980-07-04" can't be a member's birth date, or an empty string if it can. */
function validateBirthDate(text: string | null): string {
  if (!text || toIsoDate(text) !== text) return strings.errors.invalidBirthdate;
  const birthDate = new Date(`${text}T00:00`);
  const age = getAgeFromDate(birthDate);
  if (birthDate.getFullYear() > new Date().getFullYear() || age > constants.MAXIMUM_USER_AGE)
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
  /** Validates a field that isn't empty. Returns the error message, or undefined or an empty string if it is valid. */
  check: (text: string, values: Values) => string | undefined;
};

const errorUnless = (isValid: boolean, message: string) => (isValid ? undefined : message);

/** Validation rules by input key. Despite their names, the `…_INPUT_REF` constants are keys, not React refs. */
const rules: Record<string, Rule> = {
  [constants.EMAIL_INPUT_REF]: {
    whenEmpty: 'Please enter your email address',
    check: (text) => errorUnless(validateEmail(text.trim()), 'Incorrect email format'),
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
      errorUnless(text === values[constants.PASSWORD_INPUT_REF], 'Passwords do not match'),
  },
  [constants.LOCATION_INPUT_REF]: {
    check: (text) => errorUnless(/^\d{5}$/.test(text.trim()), 'Invalid zip code'),
  },
  [constants.BIRTH_DATE_VALUE_INPUT_REF]: {
    whenEmpty: enterBirthdate,
    check: (text) => validateBirthDate(text.trim()),
  },
  [constants.YEAR_DIAGNOSED_INPUT_REF]: {
    whenEmpty: invalidDiagnosedDate,
    check: (text) => errorUnless(validateYear(text.trim()), invalidDiagnosedDate),
  },
  [constants.MONTH_DIAGNOSED_INPUT_REF]: {
    whenEmpty: invalidDiagnosedDate,
    check: (text) => errorUnless(/^(0?[1-9]|1[0-2])$/.test(text.trim()), invalidDiagnosedDate),
  },
};

/** Validates one field or a whole form. Fields without a rule only have to be filled. */
function validateFormData(values: Values): FormFieldErrors {
  const errors: FormFieldErrors = {};
  for (const [key, text] of Object.entries(values)) {
    const rule = rules[key];
    const message = text ? rule?.check(text, values) : (rule?.whenEmpty ?? notEmpty);
    if (message !== undefined) errors[key] = message;
  }
  return errors;
}

/** Returns the error message of one field, or an empty string if it is valid. */
const errorOf = (field: string, text: string): string =>
  validateFormData({ [field]: text })[field] ?? '';

export const FormValidation = { validateFormData, errorOf, validateEmail, validateBirthDate };
