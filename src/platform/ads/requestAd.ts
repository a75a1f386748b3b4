import { QVConfig } from '@/config/QVConfig';
import { isObject } from '@/resources/mergeDeep';
import { constants } from '@/resources/constants';
import { request } from '../request';
import { canPersonalizeAds } from './canPersonalizeAds';

export type AdRequest = {
  unit: string;
  size: 'MEDIUM_RECTANGLE' | 'BANNER' | 'INTERSTITIAL';
  targeting?: Record<string, string>;
  /** Tells the ad service not to use personal data. */
  requestNonPersonalizedAdsOnly?: boolean;
};

/** Content of an ad: an image or a short text. */
export type Creative = { image?: string; title?: string; text?: string; link?: string };

/** Shown if the ad service returns an ad without any content. */
const houseAd: Creative = {
  title: 'Take a quiet minute',
  text: 'Breathe in for four, breathe out for six.',
};
const TIMEOUT_MS = 10_000;

/**
 * If ads mustn't be personalized, removes all targeting except the colour theme (light or dark), so that no data about the member is
 * used.
 */
async function applyConsent({ targeting, ...adRequest }: AdRequest): Promise<AdRequest> {
  if (await canPersonalizeAds()) return { ...adRequest, targeting };
  const theme = targeting?.[constants.AD_DFP_THEME_PARAMETER];
  return {
    ...adRequest,
    requestNonPersonalizedAdsOnly: true,
    targeting: theme ? { [constants.AD_DFP_THEME_PARAMETER]: theme } : undefined,
  };
}

/** Returns the content of an ad. Throws if none is available. */
export async function requestAd(adRequest: AdRequest): Promise<Creative> {
  const response = await request(`${QVConfig.get('addresses.collector')}/ads`, {
    method: 'POST',
    headers: { 'Content-Type': 'application/json' },
    body: JSON.stringify(await applyConsent(adRequest)),
    timeout: TIMEOUT_MS,
  });
  if (!response.ok || response.status === 204) throw new Error(`No ad: ${response.status}`);
  const creative: unknown = await response.json();
  return isObject(creative) && (creative.image || creative.title || creative.text)
    ? creative
    : houseAd;
}
