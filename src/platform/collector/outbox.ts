import { QVConfig } from '@/config/QVConfig';
import { deviceStore } from '@/platform/stores/deviceStore';
import { request } from '../request';

type Item = { path: string; record: object };

type Options = {
  /** Headers with the vendor's API key. */
  headers?: () => Record<string, string>;
  /** Sends the batch as the form field "data" instead of a JSON body. */
  asForm?: boolean;
};

const BATCH_SIZE = 50;
/** Maximum number of unsent records. Beyond that, the oldest are dropped. */
const MAX_QUEUE_LENGTH = 500;
const SEND_DELAY_MS = 1000;
const RETRY_DELAY_MS = 10_000;
const TIMEOUT_MS = 15_000;

const resumes = new Set<() => void>();
const finalFlushes = new Set<() => Promise<void>>();

/** At app start: sends the records that the app couldn't send before it was closed or restarted. */
export function resumeOutboxes(): void {
  for (const resume of resumes) resume();
}

/** On sign-out: removes all unsent records from the device and tries to send them one last time. */
export async function flushOutboxes(): Promise<void> {
  await Promise.all([...finalFlushes].map((flush) => flush()));
}

/**
 * Creates a queue for one vendor's records. It stores them on the device and sends them in order. Adding a record never waits
 * and never throws.
 */
export function createOutbox(vendor: string, { headers, asForm = false }: Options = {}) {
  const storeKey = `unsent-${vendor}` as const;
  let queue: Item[] = [];
  /** Items from before the sign-out. They get one last attempt, and are no longer stored on the device. */
  const finalAttempts = new Set<Item>();
  let restorePromise: Promise<void> | undefined;
  let timer: ReturnType<typeof setTimeout> | undefined;
  let isSending = false;

  async function restore(): Promise<void> {
    try {
      const savedItems = JSON.parse((await deviceStore.getItem(storeKey)) ?? '[]') as Item[];
      queue = [...savedItems, ...queue];
    } catch (failure) {
      console.warn(storeKey, failure);
    }
  }

  const save = () => {
    const savedItems = queue.filter((item) => !finalAttempts.has(item));
    return deviceStore.setItem(storeKey, JSON.stringify(savedItems)).catch(() => undefined);
  };

  function schedule(delay: number): void {
    timer ??= setTimeout(() => {
      timer = undefined;
      void send();
    }, delay);
  }

  /** Returns the response status, or undefined if there was no response. */
  async function post(path: string, records: object[]): Promise<number | undefined> {
    const text = JSON.stringify(records);
    const type = asForm ? 'application/x-www-form-urlencoded' : 'application/json';
    try {
      const response = await request(`${QVConfig.get('addresses.collector')}/${vendor}${path}`, {
        method: 'POST',
        headers: { 'Content-Type': type, ...headers?.() },
        body: asForm ? `data=${encodeURIComponent(text)}` : text,
        timeout: TIMEOUT_MS,
      });
      return response.status;
    } catch {
      return undefined;
    }
  }

  async function send(): Promise<void> {
    if (isSending) return;
    isSending = true;
    await (restorePromise ??= restore());
    while (queue[0]) {
      const { path } = queue[0];
      const batchEnd = queue.findIndex((item) => item.path !== path);
      const batch = queue.slice(0, batchEnd < 0 ? BATCH_SIZE : Math.min(batchEnd, BATCH_SIZE));
      const records = batch.map(({ record }) => record);
      const status = await post(path, records);
      // The service doesn't say which record is invalid. So drop the first one and send the others again, until they are accepted.
      const isRejected = status === 400;
      if (!isRejected && (status === undefined || status > 299)) {
        queue = queue.filter((item) => !finalAttempts.has(item));
        schedule(RETRY_DELAY_MS);
        break;
      }
      const finished = new Set(isRejected ? batch.slice(0, 1) : batch);
      queue = queue.filter((item) => !finished.has(item));
      await save();
    }
    finalAttempts.clear();
    isSending = false;
  }

  finalFlushes.add(async () => {
    await (restorePromise ??= restore());
    for (const item of queue) finalAttempts.add(item);
    await save();
    void send();
  });

  resumes.add(() => schedule(SEND_DELAY_MS));

  return {
    add(record: object, path = ''): void {
      queue = [...queue, { path, record }].slice(-MAX_QUEUE_LENGTH);
      restorePromise ??= restore();
      void restorePromise.then(save);
      schedule(SEND_DELAY_MS);
    },
  };
}
