import { act, fireEvent, render, screen, waitFor } from '@testing-library/react-native';
import { Provider } from 'react-redux';
import { WebSocket } from 'ws';
import { sandboxEnvironment } from '@/config/deployment';
import { QVConfig } from '@/config/QVConfig';
import { deviceStore } from '@/platform/stores/deviceStore';
import { notificationEventBus, type AppEvent } from '@/platform/eventBus';
import { QVDeepLinks } from '@/services/links/QVDeepLinks';
import { goTo, navigationRef } from '@/services/navigation/goTo';
import { actions } from '@/services/session/appStore';
import { logOut } from '@/services/session/logOut';
import { QVAuth } from '@/services/session/QVAuth';
import type { AppStore } from '@/store';
import { startSandbox } from '../../sandbox/server';
import { QVNavigation } from './QVNavigation';
import { startApp } from './startApp';

Object.assign(globalThis, { WebSocket }); // Node has none of its own yet

let sandbox: Awaited<ReturnType<typeof startSandbox>>;
let store: AppStore;

const route = () => navigationRef.getCurrentRoute();
const press = (tab: string) => fireEvent.press(screen.getByRole('button', { name: tab }));
const pause = (time = 0) => act(() => new Promise((resolve) => setTimeout(resolve, time)));
const follow = async (...link: Parameters<typeof QVDeepLinks.handleDeepLink>) => {
  await act(() => QVDeepLinks.handleDeepLink(...link));
  await pause();
};

beforeAll(async () => {
  for (const level of ['debug', 'log', 'warn', 'error'] as const)
    jest.spyOn(console, level).mockImplementation();
  sandbox = await startSandbox();
  QVConfig.config = sandboxEnvironment(sandbox.url);
  await deviceStore.setItem('PUSH_OPT_IN_SHOWN', 'true');
  store = await startApp();
});
afterAll(() => sandbox.stop());

beforeEach(async () => {
  await QVAuth.signInWithEmail('demo@example.com', 'Demo#12345');
  actions().setUserLoggedIn();
  render(
    <Provider store={store}>
      <QVNavigation />
    </Provider>,
  );
  await pause();
});
afterEach(async () => {
  await act(() => logOut());
});

test('the tabs learn which one is pressed; the post tab opens the composer over the one in front', async () => {
  const told: unknown[] = [];
  const listener = ({ link, payload }: AppEvent) => told.push([link, payload, route()?.name]);
  notificationEventBus.on('APP_EVENT', listener);

  press('Forums');
  await pause();
  expect(told).toEqual([
    ['bottomTabRootSelected', 'groupsTabSelected', 'HomeFeedStack'],
    ['bottomTabSelected', 'groupsTabSelected', 'GroupsStack'],
  ]);
  press('Post');
  await pause();
  expect(route()?.name).toBe('PostToGroupModal');
  act(() => navigationRef.goBack());
  expect(route()?.name).toBe('GroupsStack');
  press('Home');
  await pause();
  expect(told.slice(2)).toEqual([['bottomTabSelected', 'homeTabSelected', 'GroupsStack']]);
  notificationEventBus.off('APP_EVENT', listener);
});

test('screens open by name from anywhere, with a way back', async () => {
  const open = async (...to: Parameters<typeof goTo>) => {
    act(() => goTo(...to));
    await pause();
    return route();
  };
  // In a tab that was never opened; its bar makes room for the conversation.
  expect(await open('ChatContainerMessages', { channelUrl: 'june' })).toMatchObject({
    name: 'ChatContainerMessages',
    params: { channelUrl: 'june' },
  });
  expect(screen.queryByRole('button', { name: 'Discover' })).toBeNull();
  act(() => navigationRef.goBack());
  expect(route()?.name).toBe('MessagesContainer');
  expect(screen.getByRole('button', { name: 'Discover' })).toBeOnTheScreen();

  // What a stack is opened with reaches its first screen, also when it is open.
  expect(await open('AboutMeModal', { editProfile: true })).toMatchObject({
    name: 'AboutMeModal',
    params: { editProfile: true },
  });
  await open('GroupNotificationsModal', { from: 'push' });
  await open('GroupFeedContainer');
  expect(await open('GroupNotificationsModal', { from: 'bell' })).toMatchObject({
    name: 'GroupNotificationsModal',
    params: { from: 'bell' },
  });
});

test('a screen opens over the one in front, also when a tab that was visited could hold it', async () => {
  press('Messages');
  await pause();
  press('Home');
  await pause();
  await follow('thread/p1');
  expect(route()?.name).toBe('GroupThreadContainer');
  await follow('goBack');
  expect(route()?.name).toBe('HomeFeedStack');
});

test('another member’s page is another page; going to an open one returns to it', async () => {
  await follow('profile/june/email-digest');
  const june = route();
  expect(june).toMatchObject({
    name: 'ProfileContainer',
    params: { userId: 'june', from: 'Email Digest' },
  });
  await follow('profile/kit');
  expect(route()?.key).not.toBe(june?.key);
  await follow('profile/june');
  expect(route()?.key).toBe(june?.key);
  await follow('goBack');
  expect(route()?.name).toBe('HomeFeedStack');
});

test.each<[string, object]>([
  ['chats', { name: 'MessagesContainer' }],
  ['chats/June/june-demo', { name: 'ChatContainerMessages', params: { channelUrl: 'june-demo' } }],
  ['communityScreen', { name: 'GroupsStack' }],
  [
    'podcasts/first-weeks',
    { name: 'PodcastDetailContainer', params: { podcastId: 'first-weeks' } },
  ],
  ['yourProfileEdit/medications', { name: 'MedicationsModal', params: { editProfile: true } }],
  ['yourProfileMoreInfo/relationship', { name: 'MoreInfoRelationship' }],
  ['settings/termsOfUse', { name: 'WebBrowserModal', params: { title: 'Terms of Use' } }],
  ['profile', { name: 'HomeFeedStack' }],
  ['somewhereElse', { name: 'HomeFeedStack' }],
])('the link %s leads to %j', async (link, place) => {
  await follow(link);
  await waitFor(() => expect(route()).toMatchObject(place));
});

test('a link for members waits for the sign-in', async () => {
  await act(() => logOut());
  await follow('thread/p1');
  expect(route()?.name).toBe('WelcomeScreenContainer');
  await QVAuth.signInWithEmail('demo@example.com', 'Demo#12345');
  act(() => void actions().setUserLoggedIn());
  await pause();
  expect(route()?.name).toBe('GroupThreadContainer');
});

test('a member with a new username hears of it until they have accepted it', async () => {
  await act(() => actions().setUserProfile({ displayNameMigrated: true }));
  fireEvent.press(screen.getByRole('button', { name: 'I like it' }));
  await waitFor(() => expect(screen.queryByText('I like it')).toBeNull());
  await waitFor(async () => {
    const calls = await fetch(`${sandbox.url}/control/calls?path=/core/shared/updateUserProfile`);
    expect(await calls.json()).toHaveLength(1);
  });
});

test('a link that asks for a second factor leads to the sign-in', async () => {
  const links = jest.spyOn(QVDeepLinks, 'initDeepLinkListener');
  await act(() => logOut());
  await QVAuth.signInWithEmail('demo@example.com', 'Demo#12345');
  act(() => void actions().setUserLoggedIn());
  await pause();
  act(() => links.mock.lastCall?.[0]?.());
  await waitFor(() => expect(route()?.name).toBe('SignInContainer'));
  expect(store.getState().user.isLoggedIn).toBe(false);
});
