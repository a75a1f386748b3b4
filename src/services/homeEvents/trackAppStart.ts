import { retryOnce } from '@/lib/lostResponses';
import { deviceStore } from '@/platform/stores/deviceStore';
import { analyticsEvents } from '@/resources/analyticsEvents';
import { constants } from '@/resources/constants';
import { QVAnalytics } from '@/services/analytics/QVAnalytics';
import { QVErrorTracker } from '@/services/analytics/QVErrorTracker';
import { StreamHelper } from '@/services/feeds/StreamHelper';
import type { Retries } from '@/services/network/useRetries';
import { actions, appStore, member } from '@/services/session/appStore';
import { trackMatchStatus } from './trackMatchStatus';

/**
 * If the member signs out or closes the app within this time, `APP_LOADED` isn't reported. So a different delay changes how many
 * starts are counted in analytics.
 */
const LOADED_EVENT_DELAY_MS = 1500;

const logFailure = (failure: unknown) => console.debug('trackAppStart', failure);

async function refreshSettings(): Promise<void> {
  const { oauthId = '', deviceUuid } = member();
  await retryOnce(() => actions().fetchUserSettings(oauthId, deviceUuid));
  const user = member();
  const { matchStatus } = appStore().getState().util;
  await StreamHelper.updateUser(user, matchStatus, user.settings.osPushPermissions);
}

/** After a sign-in, chat pushes are off until the settings have loaded, so loading them is retried later if it fails. */
function refreshSettingsWithRetries(retries: Retries): void {
  refreshSettings().catch((failure: unknown) => {
    logFailure(failure);
    retries.add('settings', () => refreshSettingsWithRetries(retries));
  });
}

async function countStart(): Promise<void> {
  const previousStarts = Number(
    JSON.parse((await deviceStore.getItem(constants.APP_STARTED)) ?? '0'),
  );
  await deviceStore.setItem(constants.APP_STARTED, JSON.stringify((previousStarts || 0) + 1));
}

/**
 * Runs when the app starts with a signed-in member, and after each sign-in. Refreshes the settings, counts the start, and tracks
 * it in analytics. Returns a cleanup function, which cancels the delayed event.
 */
export function trackAppStart(retries: Retries): () => void {
  refreshSettingsWithRetries(retries);
  countStart().catch(logFailure);
  QVErrorTracker.setUser(member().oauthId ?? '');
  trackMatchStatus();
  const pushOptIn = { [analyticsEvents.PUSH_OPT_IN_USER_PROPERTY]: Boolean(member().deviceToken) };
  QVAnalytics.setUserProperties(pushOptIn);
  QVAnalytics.registerSuperProperties(pushOptIn);
  const timer = setTimeout(() => {
    QVAnalytics.event(analyticsEvents.APP_LOADED);
    QVAnalytics.trackIterableEvent(analyticsEvents.APP_LOADED);
  }, LOADED_EVENT_DELAY_MS);
  return () => clearTimeout(timer);
}
