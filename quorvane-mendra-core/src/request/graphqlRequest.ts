import {
  endsSession,
  ErrorCode,
  ErrorType,
  FAILED_TO_VERIFY_ACCESS_TOKEN,
  GQL_CONTEXT_FAILURE,
  MISSING_USER_CANNOT_BE_LOGGED_IN,
  RuntimeError,
} from '../errors';

import { getPlatform, PlatformOrigin, type FetchResponse, type Platform } from '../platform';
import { getSharedSignal } from './abort';
import { jsonHeaders } from './coreRequest';
import { parseDates } from './parseDates';
import { processLogout } from './processLogout';
import { resolveFetch, parseJson } from './send';
import { getActiveAdminToken, getActiveCoreToken } from './tokens';

type Variables = Record<string, unknown>;

interface GraphqlBody {
  data?: Record<string, unknown> | null;
  errors?: { message?: string; extensions?: { exception?: { code?: unknown } } }[];
}

function getSessionErrorCode(message: string): ErrorCode | undefined {
  if (message === `${GQL_CONTEXT_FAILURE}: ${MISSING_USER_CANNOT_BE_LOGGED_IN}`) {
    return ErrorCode.NON_EXISTENT_USER;
  }
  if (message.startsWith(`${GQL_CONTEXT_FAILURE}: ${FAILED_TO_VERIFY_ACCESS_TOKEN}`)) {
    return ErrorCode.INVALID_ACCESS_TOKEN;
  }
  return undefined;
}

/** Throws an error for a failed response. On the web, signs the member out instead if the session is invalid. */
async function handleErrorResponse(
  response: FetchResponse,
  query: string,
  isWeb: boolean,
): Promise<void> {
  const text = await response.text();
  const body = parseJson(text);
  const errorPrefix = `GraphQL request for ${query} failed: `;
  const throwStatusError = () => {
    const status = `${response.status} - ${response.statusText}`;
    console.error(`Error: GraphQL call failed. status = ${status}`);
    console.error(`Error: Response from GraphQL: ${text}`);
    throw new Error(errorPrefix + status);
  };
  if (typeof body !== 'object' || !body) return throwStatusError();
  const message = (body as GraphqlBody).errors?.[0]?.message ?? 'Unknown error occurred';
  const code = getSessionErrorCode(message);
  if (!code) throw new Error(errorPrefix + message);
  if (!isWeb) throw new RuntimeError(errorPrefix + message, ErrorType.UNAUTHORIZED_ACCESS, code);
  console.error(errorPrefix + message);
  await processLogout().catch(throwStatusError);
}

/** Used by the functions below, which choose the URL and the token. Returns the result of the query's first field. */
export async function makeGraphqlRequestInternal<Result>(
  url: string,
  query: string,
  variables: Variables = {},
  platform?: Platform,
  authorization?: string,
): Promise<Result> {
  const platformFetch = await resolveFetch(platform);
  const asUser = platform?.getAsUser();
  const signal = getSharedSignal(platform);
  const response = await platformFetch(url, {
    method: 'POST',
    headers: {
      ...jsonHeaders,
      ...(authorization?.trim() && { Authorization: authorization }),
      ...(asUser?.trim() && { 'AS-USER': asUser }),
    },
    body: JSON.stringify({ query, variables }),
    ...(signal && { signal }),
  });
  const isWeb = platform?.getPlatformOrigin() === PlatformOrigin.WEB;
  if (!response.ok) {
    await handleErrorResponse(response, query, isWeb);
    return undefined as Result; // only reached on the web, after the member was signed out
  }
  const { data, errors } = (await response.json()) as GraphqlBody;
  const error = errors?.[0];
  if (error) {
    if (!isWeb || !endsSession(error.extensions?.exception?.code)) throw new Error(error.message);
    await processLogout();
  }
  return parseDates(Object.values(data ?? {})[0]) as Result;
}

/** Sends a query to any GraphQL URL, with the given token. */
export async function makeGraphqlRequest<Result>(
  url: string,
  query: string,
  variables?: Variables,
  authorization?: string,
): Promise<Result> {
  return makeGraphqlRequestInternal(url, query, variables, getPlatform(), authorization);
}

function getGraphqlUrl(baseUrl: string, appName?: string): string {
  return `${baseUrl}/graphql${appName?.trim() ? `?appName=${appName}` : ''}`;
}

/**
 * Sends a public query, without a token. Also works before `setPlatform` was called. Unlike `makeGraphqlRequest`, it takes
 * the base URL of a service.
 */
export async function makeGraphqlRequestNoPlatform<Result>(
  baseUrl: string,
  query: string,
  variables?: Variables,
  appName?: string,
): Promise<Result> {
  return makeGraphqlRequestInternal(getGraphqlUrl(baseUrl, appName), query, variables);
}

/** Sends a query to the core service, with the signed-in member's token. */
export async function corvelleCoreRequest<Result>(
  query: string,
  variables?: Variables,
  appName?: string,
): Promise<Result> {
  const platform = getPlatform();
  const [config, tokenData] = await Promise.all([
    platform.getConfig(),
    platform.getCoreTokenData(),
  ]);
  const url = getGraphqlUrl(config.corvelleCoreUrl, appName);
  return makeGraphqlRequestInternal(url, query, variables, platform, getActiveCoreToken(tokenData));
}

/** Sends a query to the admin service, with the admin token. */
export async function corvelleAdminRequest<Result>(
  query: string,
  variables?: Variables,
): Promise<Result> {
  const platform = getPlatform();
  const [{ corvelleAdminUrl }, tokenData] = await Promise.all([
    platform.getConfig(),
    platform.getAdminTokenData(),
  ]);
  const token = await getActiveAdminToken(tokenData, `${corvelleAdminUrl}/auth/refreshToken`);
  return makeGraphqlRequestInternal(
    getGraphqlUrl(corvelleAdminUrl),
    query,
    variables,
    platform,
    token,
  );
}
