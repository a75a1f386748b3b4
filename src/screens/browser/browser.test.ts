/*
 * Checks the rules of the in-app browser: which URL is opened, what the header shows, which pages
 * receive the member's tokens, which links belong to another app, and when reading marks are
 * reported. The tests call the helpers directly, without rendering a screen. They share one
 * configuration, set up first, that defines which origin counts as the product's own site.
 */
import { sandboxEnvironment } from '@/config/deployment';
import { QVConfig } from '@/config/QVConfig';
import { isForOtherApp, isPage } from '@/platform/webView/urls';
import { toPageUrl, getHeaderTitle } from './pageUrl';
import { pageScript } from './pageScript';
import { createReadDepthTracker } from './readDepth';

const site = 'https://product.example';
beforeAll(() => {
  QVConfig.config = { ...sandboxEnvironment(site), environmentName: 'Prod' };
});

// On the product's site an old `appD` is replaced, while other parameters and the fragment stay.
// The fourth URL merely starts with the site's text but has another host, so it gets no diagnosis.
test.each([
  [`${site}/site/faq?appD=old&a=1#top`, `${site}/site/faq?appD=vdr_stage-2&a=1#top`],
  [`${site}/site/faq`, `${site}/site/faq?appD=vdr_stage-2`],
  ['https://other.example/?a=1', 'https://other.example/?a=1'],
  ['https://product.example.evil.example/', 'https://product.example.evil.example/'],
  ['www.other.example/page', 'https://www.other.example/page'],
  ['', ''],
])('%p is opened as %p', (url, expected) => {
  expect(toPageUrl(url, { diseaseTypeCode: 'stage-2', severity: 3 })).toBe(expected);
});

// In the third URL, the text before the @ is a user name, not the host. The header must show the
// real host with its port.
test.each([
  [`${site}/site/faq`, 'FAQ', 'FAQ'],
  ['https://other.example/login', 'Sign in', 'other.example'],
  ['https://product.example@other.example:8443/', 'Sign in', 'other.example:8443'],
  ['', 'Sign in', ''],
])('%p with the title %p is shown as %p', (url, title, name) => {
  expect(getHeaderTitle(url, title)).toBe(name);
});

test('adds the severity to the URL if there is no diagnosis', () => {
  // Severity 0 counts as not set and leaves the URL unchanged, while 3 becomes `vdr_3`.
  const getUrl = (severity: number) => toPageUrl(site, { diseaseTypeCode: '', severity });
  expect([getUrl(0), getUrl(3)]).toEqual([site, `${site}?appD=vdr_3`]);
});

describe('pageScript', () => {
  // The quote and the closing tag in the token would break a script that inserted it unescaped.
  const member = { coreTokenData: { accessToken: 'a"</script>b' }, streamToken: 'stream' };
  const signedOutUser = { coreTokenData: {}, streamToken: '' };

  /** Runs the script in a page with this origin. Returns the page's storage. */
  function visit(origin: string, user: typeof member | typeof signedOutUser, storage = new Map()) {
    const localStorage = {
      setItem: (key: string, value: string) => void storage.set(key, value),
      removeItem: (key: string) => void storage.delete(key),
    };
    // oxlint-disable-next-line typescript/no-implied-eval -- a page does the same
    new Function('location', 'localStorage', pageScript('', user))({ origin }, localStorage);
    return storage;
  }

  test('stores the tokens only in pages of the product’s own site', () => {
    const storage = visit(site, member);
    expect(JSON.parse(storage.get('vdr-prod-tokens'))).toEqual(member.coreTokenData);
    expect(storage.get('vdr-prod-stream_token')).toBe('stream');
    // These differ from the site in protocol, port or host. 'null' is what browsers report for an
    // opaque origin, such as a sandboxed frame.
    for (const otherOrigin of [
      'http://product.example',
      `${site}:8443`,
      'https://other.example',
      'null',
    ]) {
      expect(visit(otherOrigin, member).size).toBe(0);
    }
  });

  test('removes the tokens of a previous member', () => {
    // The inner visit runs first and fills the storage that the outer, signed-out visit then has
    // to empty.
    expect(visit(site, signedOutUser, visit(site, member)).size).toBe(0);
  });
});

test.each<[string, 'page' | 'other app' | undefined]>([
  ['mailto:june@example.com', 'other app'],
  ['tel:123', 'other app'],
  ['intent://scan', 'other app'],
  ['https://example.com', 'page'],
  ['about:blank', undefined],
  ['javascript:void("https://example.com")', undefined],
  ['blob:https://example.com/1', undefined],
  ['file:///etc/hosts', undefined],
  ['', undefined],
])('%p opens in: %p', (url, expected) => {
  // Both checks run for each URL, so `undefined` means that neither accepts it and it opens
  // nowhere.
  expect([isPage(url), isForOtherApp(url)]).toEqual([
    expected === 'page',
    expected === 'other app',
  ]);
});

test('reports each read mark once', () => {
  const getPassedMarks = createReadDepthTracker();
  // Without an argument the message is `{}`, because JSON leaves out undefined values.
  const scrollTo = (scrollPercent?: number) => getPassedMarks(JSON.stringify({ scrollPercent }));
  expect(scrollTo()).toEqual([]);
  // A mark must be exceeded, so exactly 25 reports nothing. Then 80 passes three marks at once, 30
  // brings none back, and 140 leaves just 100 to report.
  expect(scrollTo(25)).toEqual([]);
  expect(scrollTo(80)).toEqual([25, 50, 75]);
  expect(scrollTo(30)).toEqual([]);
  expect(scrollTo(140)).toEqual([100]);
});
