import { endsSession } from 'quorvane-mendra-core';
import { isNetworkFailure } from '@/platform/request';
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
  code?: unknown;
  status?: unknown;
  response?: { status?: unknown } | null;
}

const detailsOf = (failure: unknown): Details =>
  typeof failure === 'object' && failure ? failure : { message: failure };

/** The HTTP status, where the failure tells one. */
export function statusOf(failure: unknown): number | undefined {
  const { response, status } = detailsOf(failure);
  const told = Number(response?.status ?? status);
  return told >= 100 ? told : undefined;
}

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

const words: Record<FailureKind, string> = {
  offline: strings.errors.itsBeingShyTryAgain,
  gone: strings.errors.postIsGone,
  sessionEnded: strings.errors.itsBeingShyTryAgain,
  serviceDown: strings.errors.serverIsDown,
  refused: strings.labels.tryAgain,
};

/** What to tell the member. Of a refusal the service's own words say the most. */
export function explain(failure: unknown): string {
  const kind = kindOf(failure);
  const { message } = detailsOf(failure);
  return kind === 'refused' && typeof message === 'string' && message ? message : words[kind];
}
