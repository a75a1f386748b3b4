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

/** The ways to each screen through the navigators above it, the shortest first. */
export type Homes = Record<RouteName, string[][]>;
let homes: Partial<Record<string, string[][]>> = {};
let pending: [name: string, params?: object] | undefined;

export function setHomes(ways: Homes): void {
  homes = ways;
}

/** The open navigator that has the screen; what the person is looking at comes first. */
function ownerOf(
  name: string,
  state?: NavigationState | PartialState<NavigationState>,
): string | undefined {
  if (state?.stale !== false) return undefined;
  const focused = state.routes[state.index];
  const inside = ownerOf(name, focused?.state);
  if (inside || state.routeNames.includes(name)) return inside ?? state.key;
  for (const route of state.routes) {
    const found = route === focused ? undefined : ownerOf(name, route.state);
    if (found) return found;
  }
  return undefined;
}

/**
 * Opens a screen from anywhere, also in a stack not opened yet. An open one is returned to. A screen
 * that only the other root has waits until that root is there: a link that arrives while signed out
 * opens after sign-in.
 */
export function open(name: string, params?: object): void {
  const root = navigationRef.isReady() ? navigationRef.getRootState() : undefined;
  const target = ownerOf(name, root);
  if (target) {
    navigationRef.dispatch({ ...CommonActions.navigate(name, params), target });
    return;
  }
  const ways = homes[name];
  if (!ways) {
    console.warn(`No screen is called ${name}`);
    return;
  }
  const [first, ...rest] = ways.find(([top = '']) => root?.routeNames.includes(top)) ?? [];
  if (!first) {
    pending = [name, params];
    return;
  }
  const nested = [...rest, name].reduceRight<object | undefined>(
    (inner, screen) => ({ screen, params: inner, initial: false, pop: true }),
    params,
  );
  navigationRef.dispatch(CommonActions.navigate(first, nested));
}

export const goTo = <Name extends RouteName>(name: Name, params?: Screens[Name]): void =>
  open(name, params);

/** Always another page, on top of the one the member looks at. */
export const push = <Name extends RouteName>(name: Name, params: Screens[Name]): void =>
  navigationRef.dispatch(StackActions.push(name, params));

/** Opens what had to wait. */
export function goPending(): void {
  const next = pending;
  pending = undefined;
  if (next) open(...next);
}

/** Nobody is led on by what the former member opened. */
export function forgetPending(): void {
  pending = undefined;
}
