import { TargetInputType, TargetType, type TargetOption } from '../model';
import { isDate, isNumber, isString } from './typeGuards';

/** One of the values that a target may take: `key` is shown, `value` is stored. */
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

const isVersion = (value: unknown): boolean => isString(value) && /^\d+\.\d+\.\d+$/.test(value);

/** Gives true, or throws an error that says what is wrong with the target. */
export const validateSingleTarget = (
  { type, inputType, data }: TargetOption,
  choices?: readonly TargetChoice[] | null,
): true => {
  const { value, min, max } = data ?? {};
  const insist = (holds: boolean, complaint: string): void => {
    if (!holds) throw new Error(complaint);
  };
  const insistOnData = (holds: boolean, kind: string): void =>
    insist(holds, `Received malformed data for ${kind}: ${type}`);

  if (versionTypes.includes(type)) {
    insist(isVersion(value), `Received malformed data for App Version: ${String(value)}`);
  }
  switch (inputType) {
    case TargetInputType.PICK_INPUT:
      insistOnData(Array.isArray(value) && value.length > 0, 'pick input');
      break;
    case TargetInputType.DATE_RANGE_INPUT:
      insistOnData(isDate(min) || isDate(max), 'date range');
      break;
    case TargetInputType.NUMBER_RANGE_INPUT:
      insistOnData(isNumber(min) || isNumber(max), 'number range');
      break;
    case TargetInputType.TEXT_INPUT:
      insistOnData(isString(value) && value !== '', 'string');
      break;
    case TargetInputType.DATE_INPUT:
      insistOnData(isDate(value), 'Date');
      break;
    case TargetInputType.NUMBER_INPUT:
      insistOnData(isNumber(value) && !Number.isNaN(value), 'number');
      break;
  }
  if (choices) {
    const picked: unknown[] = Array.isArray(value) ? value : [value];
    insist(
      picked.every((item) => choices.some((choice) => choice.value === item)),
      `Invalid targeting option found for ${type}`,
    );
  }
  return true;
};

/** Like `validateSingleTarget` for every target, with the choices of each target type. */
export const validateTargetData = (
  targets: readonly TargetOption[],
  allowedChoices: Readonly<Record<string, readonly TargetChoice[]>>,
): true => {
  targets.forEach((target) => validateSingleTarget(target, allowedChoices[target.type]));
  return true;
};
