import { StreamApiError } from 'getstream';
import { QVAlerts } from '@/platform/dialogs/QVAlerts';

type Detail = {
  /** Kind of the reaction, such as "comment". */
  kind?: string;
};

const operationContexts: Record<string, string> = {
  'get-user-info': ' when loading user info',
  'get-feed': ' when loading the feed',
  'get-feed-next-page': ' when loading the next page of the feed',
  'get-notification-counts': ' when loading your unread notification counts',
  'upload-image': ' when uploading your image',
  'add-activity': ' when submitting your post',
};

/** Returns a general message for the operation. Has the same parameters as `getErrorMessage`, but doesn't need the error. */
export function fallbackErrorMessage(
  _failure: unknown,
  operation: string,
  detail: Detail = {},
): string {
  let context = operationContexts[operation] ?? '';
  if (operation === 'add-reaction') context = ` when submitting your ${detail.kind}`;
  if (operation === 'delete-reaction') context = ` when removing your ${detail.kind}`;
  const advice = operation === 'upload-image' ? ' If it is, the image is probably too big' : '';
  return `Something went wrong${context}. Is your internet working?${advice}`;
}

/** Logs the error. Returns the service's own message for an HTTP error, otherwise a general one for the operation. */
export function getErrorMessage(failure: unknown, operation: string, detail?: Detail): string {
  console.warn(operation, failure);
  if (failure instanceof StreamApiError) {
    const { status } = failure.response;
    const responseBody = failure.response.data as { detail?: unknown } | null;
    if (status >= 400 && status < 600 && typeof responseBody?.detail === 'string')
      return responseBody.detail;
  }
  return fallbackErrorMessage(failure, operation, detail);
}

export function handleError(failure: unknown, operation: string, detail?: Detail): void {
  void QVAlerts.showAlert(getErrorMessage(failure, operation, detail), '');
}
