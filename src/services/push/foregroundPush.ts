import type { PushEnvelope } from '@/platform/push';
import { QVErrorTracker } from '@/services/analytics/QVErrorTracker';
import { appStore } from '@/services/session/appStore';
import { normalizeNotification } from './normalizeNotification';
import { routeNotification } from './routeNotification';
import type { InAppNotificationPayload, PushNotification } from './types';

type ShowBanner = (request: InAppNotificationPayload) => void;

let showInAppNotification: ShowBanner = () => {};
export function setBanner(showBanner: ShowBanner): void {
  showInAppNotification = showBanner;
}

function getPayload({ data }: PushNotification): InAppNotificationPayload['payload'] {
  if (data?.sendbird) return data.sendbird;
  // The banner's text depends on which thread is open. The push can't know that.
  return (
    data?.kindrel && { currentThread: appStore().getState().chat.currentThread, ...data.kindrel }
  );
}

/** Shows a banner for a push that arrives while the app is in the foreground. Tapping the banner opens the push's screen. */
export function handleForegroundNotification(envelope: PushEnvelope): void {
  try {
    const push = normalizeNotification(envelope);
    if (!push?.data) throw new Error('The push contains no data');
    const { type, message } = push.data;
    showInAppNotification({
      type,
      message: message ?? envelope.message,
      payload: getPayload(push),
      onNotificationPress: () => void routeNotification(push),
    });
  } catch (failure) {
    QVErrorTracker.notify(failure, { notificationType: envelope.data?.type });
  }
}
