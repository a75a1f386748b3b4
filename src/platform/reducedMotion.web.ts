import { useSyncExternalStore } from 'react';

const query = matchMedia('(prefers-reduced-motion: reduce)');
const subscribe = (listener: () => void) => {
  query.addEventListener('change', listener);
  return () => query.removeEventListener('change', listener);
};
const isWanted = () => query.matches;

/** Whether the member has asked for less movement. */
export const useReducedMotion = (): boolean => useSyncExternalStore(subscribe, isWanted);
