import { createOutbox } from './outbox';

const launchId = `${Date.now().toString(36)}${Math.random().toString(36).slice(2, 8)}`;
let count = 0;

/** Unique ID of a record. It identifies duplicates, which are sent when a response was lost. */
export const recordId = (): string => `${launchId}-${(count += 1)}`;

/** Returns a function that queues a plain record for the vendor: the name of an SDK call and its arguments. */
export function createRecorder(vendor: string, headers?: () => Record<string, string>) {
  const outbox = createOutbox(vendor, { headers });
  return (call: string, details: object = {}): void =>
    outbox.add({ id: recordId(), at: Date.now(), call, ...details });
}
