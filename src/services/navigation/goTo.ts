import {
  CommonActions,
  createNavigationContainerRef,
  StackActions,
  type NavigationState,
  type ParamListBase,
  type PartialState,
} from '@react-navigation/native';
import type { RouteName, Screens } from './routes';

export const navigationRef = createNavigationContainerRef<ParamListBase>();

/**
 * The paths to each screen, the shortest one first. A path contains the names of the navigators around the screen, from the root
 * inwards.
 */
export type RoutePaths = Record<RouteName, string[][]>;
let routePaths: Partial<Record<string, string[][]>> = {};

export function setRoutePaths(paths: RoutePaths): void {
  routePaths = paths;
}

/** `stale` is only false if the navigator is mounted. Otherwise, the state may be incomplete. */
type State = NavigationState | PartialState<NavigationState> | undefined;

/** Returns the navigators that contain the visible screen, innermost first. */
function getFocusedNavigators(state: State): NavigationState[] {
  if (state?.stale !== false) return [];
  return [...getFocusedNavigators(state.routes[state.index]?.state), state];
}

/** Returns the key of the first navigator that contains the screen, whether it is visible or not. */
function findNavigatorWith(name: string, state: State): string | undefined {
  if (state?.stale !== false) return undefined;
  if (state.routeNames.includes(name)) return state.key;
  for (const route of state.routes) {
    const match = findNavigatorWith(name, route.state);
    if (match) return match;
  }
  return undefined;
}

/** Returns the key of the navigator to open a screen in. Prefers the innermost one around the visible screen. */
const findTargetNavigator = (name: string, root: State): string | undefined =>
  getFocusedNavigators(root).find(({ routeNames }) => routeNames.includes(name))?.key ??
  findNavigatorWith(name, root);

const getRootState = () => (navigationRef.isReady() ? navigationRef.getRootState() : undefined);

/** Whether a screen is open, visible or below others. Checks the current navigation state by default. */
export function isScreenOpen(name: RouteName, root: State = getRootState()): boolean {
  const isIn = (state: State): boolean =>
    state?.routes.some((route) => route.name === name || isIn(route.state)) === true;
  return isIn(root);
}

/** Navigation that isn't possible yet. A newer one replaces it. */
let pendingNavigation: { isPossible: () => boolean; navigate: () => void } | undefined;

/** Runs the pending navigation if it is possible now. `QVNavigation` calls this after every page change. */
export function runPendingNavigation(): void {
  if (!pendingNavigation?.isPossible()) return;
  const { navigate } = pendingNavigation;
  pendingNavigation = undefined;
  navigate();
}

/** Drops the pending navigation, so that it doesn't run for the next member. */
export function clearPendingNavigation(): void {
  pendingNavigation = undefined;
}

/**
 * Opens a screen by name from anywhere, even in a stack that isn't mounted yet. Returns to the screen if it is already open.
 * Signed-in members and signed-out users have different root navigators. If only the other one contains the screen, the screen
 * opens after the next sign-in or sign-out.
 */
export function openScreen(name: string, params?: object): void {
  const root = getRootState();
  const target = findTargetNavigator(name, root);
  if (target) {
    navigationRef.dispatch({ ...CommonActions.navigate(name, params), target });
    return;
  }
  const screenPaths = routePaths[name];
  if (!screenPaths) {
    console.warn(`No screen is called ${name}`);
    return;
  }
  // An empty path means that the screen is in the root navigator itself.
  const findPathFrom = (state: State) =>
    screenPaths.find(([topRoute = name]) => state?.routeNames?.includes(topRoute));
  const [topRoute, ...rest] = findPathFrom(root) ?? [];
  if (!topRoute) {
    pendingNavigation = {
      isPossible: () => findPathFrom(getRootState()) !== undefined,
      navigate: () => openScreen(name, params),
    };
    return;
  }
  // `initial: false` keeps the stack's first screen below. `pop` returns to a screen that is already open.
  const nestedParams = [...rest, name].reduceRight<object | undefined>(
    (inner, screen) => ({ screen, params: inner, initial: false, pop: true }),
    params,
  );
  navigationRef.dispatch(CommonActions.navigate(topRoute, nestedParams));
}

/** Like `openScreen`, but checks the screen's name and parameters at compile time. */
export const goTo = <Name extends RouteName>(name: Name, params?: Screens[Name]): void =>
  openScreen(name, params);

/** Always opens a new screen, on top of the current one. */
export const push = <Name extends RouteName>(name: Name, params: Screens[Name]): void =>
  navigationRef.dispatch(StackActions.push(name, params));

/** Runs `navigate` once the member's screens are mounted. */
export function navigateOnceSignedIn(navigate: () => void): void {
  pendingNavigation = {
    isPossible: () => getRootState()?.routeNames.includes('Tabs') === true,
    navigate,
  };
}

/**
 * Pushes a screen once `ready` settles. Does nothing if the user has left the current screen by then or has started
 * another navigation.
 */
export function pushWhenReady<Name extends RouteName>(
  ready: Promise<unknown>,
  name: Name,
  toParams: () => Screens[Name],
): void {
  const getCurrentKey = () => navigationRef.getCurrentRoute()?.key;
  const initialKey = getCurrentKey();
  let isReady = false;
  const navigation = {
    isPossible: () => isReady,
    navigate: () => {
      if (getCurrentKey() === initialKey) push(name, toParams());
    },
  };
  pendingNavigation = navigation;
  void ready.finally(() => {
    isReady = true;
    if (pendingNavigation === navigation) runPendingNavigation();
  });
}
