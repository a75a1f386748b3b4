import { seed } from '../../seed';
import type { Endpoints, Call } from '../../service/endpoints';
import { optionLists } from '../../world/content';

/** The option lists and settings that the app loads before anything else. */
export const baseData = {
  ...optionLists,
  ...seed.sponsor,
  allowAds: true,
  inactivityWarnPeriodOne: 5,
  inactivityWarnPeriodTwo: 7,
};

export const baseDataEndpoints: Endpoints<Call> = {
  '/shared/getBaseData': () => baseData,
};
