import { currentSession, endCurrentSession } from '@/lib/session';
import type { Action } from './actionTypes';
import type { DeferredMiddleware, Dispatch } from './types';

export { currentSession };

/**
 * Runs deferred actions. One that a log-out overtakes goes on to its end, but stores nothing any more: what it has to
 * say is about somebody who has left, and the next member may be there already.
 */
export const runDeferred: DeferredMiddleware = (store) => (next) => (action) => {
  if (typeof action === 'function') {
    const started = currentSession();
    const inSession = (later: Action) =>
      started === currentSession() ? store.dispatch(later) : undefined;
    return action(inSession as Dispatch, () => store.getState(), undefined);
  }
  // What somebody signed out has asked for outlasts a reset.
  const isLogout = (action as Action).type === 'USER_LOGOUT';
  if (isLogout && store.getState().user.oauthId) endCurrentSession();
  return next(action);
};
