/*
 * Derives one status from the member's settings and hands it to analytics, the store and the feed
 * service. The store keeps the last reported status, which is how a change is recognized.
 */
import { analyticsEvents } from '@/resources/analyticsEvents';
import { QVAnalytics } from '@/services/analytics/QVAnalytics';
import { StreamHelper } from '@/services/feeds/StreamHelper';
import { actions, appStore, member } from '@/services/session/appStore';
import type { UserState } from '@/store';

/**
 * The order matters: with push permission missing, a paused match still gives "PushOff".
 */
function getMatchStatus({ settings, matchPaused }: UserState): string {
  if (!settings.osPushPermissions) return 'PushOff';
  if (matchPaused) return 'Paused';
  return settings.dailyMatch ? 'On' : 'Off';
}

/** Reports the status of the member's daily match to analytics and the feed service. */
export function trackMatchStatus(): void {
  const user = member();
  const status = getMatchStatus(user);
  const name = analyticsEvents.MATCH_STATUS;
  // Has to run before `setMatchStatus`, or the old status could be lost and a change would send no
  // event.
  if (status !== appStore().getState().util.matchStatus)
    QVAnalytics.event(name, { Status: status });
  QVAnalytics.setUserProperties({ [name]: status });
  QVAnalytics.registerSuperProperties({ [name]: status });
  void actions().setMatchStatus(status);
  void StreamHelper.updateUser(user, status, user.settings.osPushPermissions);
}
