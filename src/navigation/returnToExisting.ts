import type { NavigationAction, NavigationState, Router } from '@react-navigation/native';
import { isDrawerOpen } from './drawerState';

function opensNewScreen({ routes }: NavigationState, { type, payload }: NavigationAction): boolean {
  const isOpen = () =>
    routes.some(({ name }) => payload && 'name' in payload && name === payload.name);
  return type === 'PUSH' || (type === 'NAVIGATE' && !isOpen());
}

/**
 * Changes the router of every stack. Navigating to a screen that is already open further down returns to it. And if a URL
 * opens a screen directly, the first screen of the stack is added below it, so that the user can go back.
 */
export const returnToExisting = <S extends NavigationState, A extends NavigationAction>(
  router: Router<S, A>,
): Partial<Router<S, A>> => ({
  getStateForAction: (state, action, options) => {
    // The browser's Back closes the open drawer, not the page below it. A page that closes itself sets `source`.
    if (action.type === 'GO_BACK' && !action.source && isDrawerOpen()) return null;
    return router.getStateForAction(
      state,
      action.type === 'NAVIGATE'
        ? { ...action, payload: { ...action.payload, pop: true } }
        : action,
      // The stack's own parameters are for the screen that it opened with, not for another one with the same name.
      opensNewScreen(state, action) ? { ...options, routeParamList: {} } : options,
    );
  },

  getRehydratedState: (state, options) => {
    const [firstRoute = ''] = options.routeNames;
    if (state.stale === false || state.routes[0]?.name === firstRoute) {
      return router.getRehydratedState(state, options);
    }
    const routes = [{ name: firstRoute }, ...state.routes];
    return router.getRehydratedState(
      { ...state, routes, index: routes.length - 1 } as typeof state,
      options,
    );
  },
});
