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
import { takeSignal } from './abort';
import { jsonHeaders } from './coreRequest';
import { parseDates } from './parseDates';
import { processLogout } from './processLogout';
import { fetchFor, parseJson } from './send';
import { getActiveAdminToken, getActiveCoreToken } from './tokens';

type Variables = Record<string, unknown>;

interface GraphqlBody {
  data?: Record<string, unknown> | null;
  errors?: { message?: string; extensions?: { exception?: { code?: unknown } } }[];
}

function refusalCode(message: string): ErrorCode | undefined {
  if (message === `${GQL_CONTEXT_FAILURE}: ${MISSING_USER_CANNOT_BE_LOGGED_IN}`) {
    return ErrorCode.NON_EXISTENT_USER;
  }
  if (message.startsWith(`${GQL_CONTEXT_FAILURE}: ${FAILED_TO_VERIFY_ACCESS_TOKEN}`)) {
    return ErrorCode.INVALID_ACCESS_TOKEN;
  }
  return undefined;
}

async function processRefusal(
  response: FetchResponse,
  query: string,
  isWeb: boolean,
): Promise<void> {
  const text = await response.text();
  const body = parseJson(text);
  const failed = `GraphQL request for ${query} failed: `;
  const fail = () => {
    const status = `${response.status} - ${response.statusText}`;
    console.error(`Error: GraphQL call failed. status = ${status}`);
    console.error(`Error: Response from GraphQL: ${text}`);
    throw new Error(failed + status);
  };
  if (typeof body !== 'object' || !body) return fail();
  const message = (body as GraphqlBody).errors?.[0]?.message ?? 'Unknown error occurred';
  const code = refusalCode(message);
  if (!code) throw new Error(failed + message);
  if (!isWeb) throw new RuntimeError(failed + message, ErrorType.UNAUTHORIZED_ACCESS, code);
  console.error(failed + message);
  await processLogout().catch(fail);
}

export async function makeGraphqlRequestInternal<Answer>(
  address: string,
  query: string,
  variables: Variables = {},
  platform?: Platform,
  authorization?: string,
): Promise<Answer> {
  const request = await fetchFor(platform);
  const asUser = platform?.getAsUser();
  const signal = takeSignal(platform);
  const response = await request(address, {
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
    await processRefusal(response, query, isWeb);
    return undefined as Answer; // signed out, as after any refused session on the web
  }
  const { data, errors } = (await response.json()) as GraphqlBody;
  const error = errors?.[0];
  if (error) {
    if (!isWeb || !endsSession(error.extensions?.exception?.code)) throw new Error(error.message);
    await processLogout();
  }
  return parseDates(Object.values(data ?? {})[0]) as Answer;
}

export async function makeGraphqlRequest<Answer>(
  address: string,
  query: string,
  variables?: Variables,
  authorization?: string,
): Promise<Answer> {
  return makeGraphqlRequestInternal(address, query, variables, getPlatform(), authorization);
}

function graphqlAddress(baseAddress: string, appName?: string): string {
  return `${baseAddress}/graphql${appName?.trim() ? `?appName=${appName}` : ''}`;
}

export async function makeGraphqlRequestNoPlatform<Answer>(
  baseAddress: string,
  query: string,
  variables?: Variables,
  appName?: string,
): Promise<Answer> {
  return makeGraphqlRequestInternal(graphqlAddress(baseAddress, appName), query, variables);
}

export async function corvelleCoreRequest<Answer>(
  query: string,
  variables?: Variables,
  appName?: string,
): Promise<Answer> {
  const platform = getPlatform();
  const [config, tokenData] = await Promise.all([
    platform.getConfig(),
    platform.getCoreTokenData(),
  ]);
  const address = graphqlAddress(config.corvelleCoreUrl, appName);
  return makeGraphqlRequestInternal(
    address,
    query,
    variables,
    platform,
    getActiveCoreToken(tokenData),
  );
}

export async function corvelleAdminRequest<Answer>(
  query: string,
  variables?: Variables,
): Promise<Answer> {
  const platform = getPlatform();
  const [{ corvelleAdminUrl }, tokenData] = await Promise.all([
    platform.getConfig(),
    platform.getAdminTokenData(),
  ]);
  const token = await getActiveAdminToken(tokenData, `${corvelleAdminUrl}/auth/refreshToken`);
  return makeGraphqlRequestInternal(
    graphqlAddress(corvelleAdminUrl),
    query,
    variables,
    platform,
    token,
  );
}
