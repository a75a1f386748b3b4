import { isUncertain, kindOf } from './failures';

/**
 * For a request that does no more the second time than the first. When its answer is lost it may have been done all the same:
 * asking again tells.
 */
export async function askTwice<Reply>(request: () => Promise<Reply>): Promise<Reply> {
  try {
    return await request();
  } catch (failure) {
    if (kindOf(failure) !== 'offline') throw failure;
    return request();
  }
}

/** For a request that must not be done twice. When its answer is lost, `wasDone` finds out. Fails when it wasn't. */
export async function doOnce(
  request: () => Promise<unknown>,
  wasDone: () => Promise<boolean>,
): Promise<void> {
  try {
    await request();
  } catch (failure) {
    if (!isUncertain(failure) || !(await wasDone())) throw failure;
  }
}
