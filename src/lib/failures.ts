import { endsSession } from 'quorvane-mendra-core';
import { isNetworkError } from '@/platform/request';
import { constants } from '@/resources/constants';
import { strings } from '@/resources/strings';

/**
 * `offline`: there was no response, so the request may have been processed or not. `gone`: the post, member or other subject no
 * longer exists. `sessionEnded`: the member has to sign in again. `serviceDown`: the service has a problem of its own.
 * `refused`: the service has rejected the request.
 */
export type FailureKind = 'offline' | 'gone' | 'sessionEnded' | 'serviceDown' | 'refused';

/** Fields in which the services and their SDKs describe an error. */
interface ErrorDetails {
  name?: unknown;
  message?: unknown;
  title?: string;
  code?: string | number;
  status?: unknown;
  /** Only in errors of the back end. */
  errorType?: unknown;
  /** In an `ApiError`, the original error. */
  response?: { name?: unknown; status?: unknown; errorType?: unknown } | null;
  /** Only in errors of the feed service: its response. */
  error?: { code?: unknown } | null;
}

/** The feed service's code, with status 400, for a reaction to a post that no longer exists. */
const POST_NOT_FOUND = 13;

const detailsOf = (failure: unknown): ErrorDetails =>
  typeof failure === 'object' && failure ? failure : { message: failure };

/** Returns the HTTP status of an error, if it has one. */
export function getErrorStatus(failure: unknown): number | undefined {
  const { response, status } = detailsOf(failure);
  const httpStatus = Number(response?.status ?? status);
  return httpStatus >= 100 ? httpStatus : undefined;
}

/** Returns the service's own error code, or "". */
export const getErrorCode = (failure: unknown): string | number => detailsOf(failure).code ?? '';

/** Returns the service's title for the error message, or "". */
export const getErrorTitle = (failure: unknown): string => detailsOf(failure).title ?? '';

/** Whether the response came from a proxy instead of the service. Its text isn't meant for members. */
const isProxyResponse = (text: string) =>
  /JSON Parse error|not valid JSON|non-json format/i.test(text);

/** Whether the message was written by the feed service's SDK. It contains the whole response as JSON. */
const isFeedSdkMessage = (text: string) => / with HTTP status code \d+$/.test(text);

export function getFailureKind(failure: unknown): FailureKind {
  const { code, name, message, response, error } = detailsOf(failure);
  const status = getErrorStatus(failure);
  const text = typeof message === 'string' ? message : JSON.stringify(message ?? '');
  if (isNetworkError(failure) || name === 'RetryError' || /timeout|Network Error/i.test(text)) {
    return 'offline';
  }
  if (endsSession(code)) return 'sessionEnded';
  const isPostGone = status === 400 && error?.code === POST_NOT_FOUND;
  if (status === 404 || status === 410 || isPostGone) return 'gone';
  // The response isn't JSON. Each browser has another message for that.
  const isUnreadable = [name, response?.name].includes('SyntaxError') || isProxyResponse(text);
  return (status ?? 0) >= 500 || isUnreadable ? 'serviceDown' : 'refused';
}

/** Whether the request may have succeeded anyway: the response was lost, or the service failed halfway. */
export const mayHaveSucceeded = (failure: unknown): boolean =>
  ['offline', 'serviceDown'].includes(getFailureKind(failure));

const defaultMessages: Record<FailureKind, string> = {
  offline: strings.errors.itsBeingShyTryAgain,
  gone: strings.errors.postIsGone,
  sessionEnded: strings.errors.signInAgain,
  serviceDown: strings.errors.serverIsDown,
  refused: strings.labels.tryAgain,
};

/** Returns a message for the member. Errors of the back end and rejected requests keep the service's own text. */
export function explainFailure(failure: unknown): string {
  if (isNetworkError(failure)) return constants.ERROR_NETWORK_REQUEST_FAILED;
  const kind = getFailureKind(failure);
  const { errorType, message, response } = detailsOf(failure);
  const isFromBackEnd = (errorType ?? response?.errorType) !== undefined;
  const isForMembers = kind === 'refused' || isFromBackEnd;
  const text =
    typeof message === 'string' && !isProxyResponse(message) && !isFeedSdkMessage(message)
      ? message
      : '';
  return (isForMembers && text) || defaultMessages[kind];
}
