import * as Notifications from 'expo-notifications';
import { isAndroid } from '@/resources/device';
import { withTimeout } from '../withTimeout';
import { forgetTokens, getApnsToken, getFirebaseToken, onFirebaseToken } from './tokens';
import type { PushData, PushEnvelope, PushPlatform } from './types';

export type * from './types';

const { AUTHORIZED, PROVISIONAL } = Notifications.IosAuthorizationStatus;
/**
 * Offline, iOS never responds to token requests. The timeout is short, because sign-in waits until the old token is deleted and
 * a new one has arrived.
 */
const TOKEN_TIMEOUT_MS = 5000;

let currentToken: string | undefined;
let pendingRequest: Promise<unknown> = Promise.resolve();

/** Returns null if there is no token, or if the phone doesn't respond in time. */
async function withTokenTimeout(fetchToken: () => Promise<unknown>): Promise<string | null> {
  let timer: ReturnType<typeof setTimeout>;
  const timeout = new Promise<null>((resolve) => {
    timer = setTimeout(() => resolve(null), TOKEN_TIMEOUT_MS);
  });
  const token = await Promise.race([fetchToken(), timeout]).finally(() => clearTimeout(timer));
  if (token === undefined) warnWithoutFirebase();
  return typeof token === 'string' && token ? token : null;
}

let hasWarned = false;
function warnWithoutFirebase(): void {
  if (hasWarned) return;
  hasWarned = true;
  console.warn('This app was built without a Firebase project: no pushes reach it.');
}

const isPushAllowed = ({ ios, status }: Notifications.NotificationPermissionsStatus): boolean =>
  ios ? ios.status === AUTHORIZED || ios.status === PROVISIONAL : status === 'granted';

function toEnvelope({ date, request }: Notifications.Notification): PushEnvelope {
  const { content, identifier, trigger } = request;
  const { title, body } = content;
  // On iOS, expo-notifications leaves `data` empty unless the push was sent through Expo's own service.
  const payload = trigger && 'payload' in trigger ? trigger.payload : content.data;
  const data = (payload ?? {}) as PushData;
  const envelope = { id: `${identifier}/${date}`, data, title, message: body };
  return isAndroid ? envelope : { ...envelope, _data: data, _alert: { body } };
}

/** Removes the notifications of chat messages. Only for Android. */
async function dismissChatNotifications(): Promise<void> {
  const shown = await Notifications.getPresentedNotificationsAsync();
  const fromChat = shown.filter((notification) => toEnvelope(notification).data?.sendbird);
  await Promise.all(
    fromChat.map(({ request }) => Notifications.dismissNotificationAsync(request.identifier)),
  );
}

export const push: PushPlatform = {
  isSupported: true,
  getToken() {
    const request = withTokenTimeout(getFirebaseToken);
    pendingRequest = request.then(
      (token) => {
        currentToken = token ?? currentToken;
      },
      () => {},
    );
    return request;
  },
  getApnsToken: () => withTokenTimeout(getApnsToken),

  async forgetToken() {
    currentToken = undefined;
    await withTimeout(forgetTokens(), TOKEN_TIMEOUT_MS);
  },

  onNewToken(listener) {
    let isStopped = false;
    const stop = onFirebaseToken(async (token) => {
      // The event also fires for a token that `getToken` is just requesting.
      await pendingRequest;
      if (isStopped || typeof token !== 'string' || !token || token === currentToken) return;
      currentToken = token;
      listener(token);
    });
    return () => {
      isStopped = true;
      stop();
    };
  },

  isPermitted: async () => isPushAllowed(await Notifications.getPermissionsAsync()),
  // Android up to 12 has no permission prompt: this returns whether notifications are turned on in the settings.
  requestPermission: async () => isPushAllowed(await Notifications.requestPermissionsAsync()),

  onPush(listener) {
    // The listener shows pushes that arrive in the foreground. By default, expo-notifications would show them as well.
    Notifications.setNotificationHandler(null);
    const subscriptions = [
      Notifications.addNotificationReceivedListener((notification) =>
        listener({ ...toEnvelope(notification), foreground: true }),
      ),
      Notifications.addNotificationResponseReceivedListener(({ notification }) =>
        listener({ ...toEnvelope(notification), userInteraction: true }),
      ),
    ];
    return () => subscriptions.forEach((subscription) => subscription.remove());
  },

  async getInitialPush() {
    const response = Notifications.getLastNotificationResponse();
    return response ? { ...toEnvelope(response.notification), userInteraction: true } : null;
  },

  async createChannel(id, name) {
    const importance = Notifications.AndroidImportance.HIGH;
    await Notifications.setNotificationChannelAsync(id, { name, importance, enableVibrate: true });
  },

  async setBadgeCount(count) {
    // On Android, expo-notifications would remove all notifications, also those about mentions and news.
    if (isAndroid && count === 0) await dismissChatNotifications();
    else await Notifications.setBadgeCountAsync(count);
  },

  async clearNotifications() {
    await Promise.all([
      Notifications.setBadgeCountAsync(0),
      Notifications.dismissAllNotificationsAsync(),
    ]);
  },
};
