import type { NavigationAction, NavigationState, Router } from '@react-navigation/native';
import { isDrawerOpen } from './drawerState';

type Route = NavigationState['routes'][number];

/**
 * Whether a modal's own screen was closed, but not the screens that were opened from it: see `closePage`. The modal has the same name
 * as its screen.
 */
const isModalClosed = ({ name, state }: Route): boolean =>
  state?.routeNames?.includes(name) === true && !state.routes.some((route) => route.name === name);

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
    if (action.type !== 'NAVIGATE' && action.type !== 'PUSH')
      return router.getStateForAction(state, action, options);

    const { name, params } = action.payload as { name: string; params?: object };
    const getId = options.routeGetIdList[name];
    const id = getId?.({ params });
    const existingRoute = state.routes.findLast(
      (route) => route.name === name && (id === undefined || getId?.(route) === id),
    );
    const isClosed = existingRoute !== undefined && isModalClosed(existingRoute);
    const type = isClosed ? 'PUSH' : action.type;
    return router.getStateForAction(
      state,
      {
        ...action,
        type,
        payload: { ...action.payload, ...(type === 'NAVIGATE' && { pop: true }) },
      },
      {
        ...options,
        // A pushed screen with an existing id would only move to the top.
        ...(isClosed && { routeGetIdList: {} }),
        // The stack's own parameters are for the screen that it opened with, not for another one with the same name.
        ...((type === 'PUSH' || !existingRoute) && { routeParamList: {} }),
      },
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
