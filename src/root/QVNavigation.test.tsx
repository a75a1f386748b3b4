/*
 * Renders the real navigation tree against a local sandbox server and checks which route has the
 * focus after tab presses, calls by name and deep links. The sandbox and the store start once and
 * are shared, while sign-in, render and log-out run around each test. Results are mostly read from
 * `navigationRef`, the ref that `QVNavigation` attaches to its container, so a route can only be
 * read after rendering.
 */
import { act, fireEvent, render, screen, waitFor } from '@testing-library/react-native';
import { Provider } from 'react-redux';
import { WebSocket } from 'ws';
import { sandboxEnvironment } from '@/config/deployment';
import { QVConfig } from '@/config/QVConfig';
import { announcePage } from '@/platform/announce';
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

// The automatic mock records the function passed to `announcePage`. The test for announcements
// calls that function itself to read the title.
jest.mock('@/platform/announce');
Object.assign(globalThis, { WebSocket }); // missing in older versions of Node

let sandbox: Awaited<ReturnType<typeof startSandbox>>;
let store: AppStore;

const currentRoute = () => navigationRef.getCurrentRoute();
const pressTab = (tab: string) => fireEvent.press(screen.getByRole('button', { name: tab }));
/**
 * Even with 0 ms this waits for a timer, so promise callbacks that are already queued run first.
 * `act` makes React apply the resulting updates before the next assertion.
 */
const pause = (time = 0) => act(() => new Promise((resolve) => setTimeout(resolve, time)));
/**
 * The promise of the link handler can settle before the new screen is rendered, hence the
 * additional pause.
 */
const followLink = async (...link: Parameters<typeof QVDeepLinks.handleDeepLink>) => {
  await act(() => QVDeepLinks.handleDeepLink(...link));
  await pause();
};

beforeAll(async () => {
  for (const level of ['debug', 'log', 'warn', 'error'] as const)
    jest.spyOn(console, level).mockImplementation();
  sandbox = await startSandbox();
  // The address is known only once the sandbox runs, and the app must not send requests before it
  // is configured. This fixes the order of the steps here.
  QVConfig.config = sandboxEnvironment(sandbox.url);
  await deviceStore.setItem('PUSH_OPT_IN_SHOWN', 'true');
  store = await startApp();
});
afterAll(() => sandbox.stop());

beforeEach(async () => {
  // Sign-in comes before the render, so the tree mounts with the member's screens and the tests
  // begin on the home tab.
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
  // The store outlives the single test, so the member has to be signed out for the next sign-in to
  // start afresh.
  await act(() => logOut());
});

test('emits events for pressed tabs; the post tab opens the composer over the current tab', async () => {
  const events: unknown[] = [];
  // Also records the focused route at the moment of the event, which shows whether the event came
  // before or after the change of tabs.
  const listener = ({ link, payload }: AppEvent) =>
    events.push([link, payload, currentRoute()?.name]);
  notificationEventBus.on('APP_EVENT', listener);

  pressTab('Forums');
  await pause();
  // The first event still sees the home tab, the second one already sees the forums.
  expect(events).toEqual([
    ['bottomTabRootSelected', 'groupsTabSelected', 'HomeFeedStack'],
    ['bottomTabSelected', 'groupsTabSelected', 'GroupsStack'],
  ]);
  pressTab('Post');
  await pause();
  expect(currentRoute()?.name).toBe('PostToGroupModal');
  act(() => navigationRef.goBack());
  expect(currentRoute()?.name).toBe('GroupsStack');
  pressTab('Home');
  await pause();
  // Skips the two events of the first press. The single entry left also proves that pressing Post
  // emitted nothing.
  expect(events.slice(2)).toEqual([['bottomTabSelected', 'homeTabSelected', 'GroupsStack']]);
  notificationEventBus.off('APP_EVENT', listener);
});

test('opens any screen by name, with a way back', async () => {
  const open = async (...to: Parameters<typeof goTo>) => {
    act(() => goTo(...to));
    await pause();
    return currentRoute();
  };
  // Opens in a tab that wasn't visited yet. Conversations hide the tab bar.
  expect(await open('ChatContainerMessages', { channelUrl: 'june' })).toMatchObject({
    name: 'ChatContainerMessages',
    params: { channelUrl: 'june' },
  });
  // The Discover button stands for the whole tab bar here.
  expect(screen.queryByRole('button', { name: 'Discover' })).toBeNull();
  act(() => navigationRef.goBack());
  // Going back leads to the list of chats and not to the home tab, so the conversation was opened
  // on top of its stack's first screen.
  expect(currentRoute()?.name).toBe('MessagesContainer');
  expect(screen.getByRole('button', { name: 'Discover' })).toBeOnTheScreen();

  // Parameters for a stack reach its first screen, even if the stack is already open.
  expect(await open('AboutMeModal', { editProfile: true })).toMatchObject({
    name: 'AboutMeModal',
    params: { editProfile: true },
  });
  await open('GroupNotificationsModal', { from: 'push' });
  await open('GroupFeedContainer');
  // The second call must replace the parameters of the first: a stack that kept its old ones would
  // still report `push`.
  expect(await open('GroupNotificationsModal', { from: 'bell' })).toMatchObject({
    name: 'GroupNotificationsModal',
    params: { from: 'bell' },
  });
});

test('announces opened pages with their titles, also the first one', async () => {
  // The last recorded argument is a function that reads the current title, so it must be called
  // while the page in question is open.
  const getAnnounced = () => jest.mocked(announcePage).mock.lastCall?.[0]();
  expect(getAnnounced()).toBe('Home');
  act(() => goTo('GroupNotificationsModal'));
  await pause();
  expect(getAnnounced()).toBe('Notifications');
});

test('opens a screen over the current one even if a visited tab contains the same route', async () => {
  // Visiting the tab mounts its stack, which is the precondition for this case. Going back to home
  // at the end shows that the thread was not opened inside the messages tab.
  pressTab('Messages');
  await pause();
  pressTab('Home');
  await pause();
  await followLink('thread/p1');
  expect(currentRoute()?.name).toBe('GroupThreadContainer');
  await followLink('goBack');
  expect(currentRoute()?.name).toBe('HomeFeedStack');
});

test('opens another member’s profile as a new screen and returns to one that is already open', async () => {
  await followLink('profile/june/email-digest');
  // The key identifies one opened screen, while the name is the same for all profiles. Comparing
  // keys tells a new screen from a return to an old one.
  const june = currentRoute();
  expect(june).toMatchObject({
    name: 'ProfileContainer',
    params: { userId: 'june', from: 'Email Digest' },
  });
  await followLink('profile/kit');
  expect(currentRoute()?.key).not.toBe(june?.key);
  await followLink('profile/june');
  expect(currentRoute()?.key).toBe(june?.key);
  // One step back reaches home, so returning to the first profile has removed the second one from
  // the stack.
  await followLink('goBack');
  expect(currentRoute()?.name).toBe('HomeFeedStack');
});

// Expected routes are partial. In the chat link the last segment becomes `channelUrl`. The last
// two rows, a profile without an id and an unknown target, leave home open.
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
])('the link %s opens %j', async (link, expected) => {
  await followLink(link);
  // Retries, because a link may need longer to open its screen than the short pause in
  // `followLink`.
  await waitFor(() => expect(currentRoute()).toMatchObject(expected));
});

test('opens a link to a member-only screen after sign-in', async () => {
  await act(() => logOut());
  await followLink('thread/p1');
  // The link is kept for later and the welcome screen stays. After sign-in the thread opens
  // without following the link again.
  expect(currentRoute()?.name).toBe('WelcomeScreenContainer');
  await QVAuth.signInWithEmail('demo@example.com', 'Demo#12345');
  // `void` discards the promise, so `act` runs synchronously and doesn't have to be awaited.
  act(() => void actions().setUserLoggedIn());
  await pause();
  expect(currentRoute()?.name).toBe('GroupThreadContainer');
});

test('shows the notice about a changed username until the member accepts it', async () => {
  await act(() => actions().setUserProfile({ displayNameMigrated: true }));
  fireEvent.press(screen.getByRole('button', { name: 'I like it' }));
  await waitFor(() => expect(screen.queryByText('I like it')).toBeNull());
  // The request may arrive after the notice has gone, so the sandbox's record of calls is polled.
  // The sandbox isn't reset between these tests, so profile updates sent by earlier ones would
  // count too.
  await waitFor(async () => {
    const calls = await fetch(`${sandbox.url}/control/calls?path=/core/shared/updateUserProfile`);
    expect(await calls.json()).toHaveLength(1);
  });
});

test('signs out and opens the sign-in screen for a link that asks for a second factor', async () => {
  // The spy must exist before the listener is registered. Logging out and in again mounts the
  // member's screens anew, which registers it through the spy.
  const links = jest.spyOn(QVDeepLinks, 'initDeepLinkListener');
  await act(() => logOut());
  await QVAuth.signInWithEmail('demo@example.com', 'Demo#12345');
  act(() => void actions().setUserLoggedIn());
  await pause();
  // Calls the callback that the app passed to the listener, as if such a link had arrived.
  act(() => links.mock.lastCall?.[0]?.());
  await waitFor(() => expect(currentRoute()?.name).toBe('SignInContainer'));
  expect(store.getState().user.isLoggedIn).toBe(false);
});
