import { analyticsEvents } from '@/resources/analyticsEvents';
import { QVAnalytics } from '@/services/analytics/QVAnalytics';
import { trackScreen } from '@/services/analytics/trackScreen';
import { goTo } from '@/services/navigation/goTo';

/** Opens a web page on top of the settings. `screenName` is its name in analytics. */
export function openPage(url: string, title: string, screenName?: string): void {
  if (screenName) trackScreen(screenName);
  goTo('WebBrowserModal', { url, title });
}

export const trackSocial = (type: string): void =>
  QVAnalytics.event(analyticsEvents.SETTINGS.SOCIAL, { type });
