import { navigationRef } from './goTo';

const getCurrentKey = () =>
  navigationRef.isReady() ? navigationRef.getCurrentRoute()?.key : undefined;

/**
 * Remembers the current screen. The returned function tells whether the user has left it since. If so, an alert must say
 * what it refers to.
 */
export function watchForPageChange(): () => boolean {
  const initialKey = getCurrentKey();
  return () => getCurrentKey() !== initialKey;
}
