import { ports } from './ports';
import { currentSession } from './session';

/** Logs which operation failed and how, and nothing of what it was about. */
export function logFailure(operation: string, failure: unknown): void {
  const { code, name } = (failure ?? {}) as { code?: unknown; name?: unknown };
  console.warn(`ERROR ${operation}`, code || name || '');
}

/**
 * Runs requests for a creator. A failure that ends the session logs the member out and gives no value;
 * any other one is raised again as an `ApiError`. Once the session is over nothing that comes counts.
 */
export async function orHandleError<Result>(
  operation: string,
  run: () => Promise<Result>,
): Promise<Result | undefined> {
  const session = currentSession();
  const isOver = () => session !== currentSession();
  try {
    const result = await run();
    return isOver() ? undefined : result;
  } catch (failure) {
    if (isOver()) return undefined;
    logFailure(operation, failure);
    await ports.api.handleError(failure);
    return undefined;
  }
}
