import { QVConfig } from '@/config/QVConfig';
import { originOf } from '@/platform/webView/addresses';
import type { UserState } from '@/store';

export const siteOrigin = (): string => originOf(QVConfig.get('kindrelWebUrl')) ?? '';

/**
 * Runs in every page before its content. Pages of the product web site find the member's tokens in their storage; what
 * a former member left there goes. No other site gets them.
 */
export function pageScript(
  consentScript: string,
  { coreTokenData, streamToken }: Pick<UserState, 'coreTokenData' | 'streamToken'>,
): string {
  const prefix = `${QVConfig.get('appName')}-${QVConfig.get('environmentName').toLowerCase()}`;
  const tokens = coreTokenData.accessToken ? JSON.stringify(coreTokenData) : '';
  const keep = (key: string, value: string) =>
    value
      ? `localStorage.setItem(${JSON.stringify(key)}, ${JSON.stringify(value)});`
      : `localStorage.removeItem(${JSON.stringify(key)});`;
  return `${consentScript}
;if (location.origin === ${JSON.stringify(siteOrigin())}) {
  ${keep(`${prefix}-tokens`, tokens)}
  ${keep(`${prefix}-stream_token`, streamToken)}
}
true;`;
}
