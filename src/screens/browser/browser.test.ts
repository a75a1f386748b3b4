import { sandboxEnvironment } from '@/config/deployment';
import { QVConfig } from '@/config/QVConfig';
import { isForOtherApp, isPage } from '@/platform/webView/addresses';
import { pageAddress, pageName } from './pageAddress';
import { pageScript } from './pageScript';
import { createReadDepth } from './readDepth';

const site = 'https://product.example';
beforeAll(() => {
  QVConfig.config = { ...sandboxEnvironment(site), environmentName: 'Prod' };
});

test.each([
  [`${site}/site/faq?appD=old&a=1#top`, `${site}/site/faq?appD=vdr_stage-2&a=1#top`],
  [`${site}/site/faq`, `${site}/site/faq?appD=vdr_stage-2`],
  ['https://other.example/?a=1', 'https://other.example/?a=1'],
  ['https://product.example.evil.example/', 'https://product.example.evil.example/'],
  ['www.other.example/page', 'https://www.other.example/page'],
  ['', ''],
])('%p is opened as %p', (url, address) => {
  expect(pageAddress(url, { diseaseTypeCode: 'stage-2', severity: 3 })).toBe(address);
});

test.each([
  [`${site}/site/faq`, 'FAQ', 'FAQ'],
  ['https://other.example/login', 'Sign in', 'other.example'],
  ['https://product.example@other.example:8443/', 'Sign in', 'other.example:8443'],
  ['', 'Sign in', ''],
])('the header calls %p with the title %p %p', (address, title, name) => {
  expect(pageName(address, title)).toBe(name);
});

test('somebody without a diagnosis is sent without one; a severity stands in', () => {
  const open = (severity: number) => pageAddress(site, { diseaseTypeCode: '', severity });
  expect([open(0), open(3)]).toEqual([site, `${site}?appD=vdr_3`]);
});

describe('the script of each page', () => {
  const member = { coreTokenData: { accessToken: 'a"</script>b' }, streamToken: 'stream' };
  const nobody = { coreTokenData: {}, streamToken: '' };

  /** Runs it in a page of that origin. */
  function visit(origin: string, user: typeof member | typeof nobody, kept = new Map()) {
    const localStorage = {
      setItem: (key: string, value: string) => void kept.set(key, value),
      removeItem: (key: string) => void kept.delete(key),
    };
    // oxlint-disable-next-line typescript/no-implied-eval -- a page does the same
    new Function('location', 'localStorage', pageScript('', user))({ origin }, localStorage);
    return kept;
  }

  test('gives the tokens to the product’s own pages only', () => {
    const kept = visit(site, member);
    expect(JSON.parse(kept.get('vdr-prod-tokens'))).toEqual(member.coreTokenData);
    expect(kept.get('vdr-prod-stream_token')).toBe('stream');
    for (const other of [
      'http://product.example',
      `${site}:8443`,
      'https://other.example',
      'null',
    ]) {
      expect(visit(other, member).size).toBe(0);
    }
  });

  test('takes a former member’s tokens away', () => {
    expect(visit(site, nobody, visit(site, member)).size).toBe(0);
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
])('%p is for: %p', (address, expected) => {
  expect([isPage(address), isForOtherApp(address)]).toEqual([
    expected === 'page',
    expected === 'other app',
  ]);
});

test('an article’s marks are each passed once', () => {
  const passed = createReadDepth();
  const read = (scrollPercent?: number) => passed(JSON.stringify({ scrollPercent }));
  expect(read()).toEqual([]);
  expect(read(25)).toEqual([]);
  expect(read(80)).toEqual([25, 50, 75]);
  expect(read(30)).toEqual([]);
  expect(read(140)).toEqual([100]);
});
