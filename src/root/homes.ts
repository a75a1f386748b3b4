import { route, type Entry } from '@/navigation/createStack';
import { Tabs } from '@/navigation/memberStack';
import { WelcomeStack } from '@/navigation/welcomeStack';
import type { Homes } from '@/services/navigation/goTo';
import type { RouteName } from '@/services/navigation/routes';

function waysThrough<Names extends RouteName>(routes: Entry<Names>[]): Record<Names, string[][]> {
  const ways: Partial<Record<Names, string[][]>> = {};
  let level = routes.map((entry) => ({ entry, way: [] as string[] }));
  while (level.length > 0) {
    for (const { entry, way } of level) (ways[entry.name] ??= []).push(way);
    level = level.flatMap(({ entry: { name, routes: inner = [] }, way }) =>
      inner.map((entry) => ({ entry, way: [...way, name] })),
    );
  }
  return ways as Record<Names, string[][]>;
}

/** The screens of somebody signed out, and those of a member. A route that stands in no stack doesn't compile here. */
export const homes: Homes = waysThrough([...WelcomeStack.routes, route('Tabs', Tabs)]);
