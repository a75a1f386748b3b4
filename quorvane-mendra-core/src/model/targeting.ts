/** What a targeting condition checks. */
export const TargetType = {
  AGE: 'age',
  MAX_APP_VERSION: 'max_app_version',
  MIN_APP_VERSION: 'min_app_version',
  APP_VERSION: 'app_version',
  DATE_RANGE: 'date_range',
  DIAGNOSIS_DATE: 'diagnosis_date',
  DISEASE_TYPE: 'disease_type',
  GENDER: 'gender',
  MAX_IMPRESSIONS: 'max_impressions',
  OS_TYPE: 'os_type',
  USER_ROLE: 'user_role',
} as const;
export type TargetType = (typeof TargetType)[keyof typeof TargetType];

/** Type of the value in a targeting condition. */
export const TargetInputType = {
  DATE_INPUT: 'date',
  DATE_RANGE_INPUT: 'date_range',
  NUMBER_INPUT: 'number',
  NUMBER_RANGE_INPUT: 'number_range',
  PICK_INPUT: 'pick',
  TEXT_INPUT: 'text',
} as const;
export type TargetInputType = (typeof TargetInputType)[keyof typeof TargetInputType];

export interface TargetValue {
  value?: unknown;
  min?: unknown;
  max?: unknown;
  excluded?: boolean;
}

/** Targeting condition. `type` is a `TargetType`, `inputType` is a `TargetInputType`. */
export interface TargetOption {
  type: string;
  inputType: string;
  data?: TargetValue | null;
}

/** Conditions for reading a group, and for writing in it. */
export interface TargetingData {
  read: TargetOption[];
  write: TargetOption[];
}
