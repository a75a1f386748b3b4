import { chatClient } from '@/platform/chat';
import { emptyOutboxes } from '@/platform/collector/outbox';
import { forgetPictures } from '@/platform/Image';
import { pause } from '@/platform/pause';
import { push } from '@/platform/push';
import { deviceStore, forgetMember } from '@/platform/stores/deviceStore';
import { QVAnalytics } from '@/services/analytics/QVAnalytics';
import { QVErrorTracker } from '@/services/analytics/QVErrorTracker';
import { forgetPending } from '@/services/navigation/goTo';
import { actions, appStore, member } from './appStore';
import { describeDevice } from './describeDevice';
import { forgetSiteTokens } from './siteTokens';

type CleanUp = () => unknown;

const cleanUps: CleanUp[] = [
  forgetPending,
  forgetSiteTokens,
  QVErrorTracker.forgetUser,
  forgetPictures,
  () => chatClient().disconnect(),
];

/**
 * For services that hold something of the member, or of the session. It runs whenever a session ends, however it does.
 * What `deviceStore` keeps needs none: its keys say whose they are.
 */
export function onSessionEnd(cleanUp: CleanUp): void {
  cleanUps.push(cleanUp);
}

async function attempt(step: CleanUp): Promise<void> {
  try {
    await step();
  } catch (failure) {
    QVErrorTracker.notify(failure);
  }
}

/**
 * By its push token, services that don't know of the log-out would still reach this phone. Without a connection it can't
 * let go of it: the next start does, or whoever signs in before that.
 */
async function leaveNoPushToken(hadMember: boolean): Promise<void> {
  if (hadMember) await deviceStore.setItem('hasOldPushToken', 'true');
  else if (!(await deviceStore.getItem('hasOldPushToken'))) return;
  await push.forgetToken();
  await deviceStore.removeItem('hasOldPushToken');
}

/** Nobody gets the former member's pushes. */
export const forgetOldPushToken = (): Promise<void> => attempt(() => leaveNoPushToken(false));

const screensClosed = () => pause(0);

async function endSession(forgetPushToken: boolean): Promise<void> {
  const { deviceToken, isLoggedIn, oauthId } = member();
  if (forgetPushToken && deviceToken) QVAnalytics.forgetPushToken(deviceToken);
  await attempt(() => actions().logout());
  for (const cleanUp of cleanUps) void attempt(cleanUp);
  void attempt(() => leaveNoPushToken(Boolean(oauthId)));
  await screensClosed();
  // Some of them write as they close. Later than this, the option lists of the welcome screen would go as well.
  appStore().dispatch({ type: 'USER_LOGOUT' });
  describeDevice();
  await attempt(emptyOutboxes);
  await attempt(() => forgetMember(isLoggedIn));
}

let ending: Promise<void> | undefined;

/**
 * Ends the session on this device. Several requests may be refused at once: they share one log-out.
 * `forgetPushToken` also takes the device out of the member's analytics record.
 */
export function logOut({ forgetPushToken = false } = {}): Promise<void> {
  ending ??= endSession(forgetPushToken).finally(() => {
    ending = undefined;
  });
  return ending;
}
