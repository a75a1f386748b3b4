import { currentSession } from './session';

/** The last write to each record that isn't over yet. */
const writes = new Map<string, Promise<unknown>>();

/**
 * Has the writes to one record go out one after the other: on a slow line an older one would arrive last and undo the
 * newer. A write whose session ends while it waits is never sent, and fails.
 */
export async function inTurn<Result>(
  record: string,
  write: () => Promise<Result>,
): Promise<Result> {
  const session = currentSession();
  const key = `${session} ${record}`;
  const former = writes.get(key);
  const turn = (async () => {
    await former?.catch(() => undefined);
    if (session !== currentSession()) throw new Error('The member has left');
    return write();
  })();
  writes.set(key, turn);
  try {
    return await turn;
  } finally {
    if (writes.get(key) === turn) writes.delete(key);
  }
}
