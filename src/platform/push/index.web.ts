import { randomId } from '@/platform/randomId';
import { QVConfig } from '@/config/QVConfig';
import { secureStore } from '@/platform/stores/secureStore';
import type { PushData, PushEnvelope, PushPlatform } from './types';

export type * from './types';

/** Push as the sandbox sends it. */
interface SentPush {
  title?: string;
  message?: string;
  data: PushData;
  /** Whether the member has tapped the push, not only received it. */
  opened?: boolean;
}

const storeKey = 'pushToken';
const listeners = new Set<(push: PushEnvelope) => void>();
let source: EventSource | undefined;

/** Returns the token that identifies this browser. It's generated once. */
function getBrowserToken(): string {
  const savedToken = secureStore.getItem(storeKey);
  if (savedToken) return savedToken;
  const token = randomId();
  secureStore.setItem(storeKey, token);
  return token;
}

const isSupported = 'Notification' in window;
const mayNotify = () => isSupported && Notification.permission === 'granted';

function notifyListeners(push: PushEnvelope): void {
  for (const listener of [...listeners]) listener(push);
}

/** Shows a notification of the browser, as a phone would. Used while the page is hidden. */
function showNotification(push: PushEnvelope): void {
  if (!mayNotify()) return;
  try {
    const notification = new Notification(push.title ?? '', { body: push.message ?? '' });
    notification.onclick = () => {
      notification.close();
      window.focus();
      notifyListeners({ ...push, userInteraction: true });
    };
  } catch (failure) {
    console.warn('Notification', failure); // mobile browsers only support this for installed pages
  }
}

function handlePush({ title, message, data, opened = false }: SentPush): void {
  const _alert = message ? { body: message } : null;
  const push = { id: randomId(), data, title, message, _data: data, _alert };
  if (opened) notifyListeners({ ...push, userInteraction: true });
  else if (document.hidden) showNotification(push);
  else notifyListeners({ ...push, foreground: true });
}

function connect(): void {
  const url = QVConfig.get('addresses.push');
  if (!url || source) return;
  source = new EventSource(`${url}/${getBrowserToken()}`);
  source.onmessage = ({ data }: MessageEvent<string>) => handlePush(JSON.parse(data) as SentPush);
}

function disconnect(): void {
  source?.close();
  source = undefined;
}

// Pages in the browser's back/forward cache keep their connections, but browsers allow only six per host.
window.addEventListener('pagehide', disconnect);
window.addEventListener('pageshow', () => {
  if (listeners.size > 0) connect();
});

const getToken = async () => (QVConfig.get('addresses.push') ? getBrowserToken() : null);

/** Receives pushes over a connection that stays open while there are listeners. */
export const push: PushPlatform = {
  isSupported,
  getToken,
  getApnsToken: getToken,
  async forgetToken() {
    secureStore.removeItem(storeKey);
    source?.close();
    source = undefined;
    if (listeners.size > 0) connect();
  },
  onNewToken: () => () => {},

  isPermitted: async () => mayNotify(),
  async requestPermission() {
    if (isSupported) await Notification.requestPermission();
    return mayNotify();
  },

  onPush(listener) {
    listeners.add(listener);
    connect();
    return () => {
      listeners.delete(listener);
      if (listeners.size === 0) disconnect();
    };
  },
  /** Always null, because the service holds pushes back until the page is connected. Then they reach the listeners. */
  getInitialPush: async () => null,

  createChannel: async () => {},
  setBadgeCount: async (count) => navigator.setAppBadge?.(count),
  clearNotifications: async () => navigator.setAppBadge?.(0),
};
