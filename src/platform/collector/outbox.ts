import { QVConfig } from '@/config/QVConfig';
import { deviceStore } from '@/platform/stores/deviceStore';
import { request } from '../request';

type Item = { path: string; record: object };

type Options = {
  /** What tells the vendor whose records these are. */
  headers?: () => Record<string, string>;
  /** The batch goes as the field "data" of a form. */
  asForm?: boolean;
};

const BATCH = 50;
/** Kept while the vendor can't be reached. Past that the oldest go. */
const MOST = 500;
const SOON = 1000;
const LATER = 10_000;
const TIMEOUT = 15_000;

const endings = new Set<() => Promise<void>>();

/** The member leaves: what still waits is sent now or never, and none of it stays on the device. */
export async function emptyOutboxes(): Promise<void> {
  await Promise.all([...endings].map((end) => end()));
}

/**
 * Takes records for one vendor, keeps them on the device and sends them in their order. Nobody waits for it, and
 * nothing that goes wrong here reaches the caller.
 */
export function createOutbox(vendor: string, { headers, asForm = false }: Options = {}) {
  const storeKey = `unsent-${vendor}` as const;
  let queue: Item[] = [];
  /** Those that have one try left. */
  const last = new Set<Item>();
  let restored: Promise<void> | undefined;
  let timer: ReturnType<typeof setTimeout> | undefined;
  let isSending = false;

  async function restore(): Promise<void> {
    try {
      const kept = JSON.parse((await deviceStore.getItem(storeKey)) ?? '[]') as Item[];
      queue = [...kept, ...queue];
    } catch (failure) {
      console.warn(storeKey, failure);
    }
  }

  const save = () => {
    const kept = queue.filter((item) => !last.has(item));
    return deviceStore.setItem(storeKey, JSON.stringify(kept)).catch(() => undefined);
  };

  function schedule(delay: number): void {
    timer ??= setTimeout(() => {
      timer = undefined;
      void send();
    }, delay);
  }

  /** The status of the answer; nothing without one. */
  async function post(path: string, records: object[]): Promise<number | undefined> {
    const text = JSON.stringify(records);
    const type = asForm ? 'application/x-www-form-urlencoded' : 'application/json';
    try {
      const answer = await request(`${QVConfig.get('addresses.collector')}/${vendor}${path}`, {
        method: 'POST',
        headers: { 'Content-Type': type, ...headers?.() },
        body: asForm ? `data=${encodeURIComponent(text)}` : text,
        timeout: TIMEOUT,
      });
      return answer.status;
    } catch {
      return undefined;
    }
  }

  async function send(): Promise<void> {
    if (isSending) return;
    isSending = true;
    await restored;
    while (queue[0]) {
      const { path } = queue[0];
      const end = queue.findIndex((item) => item.path !== path);
      const batch = queue.slice(0, end < 0 ? BATCH : Math.min(end, BATCH));
      const records = batch.map(({ record }) => record);
      const status = await post(path, records);
      const isRefused = status === 400; // for good: one of them, and the first has to be it
      if (!isRefused && (status === undefined || status > 299)) {
        queue = queue.filter((item) => !last.has(item));
        schedule(LATER);
        break;
      }
      const done = new Set(isRefused ? batch.slice(0, 1) : batch);
      queue = queue.filter((item) => !done.has(item));
      await save();
    }
    last.clear();
    isSending = false;
  }

  endings.add(async () => {
    await (restored ??= restore());
    for (const item of queue) last.add(item);
    await save();
    void send();
  });

  return {
    add(record: object, path = ''): void {
      queue = [...queue, { path, record }].slice(-MOST);
      restored ??= restore();
      void restored.then(save);
      schedule(SOON);
    },
  };
}
