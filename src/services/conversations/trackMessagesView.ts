/*
 * Reports a view of the conversations to three analytics services, then hands the number of views
 * so far to the profile hint. The counter is shared by all calls and starts again at 0 when the
 * session ends.
 */
import { showProfileHintForReturningUser } from '@/services/hints/hints';
import { analyticsEvents } from '@/resources/analyticsEvents';
import { QVAnalytics } from '@/services/analytics/QVAnalytics';
import { QVErrorTracker } from '@/services/analytics/QVErrorTracker';
import { QVFirebaseAnalytics } from '@/services/analytics/QVFirebaseAnalytics';
import { linkSource } from '@/services/links/linkSource';
import { member } from '@/services/session/appStore';
import { onSessionEnd } from '@/services/session/logOut';

let views = 0;
onSessionEnd(() => {
  views = 0;
});

/** Reports a view of the conversations to analytics, and its source if it was a link. */
export function trackMessagesView(from?: string): void {
  const source = linkSource(from);
  QVFirebaseAnalytics.trackScreenView(analyticsEvents.MESSAGES_LIST_SCREEN);
  QVErrorTracker.leaveBreadcrumb(analyticsEvents.MESSAGES_LIST_SCREEN);
  // Without a source the event gets an empty object, not a `From` that is undefined.
  QVAnalytics.event(analyticsEvents.MESSAGES.VIEWED, source ? { From: source } : {});
  // Counted before the hint is requested, so the first view of a session passes 1.
  views++;
  showProfileHintForReturningUser(views, member()).catch((failure: unknown) =>
    console.warn('Hint', failure),
  );
}
