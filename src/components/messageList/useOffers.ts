import { useEffect, useRef, useState } from 'react';
import { constants } from '@/resources/constants';
import type { FloatingMessageBarHandle } from './FloatingMessageBar';

export interface Offer {
  label: string;
  onPress: () => void;
  /** It goes by itself after a while. */
  isBrief?: boolean;
}

/** What the floating bar over a list leads to, one thing at a time. */
export function useOffers<Offered extends Offer>() {
  const bar = useRef<FloatingMessageBarHandle>(null);
  const [offered, setOffered] = useState<Offered>();
  useEffect(() => {
    if (!offered?.isBrief) return undefined;
    const timer = setTimeout(() => bar.current?.dismiss(), constants.DEFAULT_MESSAGE_BAR_TIMEOUT);
    return () => clearTimeout(timer);
  }, [offered]);
  return {
    offered,
    offer: (next: Offered) => {
      setOffered(next);
      bar.current?.show();
    },
    dismiss: () => bar.current?.dismiss(),
    /** For the bar itself. */
    barProps: {
      ref: bar,
      label: offered?.label,
      onPressed: offered?.onPress,
      onDismissed: () => setOffered(undefined),
    },
  };
}
