import { nativeTestApi } from 'quorvane-mendra-core';
import { QVConfig } from '@/config/QVConfig';
import { kindOf } from '@/lib/failures';
import { constants } from '@/resources/constants';
import { currentSession } from '@/store/session';
import { member } from './appStore';
import { describeDevice } from './describeDevice';
import { logOut } from './logOut';
import { endRefusedSession } from './refusedSession';
import { withinTime } from '@/platform/withinTime';

const CHECK_LIMIT = 10_000;
/** So long a start waits for the check. On a slow line the app shows what it knows meanwhile. */
const PATIENCE = 2000;

/**
 * Asks whether the back end would serve the session, which may have been ended elsewhere while the app was away. Only a clear
 * refusal ends it here as well.
 */
export async function checkSession(): Promise<void> {
  const session = currentSession();
  try {
    await withinTime(nativeTestApi(QVConfig.get('appName')), CHECK_LIMIT);
  } catch (failure) {
    const isRefused = kindOf(failure) === 'sessionEnded' && session === currentSession();
    if (isRefused) await endRefusedSession(failure);
  }
}

/** For the start, before anything is drawn. A refusal that comes too late for it ends the session when it comes. */
export const checkAtStart = (): Promise<void> =>
  withinTime(checkSession(), PATIENCE).catch(() => undefined);

/** Only accounts of our own can be signed in again. */
function isMemberKnown(): boolean {
  const { isLoggedIn, oauthId, oauthProvider } = member();
  return isLoggedIn && Boolean(oauthId) && oauthProvider === constants.OAUTH_PROVIDER_QUORVANE;
}

/**
 * Decides who the app starts with, before anything is drawn. For somebody signed out the store begins afresh: later
 * that would take away what the first screen has loaded.
 */
export async function openSession(): Promise<void> {
  if (isMemberKnown()) describeDevice();
  else await logOut();
}
