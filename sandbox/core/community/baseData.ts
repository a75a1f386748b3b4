import { seed } from '../../seed';
import type { Endpoints, Call } from '../../service/endpoints';
import { optionLists } from '../../world/content';

/** What the app needs before it can ask or show anything: the option lists and a few switches. */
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
