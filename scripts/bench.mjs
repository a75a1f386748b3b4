// Measures the home page of the browser build and prints a table. The numbers depend on the machine, so compare only results
// from the same one.
import { chromium } from '@playwright/test';
import { signIn } from '../journeys/signIn.ts';
import config from '../playwright.config.ts';
import { startSandbox } from '../sandbox/server.ts';

const POSTS = 1000;
/** Simulates a phone: its processor is this many times slower. */
const CPU_SLOWDOWN = 4;
const SCROLL_MS = 10_000;
const TYPING_MS = 3000;
/** 24 pages of the home timeline contain more than 500 posts. */
const PAGES_TO_SCROLL = 24;

const { viewport, launchOptions } = config.default.use; // tsx imports the config as a CommonJS module
const { url, stop } = await startSandbox();
const browser = await chromium.launch(launchOptions);
const context = await browser.newContext({ viewport, baseURL: url, hasTouch: true });
const page = await context.newPage();
const devtools = await context.newCDPSession(page);

const slowDown = (rate) => devtools.send('Emulation.setCPUThrottlingRate', { rate });
const firstPost = page.getByRole('article').first();

async function openHome() {
  await page.goto('/', { waitUntil: 'commit' });
  await firstPost.waitFor();
}

/** Runs in the page. Returns the compressed size of the scripts that were loaded when the first post appeared. */
function getLoadedScriptSize() {
  return new Promise((resolve) => {
    new MutationObserver((_, observer) => {
      if (!document.querySelector('[role=article]')) return;
      observer.disconnect();
      const scripts = performance
        .getEntriesByType('resource')
        .filter(({ name }) => /\.js$/.test(name));
      resolve(scripts.reduce((sum, { encodedBodySize }) => sum + encodedBodySize, 0));
    }).observe(document, { childList: true, subtree: true });
  });
}

async function measureScriptSize() {
  await devtools.send('Network.setCacheDisabled', { cacheDisabled: true });
  await page.goto('/', { waitUntil: 'commit' });
  const size = await page.evaluate(getLoadedScriptSize);
  await devtools.send('Network.setCacheDisabled', { cacheDisabled: false });
  return size;
}

async function measureStart() {
  const start = performance.now();
  await openHome();
  return performance.now() - start;
}

/** Returns the time from the request until an element of the page appears. */
async function measureTimeTo(path, element) {
  const start = performance.now();
  await page.goto(path, { waitUntil: 'commit' });
  await element.waitFor();
  return performance.now() - start;
}

/** Measures the start for a visitor who isn't signed in. */
async function measureSignedOutStart() {
  const visitor = await browser.newContext({ viewport, baseURL: url });
  const visitorPage = await visitor.newPage();
  const start = performance.now();
  await visitorPage.goto('/', { waitUntil: 'commit' });
  await visitorPage.getByRole('link', { name: 'Sign in' }).waitFor();
  const time = performance.now() - start;
  await visitor.close();
  return time;
}

/** Runs in the page. Returns the frame rate, the longest frame, and in how many frames a part of the list was blank. */
function measureFrames(duration) {
  return new Promise((resolve) => {
    const times = [];
    let blank = 0;
    const start = performance.now();
    let last = start;
    // Where the list hasn't rendered a post yet, the element at this point is a container of several posts.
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
        resolve({
          rate: (times.length * 1000) / (now - start),
          longest: Math.max(...times),
          blank,
        });
    };
    requestAnimationFrame(next);
  });
}

const pause = (time) => new Promise((resolve) => setTimeout(resolve, time));

/** Swipes over most of the screen, fast enough that the list keeps scrolling afterwards. */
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

/** Swipes towards older posts while the frames are measured. */
async function scrollHome() {
  await openHome();
  await pause(1000);
  const frames = page.evaluate(measureFrames, SCROLL_MS);
  let isDone = false;
  void frames.finally(() => (isDone = true));
  while (!isDone) await swipe();
  return frames;
}

/** Types a search letter by letter, which shows suggestions and results, and deletes it again. */
async function typeSearch() {
  await page.getByRole('button', { name: 'Search', exact: true }).click();
  await page.getByRole('tab', { name: 'Members' }).click();
  await page.getByRole('textbox').filter({ visible: true }).click();
  await page.waitForTimeout(1000);
  const frames = page.evaluate(measureFrames, TYPING_MS);
  const pace = { delay: 120 };
  await page.keyboard.type('hair loss', pace);
  for (let letter = 0; letter < 9; letter++) await page.keyboard.press('Backspace', pace);
  return frames;
}

async function getUsedMemory() {
  await devtools.send('HeapProfiler.collectGarbage');
  const { usedSize } = await devtools.send('Runtime.getHeapUsage');
  return usedSize;
}

/** Scrolls past 500 posts and back to the top. */
async function scrollThroughPosts() {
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
  for (; pages < PAGES_TO_SCROLL; steps++) await wheel(2000);
  for (; steps > 0; steps--) await wheel(-2000);
  await page.waitForTimeout(2000);
}

const formatKilobytes = (bytes) => `${Math.round(bytes / 1000)} KB`;
const formatSeconds = (time) => `${(time / 1000).toFixed(1)} s`;
const formatFrames = ({ rate, longest, blank }) =>
  `${Math.round(rate)} frames/s, longest ${Math.round(longest)} ms, blank in ${blank}`;

await signIn(page);
await page.request.post('/control/reset', { data: { posts: POSTS } });
const WIDTH = 42;
const printRow = (name, value) => console.log(name.padEnd(WIDTH), value);

printRow('JavaScript for home, compressed', formatKilobytes(await measureScriptSize()));
printRow('start when signed out', formatSeconds(await measureSignedOutStart()));
printRow('home after a reload', formatSeconds(await measureStart()));
printRow(
  'opening a link to a group',
  formatSeconds(
    await measureTimeTo(
      '/Tabs/GroupFeedContainer?groupId=kitchen-table',
      page.getByRole('article').first(),
    ),
  ),
);
printRow('scrolling home', formatFrames(await scrollHome()));

await openHome();
await page.waitForTimeout(2000);
const before = await getUsedMemory();
await scrollThroughPosts();
printRow(
  'memory after 500 posts and back',
  `+${(((await getUsedMemory()) - before) / 1e6).toFixed(1)} MB`,
);

await slowDown(CPU_SLOWDOWN);
printRow(`home after a reload, ${CPU_SLOWDOWN} times slower`, formatSeconds(await measureStart()));
printRow(`scrolling home, ${CPU_SLOWDOWN} times slower`, formatFrames(await scrollHome()));
printRow(`typing a search, ${CPU_SLOWDOWN} times slower`, formatFrames(await typeSearch()));

await browser.close();
await stop();
process.exit();
