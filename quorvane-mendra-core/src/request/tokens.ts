import { getPlatform, type TokenData } from '../platform';

export function isTokenExpired(expirationTime?: number): boolean {
  return !expirationTime || Date.now() > expirationTime;
}

/** Returns the token even if it has expired: the core service checks that itself. */
export function getActiveCoreToken(tokenData?: TokenData): string | undefined {
  return tokenData?.accessToken || undefined;
}

export async function refreshAdminToken(
  tokenData: TokenData,
  refreshUrl: string,
): Promise<TokenData> {
  const { refreshToken, refreshTokenExpirationTime } = tokenData;
  if (refreshTokenExpirationTime != null && Date.now() > refreshTokenExpirationTime) {
    throw new Error('Refresh token is expired');
  }
  const platformFetch = await getPlatform().getFetch();
  const response = await platformFetch(refreshUrl, {
    method: 'POST',
    mode: 'cors',
    headers: { 'Content-Type': 'application/json' },
    body: JSON.stringify({ refreshToken }),
  });
  if (!response.ok) throw new Error('Failed to refresh token');
  return (await response.json()) as TokenData;
}

/** Returns the admin token. If it has expired, refreshes and stores it first. */
export async function getActiveAdminToken(
  tokenData: TokenData | undefined,
  refreshUrl: string,
): Promise<string | undefined> {
  const expirationTime = tokenData?.accessTokenExpirationTime;
  if (!tokenData || expirationTime == null || Date.now() < expirationTime)
    return tokenData?.accessToken;
  const refreshed = await refreshAdminToken(tokenData, refreshUrl);
  // The new token is valid for this request even if it can't be stored.
  storeAdminTokenData(refreshed).catch(() => {});
  return refreshed.accessToken;
}

async function storeAdminTokenData(tokenData: TokenData): Promise<void> {
  await getPlatform().setAdminTokenData(tokenData);
}
