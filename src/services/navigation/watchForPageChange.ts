import { navigationRef } from './goTo';

const getCurrentKey = () =>
  navigationRef.isReady() ? navigationRef.getCurrentRoute()?.key : undefined;

/**
 * Remembers the current screen. The returned function tells whether the user has left it since: an alert then has to name the
 * thing that it is about.
 */
export function watchForPageChange(): () => boolean {
  const initialKey = getCurrentKey();
  return () => getCurrentKey() !== initialKey;
}
