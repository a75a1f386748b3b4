import { QVAlerts } from '@/platform/dialogs/QVAlerts';
import { strings } from '@/resources/strings';

const { accountNoLongerAvailable, accountNoLongerAvailableBody } = strings.errors;

/** Nobody reads what is written there any more. */
export const sayPartnerLeft = (name: string, leave: () => void): void =>
  void QVAlerts.showAlert(name + accountNoLongerAvailable, accountNoLongerAvailableBody, leave);
