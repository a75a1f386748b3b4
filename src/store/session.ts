import { currentSession, endCurrentSession } from '@/lib/session';
import type { Action } from './actionTypes';
import type { ThunkMiddleware, Dispatch } from './types';

export { currentSession };

/**
 * Runs dispatched thunks. If the session ends while a thunk is running, the actions it dispatches later are dropped: they
 * belong to the previous member, and another one may have signed in.
 */
export const thunkMiddleware: ThunkMiddleware = (store) => (next) => (action) => {
  if (typeof action === 'function') {
    const session = currentSession();
    const dispatchInSession = (laterAction: Action) =>
      session === currentSession() ? store.dispatch(laterAction) : undefined;
    // The last argument is the extra argument of redux-thunk, which this app doesn't use.
    return action(dispatchInSession as Dispatch, () => store.getState(), undefined);
  }
  // Without a signed-in member, USER_LOGOUT only resets the state: pending requests stay valid.
  const isLogout = (action as Action).type === 'USER_LOGOUT';
  if (isLogout && store.getState().user.oauthId) endCurrentSession();
  return next(action);
};
