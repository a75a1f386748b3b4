import { useCallback, useEffect, useRef } from 'react';

/**
 * Tells whether the page that asks is still open. What comes of a request after its reader has left says nothing, opens
 * nothing and closes nothing: it would speak on somebody else's page.
 */
export function useIsHere(): () => boolean {
  const isHere = useRef(true);
  useEffect(() => {
    isHere.current = true;
    return () => {
      isHere.current = false;
    };
  }, []);
  return useCallback(() => isHere.current, []);
}
