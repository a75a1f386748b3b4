import {
  createNavigatorFactory,
  NavigationContainer,
  StackRouter,
  useNavigationBuilder,
  type DefaultNavigatorOptions,
  type EventMapBase,
  type ParamListBase,
  type StackNavigationState,
} from '@react-navigation/native';
import type { StackNavigationOptions } from '@react-navigation/stack';
import { act, fireEvent, render, screen, waitFor } from '@testing-library/react-native';
import type { ComponentType } from 'react';
import { Provider } from 'react-redux';
import { QVText } from '@/components/QVText';
import { profileConfig } from '@/config/profileConfig';
import { QVConfig } from '@/config/QVConfig';
import type { QuestionRoute } from '@/config/questionRoutes';
import { push } from '@/platform/push';
import { goTo, navigationRef } from '@/services/navigation/goTo';
import type { ProfileStepParams } from '@/services/navigation/routeParams';
import type { RouteName } from '@/services/navigation/routes';
import { placeOf } from '@/services/questions/testPlaces';
import { setAppStore } from '@/services/session/appStore';
import { startTestApp, type TestApp } from '@/store/testApp';
import { initialState } from '@/store/user/initialState';

let app: TestApp;

/** For tests: a back end of their own, and its option lists in the store. */
export async function startQuestions(): Promise<TestApp> {
  app = await startTestApp();
  setAppStore(app.store);
  QVConfig.config = { ...QVConfig.config, devMode: true }; // its controls have test ids
  jest.spyOn(console, 'debug').mockImplementation();
  jest.spyOn(push, 'getToken').mockResolvedValue(null);
  await app.actions.setUserProfile(initialState); // the test before may have left its answers on the device
  await app.actions.fetchBaseData();
  return app;
}

export const member = () => app.store.getState().user;

/** What the back end does with the next request under that path. */
export const order = (fault: { path: string; delay?: number; status?: number; body?: object }) =>
  fetch(`${QVConfig.get('coreServiceUrl').replace(/core$/, 'control')}/faults`, {
    method: 'POST',
    headers: { 'Content-Type': 'application/json' },
    body: JSON.stringify(fault),
  });

type Props = DefaultNavigatorOptions<
  ParamListBase,
  string | undefined,
  StackNavigationState<ParamListBase>,
  StackNavigationOptions,
  EventMapBase,
  unknown
>;

/** The page on top with its header, without what moves on a phone. */
function PlainStack(props: Props) {
  const { state, descriptors, NavigationContent } = useNavigationBuilder(StackRouter, props);
  const page = descriptors[state.routes[state.index]?.key ?? ''];
  const { title, headerRight }: StackNavigationOptions = page?.options ?? {};
  return (
    <NavigationContent>
      <QVText testID="title">{title}</QVText>
      {headerRight?.({})}
      {page?.render()}
    </NavigationContent>
  );
}
const Stack = createNavigatorFactory(PlainStack)();

const Page = () => null;

/** The parameters of a step, by the page that stands there in the list of its run. */
export const inSignUp = (screen: QuestionRoute<'onboarding'>): ProfileStepParams => ({
  onboardingIndex: placeOf('onboarding', screen),
});
export const inMoreInfo = (screen: QuestionRoute<'moreInfo'>): ProfileStepParams => ({
  moreInfoIndex: placeOf('moreInfo', screen),
});

/** Leaves the other steps out of a run: one that is added to it changes nothing here. */
export function askOnly(run: 'onboarding' | 'moreInfo', screens: readonly string[]): void {
  const steps = profileConfig[run].filter(({ screen: page }) => screens.includes(page));
  jest.replaceProperty(profileConfig, run, steps as never);
}

/** Opens the first of these questions as its run does, on top of the page that starts it. Others are only arrived at. */
export function open(
  questions: Partial<Record<RouteName, ComponentType>>,
  params: ProfileStepParams,
  others: RouteName[] = [],
): void {
  const arrivals = others.map((name) => [name, Page] as const);
  render(
    <Provider store={app.store}>
      <NavigationContainer ref={navigationRef}>
        <Stack.Navigator>
          <Stack.Screen
            name={params.completeProfileIndex ? 'MessagesContainer' : 'YourProfileModal'}
            component={Page}
          />
          {[...Object.entries(questions), ...arrivals].map(([name, component]) => (
            <Stack.Screen key={name} name={name} component={component} />
          ))}
        </Stack.Navigator>
      </NavigationContainer>
    </Provider>,
  );
  const [first] = Object.keys(questions) as RouteName[];
  if (first) act(() => goTo(first, params));
}

export const title = (): unknown => screen.getByTestId('title').props.children;
export const arriveAt = (name: string) =>
  waitFor(() => expect(navigationRef.getCurrentRoute()?.name).toBe(name));
export const route = () => navigationRef.getCurrentRoute();

export const choose = (name: string | RegExp) =>
  fireEvent.press(screen.getByRole('radio', { name }));

/** The header has a button for it, and so has the page, below. */
export const press = (name: string, place: 'header' | 'page' = 'page') => {
  const buttons = screen.getAllByRole('button', { name });
  const button = place === 'header' ? buttons[0] : buttons.at(-1);
  if (button) fireEvent.press(button);
};
