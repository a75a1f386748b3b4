import { useEffect, useEffectEvent } from 'react';

/** Opening the keyboard during the page transition would make the animation stutter. */
const FOCUS_DELAY_MS = 500;

/** Focuses a field once the page has opened. */
export function useFocusOnOpening(focus: () => void): void {
  const onOpened = useEffectEvent(focus);
  useEffect(() => {
    const timer = setTimeout(() => onOpened(), FOCUS_DELAY_MS);
    return () => clearTimeout(timer);
  }, []);
}
