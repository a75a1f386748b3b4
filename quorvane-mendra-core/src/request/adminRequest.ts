import { getPlatform } from '../platform';
import { jsonHeaders, under } from './coreRequest';
import { get, post, requestDelete } from './send';
import { getActiveAdminToken } from './tokens';

async function prepare(path: string) {
  const platform = getPlatform();
  const [{ corvelleAdminUrl }, tokenData] = await Promise.all([
    platform.getConfig(),
    platform.getAdminTokenData(),
  ]);
  const token = await getActiveAdminToken(tokenData, `${corvelleAdminUrl}/auth/refreshToken`);
  return {
    platform,
    address: under(corvelleAdminUrl, path),
    headers: { ...jsonHeaders, ...(token?.trim() && { Authorization: token }) },
  };
}

export async function adminGet<Answer>(path: string, pairs?: Map<string, string>): Promise<Answer> {
  const { platform, address, headers } = await prepare(path);
  return get(address, headers, pairs, platform);
}

export async function adminPost<Answer>(path: string, body?: object): Promise<Answer> {
  const { platform, address, headers } = await prepare(path);
  return post(address, body, headers, platform);
}

export async function adminDelete<Answer>(path: string, body?: object): Promise<Answer> {
  const { platform, address, headers } = await prepare(path);
  return requestDelete(address, body, headers, platform);
}
