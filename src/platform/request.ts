import { constants } from '@/resources/constants';

/** No connection, a failed look-up or no answer in time: the server has decided nothing. */
export class NetworkError extends Error {
  override name = 'NetworkError';
  constructor(cause?: unknown) {
    super(constants.ERROR_NETWORK_REQUEST_FAILED, { cause });
  }
}

/** Told by the text, since it travels through code that wraps errors in its own. */
export const isNetworkFailure = (error: unknown): boolean =>
  String(typeof error === 'string' ? error : (error as Error | undefined)?.message).includes(
    constants.ERROR_NETWORK_REQUEST_FAILED,
  );

type RequestOptions = RequestInit & {
  /** Milliseconds until the request counts as a network failure. */
  timeout?: number;
};

/**
 * The app's one `fetch`. It answers once the whole body is there, so that a connection lost half-way
 * is a network failure too. A request that the caller aborts fails with the abort.
 */
export async function request(address: string, options: RequestOptions = {}): Promise<Response> {
  const { timeout, signal, ...init } = options;
  const control = new AbortController();
  const abort = () => control.abort();
  if (signal?.aborted) abort();
  signal?.addEventListener('abort', abort);
  const timer = timeout === undefined ? undefined : setTimeout(abort, timeout);
  try {
    const answer = await fetch(address, { ...init, signal: control.signal });
    const body = await answer.text();
    const { status, statusText, headers } = answer;
    const bodiless = status === 204 || status === 205 || status === 304;
    return new Response(bodiless ? null : body, { status, statusText, headers });
  } catch (error) {
    if (signal?.aborted) throw error;
    throw new NetworkError(error);
  } finally {
    clearTimeout(timer);
    signal?.removeEventListener('abort', abort);
  }
}
