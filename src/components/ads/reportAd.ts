import { QVConfig } from '@/config/QVConfig';
import { analyticsEvents } from '@/resources/analyticsEvents';
import { QVFirebaseAnalytics } from '@/services/analytics/QVFirebaseAnalytics';

const VIEWED_AFTER = 1000;
const { AD, AD_ACTIONS } = analyticsEvents;

const report = (event: typeof AD.SLOT_VIEWED, unit: string) =>
  QVFirebaseAnalytics.trackAdEvent(
    event,
    QVConfig.get('google.analytics.defaultCategory'),
    AD_ACTIONS.VIEW,
    unit,
  );

/** It has loaded. */
export const reportAd = (unit: string) => report(AD.SLOT_ONLOAD, unit);

/** It counts as seen a second later, also when it has gone by then. */
export const reportSeenAd = (unit: string) =>
  void setTimeout(() => report(AD.SLOT_VIEWED, unit), VIEWED_AFTER);
