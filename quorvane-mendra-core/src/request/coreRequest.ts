import { getPlatform, type Platform, type TokenData } from '../platform';
import { get, post, requestDelete, type Headers } from './send';
import { getActiveCoreToken } from './tokens';

export const jsonHeaders = { Accept: 'application/json', 'Content-Type': 'application/json' };

export function under(baseAddress: string, path: string): string {
  return path.startsWith('/') ? baseAddress + path : `${baseAddress}/${path}`;
}

function coreHeaders(platform: Platform, tokenData?: TokenData, appName?: string): Headers {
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
    address: under(config.corvelleCoreUrl, path),
    headers: coreHeaders(platform, tokenData, appName),
  };
}

export async function coreGet<Answer>(
  path: string,
  pairs?: Map<string, string>,
  appName?: string,
): Promise<Answer> {
  const { platform, address, headers } = await prepare(path, appName);
  return get(address, headers, pairs, platform);
}

export async function corePost<Answer>(
  path: string,
  body?: object,
  appName?: string,
  redirect = true,
): Promise<Answer> {
  const { platform, address, headers } = await prepare(path, appName);
  return post(address, body, headers, platform, redirect);
}

export async function coreDelete<Answer>(
  path: string,
  body?: object,
  appName?: string,
): Promise<Answer> {
  const { platform, address, headers } = await prepare(path, appName);
  return requestDelete(address, body, headers, platform);
}
