import type { NavigationAction, NavigationState, Router } from '@react-navigation/native';
import { isBackForDrawer } from '@/services/navigation/drawerState';

type Route = NavigationState['routes'][number];

/**
 * Returns the screens with the name of the route: those of a modal are nested. There may be several, or none if the first one was
 * closed below other screens, see `closePage`.
 */
const getOwnScreens = (route: Route): readonly Partial<Route>[] =>
  route.state?.routeNames?.includes(route.name)
    ? route.state.routes.filter(({ name }) => name === route.name)
    : [route];

/**
 * Changes the router of every stack. Navigating to a screen that is already open further down returns to it. And if a URL
 * opens a screen directly, the first screen of the stack is added below it, so that the user can go back.
 */
export const returnToExisting = <S extends NavigationState, A extends NavigationAction>(
  router: Router<S, A>,
): Partial<Router<S, A>> => ({
  getStateForAction: (state, action, options) => {
    if (isBackForDrawer(action)) return null;
    // The stack's own parameters are for the screen that it opened with, not for another one with the same name.
    const newScreenOptions = { ...options, routeParamList: {} };
    if (action.type === 'PUSH') return router.getStateForAction(state, action, newScreenOptions);
    if (action.type !== 'NAVIGATE') return router.getStateForAction(state, action, options);

    const { name, params } = action.payload as { name: string; params?: object };
    const getId = options.routeGetIdList[name];
    const id = getId?.({ params });
    const findScreen = (route: Route) =>
      getOwnScreens(route).findLast((screen) => id === undefined || getId?.(screen) === id);
    const sameRoutes = state.routes.filter((route) => route.name === name);
    const existingRoute = sameRoutes.findLast(findScreen);
    // The ids were compared above. The router would only compare those of the routes themselves.
    if (!existingRoute) {
      const type = sameRoutes.length > 0 ? 'PUSH' : action.type;
      const newAction = { ...action, type };
      return router.getStateForAction(state, newAction, {
        ...newScreenOptions,
        routeGetIdList: {},
      });
    }
    const index = state.routes.indexOf(existingRoute);
    const routes = state.routes.slice(0, index + 1);
    const screen = findScreen(existingRoute);
    // In a modal, other screens may be open on top of the one with the id.
    const isNested = id !== undefined && screen !== existingRoute;
    const newParams = isNested ? { screen: name, params: screen?.params, pop: true } : params;
    return router.getStateForAction(
      { ...state, routes, index },
      { ...action, payload: { ...action.payload, params: newParams } },
      { ...options, routeGetIdList: {} },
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
