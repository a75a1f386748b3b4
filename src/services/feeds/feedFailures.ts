import { explainFailure, getFailureKind } from '@/lib/failures';
import { pickRandom } from '@/lib/texts';
import { QVAlerts } from '@/platform/dialogs/QVAlerts';
import { analyticsEvents } from '@/resources/analyticsEvents';
import { constants } from '@/resources/constants';
import { isObject } from '@/resources/mergeDeep';
import { strings } from '@/resources/strings';
import { QVAnalytics } from '@/services/analytics/QVAnalytics';
import { QVErrorTracker } from '@/services/analytics/QVErrorTracker';

const { TIMED_OUT, NETWORK_ERROR, REACTION } = analyticsEvents.STREAM;
const { errors } = strings;

/** Whether a request to the feed service timed out. The `message` of its errors can be a string or an object. */
export function isTimeoutError(failure: unknown): boolean {
  const message = (failure as { message?: unknown } | null | undefined)?.message;
  return isObject(message)
    ? message.code === constants.STREAM_ERROR_CODE_TIMEOUT
    : typeof message === 'string' && message.includes(constants.STREAM_ERROR_CODE_TIMEOUT);
}

/**
 * Logs a failed request to the feed service: always in analytics, and in the error tracker unless it was a timeout. `Type` names
 * the operation, `ID` is the signed-in member's id.
 */
export function reportFeedFailure(failure: unknown, details: { Type: string; ID?: string }): void {
  if (isTimeoutError(failure)) {
    QVAnalytics.event(TIMED_OUT, details);
  } else {
    QVErrorTracker.notify(failure);
    QVAnalytics.event(NETWORK_ERROR, details);
  }
}

/** Like `reportFeedFailure`, for a reaction that the service didn't save. `Screen` says where the member reacted. */
export function reportReactionFailure(failure: unknown, kind: string | undefined, Screen: string) {
  const details = { Type: kind, Screen };
  if (isTimeoutError(failure)) {
    QVAnalytics.event(REACTION.TIMED_OUT, details);
  } else {
    QVErrorTracker.notify(failure);
    QVAnalytics.event(REACTION.NETWORK_ERROR, details);
  }
}

/** Shows that a like or bookmark couldn't be changed. If the post was deleted, the request has already shown that. */
export function showReactionFailure(failure: unknown): void {
  if (getFailureKind(failure) !== 'gone') QVAlerts.showToast(explainFailure(failure));
}

/** Handles an error of a post list if the operation has added or removed a reaction. */
export function handleReactionFailure(
  failure: unknown,
  operation: string,
  kind: string | undefined,
  Screen: string,
): void {
  if (operation === 'add-reaction') reportReactionFailure(failure, kind, Screen);
  if (operation === 'add-reaction' || operation === 'delete-reaction') showReactionFailure(failure);
}

/** Reports a failed subscription to a feed. `subscriberName` is the component that subscribed. */
export function reportListenerFailure(failure: unknown, subscriberName: string): void {
  const text = `STREAM: ${subscriberName} something went wrong, check the console logs: `;
  QVErrorTracker.notify(new Error(text + JSON.stringify(failure)));
}

/** Returns a random error message for members, for lists whose realtime updates fail. */
export const getRealtimeErrorMessage = (): string =>
  pickRandom([
    errors.realtimeListenerNotLoading1,
    errors.realtimeListenerNotLoading2,
    errors.realtimeListenerNotLoading3,
  ]);
