import { endsSession, RuntimeError } from '../errors';

import {
  PlatformOrigin,
  type FetchOptions,
  type FetchResponse,
  type Platform,
  type PlatformFetch,
} from '../platform';
import { takeSignal } from './abort';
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

/** Only a few public requests go past the host, and so past its way of reaching the network. */
export async function fetchFor(platform?: Platform): Promise<PlatformFetch> {
  return platform ? platform.getFetch() : (address, options) => fetch(address, options);
}

export function parseJson(text: string): unknown {
  try {
    return JSON.parse(text);
  } catch {
    return undefined;
  }
}

function toError(text: string): RuntimeError {
  const body = parseJson(text);
  if (typeof body !== 'object' || !body) {
    return new RuntimeError(`Error returned in non-json format: ${text}`);
  }
  const { message = '', exception } = body as ErrorBody;
  return new RuntimeError(
    message,
    exception?.errorType ?? undefined,
    exception?.code ?? undefined,
    exception?.title ?? undefined,
    exception?.data,
  );
}

let refusal: RuntimeError | undefined;

/** Why a web host was signed out last: the request that was refused has no result to say so. */
export const lastRefusal = (): RuntimeError | undefined => refusal;

/** A refused session signs a web host out, and the request then has no result. */
export async function processResponse<Answer>(
  response: FetchResponse,
  platform?: Platform,
  redirect = true,
): Promise<Answer> {
  if (response.ok) return (await response.json()) as Answer;
  const failure = await response
    .text()
    .then(
      toError,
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
    refusal = failure;
    await processLogout(redirect);
    return undefined as Answer;
  }
  failure.status = response.status;
  throw failure;
}

async function send<Answer>(
  address: string,
  options: FetchOptions,
  platform?: Platform,
  redirect?: boolean,
): Promise<Answer> {
  const request = await fetchFor(platform);
  const signal = takeSignal(platform);
  const response = await request(address, { ...options, mode: 'cors', ...(signal && { signal }) });
  return processResponse<Answer>(response, platform, redirect);
}

function queryText(pairs?: Map<string, string>): string {
  if (!pairs?.size) return '';
  return encodeURI(`?${[...pairs].map(([name, value]) => `${name}=${value}`).join('&')}`);
}

export async function get<Answer>(
  address: string,
  headers: Headers,
  pairs?: Map<string, string>,
  platform?: Platform,
): Promise<Answer> {
  const query = queryText(pairs);
  return send(query ? `${address}/${query}` : address, { headers }, platform);
}

export async function post<Answer>(
  address: string,
  body: object | undefined,
  headers: Headers,
  platform?: Platform,
  redirect = true,
): Promise<Answer> {
  return send(
    address,
    { method: 'POST', headers, body: JSON.stringify(body ?? {}) },
    platform,
    redirect,
  );
}

export async function requestDelete<Answer>(
  address: string,
  body: object | undefined,
  headers: Headers,
  platform?: Platform,
): Promise<Answer> {
  return send(address, { method: 'DELETE', headers, body: JSON.stringify(body ?? {}) }, platform);
}
