import { kindOf } from './failures';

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
