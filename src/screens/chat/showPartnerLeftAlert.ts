import { QVAlerts } from '@/platform/dialogs/QVAlerts';
import { strings } from '@/resources/strings';

const { accountNoLongerAvailable, accountNoLongerAvailableBody } = strings.errors;

/** Tells the member that the other account was deleted, and closes the chat. */
export const showPartnerLeftAlert = (name: string, closeScreen: () => void): void =>
  void QVAlerts.showAlert(
    name + accountNoLongerAvailable,
    accountNoLongerAvailableBody,
    closeScreen,
  );
