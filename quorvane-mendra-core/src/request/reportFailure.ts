import { getPlatform } from '../platform';

async function sendToPlatform(error: unknown): Promise<void> {
  await getPlatform().captureError(error);
}

/** Sends an error to the app's error tracking. Never throws. */
export function captureError(error: unknown): void {
  sendToPlatform(error).catch(() => {});
}

export function getErrorMessage(error: unknown): string {
  return error instanceof Error ? error.message : String(error);
}

/** Logs an error with the caller's name and sends it to the app's error tracking. */
export function reportFailure(name: string, error: unknown): void {
  console.error(`${name} - ${getErrorMessage(error)}`);
  captureError(error);
}

/** Returns the result of a request. Reports and rethrows errors. */
export async function withErrorReporting<Result>(
  name: string,
  request: Promise<Result>,
): Promise<Result> {
  try {
    return await request;
  } catch (error) {
    reportFailure(name, error);
    throw error;
  }
}
