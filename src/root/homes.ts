import type { Entry } from '@/navigation/createStack';
import { Tabs } from '@/navigation/memberStack';
import { WelcomeStack } from '@/navigation/welcomeStack';
import type { Homes } from '@/services/navigation/goTo';

/** The shortest way to each screen, through the navigators above it. */
function waysThrough(routes: Entry[]): Homes {
  const ways: Homes = {};
  let level = routes.map((entry) => ({ entry, way: [] as string[] }));
  while (level.length > 0) {
    for (const { entry, way } of level) ways[entry.name] ??= way;
    level = level.flatMap(({ entry: { name, routes: inner = [] }, way }) =>
      inner.map((entry) => ({ entry, way: [...way, name] })),
    );
  }
  return ways;
}

export const homes: Homes[] = [
  waysThrough(WelcomeStack.routes),
  waysThrough([{ name: 'Tabs', screen: Tabs, routes: Tabs.routes }]),
];
