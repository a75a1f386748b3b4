import { pause } from '@/platform/pause';
import { mayHaveSucceeded, getFailureKind } from './failures';
import { currentSession } from './session';

// Requests aren't repeated after a sign-out: they would be sent in the name of the next member.

/** Retries a request once if there was no response. Only for requests that can safely be processed twice. */
export async function retryOnce<Result>(request: () => Promise<Result>): Promise<Result> {
  const session = currentSession();
  try {
    return await request();
  } catch (failure) {
    if (getFailureKind(failure) !== 'offline' || session !== currentSession()) throw failure;
    return request();
  }
}

/**
 * Repeats a request in the background for some minutes, until it resolves with true. Stops when the session ends. Errors count as
 * false.
 */
export async function retryLater(request: () => Promise<boolean>): Promise<void> {
  const session = currentSession();
  for (const seconds of [5, 15, 30, 60, 120, 300]) {
    await pause(seconds * 1000);
    if (session !== currentSession() || (await request().catch(() => false))) return;
  }
}

/**
 * For requests that must not be processed twice. If it's unclear whether the request succeeded, such as after a lost response,
 * asks `wasDone` instead of sending it again. Throws unless the request was processed.
 */
export async function sendOnce(
  request: () => Promise<unknown>,
  wasDone: () => Promise<boolean>,
): Promise<void> {
  const session = currentSession();
  try {
    await request();
  } catch (failure) {
    const mayBeDone = mayHaveSucceeded(failure) && session === currentSession();
    if (!mayBeDone || !(await wasDone())) throw failure;
  }
}
