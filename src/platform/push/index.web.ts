import { randomId } from '@/platform/randomId';
import { QVConfig } from '@/config/QVConfig';
import { secureStore } from '@/platform/stores/secureStore';
import type { PushData, PushEnvelope, PushPlatform } from './types';

export type * from './types';

/** What the push service of the sandbox sends. */
interface SentPush {
  title?: string;
  message?: string;
  data: PushData;
  opened?: boolean;
}

const storeKey = 'pushToken';
const listeners = new Set<(push: PushEnvelope) => void>();
let source: EventSource | undefined;

/** Made up once for each browser. */
function browserToken(): string {
  const known = secureStore.getItem(storeKey);
  if (known) return known;
  const token = randomId();
  secureStore.setItem(storeKey, token);
  return token;
}

const isSupported = 'Notification' in window;
const mayNotify = () => isSupported && Notification.permission === 'granted';

function tell(push: PushEnvelope): void {
  for (const listener of [...listeners]) listener(push);
}

/** For a page that nobody looks at, the browser shows the push as a phone would. */
function showOutside(push: PushEnvelope): void {
  if (!mayNotify()) return;
  try {
    const shown = new Notification(push.title ?? '', { body: push.message ?? '' });
    shown.onclick = () => {
      shown.close();
      window.focus();
      tell({ ...push, userInteraction: true });
    };
  } catch (failure) {
    console.warn('Notification', failure); // browsers on phones leave it to installed pages
  }
}

function receive({ title, message, data, opened = false }: SentPush): void {
  const _alert = message ? { body: message } : null;
  const push = { id: randomId(), data, title, message, _data: data, _alert };
  if (opened) tell({ ...push, userInteraction: true });
  else if (document.hidden) showOutside(push);
  else tell({ ...push, foreground: true });
}

function connect(): void {
  const address = QVConfig.get('addresses.push');
  if (!address || source) return;
  source = new EventSource(`${address}/${browserToken()}`);
  source.onmessage = ({ data }: MessageEvent<string>) => receive(JSON.parse(data) as SentPush);
}

function disconnect(): void {
  source?.close();
  source = undefined;
}

// A page that the browser keeps for Back keeps its connections, and there are only six to one host.
window.addEventListener('pagehide', disconnect);
window.addEventListener('pageshow', () => {
  if (listeners.size > 0) connect();
});

const getToken = async () => (QVConfig.get('addresses.push') ? browserToken() : null);

/** Pushes come over a connection that stays open as long as somebody listens. */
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
  /** The listeners get it: the service keeps it until the page is there. */
  getInitialPush: async () => null,

  createChannel: async () => {},
  setBadgeCount: async (count) => navigator.setAppBadge?.(count),
};
