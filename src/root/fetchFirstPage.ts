import { Platform } from 'react-native';
import type { Entry } from '@/navigation/createStack';
import { readHomeAhead } from '@/screens/home/readHomePage';
import { readLiveChatsAhead } from '@/screens/home/useLiveChats';
import { Tabs } from '@/navigation/memberStack';
import { WelcomeStack } from '@/navigation/welcomeStack';
import { member } from '@/services/session/appStore';

const withInner = (routes: Entry[]): Entry[] =>
  routes.flatMap((entry) => [entry, ...withInner(entry.routes ?? [])]);

/** In a browser the address names the routes that lead to the page. */
const routesAtStart = () => (Platform.OS === 'web' ? location.pathname.split('/') : []);

/**
 * Gets the code of the page that comes first while the app still starts: once React has shown a loading page it keeps it
 * for a while, even if there is nothing left to wait for.
 */
export async function fetchFirstPage(): Promise<void> {
  const { isLoggedIn } = member();
  const names = isLoggedIn ? routesAtStart() : ['WelcomeScreenContainer'];
  const entries = withInner(isLoggedIn ? Tabs.routes : WelcomeStack.routes);
  const named = entries.filter(({ name }) => names.includes(name));
  // An address may name a stack alone.
  const first = named.flatMap((entry) => [entry, ...(entry.routes?.slice(0, 1) ?? [])]);
  const fetches = first.flatMap(({ screen }) => screen.fetchCode ?? []);
  // Home's code is always there, so what home shows is fetched in its place.
  if (isLoggedIn && fetches.length === 0) {
    readHomeAhead();
    readLiveChatsAhead();
  }
  await Promise.allSettled(fetches.map((fetch) => fetch()));
}
