import { appLinks } from '@/config/appLinks';
import { apptentive } from '@/platform/collector/apptentive';
import { QVAlerts } from '@/platform/dialogs/QVAlerts';
import { analyticsEvents } from '@/resources/analyticsEvents';
import { strings } from '@/resources/strings';
import { trackScreen } from '@/services/analytics/trackScreen';
import { goTo } from '@/services/navigation/goTo';

const { canadianVerificationErrorTitle, canadianVerificationErrorMessage } = strings.errors;

function openFeedbackForm(leave: () => void): void {
  trackScreen(analyticsEvents.REQUEST_VERIFICATION);
  apptentive.addCustomDeviceData('canadian_profile', true); // the team searches for it
  leave();
  const { title, url } = appLinks.feedback.tellUsWhatYouThink;
  goTo('WebBrowser', { title, url });
}

/** Offers to contact the team. Canadian numbers can't receive codes, but the team can verify the member manually. */
export function offerManualVerification(leave: () => void): void {
  QVAlerts.showAlertWithCancel(
    canadianVerificationErrorTitle,
    canadianVerificationErrorMessage,
    () => openFeedbackForm(leave),
    strings.errors.canadianVerificationErrorAccept,
  );
}
