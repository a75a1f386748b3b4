import { endsSession } from 'quorvane-mendra-core';
import { askTwice } from '@/lib/lostAnswers';
import { codeOf } from '@/lib/failures';
import { chatClient } from '@/platform/chat';
import { QVAnalytics } from '@/services/analytics/QVAnalytics';
import { loadedPlayer } from '@/services/audio/loadedPlayer';
import { currentSession } from '@/store/session';
import { actions } from './appStore';
import { logOut } from './logOut';
import { expectEnd } from './refusedSession';

/** Signs this device off at every service and then ends the session. When one refuses, the member stays signed in. */
export async function logOutEverywhere(): Promise<void> {
  const session = currentSession();
  const stay = expectEnd();
  loadedPlayer()?.clearPlayer();
  try {
    await askTwice(() => actions().logoutUser());
  } catch (failure) {
    // After a log-out that another service stopped, the back end knows of no session any more.
    if (!endsSession(codeOf(failure))) {
      stay();
      throw failure;
    }
  }
  QVAnalytics.disableDeviceForCurrentUser();
  await actions().disableUserMessageNotificationsForToken();
  await chatClient().disconnect();
  if (session === currentSession()) await logOut(); // another refused request may have done it
}
