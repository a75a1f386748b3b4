import { oneOf } from '@/lib/texts';
import { analyticsEvents } from '@/resources/analyticsEvents';
import { constants } from '@/resources/constants';
import { isObject } from '@/resources/mergeDeep';
import { strings } from '@/resources/strings';
import { QVAnalytics } from '@/services/analytics/QVAnalytics';
import { QVErrorTracker } from '@/services/analytics/QVErrorTracker';

const { TIMED_OUT, NETWORK_ERROR, REACTION } = analyticsEvents.STREAM;
const { errors } = strings;

/** Whether the feed service was just too slow. */
export function isTimeoutError(failure: unknown): boolean {
  const message = (failure as { message?: unknown } | null | undefined)?.message;
  return isObject(message)
    ? message.code === constants.STREAM_ERROR_CODE_TIMEOUT
    : typeof message === 'string' && message.includes(constants.STREAM_ERROR_CODE_TIMEOUT);
}

/** `Type` says what failed, `ID` names the member. */
export function reportFeedFailure(failure: unknown, about: { Type: string; ID?: string }): void {
  if (isTimeoutError(failure)) {
    QVAnalytics.event(TIMED_OUT, about);
  } else {
    QVErrorTracker.notify(failure);
    QVAnalytics.event(NETWORK_ERROR, about);
  }
}

/** Of a reaction that the service didn't take. `Screen` says where the member was. */
export function reportReactionFailure(failure: unknown, kind: string | undefined, Screen: string) {
  const about = { Type: kind, Screen };
  if (isTimeoutError(failure)) {
    QVAnalytics.event(REACTION.TIMED_OUT, about);
  } else {
    QVErrorTracker.notify(failure);
    QVAnalytics.event(REACTION.NETWORK_ERROR, about);
  }
}

/** Of a feed that can't be followed. `listener` says by whom. */
export function reportListenerFailure(failure: unknown, listener: string): void {
  const text = `STREAM: ${listener} something went wrong, check the console logs: `;
  QVErrorTracker.notify(new Error(text + JSON.stringify(failure)));
}

/** What members are told when a list can't be kept up to date. */
export const realtimeApology = (): string =>
  oneOf([
    errors.realtimeListenerNotLoading1,
    errors.realtimeListenerNotLoading2,
    errors.realtimeListenerNotLoading3,
  ]);
