/*
 * Checks where each kind of link ends up: as an `APP_EVENT`, in a browser screen, outside the app,
 * or with the second-factor callback. Navigation, `followLink` and analytics are mocked, so the
 * tests observe calls and no screen opens. The later tests cover the state that the module keeps
 * between links: the shared listener, the last URL received, and whether the launch link has been
 * handed out.
 */
import { getPinnedActivityId } from 'quorvane-mendra-core';
import { Linking } from 'react-native';
import { sandboxEnvironment } from '@/config/deployment';
import { QVConfig } from '@/config/QVConfig';
import { notificationEventBus } from '@/platform/eventBus';
import { restartApp } from '@/platform/restart';
import { QVAnalytics } from '@/services/analytics/QVAnalytics';
import { goTo } from '@/services/navigation/goTo';
import { openExternalLink } from './openExternalLink';
import { QVDeepLinks } from './QVDeepLinks';
import { isKindrelWebUrl } from '@/lib/siteUrls';

jest.mock('quorvane-mendra-core', () => ({
  ...jest.requireActual('quorvane-mendra-core'),
  getPinnedActivityId: jest.fn(),
}));
jest.mock('@/services/analytics/QVAnalytics', () => ({
  QVAnalytics: { event: () => {}, registerSuperProperties: () => {} },
}));
/**
 * Jest moves `jest.mock` calls above the other code and lets their factories use outer variables
 * only if the names start with "mock". The page is read at each call, so a test can change it
 * midway.
 */
let mockPage = 'home';
jest.mock('@/services/navigation/goTo', () => ({
  goTo: jest.fn(),
  navigationRef: { isReady: () => true, getCurrentRoute: () => ({ key: mockPage }) },
}));
// Being signed in matters for the test about leaving the page: a signed-out user's link is
// followed even after a page change.
jest.mock('@/services/session/appStore', () => ({ member: () => ({ isLoggedIn: true }) }));
jest.mock('./followLink', () => ({ followLink: jest.fn() }));
jest.mock('expo', () => ({ ...jest.requireActual('expo'), reloadAppAsync: async () => {} }));
jest.mock('./openExternalLink', () => ({ openExternalLink: jest.fn() }));

jest.spyOn(console, 'debug').mockImplementation(); // reports of errors
const event = jest.spyOn(QVAnalytics, 'event');
const registerSuperProperties = jest.spyOn(QVAnalytics, 'registerSuperProperties');
const onAppEvent = jest.fn();
// Subscribed once for the whole file. `clearAllMocks` empties the recorded calls but leaves this
// subscription and the mock implementations in place.
notificationEventBus.on('APP_EVENT', onAppEvent);

/**
 * Read once at load, while `handleDeepLink` reads the prefix at each call. The configuration set
 * in `beforeEach` therefore needs the same prefix.
 */
const scheme = QVConfig.get('deeplinkPrefix');
const site = 'http://localhost:4000/site';
beforeEach(() => {
  jest.clearAllMocks();
  QVConfig.config = sandboxEnvironment('http://localhost:4000');
});

// The expected links follow the segment order that `linkTargets` reads: in "groups/7/42/thread", 7
// is the group, 42 the post, and "thread" asks for the post's thread to open. "groups/7" has
// neither prefix nor website address, so it passes through unchanged.
test.each([
  [`${scheme}thread/42`, 'thread/42'],
  ['groups/7', 'groups/7'],
  [`${site}/thread?id=42&groupId=7`, 'groups/7/42/thread'],
  [`${site}/thread?id=42`, 'thread/42'],
  [`${site}/profile/?id=9`, 'profile/9/email-digest'],
  [`${site}/anything?view=notifications`, 'groupNotifications'],
  [`${site}/group?id=7`, 'groups/7'],
  [`${site}/groups`, 'groups'],
  [`${site}/settings/`, 'settings'],
  [`${site}/`, 'homeFeed'],
  [site, 'homeFeed'],
])('%s opens %s', async (url, link) => {
  await QVDeepLinks.handleDeepLink(url);
  // Comparing all calls also proves that the event is emitted exactly once. For a plain string,
  // `deeplink` holds the converted link, not the URL that came in.
  expect(onAppEvent.mock.calls).toEqual([[{ deeplink: link, link }]]);
});

test('passes the sender’s payload on with the link', async () => {
  await QVDeepLinks.handleDeepLink({
    deeplink: `${scheme}chats/Ann`,
    payload: { channelUrl: 'c' },
  });
  // With a record, the sender's own `deeplink` overrides the converted one, and only `link` loses
  // the prefix.
  expect(onAppEvent).toHaveBeenCalledWith({
    deeplink: `${scheme}chats/Ann`,
    payload: { channelUrl: 'c' },
    link: 'chats/Ann',
  });
});

// A pinned post is a bonus: without one, or when the request fails, the link still has to lead to
// the group.
test.each([
  ['the group has one', async () => ({ pinnedActivityId: 'p1' }), 'thread/p1'],
  ['the group has none', async () => ({}), 'groups/7'],
  ['the request fails', () => Promise.reject(new Error('offline')), 'groups/7'],
])('link to a group’s pinned post when %s', async (_, respond, link) => {
  jest.mocked(getPinnedActivityId).mockImplementation(respond as never);
  await QVDeepLinks.handleDeepLink(`${site}/group?id=7&pinned=1`);
  expect(onAppEvent).toHaveBeenCalledWith({ deeplink: link, link });
});

test('a link that waits for a response doesn’t open after the member has left the page', async () => {
  jest.mocked(getPinnedActivityId).mockResolvedValue({} as never);
  // Deliberately not awaited: the call runs up to its first `await`, by which time it has begun
  // watching the page "home". The change to "composer" then happens before the response is
  // processed.
  const isFollowed = QVDeepLinks.handleDeepLink(`${site}/group?id=7&pinned=1`);
  mockPage = 'composer';
  await isFollowed;
  expect(onAppEvent).not.toHaveBeenCalled();
});

// The last column tells the two browser screens apart: the modal has a close button, the pushed
// screen doesn't. Pages of the product's website also get `hideHeader=1`, placed after an existing
// query and before the "#" part.
test.each([
  [`${scheme}browser?https://a.example/b`, 'DiscoverWebBrowserModal', 'https://a.example/b', true],
  [`${scheme}pushBrowser?https://a.example/`, 'WebBrowser', 'https://a.example/', false],
  [`${site}/about`, 'DiscoverWebBrowserModal', `${site}/about?hideHeader=1`, true],
  [`${site}/faq?a=1#b`, 'DiscoverWebBrowserModal', `${site}/faq?a=1&hideHeader=1#b`, true],
  // Only links to the product's own website can request a second factor.
  ['https://a.example/?enableMFA', 'DiscoverWebBrowserModal', 'https://a.example/?enableMFA', true],
  // With the browser prefix, a website URL opens as a web page instead of the matching screen.
  [`${scheme}browser?${site}/group?id=7`, 'DiscoverWebBrowserModal', `${site}/group?id=7`, true],
])('%s opens in %s', async (link, screen, url, showCloseButton) => {
  await QVDeepLinks.handleDeepLink(link);
  // `objectContaining` fits both screens, because the modal receives `url` and `showCloseButton`
  // at the top level besides its nested `params`.
  expect(goTo).toHaveBeenCalledWith(screen, expect.objectContaining({ url, showCloseButton }));
  expect(event).toHaveBeenCalledWith(
    'Discover:PageView',
    expect.objectContaining({ url, from: 'Push' }),
  );
  expect(onAppEvent).not.toHaveBeenCalled();
});

test.each([
  'intent://x',
  'https://apps.apple.com/app/id1',
  'https://a.example/appStore/x',
  'http://a.example/', // the app can't load insecure pages on phones
])('opens %s outside the app', async (link) => {
  await QVDeepLinks.handleDeepLink(link);
  expect(openExternalLink).toHaveBeenCalledWith(link);
  // Links that leave the app return before the page view is tracked.
  expect(event).not.toHaveBeenCalled();
});

// The address must match as a whole, not just as leading text: "/sites" and
// "localhost:4000.evil.example" both begin like the real site. The protocol counts too.
test.each([
  ['http://localhost:4000/site?id=1', true],
  ['http://localhost:4000/sites', false],
  ['http://localhost:4000.evil.example/site', false],
  ['https://localhost:4000/site', false],
  ['thread/42', false],
])('recognizes whether %s is on the product’s website: %s', (url, expected) => {
  expect(isKindrelWebUrl(url)).toBe(expected);
});

test('follows an incoming link once and calls the registered callback', async () => {
  const addEventListener = jest.spyOn(Linking, 'addEventListener');
  const onEnrollMFA = jest.fn();
  // The second listener has no callback, so the enrollment link must fall back to the callback of
  // the first.
  const cleanups = [
    QVDeepLinks.initDeepLinkListener(onEnrollMFA),
    QVDeepLinks.initDeepLinkListener(),
  ];
  expect(addEventListener).toHaveBeenCalledTimes(1);
  // Takes the handler that the module passed to `addEventListener` and calls it as the system
  // would.
  const receiveLink = (url: string) => addEventListener.mock.lastCall?.[1]({ url });

  receiveLink(`${scheme}thread/42`);
  receiveLink(`${site}/enableMFA?utm_source=Iterable`);
  // The website link awaits its conversion even when no request is needed, so its callback runs
  // only after this pause. The thread link is followed at once.
  await Promise.resolve();
  expect(onAppEvent).toHaveBeenCalledTimes(1);
  expect(onEnrollMFA).toHaveBeenCalledTimes(1);
  expect(goTo).not.toHaveBeenCalled();
  expect(registerSuperProperties).toHaveBeenCalledWith({ 'Session:Source': 'email' });
  for (const cleanup of cleanups) cleanup();

  // Android also returns this link as the initial URL.
  jest.spyOn(Linking, 'getInitialURL').mockResolvedValue(`${site}/enableMFA?utm_source=Iterable`);
  // The launch link hasn't been requested before in this module instance. It is withheld because
  // it equals the last URL received, which survives the removal of the listeners.
  expect(await QVDeepLinks.getInitialDeepLink()).toBeUndefined();
});

test('returns the launch link once, and not again after the app restarts itself', async () => {
  jest.spyOn(Linking, 'getInitialURL').mockResolvedValue(`${scheme}thread/42`);
  /** Simulates a new start of the app's JavaScript. */
  const start = () => {
    // The initial value only satisfies the type checker. `isolateModules` loads a new copy with
    // its own launch flag and last URL, as a fresh start would have.
    let links = QVDeepLinks;
    jest.isolateModules(() => {
      links = jest.requireActual<typeof import('./QVDeepLinks')>('./QVDeepLinks').QVDeepLinks;
    });
    return links;
  };
  const first = start();
  expect(await first.getInitialDeepLink()).toBe(`${scheme}thread/42`);
  expect(await first.getInitialDeepLink()).toBeUndefined();
  first.expectLaunchLink(); // Android closed the activity, and the same link opened it again
  expect(await first.getInitialDeepLink()).toBe(`${scheme}thread/42`);
  await restartApp();
  // The new copy remembers nothing itself, so the news of the restart has to reach it from outside
  // the module's memory. It applies to one start only: the next one returns the link again.
  expect(await start().getInitialDeepLink()).toBeUndefined();
  expect(await start().getInitialDeepLink()).toBe(`${scheme}thread/42`); // opened by the same link again
});
