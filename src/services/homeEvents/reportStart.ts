/*
 * Tells the feed service, the error tracker and analytics about the member at an app start, and
 * keeps a count of starts on the device. `reportStart` launches the two asynchronous jobs without
 * waiting, so a failure in either is only logged and holds up nothing else. The loaded event
 * follows after a delay, which the returned function cancels.
 */
import { deviceStore } from '@/platform/stores/deviceStore';
import { analyticsEvents } from '@/resources/analyticsEvents';
import { constants } from '@/resources/constants';
import { QVAnalytics } from '@/services/analytics/QVAnalytics';
import { QVErrorTracker } from '@/services/analytics/QVErrorTracker';
import { StreamHelper } from '@/services/feeds/StreamHelper';
import { actions, appStore, member } from '@/services/session/appStore';
import { reportMatchStatus } from './reportMatchStatus';

const LOADED_DELAY = 1500;

/**
 * Reads `member()` again after the fetch, so that the feed service gets the settings as they are
 * then, not as they were before.
 */
async function refreshSettings(): Promise<void> {
  const { oauthId = '', deviceUuid } = member();
  await actions().fetchUserSettings(oauthId, deviceUuid);
  const user = member();
  const { matchStatus } = appStore().getState().util;
  await StreamHelper.updateUser(user, matchStatus, user.settings.osPushPermissions);
}

async function countStart(): Promise<void> {
  // A missing entry counts as 0, and so does a parsed value that isn't a number: "4" becomes "5",
  // nothing becomes "1".
  const former = Number(JSON.parse((await deviceStore.getItem(constants.APP_STARTED)) ?? '0'));
  await deviceStore.setItem(constants.APP_STARTED, JSON.stringify((former || 0) + 1));
}

const ignore = (failure: unknown) => console.debug('reportStart', failure);

/** What the services learn whenever a member starts the app. Gives back the end of what is still to come. */
export function reportStart(): () => void {
  refreshSettings().catch(ignore);
  countStart().catch(ignore);
  QVErrorTracker.setUser(member().oauthId ?? '');
  reportMatchStatus();
  const push = { [analyticsEvents.PUSH_OPT_IN_USER_PROPERTY]: Boolean(member().deviceToken) };
  QVAnalytics.setUserProperties(push);
  QVAnalytics.registerSuperProperties(push);
  const timer = setTimeout(() => {
    QVAnalytics.event(analyticsEvents.APP_LOADED);
    QVAnalytics.trackIterableEvent(analyticsEvents.APP_LOADED);
  }, LOADED_DELAY);
  return () => clearTimeout(timer);
}
