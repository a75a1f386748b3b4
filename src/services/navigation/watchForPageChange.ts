import { navigationRef } from './goTo';

const getCurrentKey = () =>
  navigationRef.isReady() ? navigationRef.getCurrentRoute()?.key : undefined;

/**
 * Returns a function that tells whether the user has left the current screen since this call. On another screen, an alert has to
 * name what it is about.
 */
export function watchForPageChange(): () => boolean {
  const initialKey = getCurrentKey();
  return () => getCurrentKey() !== initialKey;
}
