import { currentSession } from './session';

/** The last unfinished write to each record. */
const lastWrites = new Map<string, Promise<unknown>>();

/**
 * Queues writes to the same record. Sent in parallel, an older write could arrive last and overwrite a newer one. A queued
 * write is dropped, and rejects, if the session ends before its turn.
 */
export async function serializeWrites<Result>(
  recordId: string,
  write: () => Promise<Result>,
): Promise<Result> {
  const session = currentSession();
  const key = `${session} ${recordId}`;
  const previousWrite = lastWrites.get(key);
  const queuedWrite = (async () => {
    await previousWrite?.catch(() => undefined);
    if (session !== currentSession()) throw new Error('The member has left');
    return write();
  })();
  lastWrites.set(key, queuedWrite);
  try {
    return await queuedWrite;
  } finally {
    if (lastWrites.get(key) === queuedWrite) lastWrites.delete(key);
  }
}
