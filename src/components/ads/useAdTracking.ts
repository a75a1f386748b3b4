import { useEffect, useRef, useState } from 'react';
import { QVConfig } from '@/config/QVConfig';
import { trackAdLoaded, trackAdViewed } from './trackAd';

type State = 'loading' | 'loaded' | 'failed';

/** Callback props of the banner. */
type Listeners = { adLoaded?: () => void; adFailed?: () => void };

/**
 * Returns the loading state of an ad, and the event handlers to pass to its `AdView`. Tracks once that the ad has loaded,
 * and once that it has come into view.
 */
export function useAdTracking(
  adUnitId: string,
  isVisible: boolean,
  { adLoaded, adFailed }: Listeners,
) {
  const [state, setState] = useState<State>('loading');
  const hasTrackedView = useRef(false);

  useEffect(() => {
    if (QVConfig.get('devMode')) console.debug('Ad banner', adUnitId);
  }, [adUnitId]);

  useEffect(() => {
    if (state !== 'loaded' || !isVisible || hasTrackedView.current) return;
    hasTrackedView.current = true;
    trackAdViewed(adUnitId);
  }, [state, isVisible, adUnitId]);

  const onLoaded = () => {
    adLoaded?.();
    setState('loaded');
    console.debug('Ad loaded', adUnitId);
    trackAdLoaded(adUnitId);
  };
  const onFailed = (failure: unknown) => {
    setState('failed');
    console.debug('Ad failed to load', adUnitId, failure);
    adFailed?.();
  };
  return { state, onLoaded, onFailed };
}
