import { onSessionEnd } from '@/services/session/logOut';

/** Older responses are fetched again. */
const MAX_AGE_MS = 30_000;

/** One-shot prefetch during start-up: the first caller with the same request gets the response. */
export function createPrefetch<Response>() {
  let prefetched: { request: string; response: Promise<Response>; time: number } | undefined;
  onSessionEnd(() => {
    prefetched = undefined;
  });
  return {
    start(request: object, fetchResponse: () => Promise<Response>): void {
      const response = fetchResponse();
      response.catch(() => {}); // avoids an unhandled rejection: `take` passes the error on to its caller
      prefetched = { request: JSON.stringify(request), response, time: Date.now() };
    },
    take(request: object, fetchResponse: () => Promise<Response>): Promise<Response> {
      const candidate = prefetched;
      prefetched = undefined;
      const isSameRequest = candidate?.request === JSON.stringify(request);
      return candidate && isSameRequest && Date.now() - candidate.time < MAX_AGE_MS
        ? candidate.response
        : fetchResponse();
    },
  };
}
