import { constants } from '@/resources/constants';

/** No response: offline, failed DNS lookup or timeout. */
export class NetworkError extends Error {
  override name = 'NetworkError';
  constructor(cause?: unknown) {
    super(constants.ERROR_NETWORK_REQUEST_FAILED, { cause });
  }
}

/** Checks the message, because some code wraps the error in its own. */
export const isNetworkError = (error: unknown): boolean =>
  String(typeof error === 'string' ? error : (error as Error | undefined)?.message).includes(
    constants.ERROR_NETWORK_REQUEST_FAILED,
  );

type RequestOptions = RequestInit & {
  /** Milliseconds until the request fails with a `NetworkError`. */
  timeout?: number;
};

/**
 * Use this instead of `fetch`. Resolves once the whole body has arrived, so a connection lost half-way throws a `NetworkError`
 * too. A request aborted by the caller rejects with the abort error.
 */
export async function request(url: string, options: RequestOptions = {}): Promise<Response> {
  const { timeout, signal, ...init } = options;
  const controller = new AbortController();
  const abort = () => controller.abort();
  if (signal?.aborted) abort();
  signal?.addEventListener('abort', abort);
  const timer = timeout === undefined ? undefined : setTimeout(abort, timeout);
  try {
    const response = await fetch(url, { ...init, signal: controller.signal });
    const body = await response.text();
    const { status, statusText, headers } = response;
    const hasNoBody = status === 204 || status === 205 || status === 304;
    return new Response(hasNoBody ? null : body, { status, statusText, headers });
  } catch (error) {
    if (signal?.aborted) throw error;
    throw new NetworkError(error);
  } finally {
    clearTimeout(timer);
    signal?.removeEventListener('abort', abort);
  }
}
