/*
 * Checks the connection, records a screen view where one is defined, and then navigates to the
 * in-app browser. Without a connection it stops before both.
 */
import { appLinks } from '@/config/appLinks';
import { analyticsEvents } from '@/resources/analyticsEvents';
import { trackScreen } from '@/services/analytics/trackScreen';
import { goTo } from '@/services/navigation/goTo';
import { QVNetwork } from '@/services/network/QVNetwork';

const screenNames = {
  [appLinks.legal.termsOfService.url]: analyticsEvents.TERMS_OF_USE_SCREEN,
  [appLinks.legal.privacyPolicy.url]: analyticsEvents.PRIVACY_POLICY_SCREEN,
};

/** Opens a legal page in the in-app browser. */
export async function openLegalPage(url: string, title?: string): Promise<void> {
  if (!(await QVNetwork.checkNetworkConnection())) return;
  // Pages without an entry, such as the one on health data, open untracked.
  const screenName = screenNames[url];
  if (screenName) trackScreen(screenName);
  goTo('WebBrowser', { url, title });
}
