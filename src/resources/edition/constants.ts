import { mainColor } from './stylesheet';

/** This edition's overrides of the shared constants. */
export const constants = {
  AD_DFP_DISEASE_TYPE_URL_VALUE_PREFIX: 'vdr_',
  AD_DISEASE_TYPE_KEY: 'zrt_stage',
  DISEASE_TYPE_NOT_SURE_CODE: 'vdr-not-sure',
  MALE_GENDER_CODE: 'vdr-male',
  NONE_OPTION: 'vdr-none',
  PRIMARY_COLOR: mainColor.light.plain,
} as const;
