import { appLinks } from '@/config/appLinks';
import { apptentive } from '@/platform/collector/apptentive';
import { QVAlerts } from '@/platform/dialogs/QVAlerts';
import { analyticsEvents } from '@/resources/analyticsEvents';
import { strings } from '@/resources/strings';
import { trackScreen } from '@/services/analytics/trackScreen';
import { goTo } from '@/services/navigation/goTo';

const { canadianVerificationErrorTitle, canadianVerificationErrorMessage } = strings.errors;

function writeToUs(leave: () => void): void {
  trackScreen(analyticsEvents.REQUEST_VERIFICATION);
  apptentive.addCustomDeviceData('canadian_profile', true); // the team finds them by it
  leave();
  const { title, url } = appLinks.feedback.tellUsWhatYouThink;
  goTo('WebBrowser', { title, url });
}

/** Nobody can be texted at such a number, but the team can verify them by message. */
export function askForVerification(leave: () => void): void {
  QVAlerts.showAlertWithCancel(
    canadianVerificationErrorTitle,
    canadianVerificationErrorMessage,
    () => writeToUs(leave),
    strings.errors.canadianVerificationErrorAccept,
  );
}
