import { QVConfig } from '@/config/QVConfig';
import { constants } from '@/resources/constants';
import { appendUrlParam } from './urls';

/** Returns undefined if the string isn't a valid URL. */
export function parseUrl(text: string): URL | undefined {
  try {
    return new URL(text);
  } catch {
    return undefined;
  }
}

/** Whether the URL is a web page. Other schemes open other apps, or could run code that a member wrote. */
export const isWebPageUrl = (text: string): boolean => /^https?:\/\//i.test(text);

export const isOnSiteOrigin = (url: string): boolean =>
  parseUrl(url)?.origin === new URL(QVConfig.get('kindrelWebUrl')).origin;

/** Whether phones refuse to load the URL because it's insecure. The product web site's own origin is allowed. */
export const isBlockedOnPhones = (url: string): boolean =>
  /^http:/i.test(url) && !isOnSiteOrigin(url);

/** Switches an image URL to HTTPS if phones would refuse it. Nearly every site supports that. */
export const toSecureUrl = (url: string): string =>
  isBlockedOnPhones(url) ? url.replace(/^http:/i, 'https:') : url;

/** Returns the path of a page on the product web site, relative to the site's base URL. Returns undefined for other sites. */
export function getSitePath(url: string): string | undefined {
  const site = new URL(QVConfig.get('kindrelWebUrl'));
  const page = parseUrl(url);
  const base = site.pathname.replace(/\/$/, '');
  const isOnSite = page?.origin === site.origin && `${page.pathname}/`.startsWith(`${base}/`);
  return isOnSite ? page.pathname.slice(base.length) || '/' : undefined;
}

export const isKindrelWebUrl = (value: unknown): value is string =>
  typeof value === 'string' && getSitePath(value) !== undefined;

type Diagnosis = { diseaseTypeCode?: string; severity?: number };

/** Adds the member's diagnosis to a URL of the product web site, which uses it to choose ads. Other sites never receive it. */
export function withDiagnosis(url: string, { diseaseTypeCode, severity }: Diagnosis): string {
  const diagnosis = diseaseTypeCode || severity;
  if (!diagnosis || !isOnSiteOrigin(url)) return url;
  const { AD_DFP_TEST_PARAMETER, AD_DFP_DISEASE_TYPE_URL_VALUE_PREFIX } = constants;
  const value = AD_DFP_DISEASE_TYPE_URL_VALUE_PREFIX + diagnosis;
  return appendUrlParam(url, AD_DFP_TEST_PARAMETER, value);
}

const diagnosisParam = new RegExp(`([?&])${constants.AD_DFP_TEST_PARAMETER}=[^&#]*(&?)`);

/** Removes the parameter that `withDiagnosis` adds. */
export const withoutDiagnosis = (url: string): string =>
  url.replace(diagnosisParam, (_, separator: string, next: string) => (next ? separator : ''));
