import { endsSession, ErrorCode } from 'quorvane-mendra-core';
import { chatClient, chatErrorCodes } from '@/platform/chat';
import { analyticsEvents } from '@/resources/analyticsEvents';
import { QVAnalytics } from '@/services/analytics/QVAnalytics';
import { loadedPlayer } from '@/services/audio/loadedPlayer';
import { actions } from '@/services/session/appStore';
import { QVAuth } from '@/services/session/QVAuth';

const codeOf = (failure: unknown) => (failure as { code?: unknown } | undefined)?.code;

/** The chat service sends no more pushes to this device. */
const stopChatPushes = () =>
  new Promise<void>((resolve, reject) => {
    actions().disableUserMessageNotificationsForToken((_result, failure) => {
      if (!failure || codeOf(failure) === chatErrorCodes.pushTokenUnknown) resolve();
      else reject(failure as Error);
    });
  });

/** Signs this device off at every service and then ends the session. When one refuses, the member stays signed in. */
export async function logOutEverywhere(): Promise<void> {
  loadedPlayer()?.clearPlayer();
  try {
    await actions().logoutUser();
  } catch (failure) {
    // After a log-out that another service stopped, the back end knows of no session any more.
    if (!endsSession(codeOf(failure))) throw failure;
  }
  QVAnalytics.disableDeviceForCurrentUser();
  await stopChatPushes();
  await chatClient().disconnect();
  await QVAuth.logOut();
}

export async function deleteAccount(): Promise<void> {
  loadedPlayer()?.clearPlayer();
  try {
    await actions().deleteUser();
  } catch (failure) {
    // Deleted before, but the answer was lost.
    if (codeOf(failure) !== ErrorCode.NON_EXISTENT_USER) throw failure;
  }
  QVAnalytics.event(analyticsEvents.ACCOUNT_DELETED);
  QVAnalytics.trackIterableEvent(analyticsEvents.ACCOUNT_DELETED);
  await QVAuth.logOut();
}
