import { useEffect, useRef, useState } from 'react';
import { QVConfig } from '@/config/QVConfig';
import { reportAd, reportSeenAd } from './reportAd';

type State = 'loading' | 'loaded' | 'failed';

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
    reportSeenAd(unit);
  }, [state, isVisible, unit]);

  const loaded = () => {
    setState('loaded');
    console.debug('Ad loaded', unit);
    reportAd(unit);
  };
  const failed = (failure: unknown) => {
    setState('failed');
    console.debug('Ad failed to load', unit, failure);
  };
  return { state, loaded, failed };
}
