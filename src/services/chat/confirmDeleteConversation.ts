import { QVAlerts } from '@/platform/dialogs/QVAlerts';
import { strings } from '@/resources/strings';

const { alerts, labels } = strings;

/** Asks the member before a conversation is deleted. */
export const confirmDeleteConversation = (onConfirm: () => void) =>
  QVAlerts.showDestructiveAlertWithCancel(
    alerts.deleteConversationTitle,
    alerts.deleteConversationMessage,
    labels.delete,
    onConfirm,
    labels.keepIt,
  );
