import { navigationRef } from './goTo';

const pageInFront = () =>
  navigationRef.isReady() ? navigationRef.getCurrentRoute()?.key : undefined;

/**
 * Tells later on whether the member has gone on to another page since. There an alert has to say what it is about: it would
 * seem to speak of that page.
 */
export function watchPage(): () => boolean {
  const page = pageInFront();
  return () => pageInFront() !== page;
}
