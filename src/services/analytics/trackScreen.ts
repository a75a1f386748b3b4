import { QVErrorTracker } from './QVErrorTracker';
import { QVFirebaseAnalytics } from './QVFirebaseAnalytics';

/** Tells analytics which screen the member sees, and notes it for reports of errors. */
export function trackScreen(name: string): void {
  QVFirebaseAnalytics.trackScreenView(name);
  QVErrorTracker.leaveBreadcrumb(name);
}
