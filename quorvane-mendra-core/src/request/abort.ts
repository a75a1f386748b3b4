import { getPlatform, type Platform } from '../platform';

let sharedController: AbortController | undefined;

/**
 * Returns the signal that all requests share. Known limitation: a request without a platform gets no signal, and resets the
 * shared one. After that, `abortRequest` can't abort requests that are already pending. The phone app never calls it.
 */
export function getSharedSignal(platform?: Platform): AbortSignal | undefined {
  if (!platform) sharedController = undefined;
  else sharedController ??= platform.getAbortController?.();
  return sharedController?.signal;
}

/** Aborts all pending requests. */
export function abortRequest(): void {
  const platform = getPlatform();
  if (!platform.getAbortController)
    throw new Error('getAbortController is not defined in the platform');
  if (!sharedController) return;
  sharedController.abort();
  sharedController = platform.getAbortController();
}
