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
import { getStepIndex } from '@/services/questions/testStepIndex';
import { setAppStore } from '@/services/session/appStore';
import { startTestApp, type TestApp } from '@/store/testApp';
import { initialState } from '@/store/user/initialState';

let app: TestApp;

/** Starts a test back end, and loads its option lists into the store. */
export async function startQuestionTest(): Promise<TestApp> {
  app = await startTestApp();
  setAppStore(app.store);
  QVConfig.config = { ...QVConfig.config, devMode: true }; // test ids only exist in developer mode
  jest.spyOn(console, 'debug').mockImplementation();
  jest.spyOn(push, 'getToken').mockResolvedValue(null);
  await app.actions.setUserProfile(initialState); // an earlier test may have left answers on the device
  await app.actions.fetchBaseData();
  return app;
}

export const member = () => app.store.getState().user;

/** Makes the back end respond to the next request for this path with a delay or an error. */
export const injectFault = (fault: {
  path: string;
  delay?: number;
  status?: number;
  body?: object;
  times?: number;
}) =>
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

/** Navigator without animations and native views. Renders the top page and its header. */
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

const EmptyPage = () => null;

/** Returns the route parameters of a step. */
export const getSignUpParams = (screen: QuestionRoute<'onboarding'>): ProfileStepParams => ({
  onboardingIndex: getStepIndex('onboarding', screen),
});
export const getMoreInfoParams = (screen: QuestionRoute<'moreInfo'>): ProfileStepParams => ({
  moreInfoIndex: getStepIndex('moreInfo', screen),
});

/** Removes all other steps from a questionnaire, so that new steps don't affect the tests. */
export function limitSteps(
  questionnaire: 'onboarding' | 'moreInfo',
  screens: readonly string[],
): void {
  const steps = profileConfig[questionnaire].filter(({ screen: page }) => screens.includes(page));
  jest.replaceProperty(profileConfig, questionnaire, steps as never);
}

/** Opens the first of these questions above the questionnaire's start page. `others` are pages that the test only navigates to. */
export function openQuestions(
  questions: Partial<Record<RouteName, ComponentType>>,
  params: ProfileStepParams,
  others: RouteName[] = [],
): void {
  const emptyPages = others.map((name) => [name, EmptyPage] as const);
  render(
    <Provider store={app.store}>
      <NavigationContainer ref={navigationRef}>
        <Stack.Navigator>
          <Stack.Screen
            name={params.completeProfileIndex ? 'MessagesContainer' : 'YourProfileModal'}
            component={EmptyPage}
          />
          {[...Object.entries(questions), ...emptyPages].map(([name, component]) => (
            <Stack.Screen key={name} name={name} component={component} />
          ))}
        </Stack.Navigator>
      </NavigationContainer>
    </Provider>,
  );
  const [first] = Object.keys(questions) as RouteName[];
  if (first) act(() => goTo(first, params));
}

export const getTitle = (): unknown => screen.getByTestId('title').props.children;
export const waitForRoute = (name: string) =>
  waitFor(() => expect(navigationRef.getCurrentRoute()?.name).toBe(name));
export const getRoute = () => navigationRef.getCurrentRoute();

export const choose = (name: string | RegExp) =>
  fireEvent.press(screen.getByRole('radio', { name }));

/** Presses a button in the header, or the last one on the page. Many pages have both. */
export const press = (name: string, place: 'header' | 'page' = 'page') => {
  const buttons = screen.getAllByRole('button', { name });
  const button = place === 'header' ? buttons[0] : buttons.at(-1);
  if (button) fireEvent.press(button);
};
