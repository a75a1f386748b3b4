import { appendUrlParam } from '@/lib/addresses';
import { originOf } from '@/platform/webView/addresses';
import { constants } from '@/resources/constants';
import type { UserState } from '@/store';
import { siteOrigin } from './pageScript';

const { AD_DFP_TEST_PARAMETER, AD_DFP_DISEASE_TYPE_URL_VALUE_PREFIX } = constants;

/** The address as the browser opens it. Only the product web site learns the member's diagnosis, to choose its ads. */
export function pageAddress(
  url: string,
  { diseaseTypeCode, severity }: Pick<UserState, 'diseaseTypeCode' | 'severity'>,
): string {
  const address = /^[a-z\d-]+(\.[a-z\d-]+)+([/?#]|$)/i.test(url) ? `https://${url}` : url; // as a member typed it
  const diagnosis = diseaseTypeCode || severity;
  if (!diagnosis || originOf(address) !== siteOrigin()) return address;
  return appendUrlParam(
    address,
    AD_DFP_TEST_PARAMETER,
    AD_DFP_DISEASE_TYPE_URL_VALUE_PREFIX + diagnosis,
  );
}
