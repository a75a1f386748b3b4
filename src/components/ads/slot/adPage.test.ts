/*
 * Runs the inline script of a generated page in a separate Node context, with small fakes in place
 * of the publisher tag, the document and the bridge to the app. Queued commands and timers run at
 * once in these fakes, so the setup of the slot is finished when the helper returns. The events of
 * the ad are the exception: a test fires them itself through the collected listeners. One group of
 * tests checks that awkward values arrive as plain data, the other the order of the posted
 * messages.
 */
import { runInNewContext } from 'node:vm';
import { createAdPage } from './adPage';

/** Runs the page's script with a mocked publisher tag. Returns what the script passed to the tag and to the app. */
function runPage(page: string) {
  // The lazy match ends at the first closing tag, as it would in a browser, so a value that
  // contained an unescaped one would cut the script short here too.
  const [, script = ''] = /<script>\n(var googletag[^]*?)<\/script>/.exec(page) ?? [];
  const slot = { setTargeting: jest.fn(), addService: jest.fn() };
  const listeners: Record<string, (event: object) => void> = {};
  const service = {
    enableSingleRequest() {},
    collapseEmptyDivs() {},
    refresh: jest.fn(),
    addEventListener: (name: string, listener: (event: object) => void) =>
      void (listeners[name] = listener),
  };
  const defineSlot = jest.fn(() => slot);
  const googletag = {
    cmd: { push: (run: () => void) => run() },
    defineSlot,
    pubads: () => service,
    enableServices() {},
  };
  const style = { backgroundColor: '' };
  // A different property wins for each side: the width is max(320, 300) = 320 and the height
  // max(82, 90) = 90.
  const box = { scrollWidth: 320, offsetWidth: 300, scrollHeight: 82, offsetHeight: 90 };
  const messages: unknown[] = [];
  const window = {
    googletag,
    hacked: false,
    ReactNativeWebView: { postMessage: (text: string) => messages.push(JSON.parse(text)) },
  };
  runInNewContext(script, {
    window,
    document: { documentElement: { style }, getElementById: () => box },
    // Running the callback immediately makes the size message follow `slotOnload` without waiting.
    setTimeout: (run: () => void) => run(),
  });
  return {
    window,
    style,
    defineSlot,
    listeners,
    messages,
    targeting: slot.setTargeting.mock.calls,
  };
}

test.each([
  ['a string', 'vdriv'],
  ['a list', ['closed', 'tea']],
  ['a number', 3],
  ['a quote', '"); window.hacked = true; ("'],
  ['a quote in a list', ['\\"]); window.hacked = true; //']],
  ['a closing script tag', '</script><script>window.hacked = true</script>'],
  ['an HTML comment', '<!--<script>'],
  ['line terminators', '\u2028\n'],
])('passes %s to the ad unchanged', (_, value) => {
  const page = createAdPage({
    adUnitId: `/unit/${String(value)}`,
    adUnitSize: [['fluid']],
    adUnitTargeting: { sm_status: value },
    backgroundColor: String(value),
  });
  // The page has three script elements of its own, which makes six tags. An unescaped `<` from a
  // value would raise the count.
  expect(page.match(/<\/?script|<!--/g)).toHaveLength(6);
  const { window, targeting, defineSlot, style } = runPage(page);
  expect(targeting).toEqual([['sm_status', value]]);
  expect(defineSlot).toHaveBeenCalledWith(
    `/unit/${String(value)}`,
    [['fluid']],
    'div-gpt-ad-network-ads',
  );
  expect(style.backgroundColor).toBe(String(value));
  expect(window.hacked).toBe(false);
});

test('posts the events of the ad and then its size to the app', () => {
  const { listeners, messages } = runPage(createAdPage({ adUnitId: 'u', adUnitSize: 'fluid' }));
  const slot: Record<string, unknown> = {};
  // A circular slot makes `JSON.stringify` throw, so messages can only arrive if the page leaves
  // the slot out of the event.
  slot.itself = slot;
  listeners.slotRenderEnded?.({ slot, isEmpty: true });
  listeners.slotOnload?.({ slot });
  expect(messages).toEqual([
    { slotRenderEnded: { isEmpty: true } },
    { slotOnload: {} },
    { width: 320, height: 90 },
  ]);
});
