import * as Notifications from 'expo-notifications';
import { isAndroid } from '@/resources/device';
import { withinTime } from '../withinTime';
import { forgetTokens, getApnsToken, getFirebaseToken, onFirebaseToken } from './tokens';
import type { PushData, PushEnvelope, PushPlatform } from './types';

export type * from './types';

const { AUTHORIZED, PROVISIONAL } = Notifications.IosAuthorizationStatus;
/** Without a connection iOS doesn't answer at all, and sign-in waits for the old token to go and for the new one. */
const TOKEN_LIMIT = 5000;

let knownToken: string | undefined;
let asking: Promise<unknown> = Promise.resolve();

/** Null when the phone doesn't answer in time. */
async function readToken(read: () => Promise<unknown>): Promise<string | null> {
  let timer: ReturnType<typeof setTimeout>;
  const tooLate = new Promise<null>((resolve) => {
    timer = setTimeout(() => resolve(null), TOKEN_LIMIT);
  });
  const token = await Promise.race([read(), tooLate]).finally(() => clearTimeout(timer));
  if (token === undefined) warnOfNoPushes();
  return typeof token === 'string' && token ? token : null;
}

let hasWarned = false;
function warnOfNoPushes(): void {
  if (hasWarned) return;
  hasWarned = true;
  console.warn('This app was built without a Firebase project: no pushes reach it.');
}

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
  isSupported: true,
  getToken() {
    const answer = readToken(getFirebaseToken);
    asking = answer.then(
      (token) => {
        knownToken = token ?? knownToken;
      },
      () => {},
    );
    return answer;
  },
  getApnsToken: () => readToken(getApnsToken),

  async forgetToken() {
    knownToken = undefined;
    await withinTime(forgetTokens(), TOKEN_LIMIT);
  },

  onNewToken(listener) {
    let isOver = false;
    const stop = onFirebaseToken(async (token) => {
      // The phone also tells the token that it was just asked for.
      await asking;
      if (isOver || typeof token !== 'string' || !token || token === knownToken) return;
      knownToken = token;
      listener(token);
    });
    return () => {
      isOver = true;
      stop();
    };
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
