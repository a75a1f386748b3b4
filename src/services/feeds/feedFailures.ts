import { analyticsEvents } from '@/resources/analyticsEvents';
import { constants } from '@/resources/constants';
import { isObject } from '@/resources/mergeDeep';
import { QVAnalytics } from '@/services/analytics/QVAnalytics';
import { QVErrorTracker } from '@/services/analytics/QVErrorTracker';

const { TIMED_OUT, NETWORK_ERROR } = analyticsEvents.STREAM;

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
