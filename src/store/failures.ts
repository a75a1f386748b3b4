import { ports } from './ports';

/** Logs which operation failed and how, and nothing of what it was about. */
export function logFailure(operation: string, failure: unknown): void {
  const { code, name } = (failure ?? {}) as { code?: unknown; name?: unknown };
  console.warn(`ERROR ${operation}`, code || name || '');
}

/**
 * Runs requests for a creator. A failure that ends the session logs the member out and gives no value;
 * any other one is raised again as an `ApiError`.
 */
export async function orHandleError<Result>(
  operation: string,
  run: () => Promise<Result>,
): Promise<Result | undefined> {
  try {
    return await run();
  } catch (failure) {
    logFailure(operation, failure);
    await ports.api.handleError(failure);
    return undefined;
  }
}
