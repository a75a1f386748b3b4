import { withDiagnosis } from '@/lib/siteAddress';
import type { UserState } from '@/store';

/** The address as the browser opens it. */
export function pageAddress(
  url: string,
  member: Pick<UserState, 'diseaseTypeCode' | 'severity'>,
): string {
  const address = /^[a-z\d-]+(\.[a-z\d-]+)+([/?#]|$)/i.test(url) ? `https://${url}` : url; // as a member typed it
  return withDiagnosis(address, member);
}
