import { ports } from './ports';
import { currentSession } from './session';

/** Logs the operation and the error's code or name, but no details: they may be private. */
export function logFailure(operation: string, failure: unknown): void {
  const { code, name } = (failure ?? {}) as { code?: unknown; name?: unknown };
  console.warn(`ERROR ${operation}`, code || name || '');
}

/**
 * Runs requests for an action creator. An error that ends the session signs the member out and resolves with undefined. All
 * other errors are rethrown as `ApiError`. If the session ended meanwhile, results and errors are ignored.
 */
export async function withErrorHandling<Result>(
  operation: string,
  run: () => Promise<Result>,
): Promise<Result | undefined> {
  const session = currentSession();
  const hasSessionEnded = () => session !== currentSession();
  try {
    const result = await run();
    return hasSessionEnded() ? undefined : result;
  } catch (failure) {
    if (hasSessionEnded()) return undefined;
    logFailure(operation, failure);
    await ports.api.handleError(failure);
    return undefined;
  }
}
