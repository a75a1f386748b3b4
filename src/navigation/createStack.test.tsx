/*
 * Renders a small navigator made with `createStack` and drives it through `goTo`, `push` and
 * `closePage`, as app code would. The stacks at the top are shared by the tests, but each test
 * mounts its own container, so it starts at `Settings`. Navigation runs inside `act`, so that
 * state and effects have settled before the current route or the header height is read.
 */
import { useHeaderHeight } from '@react-navigation/elements';
import { NavigationContainer, useNavigation, useRoute } from '@react-navigation/native';
import { act, render, screen } from '@testing-library/react-native';
import { useEffect } from 'react';
import { QVText } from '@/components/QVText';
import { closePage } from '@/services/navigation/closePage';
import { goTo, navigationRef, push } from '@/services/navigation/goTo';
import { createStack, modalPage, route } from './createStack';

const Page = () => <QVText testID="height">{useHeaderHeight()}</QVText>;
let closeModalPage: () => void;
function ModalPage() {
  const navigation = useNavigation();
  const { key } = useRoute();
  // Runs again for each new instance, so `closeModalPage` closes the modal page mounted last, by
  // its key, even when another page covers it.
  useEffect(() => {
    closeModalPage = () => closePage({ navigation, key });
  }, [navigation, key]);
  return <Page />;
}
/**
 * The modal's first page has the same name as the route that holds it, as in the member stack.
 */
const Modal = createStack([route('GroupNotificationsModal', ModalPage), route('WebBrowser', Page)]);
const Stack = createStack([
  route('Settings', Page),
  route('GroupNotificationsModal', Modal, modalPage),
  route('Bookmarks', Page),
]);

/**
 * Pages underneath stay mounted but hidden, so several heights can be found. The last one belongs
 * to the page on top.
 */
const getHeaderHeight = () =>
  screen.getAllByTestId('height', { includeHiddenElements: true }).at(-1)?.props.children as number;

test('keeps the same header height in a modal and in a screen opened over it', async () => {
  render(
    <NavigationContainer ref={navigationRef}>
      <Stack />
    </NavigationContainer>,
  );
  const height = getHeaderHeight();
  // The order matters: `Bookmarks` has to open while the modal is in front.
  for (const name of ['GroupNotificationsModal', 'Bookmarks'] as const) {
    await act(async () => goTo(name));
    // The pair puts the name into the failure message, which shows which round of the loop failed.
    expect([name, navigationRef.getCurrentRoute()?.name]).toEqual([name, name]);
    expect(getHeaderHeight()).toBe(height);
  }
});

test('passes the parameters of a stack only to the screen that it opens with', async () => {
  render(
    <NavigationContainer ref={navigationRef}>
      <Stack />
    </NavigationContainer>,
  );
  await act(async () => goTo('GroupNotificationsModal', { from: 'push' }));
  expect(navigationRef.getCurrentRoute()?.params).toEqual({ from: 'push' });
  // The earlier `from` must not carry over to a page opened without parameters.
  await act(async () => push('GroupNotificationsModal', undefined));
  expect(navigationRef.getCurrentRoute()?.params).toBeUndefined();
});

test('closing the first page of a modal keeps the pages above it, and the modal can be opened again', async () => {
  render(
    <NavigationContainer ref={navigationRef}>
      <Stack />
    </NavigationContainer>,
  );
  const getName = () => navigationRef.getCurrentRoute()?.name;
  await act(async () => goTo('GroupNotificationsModal'));
  await act(async () => goTo('WebBrowser', { url: 'https://example.org' }));
  // Closes the page under `WebBrowser`, so the page in front doesn't change.
  await act(async () => closeModalPage());
  expect(getName()).toBe('WebBrowser');
  await act(async () => goTo('Bookmarks'));
  await act(async () => goTo('GroupNotificationsModal'));
  expect(getName()).toBe('GroupNotificationsModal');
  await act(async () => closeModalPage());
  expect(getName()).toBe('Bookmarks');
  // The first modal is still below `Bookmarks`, now holding just `WebBrowser`. The next step back
  // therefore leaves the whole modal.
  await act(async () => navigationRef.goBack());
  expect(getName()).toBe('WebBrowser');
  await act(async () => navigationRef.goBack());
  expect(getName()).toBe('Settings');
});
