import { navigationRef } from './goTo';

const getCurrentKey = () =>
  navigationRef.isReady() ? navigationRef.getCurrentRoute()?.key : undefined;

/**
 * Returns a function that tells whether the user has left the current screen since this call. Used for requests that continue
 * on other screens: if they fail there, the alert's title has to say what it is about.
 */
export function watchForPageChange(): () => boolean {
  const initialKey = getCurrentKey();
  return () => getCurrentKey() !== initialKey;
}
