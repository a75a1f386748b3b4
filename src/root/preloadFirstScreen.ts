import { Platform } from 'react-native';
import type { RouteEntry } from '@/navigation/createStack';
import { prefetchHomeFeed } from '@/screens/home/readHomePage';
import { prefetchLiveChats } from '@/screens/home/useLiveChats';
import { Tabs } from '@/navigation/memberStack';
import { WelcomeStack } from '@/navigation/welcomeStack';
import { member } from '@/services/session/appStore';

const flattenRoutes = (routes: RouteEntry[]): RouteEntry[] =>
  routes.flatMap((entry) => [entry, ...flattenRoutes(entry.routes ?? [])]);

/** In the browser, the URL path consists of the route names that lead to the screen. */
const getInitialRouteNames = () => (Platform.OS === 'web' ? location.pathname.split('/') : []);

/**
 * Loads the first screen's code during start-up. If it loaded later, React would show the Suspense fallback, and keep it
 * for a moment even if the code has arrived.
 */
export async function preloadFirstScreen(): Promise<void> {
  const { isLoggedIn } = member();
  const names = isLoggedIn ? getInitialRouteNames() : ['WelcomeScreenContainer'];
  // `Tabs` is the root stack of signed-in members. It contains all their screens, not only the tabs.
  const entries = flattenRoutes(isLoggedIn ? Tabs.routes : WelcomeStack.routes);
  const matches = entries.filter(({ name }) => names.includes(name));
  // The URL may end at a stack, which then shows its first screen.
  const initialEntries = matches.flatMap((entry) => [entry, ...(entry.routes?.slice(0, 1) ?? [])]);
  const loaders = initialEntries.flatMap(({ screen }) => screen.fetchCode ?? []);
  // Home is part of the main bundle: prefetch its data instead.
  if (isLoggedIn && loaders.length === 0) {
    prefetchHomeFeed();
    prefetchLiveChats();
  }
  await Promise.allSettled(loaders.map((load) => load()));
}
