/*
 * Checks targets, each of which pairs a type such as age or app version with a value or a range,
 * and supplies labels and choices for showing them. The list validator looks up the choices by
 * target type and hands them to the single check, which tests the format first and membership
 * last. Failure is reported by an exception, so a normal return means that the target passed.
 */
import { TargetInputType, TargetType, type TargetOption } from '../model';
import { isDate, isNumber, isString } from './typeGuards';

/** Allowed value of a target. `key` is its label, `value` is stored. */
export interface TargetChoice {
  key: string;
  value: unknown;
}

const labels = new Map<string, string>([
  [TargetType.AGE, 'Age'],
  [TargetType.MAX_APP_VERSION, 'Max App Version'],
  [TargetType.MIN_APP_VERSION, 'Min App Version'],
  [TargetType.APP_VERSION, 'App Version'],
  [TargetType.DATE_RANGE, 'Date Range'],
  [TargetType.DIAGNOSIS_DATE, 'Diagnosis Date'],
  [TargetType.DISEASE_TYPE, 'Disease Type'],
  [TargetType.GENDER, 'Gender'],
  [TargetType.MAX_IMPRESSIONS, 'Max Impressions'],
  [TargetType.OS_TYPE, 'OS Type'],
  [TargetType.USER_ROLE, 'User Role'],
]);

export const getTargetLabel = (type: string): string => labels.get(type) ?? 'Unknown Target';

/** Returns the choices for `TargetType.OS_TYPE`, in the format of `TargetChoice`. */
export const getOsTypes = async (): Promise<{ key: string; value: string }[]> => [
  { key: 'Android', value: 'android' },
  { key: 'iOS', value: 'ios' },
  { key: 'Web', value: 'web' },
];

const versionTypes: readonly string[] = [
  TargetType.MAX_APP_VERSION,
  TargetType.MIN_APP_VERSION,
  TargetType.APP_VERSION,
];

/**
 * Exactly three groups of digits: '1.20.3' passes, '1.2' and '1.2.3-beta' do not.
 */
const isVersion = (value: unknown): boolean => isString(value) && /^\d+\.\d+\.\d+$/.test(value);

/** Returns true, or throws an error that describes what is wrong with the target. */
export const validateSingleTarget = (
  { type, inputType, data }: TargetOption,
  choices?: readonly TargetChoice[] | null,
): true => {
  // Without data, all three are undefined, so the format checks below fail with their own message
  // instead of a TypeError.
  const { value, min, max } = data ?? {};
  const assert = (isValid: boolean, message: string): void => {
    if (!isValid) throw new Error(message);
  };
  const assertData = (isValid: boolean, kind: string): void =>
    assert(isValid, `Received malformed data for ${kind}: ${type}`);

  // Runs in addition to the check for the input type, so a version in a text input must pass both.
  if (versionTypes.includes(type)) {
    assert(isVersion(value), `Received malformed data for App Version: ${String(value)}`);
  }
  switch (inputType) {
    case TargetInputType.PICK_INPUT:
      assertData(Array.isArray(value) && value.length > 0, 'pick input');
      break;
    case TargetInputType.DATE_RANGE_INPUT:
      assertData(isDate(min) || isDate(max), 'date range');
      break;
    case TargetInputType.NUMBER_RANGE_INPUT:
      assertData(isNumber(min) || isNumber(max), 'number range');
      break;
    case TargetInputType.TEXT_INPUT:
      assertData(isString(value) && value !== '', 'string');
      break;
    case TargetInputType.DATE_INPUT:
      assertData(isDate(value), 'Date');
      break;
    case TargetInputType.NUMBER_INPUT:
      // NaN also has the type number, so it is excluded separately.
      assertData(isNumber(value) && !Number.isNaN(value), 'number');
      break;
  }
  // Missing choices skip this check, but an empty list rejects any single value. The comparison is
  // strict: 18 does not match a choice whose value is '18'.
  if (choices) {
    const picked: unknown[] = Array.isArray(value) ? value : [value];
    assert(
      picked.every((item) => choices.some((choice) => choice.value === item)),
      `Invalid targeting option found for ${type}`,
    );
  }
  return true;
};

/** Validates each target against the choices for its type. Returns true or throws. */
export const validateTargetData = (
  targets: readonly TargetOption[],
  allowedChoices: Readonly<Record<string, readonly TargetChoice[]>>,
): true => {
  // A type without an entry yields undefined, so only the format of its target is checked. The
  // first invalid target ends the loop.
  targets.forEach((target) => validateSingleTarget(target, allowedChoices[target.type]));
  return true;
};
