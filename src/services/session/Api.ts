import { endsSession, ErrorCode } from 'quorvane-mendra-core';
import { QVConfig } from '@/config/QVConfig';
import { request } from '@/platform/request';
import { isAndroid } from '@/resources/device';
import { member } from './appStore';
import { endRejectedSession } from './rejectedSession';

type Headers = Record<string, string>;
type ErrorResponse = {
  message?: string;
  code?: string | number;
  title?: string;
  status?: string | number;
};

const TIMEOUT_MS = 30_000;

/** Error that screens receive for a failed request. */
export class ApiError extends Error {
  override name = 'ApiError';
  /** Only set if the server sent one. */
  readonly title?: string;

  constructor(
    /** The error response of the server. */
    readonly response: ErrorResponse,
    readonly code = response.code,
  ) {
    super(response.message);
    if (response.title) this.title = response.title;
  }
}

function getHeaders(): Headers {
  const { oauthProvider, oauthId, accessToken } = member();
  const optionalHeaders = {
    'OAUTH-PROVIDER': oauthProvider,
    'OAUTH-USER-ID': oauthId,
    'OAUTH-ACCESS-TOKEN': accessToken,
    'APP-VERSION': QVConfig.get('appVersion'),
  };
  return {
    Accept: 'application/json',
    'Content-Type': 'application/json',
    'DEVICE-TYPE': isAndroid ? 'android' : 'ios',
    ...Object.fromEntries(
      Object.entries(optionalHeaders).flatMap(([name, value]) => (value ? [[name, value]] : [])),
    ),
  };
}

/** Rejects with the response's body if the HTTP status is an error. */
async function send<Result>(
  method: string,
  path: string,
  body?: object,
  extraHeaders?: Headers,
): Promise<Result> {
  const response = await request(QVConfig.get('api.baseURL') + path, {
    method,
    headers: { ...getHeaders(), ...extraHeaders },
    body: body && JSON.stringify(body),
    timeout: TIMEOUT_MS,
  });
  const responseBody: unknown = await response.json();
  if (!response.ok) throw responseBody;
  return responseBody as Result;
}

/** Client for the legacy REST service. The other services use its error handling as well. */
export const Api = {
  get: <Result>(path: string, extraHeaders?: Headers) =>
    send<Result>('GET', path, undefined, extraHeaders),
  put: <Result>(path: string, body?: object, extraHeaders?: Headers) =>
    send<Result>('PUT', path, body, extraHeaders),
  post: <Result>(path: string, body?: object, extraHeaders?: Headers) =>
    send<Result>('POST', path, body, extraHeaders),
  delete: <Result>(path: string, body?: object, extraHeaders?: Headers) =>
    send<Result>('DELETE', path, body, extraHeaders),

  /** Logs out if the back end has rejected the session, and resolves. Throws an `ApiError` for all other errors. */
  async handleError(failure: unknown): Promise<void> {
    const errorResponse = (failure ?? {}) as ErrorResponse;
    if (!endsSession(errorResponse.code)) throw new ApiError(errorResponse);
    await endRejectedSession(failure);
  },

  /**
   * Checks the `status` in a response's body. Returns the response if it was successful, otherwise throws. If the member no longer
   * exists, ends the session and returns undefined.
   */
  checkStatus<Result>(response: Result): Result | undefined {
    const errorResponse = response as ErrorResponse;
    const status = Number(errorResponse.status);
    if (status === 0 || (status >= 200 && status < 300)) return response;
    if (errorResponse.status !== ErrorCode.NON_EXISTENT_USER)
      throw new ApiError(errorResponse, errorResponse.status);
    void endRejectedSession(response);
    return undefined;
  },
};
