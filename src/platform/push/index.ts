import * as Notifications from 'expo-notifications';
import { isAndroid } from '@/resources/device';
import type { PushData, PushEnvelope, PushPlatform } from './types';

export type * from './types';

const { AUTHORIZED, PROVISIONAL } = Notifications.IosAuthorizationStatus;
/** Without a connection iOS doesn't answer at all, and sign-in waits for the token. */
const TOKEN_LIMIT = 5000;

let knownToken: string | undefined;

const allowsPushes = ({ ios, status }: Notifications.NotificationPermissionsStatus): boolean =>
  ios ? ios.status === AUTHORIZED || ios.status === PROVISIONAL : status === 'granted';

function toEnvelope({ date, request }: Notifications.Notification): PushEnvelope {
  const { content, identifier, trigger } = request;
  const { title, body } = content;
  // For pushes from elsewhere than its maker's own service, the kit leaves `data` empty on iOS.
  const sent = trigger && 'payload' in trigger ? trigger.payload : content.data;
  const data = (sent ?? {}) as PushData;
  const envelope = { id: `${identifier}/${date}`, data, title, message: body };
  return isAndroid ? envelope : { ...envelope, _data: data, _alert: { body } };
}

/** While the app is in front, the kit shows nothing by itself unless it is told to. */
export const push: PushPlatform = {
  async getToken() {
    let timer: ReturnType<typeof setTimeout>;
    const tooLate = new Promise<null>((resolve) => {
      timer = setTimeout(() => resolve(null), TOKEN_LIMIT);
    });
    const answer = await Promise.race([Notifications.getDevicePushTokenAsync(), tooLate]).finally(
      () => clearTimeout(timer),
    );
    const token: unknown = answer?.data;
    if (typeof token !== 'string' || !token) return null;
    knownToken = token;
    return token;
  },

  async forgetToken() {
    knownToken = undefined;
    await Notifications.unregisterForNotificationsAsync();
  },

  onNewToken(listener) {
    const subscription = Notifications.addPushTokenListener(({ data }: { data: unknown }) => {
      // iOS tells the token each time somebody asks for it.
      if (typeof data !== 'string' || data === knownToken) return;
      knownToken = data;
      listener(data);
    });
    return () => subscription.remove();
  },

  isPermitted: async () => allowsPushes(await Notifications.getPermissionsAsync()),
  // Android up to 12 has nothing to ask: the answer is whether the member has switched them off.
  requestPermission: async () => allowsPushes(await Notifications.requestPermissionsAsync()),

  onPush(listener) {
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
    const tap = Notifications.getLastNotificationResponse();
    return tap ? { ...toEnvelope(tap.notification), userInteraction: true } : null;
  },

  async createChannel(id, name) {
    const importance = Notifications.AndroidImportance.HIGH;
    await Notifications.setNotificationChannelAsync(id, { name, importance, enableVibrate: true });
  },

  async setBadgeCount(count) {
    await Notifications.setBadgeCountAsync(count);
  },
};
