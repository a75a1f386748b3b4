/*
 * Sends REST requests to the admin service with the admin token. A call first goes through
 * `prepare`, which renews an expired token, and then passes the URL, headers and platform on to
 * `send.ts`. If the token can't be renewed, the call rejects and its own request isn't sent.
 */
import { getPlatform } from '../platform';
import { jsonHeaders, joinUrl } from './coreRequest';
import { get, post, requestDelete } from './send';
import { getActiveAdminToken } from './tokens';

async function prepare(path: string) {
  const platform = getPlatform();
  const [{ corvelleAdminUrl }, tokenData] = await Promise.all([
    platform.getConfig(),
    platform.getAdminTokenData(),
  ]);
  // Needs both results from above, because the refresh URL is built from the config.
  const token = await getActiveAdminToken(tokenData, `${corvelleAdminUrl}/auth/refreshToken`);
  return {
    platform,
    url: joinUrl(corvelleAdminUrl, path),
    headers: { ...jsonHeaders, ...(token?.trim() && { Authorization: token }) },
  };
}

export async function adminGet<Result>(
  path: string,
  queryParams?: Map<string, string>,
): Promise<Result> {
  const { platform, url, headers } = await prepare(path);
  return get(url, headers, queryParams, platform);
}

export async function adminPost<Result>(path: string, body?: object): Promise<Result> {
  const { platform, url, headers } = await prepare(path);
  return post(url, body, headers, platform);
}

export async function adminDelete<Result>(path: string, body?: object): Promise<Result> {
  const { platform, url, headers } = await prepare(path);
  return requestDelete(url, body, headers, platform);
}
