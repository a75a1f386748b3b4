import { QVConfig } from '@/config/QVConfig';
import { isObject } from '@/resources/mergeDeep';
import { constants } from '@/resources/constants';
import { consent } from '../consent';
import { request } from '../request';

export type AdRequest = {
  unit: string;
  size: 'MEDIUM_RECTANGLE' | 'BANNER' | 'INTERSTITIAL';
  targeting?: Record<string, string>;
  /** The service must not choose the ad by what it knows of the person. */
  requestNonPersonalizedAdsOnly?: boolean;
};

/** What fills the slot: a picture, or a few words. */
export type Creative = { image?: string; title?: string; text?: string; link?: string };

const houseAd: Creative = {
  title: 'Take a quiet minute',
  text: 'Breathe in for four, breathe out for six.',
};
const TIMEOUT = 10_000;

/** Without consent an ad is chosen by the look of the page alone, and by nothing that is known of the member. */
async function asAllowed({ targeting, ...wanted }: AdRequest): Promise<AdRequest> {
  if ((await consent.getStatus()) === 1) return { ...wanted, targeting };
  const theme = targeting?.[constants.AD_DFP_THEME_PARAMETER];
  return {
    ...wanted,
    requestNonPersonalizedAdsOnly: true,
    targeting: theme ? { [constants.AD_DFP_THEME_PARAMETER]: theme } : undefined,
  };
}

/** Fails when there is no ad to be had. */
export async function requestAd(wanted: AdRequest): Promise<Creative> {
  const answer = await request(`${QVConfig.get('addresses.collector')}/ads`, {
    method: 'POST',
    headers: { 'Content-Type': 'application/json' },
    body: JSON.stringify(await asAllowed(wanted)),
    timeout: TIMEOUT,
  });
  if (!answer.ok || answer.status === 204) throw new Error(`No ad: ${answer.status}`);
  const creative: unknown = await answer.json();
  return isObject(creative) && (creative.image || creative.title || creative.text)
    ? creative
    : houseAd;
}
