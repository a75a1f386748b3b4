import { QVAlerts } from '@/platform/dialogs/QVAlerts';
import { strings } from '@/resources/strings';

type Details = { title?: string; message?: string; code?: string | number };

/** The parts of a failure that a back end may have sent along. */
export const detailsOf = (failure: unknown): Details =>
  typeof failure === 'object' && failure ? failure : {};

/** A proxy answered in the place of the service: what it says is nothing for a member to read. */
export const isServiceDown = (failure: unknown): boolean =>
  /JSON Parse error|not valid JSON|non-json format/i.test(detailsOf(failure).message ?? '');

/** What to tell the member of a failure. */
export const messageOf = (failure: unknown): string =>
  isServiceDown(failure)
    ? strings.errors.serverIsDown
    : detailsOf(failure).message || strings.labels.tryAgain;

/** Long enough for the overlay of a page to be gone. */
const DELAY = 200;

/** Says why something didn't work, as soon as the page is free again. */
export function showFailure(
  title: string,
  failure: unknown,
  { delay = DELAY, onPress }: { delay?: number; onPress?: () => void } = {},
): void {
  setTimeout(() => void QVAlerts.showAlert(title, messageOf(failure), onPress), delay);
}
