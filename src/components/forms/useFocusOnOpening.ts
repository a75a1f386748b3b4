import { useEffect, useEffectEvent } from 'react';

/** Before the page has come in, a keyboard would make it stumble. */
const DELAY = 500;

/** Puts the focus into the field that the page is about. */
export function useFocusOnOpening(focus: () => void): void {
  const onOpened = useEffectEvent(focus);
  useEffect(() => {
    const timer = setTimeout(() => onOpened(), DELAY);
    return () => clearTimeout(timer);
  }, []);
}
