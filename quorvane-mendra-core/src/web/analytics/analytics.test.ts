/*
 * Checks what reaches Mixpanel and Google Analytics when events are tracked. A test platform
 * supplies a configuration with both services enabled and a mock for Mixpanel, while a global gtag
 * mock records the Google calls. The tests call the exported event functions and compare the
 * recorded arguments, so the path through trackEvent and send is covered as well.
 */
import { installTestPlatform } from '../../platform/testPlatform';
import {
  feedScrolled,
  getEventFromString,
  groupViewed,
  loginSuccessful,
  postCreated,
  trackPageView,
} from '.';

const mixpanelTrack = jest.fn(async () => {});
const gtag = jest.fn();

// Clearing removes the recorded calls but keeps the mock implementations, so a test sees only its
// own events.
beforeEach(() => {
  jest.clearAllMocks();
  Object.assign(globalThis, {
    gtag,
    location: {
      pathname: '/f',
      search: '?utm_source=a&utm_source=b&gclid=x=y&foo=1&utm_term=a%20b',
      href: 'https://kindrel.test/f',
    },
    document: { title: 'Feed', cookie: '' },
  });
  const googleAnalytics = { enabled: true, defaultCategory: 'Web' };
  // This body answers the live chat request of groupViewed, which makes LiveStatus true below.
  installTestPlatform(() => new Response('{"liveChatOn":true}'), {
    getConfig: async () => ({
      appName: 'vdr',
      corvelleCoreUrl: 'https://core',
      corvelleAdminUrl: '',
      streamConfig: { apiKey: '', appId: '', analyticsToken: '' },
      analytics: { mixpanel: { enabled: true }, googleAnalytics },
    }),
    mixpanelTrack,
  });
});

// '0' is a non-empty string, so it is parsed to 0, not null. With three parts, the label stays
// undefined and the value null.
test.each([
  ['Feed:Scrolled|Web|Unreg|scroll|12', { label: 'scroll', value: 12 }],
  ['a|b|c|d|0', { value: 0 }],
  ['Login:Auth:Error|Web|Login:Auth:Error', { label: undefined, value: null }],
])('getEventFromString parses %s', (text, event) => {
  expect(getEventFromString(text)).toMatchObject(event);
});

// Of the two utm_source values the last wins, gclid=x=y is dropped because of its second equals
// sign, and foo is not a campaign key.
test('adds the campaign parameters of the URL to page views, and no other parameters', async () => {
  await trackPageView('/f');
  expect(mixpanelTrack).toHaveBeenCalledWith('Pageview', {
    utm_source: 'b',
    utm_term: 'a%20b',
    path: '/f',
    pathAndParameters: expect.any(String),
    title: 'Feed',
    url: 'https://kindrel.test/f',
  });
});

// Columns: title, call, Mixpanel name and properties, then Google action and parameters. Google's
// set is smaller, because send forwards only the properties listed in googleParameters.
test.each<[string, () => Promise<void>, string, object, string, object]>([
  [
    'scrolling',
    () => feedScrolled(false, 3),
    'Feed:Scrolled',
    { NumScrolled: 3 },
    'Unreg:Feed:Scrolled',
    { event_category: 'Web', event_label: 'scroll', value: 3 },
  ],
  [
    'a sign-in',
    () => loginSuccessful('quorvane'),
    'Login:Successful',
    { Method: 'email' },
    'Login:Successful - email',
    { event_category: 'Web', method: 'email' },
  ],
  [
    'a group whose name has a "|"',
    () => groupViewed(true, 'Work | money'),
    'Groups:Channel:Viewed',
    { type: 'Work | money', LiveStatus: true, From: undefined, SortOrder: undefined },
    'Reg:Group:Viewed - Work | money',
    { event_category: 'Web', event_label: 'click' },
  ],
  [
    'a post by a guide',
    () => postCreated('tea', 'home', 'text', 'vdr-community_guide'),
    'Post:Created',
    {
      forum: 'tea',
      isGuide: true,
      Location: 'home',
      postType: 'text',
      userRole: 'vdr-community_guide',
    },
    'Post:Created',
    { event_category: 'Web', forum: 'tea' },
  ],
])('sends %s to both services', async (_, trackEvent, name, properties, action, parameters) => {
  await trackEvent();
  expect(mixpanelTrack).toHaveBeenCalledWith(name, properties);
  expect(gtag).toHaveBeenCalledWith('event', action, parameters);
});
