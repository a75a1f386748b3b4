import { createOutbox } from './outbox';

const launch = `${Date.now().toString(36)}${Math.random().toString(36).slice(2, 8)}`;
let count = 0;

/** A record that arrives twice, since the first answer was lost, is known by it. */
export const recordId = (): string => `${launch}-${(count += 1)}`;

/** For vendors who take what happened as plain records: the name of the call and its details. */
export function createRecorder(vendor: string, headers?: () => Record<string, string>) {
  const outbox = createOutbox(vendor, { headers });
  return (call: string, details: object = {}): void =>
    outbox.add({ id: recordId(), at: Date.now(), call, ...details });
}
