import { mayHaveSucceeded, getFailureKind } from './failures';
import { currentSession } from './session';

// Whatever a member began ends with their session: a second request would go out in the name of the next one.

/**
 * For a request that does no more the second time than the first. When its answer is lost it may have been done all the same:
 * asking again tells.
 */
export async function retryOnce<Reply>(request: () => Promise<Reply>): Promise<Reply> {
  const session = currentSession();
  try {
    return await request();
  } catch (failure) {
    if (getFailureKind(failure) !== 'offline' || session !== currentSession()) throw failure;
    return request();
  }
}

/** For a request that must not be done twice. When its answer is lost, `wasDone` finds out. Fails when it wasn't. */
export async function sendOnce(
  request: () => Promise<unknown>,
  wasDone: () => Promise<boolean>,
): Promise<void> {
  const session = currentSession();
  try {
    await request();
  } catch (failure) {
    const isOpen = mayHaveSucceeded(failure) && session === currentSession();
    if (!isOpen || !(await wasDone())) throw failure;
  }
}
