import { QVAlerts } from '@/platform/dialogs/QVAlerts';
import { strings } from '@/resources/strings';
import { member } from '@/services/session/appStore';

/**
 * Tells a member who has left the composer that a text wasn't sent because its photo can't be used. Shown after the alert about the
 * photo itself, which doesn't mention the text.
 */
export const showUnusablePhotoAlert = (title: string, memberId?: string): void =>
  QVAlerts.whenFree(() => {
    if (member().oauthId !== memberId) return;
    void QVAlerts.showAlert(title, strings.errors.imagePickerBadImageMessage);
  });
