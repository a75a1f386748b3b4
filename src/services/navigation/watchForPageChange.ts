import { navigationRef } from './goTo';

const getCurrentKey = () =>
  navigationRef.isReady() ? navigationRef.getCurrentRoute()?.key : undefined;

/**
 * Returns a function that tells whether the user has left the current screen since this call. Used for requests that continue
 * on other screens: if they fail there, the alert's title has to say what it is about. Without a screen yet, as while the app
 * starts, there is none to leave.
 */
export function watchForPageChange(): () => boolean {
  const initialKey = getCurrentKey();
  return () => initialKey !== undefined && getCurrentKey() !== initialKey;
}
