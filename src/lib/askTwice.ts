import { kindOf } from '@/lib/failures';

/**
 * For a step that ends the session at the back end. When its answer is lost the step may be taken all the same: the second
 * request tells, as a session that is over is refused.
 */
export async function askTwice<Reply>(request: () => Promise<Reply>): Promise<Reply> {
  try {
    return await request();
  } catch (failure) {
    if (kindOf(failure) !== 'offline') throw failure;
    return request();
  }
}
