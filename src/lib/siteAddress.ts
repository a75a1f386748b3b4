import { QVConfig } from '@/config/QVConfig';
import { constants } from '@/resources/constants';
import { appendUrlParam } from './addresses';

/** Nothing when the text is no address. */
export function parseAddress(text: string): URL | undefined {
  try {
    return new URL(text);
  } catch {
    return undefined;
  }
}

/** A page of the web. All other schemes lead to other apps, or run what somebody wrote. */
export const isWebAddress = (text: string): boolean => /^https?:\/\//i.test(text);

export const isOnSiteOrigin = (address: string): boolean =>
  parseAddress(address)?.origin === new URL(QVConfig.get('kindrelWebUrl')).origin;

/** Phones load nothing over an insecure connection. */
export const isRefusedByPhones = (address: string): boolean =>
  /^http:/i.test(address) && !isOnSiteOrigin(address);

/** For pictures: nearly every site has them over a secure connection as well. */
export const secured = (address: string): string =>
  isRefusedByPhones(address) ? address.replace(/^http:/i, 'https:') : address;

/** The page of the product web site behind the address. The site may have a path of its own. */
export function sitePage(address: string): string | undefined {
  const site = new URL(QVConfig.get('kindrelWebUrl'));
  const page = parseAddress(address);
  const base = site.pathname.replace(/\/$/, '');
  const isOnSite = page?.origin === site.origin && `${page.pathname}/`.startsWith(`${base}/`);
  return isOnSite ? page.pathname.slice(base.length) || '/' : undefined;
}

export const isKindrelWebUrl = (value: unknown): value is string =>
  typeof value === 'string' && sitePage(value) !== undefined;

type Diagnosis = { diseaseTypeCode?: string; severity?: number };

/** Tells the member's diagnosis to the product web site, which chooses its ads by it. No other site learns it. */
export function withDiagnosis(address: string, { diseaseTypeCode, severity }: Diagnosis): string {
  const diagnosis = diseaseTypeCode || severity;
  if (!diagnosis || !isOnSiteOrigin(address)) return address;
  const { AD_DFP_TEST_PARAMETER, AD_DFP_DISEASE_TYPE_URL_VALUE_PREFIX } = constants;
  const value = AD_DFP_DISEASE_TYPE_URL_VALUE_PREFIX + diagnosis;
  return appendUrlParam(address, AD_DFP_TEST_PARAMETER, value);
}
