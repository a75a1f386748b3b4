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
import { defaultStackNavigatorStyle, narrowHeader } from '@/resources/sharedStyles';
import type { RouteName } from '@/services/navigation/routes';
import type { ScreenProps } from '@/services/navigation/screenProps';
import { pageFrame, pageHeader, stackFrame } from './PageFrame';
import { subjectOf } from './pageRules';
import { returnToExisting } from './returnToExisting';

type Options =
  | StackNavigationOptions
  | ((props: StackScreenProps<ParamListBase>) => StackNavigationOptions);

/** A route with its screen, or with a navigator of its own. The type names it and all routes below it. */
export type Entry<Names extends RouteName = RouteName> = {
  name: Names;
  /** One whose code comes later can be asked for it. */
  screen: ComponentType & { fetchCode?: () => Promise<unknown> };
  options?: Options;
  routes?: Entry<Names>[];
};

export type Navigator<Names extends RouteName = RouteName> = ComponentType & {
  routes: Entry<Names>[];
};

export type NamesOf<Stack> = Stack extends Navigator<infer Names> ? Names : never;

/** Ties a route to a screen that takes that route's parameters. */
export const route = <Name extends RouteName, Below extends RouteName = never>(
  name: Name,
  screen: ComponentType<ScreenProps<Name>> | ComponentType | Navigator<Below>,
  options?: Options,
): Entry<Name | Below> => ({
  name,
  screen: screen as ComponentType,
  options,
  routes: 'routes' in screen ? screen.routes : undefined,
});

/** Header options that follow the theme. */
export function useHeaderOptions(): StackNavigationOptions {
  const { colors } = useNavigationTheme();
  const isNarrow = useIsNarrow();
  return {
    ...defaultStackNavigatorStyle,
    ...(isNarrow && narrowHeader),
    header: pageHeader,
    title: '', // a screen says its own; a route's name is none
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
 * For a page that slides up over the others and covers the whole screen. An iPhone would leave a strip of them in sight,
 * and what is counted from the screen's edges, such as the room for the keyboard, would be wrong by as much.
 */
export const modalPage: StackNavigationOptions = {
  headerShown: false,
  presentation: 'modal',
  ...(isIPhone && TransitionPresets.ModalSlideFromBottomIOS),
};

/** A stack of screens. The options hold for all of them, over the app's standard header. */
export function createStack<Names extends RouteName>(
  routes: Entry<Names>[],
  screenOptions: StackNavigationOptions = {},
): Navigator<Names> {
  const Stack = createStackNavigator();
  /** What the stack itself is opened with is meant for its first screen. */
  function StackOfScreens({ route: own }: { route?: { params?: object } }) {
    const standard = useHeaderOptions();
    const firstParams = own?.params && !('screen' in own.params) ? own.params : undefined;
    return (
      <Stack.Navigator
        UNSTABLE_router={returnToExisting}
        // What doesn't say so would be a modal as well when it is opened over one.
        screenOptions={{ presentation: 'card', ...standard, ...screenOptions }}
      >
        {routes.map(({ name, screen, options, routes: inner }, index) => (
          <Stack.Screen
            key={name}
            name={name}
            component={screen}
            layout={inner ? stackFrame : pageFrame}
            getId={({ params }) => subjectOf(name, params)}
            options={options}
            initialParams={index === 0 ? firstParams : undefined}
          />
        ))}
      </Stack.Navigator>
    );
  }
  return Object.assign(StackOfScreens, { routes });
}

/** A stack for one screen that is opened on top of the others, and for what that screen opens. */
export const createModalStack = <Name extends RouteName, Others extends RouteName = never>(
  name: Name,
  screen: ComponentType<ScreenProps<Name>> | ComponentType,
  extraRoutes: Entry<Others>[] = [],
  options: StackNavigationOptions = {},
): Navigator<Name | Others> =>
  createStack<Name | Others>([route(name, screen, options), ...extraRoutes]);
