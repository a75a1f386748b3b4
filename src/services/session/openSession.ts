import { nativeTestApi } from 'quorvane-mendra-core';
import { QVConfig } from '@/config/QVConfig';
import { explain, kindOf } from '@/lib/failures';
import { QVAlerts } from '@/platform/dialogs/QVAlerts';
import { constants } from '@/resources/constants';
import { strings } from '@/resources/strings';
import { currentSession } from '@/store/session';
import { member } from './appStore';
import { describeDevice } from './describeDevice';
import { logOut } from './logOut';
import { withinTime } from '@/platform/withinTime';

const CHECK_LIMIT = 10_000;
/** So long a start waits for the check. On a slow line the app shows what it knows meanwhile. */
const PATIENCE = 2000;

/** Whether the back end would serve the stored session. Only a clear refusal counts against it. */
async function isSessionAccepted(): Promise<boolean> {
  const session = currentSession();
  try {
    await withinTime(nativeTestApi(QVConfig.get('appName')), CHECK_LIMIT);
    return true;
  } catch (failure) {
    if (kindOf(failure) !== 'sessionEnded' || session !== currentSession()) return true;
    void QVAlerts.showAlert(strings.errors.general, explain(failure));
    return false;
  }
}

async function endUnlessAccepted(check: Promise<boolean>): Promise<void> {
  if (!(await check)) await logOut({ forgetPushToken: true });
}

/** The session may have been ended elsewhere while the app was away. */
export const checkSession = (): Promise<void> => endUnlessAccepted(isSessionAccepted());

/** For the start, before anything is drawn. A refusal that comes too late for it ends the session when it comes. */
export async function isAcceptedAtStart(): Promise<boolean> {
  const check = isSessionAccepted();
  try {
    return await withinTime(check, PATIENCE);
  } catch {
    void endUnlessAccepted(check);
    return true;
  }
}

/** Only accounts of our own can be signed in again. */
function isMemberKnown(): boolean {
  const { isLoggedIn, oauthId, oauthProvider } = member();
  return isLoggedIn && Boolean(oauthId) && oauthProvider === constants.OAUTH_PROVIDER_QUORVANE;
}

/**
 * Decides who the app starts with, before anything is drawn. For somebody signed out the store begins afresh: later
 * that would take away what the first screen has loaded.
 */
export async function openSession(isAccepted: boolean): Promise<void> {
  if (isAccepted && isMemberKnown()) describeDevice();
  else await logOut();
}
