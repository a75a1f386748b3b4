import { useEffect, useEffectEvent, useState } from 'react';
import { requestAd, type AdRequest, type Creative } from './requestAd';

export type AdEvents = { onLoaded?: () => void; onFailed?: (failure: unknown) => void };

/** Asks for one ad when the component comes. There is none until it has arrived. */
export function useAd(wanted: AdRequest, { onLoaded, onFailed }: AdEvents): Creative | undefined {
  const [creative, setCreative] = useState<Creative>();
  const ask = useEffectEvent(() => requestAd(wanted));
  const succeed = useEffectEvent((answer: Creative) => {
    setCreative(answer);
    onLoaded?.();
  });
  const fail = useEffectEvent((failure: unknown) => onFailed?.(failure));

  useEffect(() => {
    let isMounted = true;
    ask().then(
      (answer) => isMounted && succeed(answer),
      (failure: unknown) => isMounted && fail(failure),
    );
    return () => {
      isMounted = false;
    };
  }, []);
  return creative;
}
