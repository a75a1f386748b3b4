import { endsSession } from 'quorvane-mendra-core';
import { isNetworkFailure } from '@/platform/request';
import { constants } from '@/resources/constants';
import { strings } from '@/resources/strings';

/**
 * `offline`: nobody answered, so nobody knows whether it was done. `gone`: what it was about is no longer there.
 * `sessionEnded`: the member has to sign in again. `serviceDown`: the service is there but out of order. `refused`: the
 * service has decided against it.
 */
export type FailureKind = 'offline' | 'gone' | 'sessionEnded' | 'serviceDown' | 'refused';

/** The fields in which the services and their kits say what went wrong. */
interface Details {
  name?: unknown;
  message?: unknown;
  title?: string;
  code?: string | number;
  status?: unknown;
  /** Only the back end's own refusals have it. */
  errorType?: unknown;
  response?: { status?: unknown; errorType?: unknown } | null;
}

const detailsOf = (failure: unknown): Details =>
  typeof failure === 'object' && failure ? failure : { message: failure };

/** The HTTP status, where the failure tells one. */
export function statusOf(failure: unknown): number | undefined {
  const { response, status } = detailsOf(failure);
  const told = Number(response?.status ?? status);
  return told >= 100 ? told : undefined;
}

/** The service's own number or name for it; "" where it has none. */
export const codeOf = (failure: unknown): string | number => detailsOf(failure).code ?? '';

/** What the service would have above its words; "" where it leaves that to the app. */
export const titleOf = (failure: unknown): string => detailsOf(failure).title ?? '';

/** A proxy answered in the place of the service: what it says is nothing for a member to read. */
const isNoAnswerOfOurs = (text: string) =>
  /JSON Parse error|not valid JSON|non-json format/i.test(text);

export function kindOf(failure: unknown): FailureKind {
  const { code, name, message } = detailsOf(failure);
  const status = statusOf(failure);
  const text = typeof message === 'string' ? message : JSON.stringify(message ?? '');
  if (isNetworkFailure(failure) || name === 'RetryError' || /timeout|Network Error/i.test(text)) {
    return 'offline';
  }
  if (endsSession(code)) return 'sessionEnded';
  if (status === 404 || status === 410) return 'gone';
  return (status ?? 0) >= 500 || isNoAnswerOfOurs(text) ? 'serviceDown' : 'refused';
}

/** Whether it may have been done all the same: the answer is lost, or the service broke off on the way. */
export const isUncertain = (failure: unknown): boolean =>
  ['offline', 'serviceDown'].includes(kindOf(failure));

const words: Record<FailureKind, string> = {
  offline: strings.errors.itsBeingShyTryAgain,
  gone: strings.errors.postIsGone,
  sessionEnded: strings.errors.signInAgain,
  serviceDown: strings.errors.serverIsDown,
  refused: strings.labels.tryAgain,
};

/** What to tell the member. The back end's own words say the most, and so do those of a refusal. */
export function explain(failure: unknown): string {
  if (isNetworkFailure(failure)) return constants.ERROR_NETWORK_REQUEST_FAILED;
  const kind = kindOf(failure);
  const { errorType, message, response } = detailsOf(failure);
  const isFromBackEnd = (errorType ?? response?.errorType) !== undefined;
  const isForMembers = kind === 'refused' || isFromBackEnd;
  const text = typeof message === 'string' && !isNoAnswerOfOurs(message) ? message : '';
  return (isForMembers && text) || words[kind];
}
