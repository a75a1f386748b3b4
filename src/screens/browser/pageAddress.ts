import { isOnSiteOrigin, parseAddress, withDiagnosis } from '@/lib/siteAddress';
import type { UserState } from '@/store';

/** The address as the browser opens it. */
export function pageAddress(
  url: string,
  member: Pick<UserState, 'diseaseTypeCode' | 'severity'>,
): string {
  const address = /^[a-z\d-]+(\.[a-z\d-]+)+([/?#]|$)/i.test(url) ? `https://${url}` : url; // as a member typed it
  return withDiagnosis(address, member);
}

/** What the header calls a page. Whose a foreign one is says its host alone: words could come from anybody. */
export const pageName = (address: string, title = ''): string =>
  isOnSiteOrigin(address) ? title : (parseAddress(address)?.host ?? '');
