import { isOnSiteOrigin, parseUrl, withDiagnosis } from '@/lib/siteUrls';
import type { UserState } from '@/store';

/** Returns the URL that the browser opens. Pages of the product's own site also get the member's diagnosis. */
export function toPageUrl(
  url: string,
  member: Pick<UserState, 'diseaseTypeCode' | 'severity'>,
): string {
  const fullUrl = /^[a-z\d-]+(\.[a-z\d-]+)+([/?#]|$)/i.test(url) ? `https://${url}` : url; // members often omit the protocol
  return withDiagnosis(fullUrl, member);
}

/** Returns the header's title. For other sites that is only the host, because their titles can't be trusted. */
export const getHeaderTitle = (url: string, title = ''): string =>
  isOnSiteOrigin(url) ? title : (parseUrl(url)?.host ?? '');
