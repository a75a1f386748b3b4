import { nativeTestApi } from 'quorvane-mendra-core';
import { QVConfig } from '@/config/QVConfig';
import { getFailureKind } from '@/lib/failures';
import { constants } from '@/resources/constants';
import { currentSession } from '@/store/session';
import { member } from './appStore';
import { storeDeviceIds } from './storeDeviceIds';
import { logOut } from './logOut';
import { endRejectedSession } from './rejectedSession';
import { withTimeout } from '@/platform/withTimeout';

const CHECK_TIMEOUT_MS = 10_000;
/** Maximum delay of the app start. After that, the app shows its saved data while the check continues. */
const START_TIMEOUT_MS = 2000;

/**
 * Checks with the back end whether the session is still valid: it may have ended elsewhere. Ends it here only if the back end
 * explicitly rejects it, not if the check fails.
 */
export async function checkSession(): Promise<void> {
  const session = currentSession();
  try {
    await withTimeout(nativeTestApi(QVConfig.get('appName')), CHECK_TIMEOUT_MS);
  } catch (failure) {
    const isRejected = getFailureKind(failure) === 'sessionEnded' && session === currentSession();
    if (isRejected) await endRejectedSession(failure);
  }
}

/** Checks the session before the first render. If the response takes too long, a rejected session ends later. */
export const checkSessionAtStart = (): Promise<void> =>
  withTimeout(checkSession(), START_TIMEOUT_MS).catch(() => undefined);

/** Only Quorvane accounts can be restored, not those of other sign-in providers. */
function canRestoreSession(): boolean {
  const { isLoggedIn, oauthId, oauthProvider } = member();
  return isLoggedIn && Boolean(oauthId) && oauthProvider === constants.OAUTH_PROVIDER_QUORVANE;
}

/**
 * Runs before the first render. Resets the store unless a member is signed in. A later reset would discard the data that the
 * welcome screen has loaded.
 */
export async function initializeSession(): Promise<void> {
  if (canRestoreSession()) storeDeviceIds();
  else await logOut();
}
