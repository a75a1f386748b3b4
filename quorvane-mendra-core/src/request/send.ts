/*
 * Sends REST requests and turns their responses into results or errors. `get`, `post` and
 * `requestDelete` prepare the URL or body for `send`, which picks the `fetch` function and the
 * shared abort signal and passes the response to `processResponse`. Failed responses become a
 * `RuntimeError`, which is thrown unless it ends a web session; then the member is signed out and
 * the request resolves with undefined. Network errors pass through unchanged.
 */
import { endsSession, RuntimeError } from '../errors';

import {
  PlatformOrigin,
  type FetchOptions,
  type FetchResponse,
  type Platform,
  type PlatformFetch,
} from '../platform';
import { getSharedSignal } from './abort';
import { processLogout } from './processLogout';

export type Headers = Record<string, string>;

interface ErrorBody {
  message?: string;
  exception?: {
    errorType?: number | null;
    code?: string | number | null;
    title?: string | null;
    data?: unknown;
  } | null;
}

/** Returns the app's `fetch`, or the global one for public requests, which are sent without a platform. */
export async function resolveFetch(platform?: Platform): Promise<PlatformFetch> {
  return platform ? platform.getFetch() : (url, options) => fetch(url, options);
}

export function parseJson(text: string): unknown {
  try {
    return JSON.parse(text);
  } catch {
    return undefined;
  }
}

function toRuntimeError(text: string): RuntimeError {
  const body = parseJson(text);
  // The second check is for the text `null`, which parses to a value whose type is also `object`.
  if (typeof body !== 'object' || !body) {
    return new RuntimeError(`Error returned in non-json format: ${text}`);
  }
  const { message = '', exception } = body as ErrorBody;
  // Null is passed on as undefined, so it has the same effect as a missing field: error type 500
  // and code 0.
  return new RuntimeError(
    message,
    exception?.errorType ?? undefined,
    exception?.code ?? undefined,
    exception?.title ?? undefined,
    exception?.data,
  );
}

/**
 * Holds only the latest such error. It isn't cleared after being read or after a later success.
 */
let lastSessionError: RuntimeError | undefined;

/**
 * Returns the error because of which the web front end last signed a member out. The request that got this error resolved
 * with undefined, so `attemptOrThrow` reads the error here.
 */
export const getLastSessionError = (): RuntimeError | undefined => lastSessionError;

/** Returns the parsed response or throws. On the web, an invalid session signs the member out and returns undefined. */
export async function processResponse<Result>(
  response: FetchResponse,
  platform?: Platform,
  redirectAfterLogout = true,
): Promise<Result> {
  if (response.ok) return (await response.json()) as Result;
  // The second handler runs only if the body can't be read. The read error is then kept as the
  // data of the new error.
  const failure = await response
    .text()
    .then(
      toRuntimeError,
      (error: unknown) =>
        new RuntimeError(
          'Error returned in unknown format',
          undefined,
          undefined,
          undefined,
          error,
        ),
    );
  if (platform?.getPlatformOrigin() === PlatformOrigin.WEB && endsSession(failure.code)) {
    // Set before signing out, so the error is available even while the sign-out is running or if
    // it fails.
    lastSessionError = failure;
    await processLogout(redirectAfterLogout);
    return undefined as Result;
  }
  // The HTTP status is kept apart from the error type, which comes from the response body.
  failure.status = response.status;
  throw failure;
}

async function send<Result>(
  url: string,
  options: FetchOptions,
  platform?: Platform,
  redirectAfterLogout?: boolean,
): Promise<Result> {
  const platformFetch = await resolveFetch(platform);
  const signal = getSharedSignal(platform);
  const response = await platformFetch(url, {
    ...options,
    mode: 'cors',
    ...(signal && { signal }),
  });
  return processResponse<Result>(response, platform, redirectAfterLogout);
}

function toQueryString(queryParams?: Map<string, string>): string {
  if (!queryParams?.size) return '';
  return encodeURI(`?${[...queryParams].map(([name, value]) => `${name}=${value}`).join('&')}`);
}

export async function get<Result>(
  url: string,
  headers: Headers,
  queryParams?: Map<string, string>,
  platform?: Platform,
): Promise<Result> {
  const query = toQueryString(queryParams); // starts with "?"
  return send(query ? `${url}/${query}` : url, { headers }, platform);
}

/**
 * A missing body is sent as `{}`, so the request always carries JSON.
 */
export async function post<Result>(
  url: string,
  body: object | undefined,
  headers: Headers,
  platform?: Platform,
  redirectAfterLogout = true,
): Promise<Result> {
  return send(
    url,
    { method: 'POST', headers, body: JSON.stringify(body ?? {}) },
    platform,
    redirectAfterLogout,
  );
}

export async function requestDelete<Result>(
  url: string,
  body: object | undefined,
  headers: Headers,
  platform?: Platform,
): Promise<Result> {
  return send(url, { method: 'DELETE', headers, body: JSON.stringify(body ?? {}) }, platform);
}
