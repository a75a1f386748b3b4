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

export function setHomes(ways: Homes): void {
  homes = ways;
}

type State = NavigationState | PartialState<NavigationState> | undefined;

/** The navigators on the way to the page in front, the nearest to it first. */
function navigatorsInFront(state: State): NavigationState[] {
  if (state?.stale !== false) return [];
  return [...navigatorsInFront(state.routes[state.index]?.state), state];
}

function anyNavigatorWith(name: string, state: State): string | undefined {
  if (state?.stale !== false) return undefined;
  if (state.routeNames.includes(name)) return state.key;
  for (const route of state.routes) {
    const found = anyNavigatorWith(name, route.state);
    if (found) return found;
  }
  return undefined;
}

/** Where a screen opens: over the page in front, wherever its place is on the way up from there, and only then elsewhere. */
const placeOf = (name: string, root: State): string | undefined =>
  navigatorsInFront(root).find(({ routeNames }) => routeNames.includes(name))?.key ??
  anyNavigatorWith(name, root);

const rootState = () => (navigationRef.isReady() ? navigationRef.getRootState() : undefined);

/** Where somebody wants to go who can't yet. There is one such wish at a time, the newest. */
let wish: { isDue: () => boolean; go: () => void } | undefined;

/** Fulfils the wish if it can be done now. */
export function goPending(): void {
  if (!wish?.isDue()) return;
  const { go } = wish;
  wish = undefined;
  go();
}

/** Nobody is led on by what the former member opened. */
export function forgetPending(): void {
  wish = undefined;
}

/**
 * Opens a screen from anywhere, also in a stack not opened yet. An open one is returned to. A screen that only the
 * other root has waits until that root is there.
 */
export function open(name: string, params?: object): void {
  const root = rootState();
  const target = placeOf(name, root);
  if (target) {
    navigationRef.dispatch({ ...CommonActions.navigate(name, params), target });
    return;
  }
  const ways = homes[name];
  if (!ways) {
    console.warn(`No screen is called ${name}`);
    return;
  }
  const wayFrom = (state: State) => ways.find(([top = name]) => state?.routeNames?.includes(top));
  const [first, ...rest] = wayFrom(root) ?? [];
  if (!first) {
    wish = { isDue: () => wayFrom(rootState()) !== undefined, go: () => open(name, params) };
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

/** For ways that begin at a member's pages. */
export function goOnceSignedIn(go: () => void): void {
  wish = { isDue: () => rootState()?.routeNames.includes('Tabs') === true, go };
}

/**
 * Opens a page once something is there that it needs. Whoever has left the page in front meanwhile, or wants to go
 * somewhere else, isn't taken away from there.
 */
export function pushAfter<Name extends RouteName>(
  ready: Promise<unknown>,
  name: Name,
  toParams: () => Screens[Name],
): void {
  const pageInFront = () => navigationRef.getCurrentRoute()?.key;
  const page = pageInFront();
  let isReady = false;
  const mine = {
    isDue: () => isReady,
    go: () => {
      if (pageInFront() === page) push(name, toParams());
    },
  };
  wish = mine;
  void ready.finally(() => {
    isReady = true;
    if (wish === mine) goPending();
  });
}
