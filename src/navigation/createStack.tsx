import { useTheme as useNavigationTheme, type ParamListBase } from '@react-navigation/native';
import {
  createStackNavigator,
  TransitionPresets,
  type StackNavigationOptions,
  type StackScreenProps,
} from '@react-navigation/stack';
import type { ComponentType } from 'react';
import { BackButton } from '@/components/header/BackButton';
import { HeaderTitle } from '@/components/header/HeaderTitle';
import { isIPhone, useIsNarrow } from '@/resources/device';
import { defaultStackNavigatorStyle, narrowHeaderOptions } from '@/resources/sharedStyles';
import type { RouteName } from '@/services/navigation/routes';
import type { ScreenProps } from '@/services/navigation/screenProps';
import { pageFrame, pageHeader, stackFrame } from './PageFrame';
import { getSubjectId } from './screenSubjects';
import { returnToExisting } from './returnToExisting';

type Options =
  | StackNavigationOptions
  | ((props: StackScreenProps<ParamListBase>) => StackNavigationOptions);

/** A route with its screen or nested navigator. `Names` are the names of the route and of all routes nested in it. */
export type RouteEntry<Names extends RouteName = RouteName> = {
  name: Names;
  /** Lazy screens have `fetchCode`, which loads their code before they are opened. */
  screen: ComponentType & { fetchCode?: () => Promise<unknown> };
  options?: Options;
  routes?: RouteEntry<Names>[];
};

export type Navigator<Names extends RouteName = RouteName> = ComponentType & {
  routes: RouteEntry<Names>[];
};

export type NamesOf<Stack> = Stack extends Navigator<infer Names> ? Names : never;

/** Creates a route entry. The compiler checks that the screen accepts the route's parameters. */
export const route = <Name extends RouteName, Nested extends RouteName = never>(
  name: Name,
  screen: ComponentType<ScreenProps<Name>> | ComponentType | Navigator<Nested>,
  options?: Options,
): RouteEntry<Name | Nested> => ({
  name,
  screen: screen as ComponentType,
  options,
  routes: 'routes' in screen ? screen.routes : undefined,
});

/** Default header options, in the colours of the current theme. */
export function useHeaderOptions(): StackNavigationOptions {
  const { colors } = useNavigationTheme();
  const isNarrow = useIsNarrow();
  return {
    ...defaultStackNavigatorStyle,
    ...(isNarrow && narrowHeaderOptions),
    header: pageHeader,
    title: '', // each screen sets its own: the default would be the route name
    headerTitle: ({ children }) => <HeaderTitle>{children}</HeaderTitle>,
    headerShadowVisible: false,
    headerStyle: {
      backgroundColor: colors.card,
      borderBottomWidth: 1,
      borderBottomColor: colors.border,
    },
    headerTintColor: colors.primary,
    headerLeft: ({ canGoBack, onPress }) => canGoBack && <BackButton onPress={onPress} />,
  };
}

/**
 * Options for a full-screen page that slides up. The default presentation of iOS leaves a strip of the previous page
 * visible. Everything measured from the edges of the screen, such as the space for the keyboard, would be off by the height
 * of that strip.
 */
export const modalPage: StackNavigationOptions = {
  headerShown: false,
  presentation: 'modal',
  ...(isIPhone && TransitionPresets.ModalSlideFromBottomIOS),
};

/** Creates a stack navigator. `screenOptions` apply to all its screens and override the default header options. */
export function createStack<Names extends RouteName>(
  routes: RouteEntry<Names>[],
  screenOptions: StackNavigationOptions = {},
): Navigator<Names> {
  const Stack = createStackNavigator();
  function StackOfScreens({ route: stackRoute }: { route?: { params?: object } }) {
    const headerOptions = useHeaderOptions();
    // Parameters passed to the stack itself are meant for its first screen.
    const firstParams =
      stackRoute?.params && !('screen' in stackRoute.params) ? stackRoute.params : undefined;
    return (
      <Stack.Navigator
        UNSTABLE_router={returnToExisting}
        // Set explicitly: a screen opened on top of a modal would otherwise become a modal as well.
        screenOptions={{ presentation: 'card', ...headerOptions, ...screenOptions }}
      >
        {routes.map(({ name, screen, options, routes: nestedRoutes }, index) => (
          <Stack.Screen
            key={name}
            name={name}
            component={screen}
            layout={nestedRoutes ? stackFrame : pageFrame}
            getId={({ params }) => getSubjectId(name, params)}
            options={options}
            initialParams={index === 0 ? firstParams : undefined}
          />
        ))}
      </Stack.Navigator>
    );
  }
  return Object.assign(StackOfScreens, { routes });
}

/** Creates a stack for a screen that opens on top of the others, and for the screens opened from it. */
export const createModalStack = <Name extends RouteName, Extra extends RouteName = never>(
  name: Name,
  screen: ComponentType<ScreenProps<Name>> | ComponentType,
  extraRoutes: RouteEntry<Extra>[] = [],
  options: StackNavigationOptions = {},
): Navigator<Name | Extra> =>
  createStack<Name | Extra>([route(name, screen, options), ...extraRoutes]);
