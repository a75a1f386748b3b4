import { QVErrorTracker } from './QVErrorTracker';
import { QVFirebaseAnalytics } from './QVFirebaseAnalytics';

/** Reports a screen view to analytics, and adds it to the breadcrumbs of error reports. */
export function trackScreen(name: string): void {
  QVFirebaseAnalytics.trackScreenView(name);
  QVErrorTracker.leaveBreadcrumb(name);
}
