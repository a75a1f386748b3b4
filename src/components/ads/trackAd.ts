import { QVConfig } from '@/config/QVConfig';
import { analyticsEvents } from '@/resources/analyticsEvents';
import { QVFirebaseAnalytics } from '@/services/analytics/QVFirebaseAnalytics';

const VIEWED_DELAY_MS = 1000;
const { AD, AD_ACTIONS } = analyticsEvents;

const trackSlotEvent = (event: typeof AD.SLOT_VIEWED, adUnitId: string) =>
  QVFirebaseAnalytics.trackAdEvent(
    event,
    QVConfig.get('google.analytics.defaultCategory'),
    AD_ACTIONS.VIEW,
    adUnitId,
  );

/** Tracks that the ad has loaded. */
export const trackAdLoaded = (adUnitId: string) => trackSlotEvent(AD.SLOT_ONLOAD, adUnitId);

/** Tracks after a second that the ad was viewed, even if it has disappeared by then. */
export const trackAdViewed = (adUnitId: string) =>
  void setTimeout(() => trackSlotEvent(AD.SLOT_VIEWED, adUnitId), VIEWED_DELAY_MS);
