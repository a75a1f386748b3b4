/*
 * Sends an ad request on mount and keeps the answer in state. The effect has no dependencies, so
 * changed props don't load another ad. Its effect events still call the callbacks of the latest
 * render.
 */
import { useEffect, useEffectEvent, useState } from 'react';
import { requestAd, type AdRequest, type Creative } from './requestAd';

export type AdEvents = { onLoaded?: () => void; onFailed?: (failure: unknown) => void };

/** Requests an ad on mount. Returns undefined until it has loaded. */
export function useAd(
  adRequest: AdRequest,
  { onLoaded, onFailed }: AdEvents,
): Creative | undefined {
  const [creative, setCreative] = useState<Creative>();
  const sendRequest = useEffectEvent(() => requestAd(adRequest));
  const handleLoaded = useEffectEvent((ad: Creative) => {
    setCreative(ad);
    onLoaded?.();
  });
  const handleFailed = useEffectEvent((failure: unknown) => onFailed?.(failure));

  useEffect(() => {
    let isMounted = true;
    sendRequest().then(
      (ad) => isMounted && handleLoaded(ad),
      (failure: unknown) => isMounted && handleFailed(failure),
    );
    // An answer that arrives after unmounting is dropped, without calling either callback.
    return () => {
      isMounted = false;
    };
  }, []);
  return creative;
}
