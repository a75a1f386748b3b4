import { QVConfig } from '@/config/QVConfig';
import { originOf } from '@/platform/webView/urls';
import { removeFromSite } from '@/platform/webView/siteStorage';
import type { UserState } from '@/store';

export const siteOrigin = (): string => originOf(QVConfig.get('kindrelWebUrl')) ?? '';

/** The keys under which the product's website stores the member's tokens in the browser's storage. */
function getStorageKeys() {
  const prefix = `${QVConfig.get('appName')}-${QVConfig.get('environmentName').toLowerCase()}`;
  return { core: `${prefix}-tokens`, feeds: `${prefix}-stream_token` };
}

/** Returns the member's tokens for the website by storage key. The value is "" for a missing token. */
export function siteTokens({
  coreTokenData,
  streamToken,
}: Pick<UserState, 'coreTokenData' | 'streamToken'>): Record<string, string> {
  const { core, feeds } = getStorageKeys();
  return {
    [core]: coreTokenData.accessToken ? JSON.stringify(coreTokenData) : '',
    [feeds]: streamToken,
  };
}

export const clearSiteTokens = (): void =>
  removeFromSite({ origin: siteOrigin(), names: Object.values(getStorageKeys()) });
