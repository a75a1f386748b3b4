/*
 * Keeps the loading state of an ad and turns the callbacks of its view into reports. The caller
 * passes the returned handlers to the view; a load changes the state, which lets the effect below
 * report a sighting.
 */
import { useEffect, useRef, useState } from 'react';
import { QVConfig } from '@/config/QVConfig';
import { reportAd, reportSeenAd } from './reportAd';

type State = 'loading' | 'loaded' | 'failed';

type Listeners = { adLoaded?: () => void; adFailed?: () => void };

/** Follows one ad: it is reported when it has loaded, and once when it was seen. */
export function useAdReports(unit: string, isVisible: boolean, { adLoaded, adFailed }: Listeners) {
  const [state, setState] = useState<State>('loading');
  // A ref, since setting it needs no new render.
  const isSeen = useRef(false);

  useEffect(() => {
    if (QVConfig.get('devMode')) console.debug('Ad banner', unit);
  }, [unit]);

  useEffect(() => {
    // Loading and coming into view can happen in either order; the report waits for both.
    if (state !== 'loaded' || !isVisible || isSeen.current) return;
    isSeen.current = true;
    reportSeenAd(unit);
  }, [state, isVisible, unit]);

  const onLoaded = () => {
    adLoaded?.();
    setState('loaded');
    console.debug('Ad loaded', unit);
    reportAd(unit);
  };
  const onFailed = (failure: unknown) => {
    setState('failed');
    console.debug('Ad failed to load', unit, failure);
    adFailed?.();
  };
  return { state, onLoaded, onFailed };
}
