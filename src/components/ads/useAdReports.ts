import { useEffect, useRef, useState } from 'react';
import { QVConfig } from '@/config/QVConfig';
import { analyticsEvents } from '@/resources/analyticsEvents';
import { QVFirebaseAnalytics } from '@/services/analytics/QVFirebaseAnalytics';

type State = 'loading' | 'loaded' | 'failed';

const VIEWED_AFTER = 1000;
const { AD, AD_ACTIONS } = analyticsEvents;

const report = (event: string, unit: string) =>
  QVFirebaseAnalytics.trackAdEvent(
    event,
    QVConfig.get('google.analytics.defaultCategory'),
    AD_ACTIONS.VIEW,
    unit,
  );

/** Follows one ad: it is reported when it has loaded, and once when it was seen. */
export function useAdReports(unit: string, isVisible: boolean) {
  const [state, setState] = useState<State>('loading');
  const isSeen = useRef(false);

  useEffect(() => {
    if (QVConfig.get('devMode')) console.debug('Ad banner', unit);
  }, [unit]);

  useEffect(() => {
    if (state !== 'loaded' || !isVisible || isSeen.current) return;
    isSeen.current = true;
    setTimeout(() => report(AD.SLOT_VIEWED, unit), VIEWED_AFTER); // also when the banner has gone by then
  }, [state, isVisible, unit]);

  const loaded = () => {
    setState('loaded');
    console.debug('Ad loaded', unit);
    report(AD.SLOT_ONLOAD, unit);
  };
  const failed = (failure: unknown) => {
    setState('failed');
    console.debug('Ad failed to load', unit, failure);
  };
  return { state, loaded, failed };
}
