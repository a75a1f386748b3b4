import type { NavigationState, PartialState } from '@react-navigation/native';
import { createElement, lazy, useState, type ComponentType } from 'react';
import { restartForNewRelease } from '@/platform/browser/newRelease';
import { pause } from '@/platform/pause';
import { navigationRef } from '@/services/navigation/goTo';
import { member } from '@/services/session/appStore';

type Load<Pages> = () => Promise<Pages>;

const RETRY_DELAY_MS = 2000;

/** Keys of the routes that show a loading page. */
export const loadingRoutes = new Set<string>();
type State = NavigationState | PartialState<NavigationState>;
const countScreens = (state?: State): number =>
  state?.routes.reduce((sum, route) => sum + (route.state ? countScreens(route.state) : 1), 0) ?? 0;

/**
 * Whether the browser can reload the app without the member losing anything: only while a loading page is visible, and not during
 * a sign-up, whose answers aren't saved.
 */
function canReload(): boolean {
  if (!loadingRoutes.has(navigationRef.getCurrentRoute()?.key ?? '')) return false;
  // Two screens are the welcome page and the loading page. With more, a sign-up may be in progress.
  return member().isLoggedIn || countScreens(navigationRef.getRootState()) <= 2;
}

const loadedPages = new Map<Load<unknown>, unknown>();

/** Loads and caches a module of screens. */
async function fetchPages<Pages>(load: Load<Pages>): Promise<Pages> {
  const pages = await load();
  loadedPages.set(load, pages);
  return pages;
}

async function fetchUntilLoaded<Pages>(load: Load<Pages>): Promise<Pages> {
  try {
    return await fetchPages(load);
  } catch {
    await pause(RETRY_DELAY_MS); // also long enough for unsent text to be saved before a reload
    // A new release may have removed this code from the server. Then only a reload helps.
    if (canReload()) await restartForNewRelease(canReload);
    return fetchUntilLoaded(load);
  }
}

/**
 * Creates a screen whose code loads when it is first opened, together with the other screens of its module. Without a
 * connection, loading is retried until it succeeds.
 */
function createLazyScreen<Pages, Name extends keyof Pages>(
  load: Load<Pages>,
  name: Name,
): Pages[Name] {
  const getPage = (pages: unknown) => (pages as Pages)[name] as ComponentType;
  const LazyPage = lazy(async () => ({ default: getPage(await fetchUntilLoaded(load)) }));

  /** `lazy` always suspends for a moment, so code that has already been loaded renders without it. */
  function Screen(props: object) {
    const [Page] = useState(() =>
      loadedPages.has(load) ? getPage(loadedPages.get(load)) : LazyPage,
    );
    return createElement(Page, props);
  }
  // `Screen` passes on all props, so it has the type of the screen that it loads.
  return Object.assign(Screen, { fetchCode: () => fetchPages(load) }) as Pages[Name];
}

/**
 * Returns lazy versions of the screens that a module exports. The module loads when one of them is first opened, or when
 * `fetchCode` is called.
 */
export function createLazyPages<Pages extends object>(load: Load<Pages>) {
  const cache: Partial<Pages> = {};
  const pages = new Proxy(cache, {
    get: (_, name) => (cache[name as keyof Pages] ??= createLazyScreen(load, name as keyof Pages)),
  }) as Pages;
  return { pages, fetchCode: () => fetchPages(load) };
}
