import { getPlatform, type TokenData } from '../platform';

export function isTokenExpired(expirationTime?: number): boolean {
  return !expirationTime || Date.now() > expirationTime;
}

/** The core service judges its token's age itself. */
export function getActiveCoreToken(tokenData?: TokenData): string | undefined {
  return tokenData?.accessToken || undefined;
}

export async function refreshAdminToken(
  tokenData: TokenData,
  refreshAddress: string,
): Promise<TokenData> {
  const { refreshToken, refreshTokenExpirationTime } = tokenData;
  if (refreshTokenExpirationTime != null && Date.now() > refreshTokenExpirationTime) {
    throw new Error('Refresh token is expired');
  }
  const request = await getPlatform().getFetch();
  const response = await request(refreshAddress, {
    method: 'POST',
    mode: 'cors',
    headers: { 'Content-Type': 'application/json' },
    body: JSON.stringify({ refreshToken }),
  });
  if (!response.ok) throw new Error('Failed to refresh token');
  return (await response.json()) as TokenData;
}

export async function getActiveAdminToken(
  tokenData: TokenData | undefined,
  refreshAddress: string,
): Promise<string | undefined> {
  const expirationTime = tokenData?.accessTokenExpirationTime;
  if (!tokenData || expirationTime == null || Date.now() < expirationTime)
    return tokenData?.accessToken;
  const refreshed = await refreshAdminToken(tokenData, refreshAddress);
  storeAdminTokenData(refreshed).catch(() => {}); // the token serves this request even when it can't be kept
  return refreshed.accessToken;
}

async function storeAdminTokenData(tokenData: TokenData): Promise<void> {
  await getPlatform().setAdminTokenData(tokenData);
}
