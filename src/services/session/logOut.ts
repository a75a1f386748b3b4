import { chatClient } from '@/platform/chat';
import { flushOutboxes } from '@/platform/collector/outbox';
import { clearImageCaches } from '@/platform/Image';
import { pause } from '@/platform/pause';
import { push } from '@/platform/push';
import { deviceStore, removeMemberData } from '@/platform/stores/deviceStore';
import { QVAnalytics } from '@/services/analytics/QVAnalytics';
import { QVErrorTracker } from '@/services/analytics/QVErrorTracker';
import { clearPendingNavigation } from '@/services/navigation/goTo';
import { actions, appStore, member } from './appStore';
import { storeDeviceIds } from './storeDeviceIds';
import { clearSiteTokens } from './siteTokens';

type CleanUp = () => unknown;

const cleanUps: CleanUp[] = [
  clearPendingNavigation,
  clearSiteTokens,
  QVErrorTracker.forgetUser,
  clearImageCaches,
  () => chatClient().disconnect(),
];

/**
 * Registers a function that clears what a service has in memory about the member or the session. It runs at the end of every
 * session. Not needed for data in `deviceStore`, which is removed depending on its key.
 */
export function onSessionEnd(cleanUp: CleanUp): void {
  cleanUps.push(cleanUp);
}

async function runSafely(step: CleanUp): Promise<void> {
  try {
    await step();
  } catch (failure) {
    QVErrorTracker.notify(failure);
  }
}

/**
 * Deletes the phone's push token if it is marked as old, so that services that missed the log-out can't send pushes to this phone.
 * With `markAsOld`, marks it first. The mark stays until the token is deleted: if that fails, as without a connection, it is
 * repeated at the next start or before the next sign-in.
 */
async function deletePushToken(markAsOld: boolean): Promise<void> {
  if (markAsOld) await deviceStore.setItem('hasOldPushToken', 'true');
  else if (!(await deviceStore.getItem('hasOldPushToken'))) return;
  await push.forgetToken();
  await deviceStore.removeItem('hasOldPushToken');
}

/** Repeats a failed deletion of the push token, so that the next member doesn't get the previous member's pushes. */
export const deleteOldPushToken = (): Promise<void> => runSafely(() => deletePushToken(false));

const waitForScreensToUnmount = () => pause(0);

async function endSession(forgetTokenInAnalytics: boolean): Promise<void> {
  const { deviceToken, isLoggedIn, oauthId } = member();
  if (forgetTokenInAnalytics && deviceToken) QVAnalytics.forgetPushToken(deviceToken);
  await runSafely(() => actions().logout());
  for (const cleanUp of cleanUps) void runSafely(cleanUp);
  // `oauthId` is set as soon as a sign-in starts. `isLoggedIn` is set later, when services may already know the token.
  void runSafely(() => deletePushToken(Boolean(oauthId)));
  await waitForScreensToUnmount();
  // Reset the store only after the screens have unmounted, because they may still write to it. Don't reset it later, because
  // this would also remove the option lists that the welcome screen loads.
  appStore().dispatch({ type: 'USER_LOGOUT' });
  storeDeviceIds();
  await runSafely(flushOutboxes);
  await runSafely(() => removeMemberData(isLoggedIn));
}

let pendingLogOut: Promise<void> | undefined;

/**
 * Ends the session on this device. Simultaneous calls share one log-out, as when several requests are rejected at once. Also deletes
 * the phone's push token if a member was signed in or signing in. With `forgetTokenInAnalytics`, the analytics service removes the
 * token from the member's profile, too.
 */
export function logOut({ forgetTokenInAnalytics = false } = {}): Promise<void> {
  pendingLogOut ??= endSession(forgetTokenInAnalytics).finally(() => {
    pendingLogOut = undefined;
  });
  return pendingLogOut;
}
