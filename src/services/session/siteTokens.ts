import { QVConfig } from '@/config/QVConfig';
import { originOf } from '@/platform/webView/addresses';
import { removeFromSite } from '@/platform/webView/siteStorage';
import type { UserState } from '@/store';

export const siteOrigin = (): string => originOf(QVConfig.get('kindrelWebUrl')) ?? '';

/** Under these names the pages of the product web site look for the member's tokens in their storage. */
function names() {
  const prefix = `${QVConfig.get('appName')}-${QVConfig.get('environmentName').toLowerCase()}`;
  return { core: `${prefix}-tokens`, feeds: `${prefix}-stream_token` };
}

/** What they find there, by name; "" for what the member hasn't got. */
export function siteTokens({
  coreTokenData,
  streamToken,
}: Pick<UserState, 'coreTokenData' | 'streamToken'>): Record<string, string> {
  const { core, feeds } = names();
  return {
    [core]: coreTokenData.accessToken ? JSON.stringify(coreTokenData) : '',
    [feeds]: streamToken,
  };
}

export const forgetSiteTokens = (): void =>
  removeFromSite({ origin: siteOrigin(), names: Object.values(names()) });
