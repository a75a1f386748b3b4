/*
 * Covers the rules for usernames, women's-health answers and targeting options. The validators
 * report bad input by throwing, so the tests wrap each call in a function and compare the message.
 */
import type { TargetOption } from '../model';
import { validateSingleTarget, validateTargetData } from './targeting';
import { isValidUsername } from './username';
import { normalizeAndValidateWomensHealth, normalizeWomensHealth } from './womensHealth';

/**
 * `toThrow` looks for a string anywhere in the message, so these texts may be just a part of it.
 */
const LENGTH = 'Usernames must be between 3 and 18 characters';
const BLANKS = 'Username can only contain one space';
const CHARACTERS = 'Only alphanumeric, one space, underscores and dashes are allowed in usernames';

it.each(['abc', 'Jane_Doe-1', ' Jane', 'a'.repeat(18)])('accepts the username "%s"', (name) => {
  expect(() => isValidUsername(name)).not.toThrow();
});

// Three blanks are three characters long, yet must fail with the length message and not the one
// about spaces.
it.each([
  ['ab', LENGTH],
  ['   ', LENGTH],
  ['a'.repeat(19), LENGTH],
  ['Jane  Doe', BLANKS],
  ['Jane.Doe', CHARACTERS],
  ['Zoë', CHARACTERS],
])('rejects the username "%s"', (name, message) => {
  expect(() => isValidUsername(name)).toThrow(message);
});

it("fills in missing women's-health answers with null", () => {
  const pathology = { answered: null, er: null, pr: null, her2: null };
  expect(normalizeWomensHealth()).toEqual({ pregnant: null, menopausal: null, pathology });
  // The empty `er` must not throw. `toMatchObject` compares the listed properties alone, so the
  // resulting pathology isn't checked here.
  expect(
    normalizeAndValidateWomensHealth({ pregnant: false, menopausal: 'pre', pathology: { er: '' } }),
  ).toMatchObject({ pregnant: false, menopausal: 'pre' });
});

// Answers are case-sensitive: "pre" passes above, "Pre" fails here.
it.each([
  [{ menopausal: 'Pre' }, /^Pre is not a valid menopausal option/],
  [{ pathology: { er: 'Positive', her2: 'x' } }, /^pathology er value/],
])("rejects invalid women's-health answers: %j", (record, message) => {
  expect(() => normalizeAndValidateWomensHealth(record)).toThrow(message);
});

const target = (type: string, inputType: string, data?: TargetOption['data']): TargetOption => ({
  type,
  inputType,
  data,
});
/**
 * A target holds the `value` of an option, here "f", not its `key`.
 */
const genders = [{ key: 'Female', value: 'f' }];

it('accepts valid targets', () => {
  expect(
    validateTargetData(
      [
        target('app_version', 'text', { value: '2.14.0' }),
        target('date_range', 'date_range', { min: new Date() }),
        target('gender', 'pick', { value: ['f'] }),
      ],
      { gender: genders },
    ),
  ).toBe(true);
});

// A pick needs at least one value, and a single unknown one, such as "x" next to the valid "f",
// rejects the whole target. NaN has the type number, so a type check alone wouldn't catch it.
it.each([
  [target('app_version', 'text', { value: '2.14' }), 'malformed data for App Version: 2.14'],
  [target('gender', 'pick', { value: [] }), 'malformed data for pick input: gender'],
  [target('gender', 'pick', { value: ['f', 'x'] }), 'Invalid targeting option found for gender'],
  [target('date_range', 'date_range'), 'malformed data for date range: date_range'],
  [target('age', 'number', { value: NaN }), 'malformed data for number: age'],
])('rejects the invalid target %j', (invalidTarget, message) => {
  expect(() =>
    validateSingleTarget(invalidTarget, invalidTarget.type === 'gender' ? genders : null),
  ).toThrow(message);
});
