import { route, type Entry } from '@/navigation/createStack';
import { Tabs } from '@/navigation/memberStack';
import { WelcomeStack } from '@/navigation/welcomeStack';
import type { RoutePaths } from '@/services/navigation/goTo';
import type { RouteName } from '@/services/navigation/routes';

function findPaths<Names extends RouteName>(routes: Entry<Names>[]): Record<Names, string[][]> {
  const paths: Partial<Record<Names, string[][]>> = {};
  let level = routes.map((entry) => ({ entry, path: [] as string[] }));
  while (level.length > 0) {
    for (const { entry, path } of level) (paths[entry.name] ??= []).push(path);
    level = level.flatMap(({ entry: { name, routes: nestedRoutes = [] }, path }) =>
      nestedRoutes.map((entry) => ({ entry, path: [...path, name] })),
    );
  }
  return paths as Record<Names, string[][]>;
}

/** For each screen, the names of the navigators that lead to it. A route that is missing from every stack is a type error here. */
export const routePaths: RoutePaths = findPaths([...WelcomeStack.routes, route('Tabs', Tabs)]);
