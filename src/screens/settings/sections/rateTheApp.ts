/*
 * Sends the user to the store page for their platform after recording the press in analytics, and
 * shows an alert if the link can't be opened.
 */
import { Linking } from 'react-native';
import { appLinks } from '@/config/appLinks';
import { QVAlerts } from '@/platform/dialogs/QVAlerts';
import { analyticsEvents } from '@/resources/analyticsEvents';
import { isAndroid } from '@/resources/device';
import { strings } from '@/resources/strings';
import { trackScreen } from '@/services/analytics/trackScreen';
import { trackSocial } from './openPage';

const { ios, android } = appLinks.feedback.rateTheApp;

/** Opens the app's page in the store. */
export async function rateTheApp(): Promise<void> {
  trackScreen(analyticsEvents.RATE_THE_APP);
  trackSocial(analyticsEvents.SETTINGS.TYPE.APP_RATING);
  const url = isAndroid ? android : ios;
  try {
    // Rejects if nothing on the device can open the address. The catch turns that into an alert,
    // so callers don't have to handle it.
    await Linking.openURL(url);
  } catch {
    const { somethingWentWrong, notSupportedLong } = strings.errors;
    void QVAlerts.showAlert(somethingWentWrong, notSupportedLong);
  }
}
