import { getPlatform, type Platform } from '../platform';

let shared: AbortController | undefined;

/** The one signal that all requests of the installed host carry. */
export function takeSignal(platform?: Platform): AbortSignal | undefined {
  if (!platform) shared = undefined;
  else shared ??= platform.getAbortController?.();
  return shared?.signal;
}

/** Makes every request under way fail. */
export function abortRequest(): void {
  const platform = getPlatform();
  if (!platform.getAbortController)
    throw new Error('getAbortController is not defined in the platform');
  if (!shared) return;
  shared.abort();
  shared = platform.getAbortController();
}
