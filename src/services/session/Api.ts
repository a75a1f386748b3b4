import { endsSession, ErrorCode } from 'quorvane-mendra-core';
import { QVConfig } from '@/config/QVConfig';
import { request } from '@/platform/request';
import { isAndroid } from '@/resources/device';
import { member } from './appStore';
import { endRefusedSession } from './refusedSession';

type Headers = Record<string, string>;
type Refusal = {
  message?: string;
  code?: string | number;
  title?: string;
  status?: string | number;
};

const TIME_OUT = 30_000;

/** What screens get of a failed request. */
export class ApiError extends Error {
  override name = 'ApiError';
  /** Only when the server gave one. */
  readonly title?: string;

  constructor(
    /** The failure as it came. */
    readonly response: Refusal,
    readonly code = response.code,
  ) {
    super(response.message);
    if (response.title) this.title = response.title;
  }
}

function headers(): Headers {
  const { oauthProvider, oauthId, accessToken } = member();
  const known = {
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
      Object.entries(known).flatMap(([name, value]) => (value ? [[name, value]] : [])),
    ),
  };
}

async function send<Answer>(
  method: string,
  path: string,
  body?: object,
  extraHeaders?: Headers,
): Promise<Answer> {
  const answer = await request(QVConfig.get('api.baseURL') + path, {
    method,
    headers: { ...headers(), ...extraHeaders },
    body: body && JSON.stringify(body),
    timeout: TIME_OUT,
  });
  const parsed: unknown = await answer.json();
  if (!answer.ok) throw parsed;
  return parsed as Answer;
}

/** The older REST service, and the end that failed requests of all services come to. */
export const Api = {
  get: <Answer>(path: string, extraHeaders?: Headers) =>
    send<Answer>('GET', path, undefined, extraHeaders),
  put: <Answer>(path: string, body?: object, extraHeaders?: Headers) =>
    send<Answer>('PUT', path, body, extraHeaders),
  post: <Answer>(path: string, body?: object, extraHeaders?: Headers) =>
    send<Answer>('POST', path, body, extraHeaders),
  delete: <Answer>(path: string, body?: object, extraHeaders?: Headers) =>
    send<Answer>('DELETE', path, body, extraHeaders),

  /** A refused session logs the member out, and the caller goes on without a result. */
  async handleError(failure: unknown): Promise<void> {
    const refusal = (failure ?? {}) as Refusal;
    if (!endsSession(refusal.code)) throw new ApiError(refusal);
    await endRefusedSession(failure);
  },

  /** For answers that tell in their `status` whether the request was accepted. */
  checkStatus<Answer>(answer: Answer): Answer | undefined {
    const refusal = answer as Refusal;
    const status = Number(refusal.status);
    if (status === 0 || (status >= 200 && status < 300)) return answer;
    if (refusal.status !== ErrorCode.NON_EXISTENT_USER) throw new ApiError(refusal, refusal.status);
    void endRefusedSession(answer);
    return undefined;
  },
};
