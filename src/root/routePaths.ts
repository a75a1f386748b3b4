import { route, type RouteEntry } from '@/navigation/createStack';
import { Tabs } from '@/navigation/memberStack';
import { WelcomeStack } from '@/navigation/welcomeStack';
import type { RoutePaths } from '@/services/navigation/goTo';
import type { RouteName } from '@/services/navigation/routes';

function findPaths<Names extends RouteName>(
  routes: RouteEntry<Names>[],
): Record<Names, string[][]> {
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

/**
 * For each screen, the paths that lead to it, shortest first. A path is the names of the navigators around the screen. A route
 * that is missing from every stack is a type error here.
 */
export const routePaths: RoutePaths = findPaths([...WelcomeStack.routes, route('Tabs', Tabs)]);
