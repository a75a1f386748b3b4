import type { Action } from './actionTypes';
import type { DeferredMiddleware, Dispatch } from './types';

let session = 0;

/** Another number after each log-out of a member. */
export const currentSession = (): number => session;

/**
 * Runs deferred actions. One that a log-out overtakes goes on to its end, but stores nothing any more: what it has to
 * say is about somebody who has left, and the next member may be there already.
 */
export const runDeferred: DeferredMiddleware = (store) => (next) => (action) => {
  if (typeof action === 'function') {
    const started = session;
    const inSession = (later: Action) => (started === session ? store.dispatch(later) : undefined);
    return action(inSession as Dispatch, () => store.getState(), undefined);
  }
  // What somebody signed out has asked for outlasts a reset.
  if ((action as Action).type === 'USER_LOGOUT' && store.getState().user.oauthId) session += 1;
  return next(action);
};
