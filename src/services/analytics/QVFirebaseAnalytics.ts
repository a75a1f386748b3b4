/*
 * Sends screen views to Firebase alone, but ad events to Firebase and to `QVAnalytics.event`. Both
 * get the same properties, while only Firebase gets a changed event name.
 */
import { firebaseAnalytics } from '@/platform/collector/firebaseAnalytics';
import type { AdSlot, EventName } from '@/resources/analyticsEvents';
import { QVAnalytics } from './QVAnalytics';

/** Reports screen views and ad events. */
export const QVFirebaseAnalytics = {
  trackScreenView(screenName: string): void {
    firebaseAnalytics.logScreenView({ screen_name: screenName });
  },

  trackAdEvent(event: EventName<AdSlot>, category: string, label: string, slot: string): void {
    const properties = { category, label, slot };
    firebaseAnalytics.logEvent(event.replace(':', '_'), properties); // Firebase doesn't allow colons
    QVAnalytics.event(event, properties);
  },
};
