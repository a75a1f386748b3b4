// Measures the home page in the browser build and prints a small table. The numbers depend on the machine: what counts is
// whether they change.
import { chromium } from '@playwright/test';
import { signIn } from '../journeys/signIn.ts';
import config from '../playwright.config.ts';
import { startSandbox } from '../sandbox/server.ts';

const POSTS = 1000;
const SLOWED = 4;
const SCROLLING = 10_000;
const TYPING = 3000;
/** So many pages of the timeline hold more than 500 posts. */
const PAGES = 24;

const { viewport, launchOptions } = config.default.use; // tsx gives CommonJS modules so
const { url, stop } = await startSandbox();
const browser = await chromium.launch(launchOptions);
const context = await browser.newContext({ viewport, baseURL: url, hasTouch: true });
const page = await context.newPage();
const devtools = await context.newCDPSession(page);

const slowDown = (rate) => devtools.send('Emulation.setCPUThrottlingRate', { rate });
const list = page.getByRole('article').first();

async function openHome() {
  await page.goto('/', { waitUntil: 'commit' });
  await list.waitFor();
}

/** In the page: the scripts that had come when the first post could be read, as they go over the line. */
function loadedScripts() {
  return new Promise((done) => {
    new MutationObserver((_, observer) => {
      if (!document.querySelector('[role=article]')) return;
      observer.disconnect();
      const scripts = performance
        .getEntriesByType('resource')
        .filter(({ name }) => /\.js$/.test(name));
      done(scripts.reduce((sum, { encodedBodySize }) => sum + encodedBodySize, 0));
    }).observe(document, { childList: true, subtree: true });
  });
}

async function scriptSize() {
  await devtools.send('Network.setCacheDisabled', { cacheDisabled: true });
  await page.goto('/', { waitUntil: 'commit' });
  const size = await page.evaluate(loadedScripts);
  await devtools.send('Network.setCacheDisabled', { cacheDisabled: false });
  return size;
}

async function startTime() {
  const start = performance.now();
  await openHome();
  return performance.now() - start;
}

/** From the request until something of the page can be read. */
async function timeTo(address, shown) {
  const start = performance.now();
  await page.goto(address, { waitUntil: 'commit' });
  await shown.waitFor();
  return performance.now() - start;
}

/** As somebody sees it who isn't signed in. */
async function signedOutStart() {
  const visitor = await browser.newContext({ viewport, baseURL: url });
  const own = await visitor.newPage();
  const start = performance.now();
  await own.goto('/', { waitUntil: 'commit' });
  await own.getByRole('link', { name: 'Sign in' }).waitFor();
  const time = performance.now() - start;
  await visitor.close();
  return time;
}

/** In the page: the time between frames, and the frames in which a part of the list had nothing on it. */
function watchFrames(duration) {
  return new Promise((done) => {
    const times = [];
    let blank = 0;
    const start = performance.now();
    let last = start;
    const isBlank = (y) => {
      const hit = document.elementFromPoint(innerWidth / 2, y);
      return (hit?.querySelectorAll('[role=article]').length ?? 0) > 1;
    };
    const next = (now) => {
      times.push(now - last);
      last = now;
      if (isBlank(innerHeight / 3) || isBlank((innerHeight * 2) / 3)) blank++;
      if (now - start < duration) requestAnimationFrame(next);
      else
        done({ rate: (times.length * 1000) / (now - start), longest: Math.max(...times), blank });
    };
    requestAnimationFrame(next);
  });
}

const pause = (time) => new Promise((done) => setTimeout(done, time));

/** One swipe of a finger over most of the screen, quick enough that the list runs on. */
async function swipe() {
  const touch = (type, ...ys) =>
    devtools.send('Input.dispatchTouchEvent', {
      type,
      touchPoints: ys.map((y) => ({ x: viewport.width / 2, y })),
    });
  let y = viewport.height * 0.8;
  await touch('touchStart', y);
  for (; y > viewport.height * 0.2; y -= 25) {
    await touch('touchMove', y);
    await pause(12);
  }
  await touch('touchEnd');
}

/** A finger swipes towards older posts for as long as the frames are watched. */
async function scrollHome() {
  await openHome();
  await pause(1000);
  const frames = page.evaluate(watchFrames, SCROLLING);
  let isOver = false;
  void frames.finally(() => (isOver = true));
  while (!isOver) await swipe();
  return frames;
}

/** Letter by letter, through suggestions and results, and back. */
async function typeASearch() {
  await page.getByRole('button', { name: 'Search', exact: true }).click();
  await page.getByRole('tab', { name: 'Members' }).click();
  await page.getByRole('textbox').filter({ visible: true }).click();
  await page.waitForTimeout(1000);
  const frames = page.evaluate(watchFrames, TYPING);
  const pace = { delay: 120 };
  await page.keyboard.type('hair loss', pace);
  for (let letter = 0; letter < 9; letter++) await page.keyboard.press('Backspace', pace);
  return frames;
}

async function memory() {
  await devtools.send('HeapProfiler.collectGarbage');
  const { usedSize } = await devtools.send('Runtime.getHeapUsage');
  return usedSize;
}

/** Through 500 posts and back to the top. */
async function readALot() {
  let pages = 0;
  page.on('response', (response) => {
    if (response.url().includes('/personalization/feed/')) pages++;
  });
  await page.mouse.move(viewport.width / 2, viewport.height / 2);
  const wheel = async (distance) => {
    await page.mouse.wheel(0, distance);
    await page.waitForTimeout(50);
  };
  let steps = 0;
  for (; pages < PAGES; steps++) await wheel(2000);
  for (; steps > 0; steps--) await wheel(-2000);
  await page.waitForTimeout(2000);
}

const kilobytes = (bytes) => `${Math.round(bytes / 1000)} KB`;
const seconds = (time) => `${(time / 1000).toFixed(1)} s`;
const smoothness = ({ rate, longest, blank }) =>
  `${Math.round(rate)} frames/s, longest ${Math.round(longest)} ms, blank in ${blank}`;

await signIn(page);
await page.request.post('/control/reset', { data: { posts: POSTS } });
const WIDTH = 42;
const row = (name, value) => console.log(name.padEnd(WIDTH), value);

row('JavaScript until home shows, compressed', kilobytes(await scriptSize()));
row('signed-out start', seconds(await signedOutStart()));
row('home after a reload', seconds(await startTime()));
row(
  'a link into a group',
  seconds(
    await timeTo(
      '/Tabs/GroupFeedContainer?groupId=kitchen-table',
      page.getByRole('article').first(),
    ),
  ),
);
row('scrolling home', smoothness(await scrollHome()));

await openHome();
await page.waitForTimeout(2000);
const before = await memory();
await readALot();
row('memory after 500 posts and back', `+${(((await memory()) - before) / 1e6).toFixed(1)} MB`);

await slowDown(SLOWED);
row(`home after a reload, ${SLOWED} times slower`, seconds(await startTime()));
row(`scrolling home, ${SLOWED} times slower`, smoothness(await scrollHome()));
row(`typing a search, ${SLOWED} times slower`, smoothness(await typeASearch()));

await browser.close();
await stop();
process.exit();
