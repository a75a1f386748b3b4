import type { CoreUser } from '../../model';
import { getPlatform, getWebStore, type TokenData } from '../../platform';
import { reportFailure } from '../../request/reportFailure';
import { isTokenExpired } from '../../request/tokens';
import { getMyUser } from '../members/myUserService';

/** Whether the tokens can be refreshed. Phones and the web front end never refresh theirs. */
export function eligibleForRefresh({ refreshToken, tokenOrigin }: TokenData): boolean {
  return Boolean(refreshToken) && tokenOrigin !== 'WEB' && tokenOrigin !== 'NATIVE';
}

/**
 * Whether there is a stored token that hasn't expired. If so, also loads the stored member data into the store of the web
 * front end.
 */
export async function isLoggedIn(): Promise<boolean> {
  const platform = getPlatform();
  const tokenData: TokenData | undefined = await platform.getCoreTokenData();
  if (!tokenData) return false;
  const { accessTokenExpirationTime, refreshTokenExpirationTime } = tokenData;
  if (
    isTokenExpired(
      eligibleForRefresh(tokenData) ? refreshTokenExpirationTime : accessTokenExpirationTime,
    )
  ) {
    return false;
  }
  const store = getWebStore();
  if (store) {
    const userData = await platform.getUserData();
    const chatGroups = (await platform.getChatGroupData())?.chatGroups;
    if (userData && chatGroups?.length)
      store.dispatch(await store.loadRegisteredData(userData, chatGroups));
  }
  return true;
}

/** Returns the signed-in member, or undefined if the request fails. */
export async function verifyUserIsLoggedIn(): Promise<CoreUser | undefined> {
  try {
    const { appName } = await getPlatform().getConfig();
    return await getMyUser(appName);
  } catch (error) {
    reportFailure('verifyUserIsLoggedIn', error);
    return undefined;
  }
}
