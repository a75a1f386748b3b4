import { getPlatform } from '../platform';

async function tellHost(error: unknown): Promise<void> {
  await getPlatform().captureError(error);
}

/** A host that can't capture errors changes nothing. */
export function capture(error: unknown): void {
  tellHost(error).catch(() => {});
}

export function messageOf(error: unknown): string {
  return error instanceof Error ? error.message : String(error);
}

/** Logs a failure under the caller's name and hands it to the host. */
export function reportFailure(name: string, error: unknown): void {
  console.error(`${name} - ${messageOf(error)}`);
  capture(error);
}

/** Passes the answer or the failure on, and reports the failure on the way. */
export async function reported<Answer>(name: string, answer: Promise<Answer>): Promise<Answer> {
  try {
    return await answer;
  } catch (error) {
    reportFailure(name, error);
    throw error;
  }
}
