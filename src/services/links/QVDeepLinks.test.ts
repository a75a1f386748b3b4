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
import { isKindrelWebUrl } from '@/lib/siteAddress';

jest.mock('quorvane-mendra-core', () => ({
  ...jest.requireActual('quorvane-mendra-core'),
  getPinnedActivityId: jest.fn(),
}));
jest.mock('@/services/analytics/QVAnalytics', () => ({
  QVAnalytics: { event: () => {}, registerSuperProperties: () => {} },
}));
jest.mock('@/services/navigation/goTo', () => ({ goTo: jest.fn() }));
jest.mock('./followLink', () => ({ followLink: jest.fn() }));
jest.mock('expo', () => ({ ...jest.requireActual('expo'), reloadAppAsync: async () => {} }));
jest.mock('./openExternalLink', () => ({ openExternalLink: jest.fn() }));

const event = jest.spyOn(QVAnalytics, 'event');
const registerSuperProperties = jest.spyOn(QVAnalytics, 'registerSuperProperties');
const onAppEvent = jest.fn();
notificationEventBus.on('APP_EVENT', onAppEvent);

const scheme = QVConfig.get('deeplinkPrefix');
const site = 'http://localhost:4000/site';
beforeEach(() => {
  jest.clearAllMocks();
  QVConfig.config = sandboxEnvironment('http://localhost:4000');
});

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
])('%s leads to %s', async (address, link) => {
  await QVDeepLinks.handleDeepLink(address);
  expect(onAppEvent.mock.calls).toEqual([[{ deeplink: link, link }]]);
});

test('a record keeps what its sender says along with the link', async () => {
  await QVDeepLinks.handleDeepLink({
    deeplink: `${scheme}chats/Ann`,
    payload: { channelUrl: 'c' },
  });
  expect(onAppEvent).toHaveBeenCalledWith({
    deeplink: `${scheme}chats/Ann`,
    payload: { channelUrl: 'c' },
    link: 'chats/Ann',
  });
});

test.each([
  ['names one', { pinnedActivityId: 'p1' }, 'thread/p1'],
  ['names none', {}, 'groups/7'],
])('a link to the pinned post of a group when the back end %s', async (_, answer, link) => {
  jest.mocked(getPinnedActivityId).mockResolvedValue(answer as never);
  await QVDeepLinks.handleDeepLink(`${site}/group?id=7&pinned=1`);
  expect(onAppEvent).toHaveBeenCalledWith({ deeplink: link, link });
});

test.each([
  [`${scheme}browser?https://a.example/b`, 'DiscoverWebBrowserModal', 'https://a.example/b', true],
  [`${scheme}pushBrowser?https://a.example/`, 'WebBrowser', 'https://a.example/', false],
  [`${site}/about`, 'DiscoverWebBrowserModal', `${site}/about?hideHeader=1`, true],
  [`${site}/faq?a=1#b`, 'DiscoverWebBrowserModal', `${site}/faq?a=1&hideHeader=1#b`, true],
  // Only the product's own site may ask for a second factor.
  ['https://a.example/?enableMFA', 'DiscoverWebBrowserModal', 'https://a.example/?enableMFA', true],
  // Asked for as a page, so it isn't looked up as a place.
  [`${scheme}browser?${site}/group?id=7`, 'DiscoverWebBrowserModal', `${site}/group?id=7`, true],
])('%s opens in %s', async (link, screen, url, showCloseButton) => {
  await QVDeepLinks.handleDeepLink(link);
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
  'http://a.example/', // phones load it in their browser only
])('%s leaves the app', async (link) => {
  await QVDeepLinks.handleDeepLink(link);
  expect(openExternalLink).toHaveBeenCalledWith(link);
  expect(event).not.toHaveBeenCalled();
});

test.each([
  ['http://localhost:4000/site?id=1', true],
  ['http://localhost:4000/sites', false],
  ['http://localhost:4000.evil.example/site', false],
  ['https://localhost:4000/site', false],
  ['thread/42', false],
])('%s is a page of the product site: %s', (address, expected) => {
  expect(isKindrelWebUrl(address)).toBe(expected);
});

test('an incoming link is followed once, with the callback of the screen that has one', async () => {
  const arrive = jest.spyOn(Linking, 'addEventListener');
  const onEnrollMFA = jest.fn();
  const ends = [QVDeepLinks.initDeepLinkListener(onEnrollMFA), QVDeepLinks.initDeepLinkListener()];
  expect(arrive).toHaveBeenCalledTimes(1);
  const tell = (url: string) => arrive.mock.lastCall?.[1]({ url });

  tell(`${scheme}thread/42`);
  tell(`${site}/enableMFA?utm_source=Iterable`);
  await Promise.resolve();
  expect(onAppEvent).toHaveBeenCalledTimes(1);
  expect(onEnrollMFA).toHaveBeenCalledTimes(1);
  expect(goTo).not.toHaveBeenCalled();
  expect(registerSuperProperties).toHaveBeenCalledWith({ 'Session:Source': 'email' });
  for (const end of ends) end();

  // Android then calls it the one that opened the app.
  jest.spyOn(Linking, 'getInitialURL').mockResolvedValue(`${site}/enableMFA?utm_source=Iterable`);
  expect(await QVDeepLinks.getInitialDeepLink()).toBeUndefined();
});

test('the link that opened the app is followed once, also when the app starts itself anew', async () => {
  jest.spyOn(Linking, 'getInitialURL').mockResolvedValue(`${scheme}thread/42`);
  /** The app’s code begins from nothing with each start. */
  const start = () => {
    let links = QVDeepLinks;
    jest.isolateModules(() => {
      links = jest.requireActual<typeof import('./QVDeepLinks')>('./QVDeepLinks').QVDeepLinks;
    });
    return links;
  };
  const first = start();
  expect(await first.getInitialDeepLink()).toBe(`${scheme}thread/42`);
  expect(await first.getInitialDeepLink()).toBeUndefined();
  first.expectLaunchLink(); // the page was closed, and opened by the same link
  expect(await first.getInitialDeepLink()).toBe(`${scheme}thread/42`);
  await restartApp();
  expect(await start().getInitialDeepLink()).toBeUndefined();
  expect(await start().getInitialDeepLink()).toBe(`${scheme}thread/42`); // opened by it once more
});
