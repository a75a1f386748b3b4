import type { NavigationAction, NavigationState, Router } from '@react-navigation/native';

/**
 * Given to every stack. Going to a screen that is open further down returns to it. And a page that somebody comes to
 * by its address has the first screen of its stack below it, so that there is a way back.
 */
export const returnToExisting = <S extends NavigationState, A extends NavigationAction>(
  router: Router<S, A>,
): Partial<Router<S, A>> => ({
  getStateForAction: (state, action, options) =>
    router.getStateForAction(
      state,
      action.type === 'NAVIGATE'
        ? { ...action, payload: { ...action.payload, pop: true } }
        : action,
      options,
    ),

  getRehydratedState: (state, options) => {
    const [first = ''] = options.routeNames;
    if (state.stale === false || state.routes[0]?.name === first) {
      return router.getRehydratedState(state, options);
    }
    const routes = [{ name: first }, ...state.routes];
    return router.getRehydratedState(
      { ...state, routes, index: routes.length - 1 } as typeof state,
      options,
    );
  },
});
