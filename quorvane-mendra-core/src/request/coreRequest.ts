/*
 * Sends REST requests to the core service with the signed-in member's token. `prepare` loads the
 * config and the token data in parallel and builds the URL and headers, which then go to `send.ts`
 * together with the platform. The platform is looked up anew for each call, so a call without one
 * rejects.
 */
import { getPlatform, type Platform, type TokenData } from '../platform';
import { get, post, requestDelete, type Headers } from './send';
import { getActiveCoreToken } from './tokens';

export const jsonHeaders = { Accept: 'application/json', 'Content-Type': 'application/json' };

export function joinUrl(baseUrl: string, path: string): string {
  return path.startsWith('/') ? baseUrl + path : `${baseUrl}/${path}`;
}

function coreHeaders(platform: Platform, tokenData?: TokenData, appName?: string): Headers {
  // A missing or zero expiration time becomes an empty string, which the loop below drops.
  const optional = {
    Authorization: getActiveCoreToken(tokenData),
    'APP-NAME': appName,
    'AS-USER': platform.getAsUser(),
    'APP-VERSION': platform.getAppVersion(),
    EXPIRATION: tokenData?.accessTokenExpirationTime
      ? String(tokenData.accessTokenExpirationTime)
      : '',
    'PLATFORM-ORIGIN': platform.getPlatformOrigin(),
  };
  const headers: Headers = { ...jsonHeaders };
  for (const [name, value] of Object.entries(optional)) {
    // The check ignores surrounding whitespace, but the value itself is sent untrimmed.
    if (value?.trim()) headers[name] = value;
  }
  return headers;
}

async function prepare(path: string, appName?: string) {
  const platform = getPlatform();
  const [config, tokenData] = await Promise.all([
    platform.getConfig(),
    platform.getCoreTokenData(),
  ]);
  return {
    platform,
    url: joinUrl(config.corvelleCoreUrl, path),
    headers: coreHeaders(platform, tokenData, appName),
  };
}

export async function coreGet<Result>(
  path: string,
  queryParams?: Map<string, string>,
  appName?: string,
): Promise<Result> {
  const { platform, url, headers } = await prepare(path, appName);
  return get(url, headers, queryParams, platform);
}

/** `redirectAfterLogout`: whether a web page goes to the start page if the response ends the session. */
export async function corePost<Result>(
  path: string,
  body?: object,
  appName?: string,
  redirectAfterLogout = true,
): Promise<Result> {
  const { platform, url, headers } = await prepare(path, appName);
  return post(url, body, headers, platform, redirectAfterLogout);
}

export async function coreDelete<Result>(
  path: string,
  body?: object,
  appName?: string,
): Promise<Result> {
  const { platform, url, headers } = await prepare(path, appName);
  return requestDelete(url, body, headers, platform);
}
