import { useSyncExternalStore } from 'react';

const query = matchMedia('(prefers-reduced-motion: reduce)');
const subscribe = (listener: () => void) => {
  query.addEventListener('change', listener);
  return () => query.removeEventListener('change', listener);
};
const isReduced = () => query.matches;

/** Whether reduced motion is turned on in the system settings. */
export const useReducedMotion = (): boolean => useSyncExternalStore(subscribe, isReduced);
