/*
 * Tests how an open page copes when its scripts can no longer be loaded, because of a new release,
 * a lost connection or a failing server. Routes in the browser stand in for those servers, and
 * nothing on the real one changes. Some tests expect a reload that leads to the new release,
 * others that no reload happens, which they see from counted load events or from a text that is
 * still in its field. Since an absent reload can't be awaited, these wait longer than the app's
 * attempts take.
 */
import type { Page, Route } from '@playwright/test';
import { expect, test } from './fixtures';
import { signIn } from './signIn';
import { button, follow } from './steps';

const settingsChunk = /\/settings-\w+\.js/;

/** Until the page reloads, the settings' chunk gets that response, as after a release that replaced it. */
async function release(page: Page, response: { status: number; path?: string }): Promise<void> {
  await page.route(settingsChunk, (route) => route.fulfill(response));
  // The start page now names another index script than the one that is running, which is the sign
  // of a new release.
  await page.route('/', async (route) => {
    const current = await route.fetch();
    const body = (await current.text()).replace(/\/index-\w+\.js/, '/index-0123456789abcdef.js');
    await route.fulfill({ response: current, body });
  });
  // Moving around inside the app requests no document, so this runs when the page is really loaded
  // from the server. From then on the settings' chunk is the real one again.
  await page.route('/Tabs/**', async (route) => {
    await page.unroute(settingsChunk);
    await route.continue();
  });
}

// The second answer has a successful status and differs from a script just in its content, so a
// check of the status alone would miss it.
for (const [answer, response] of [
  ['is gone', { status: 404 }],
  ['is answered with the page', { status: 200, path: 'dist/index.html' }],
] as const) {
  test(`a tab that was open during a release reloads when a chunk ${answer}, and keeps an unsent text`, async ({
    page,
    services: { sandbox },
  }) => {
    // Keeps the chunk from being loaded ahead of time. If the app already had it, the settings
    // would open without meeting the release.
    await page.route(settingsChunk, (route) => route.abort());
    await signIn(page);
    await page.getByTestId('tabs.messages').click();
    await page.getByRole('button').filter({ hasText: 'JuneBug71', visible: true }).click();
    const message = page.getByRole('textbox').filter({ visible: true });
    await message.fill('See you on Friday');
    // This has to come before `release`, which uses the same pattern: afterwards it would remove
    // that route as well.
    await page.unroute(settingsChunk);
    await release(page, response);
    await follow(page, sandbox, 'settings');
    await expect(button(page, 'Logout')).toBeVisible();
    await page.goBack();
    await expect(message).toHaveValue('See you on Friday');
  });
}

test('a chunk that can’t be loaded offline never reloads the page, and arrives with the connection', async ({
  context,
  page,
}) => {
  await page.route(settingsChunk, (route) => route.abort());
  await signIn(page);
  // The first page has to be complete before the counter starts and the connection goes, or its
  // own load event could be counted.
  await expect(page.getByRole('article').first()).toBeVisible();
  let loads = 0;
  page.on('load', () => (loads += 1));
  await context.setOffline(true);
  await button(page, 'Menu').click();
  await page.getByRole('link', { name: 'Settings', exact: true }).click();
  await page.waitForTimeout(5000); // some attempts
  // The block goes before the connection returns, so that the first attempt online can succeed.
  await page.unroute(settingsChunk);
  await context.setOffline(false);
  await expect(button(page, 'Logout')).toBeVisible();
  expect(loads).toBe(0);
});

test('a server that still sends the old release causes one reload, not a loop', async ({
  page,
}) => {
  await page.route(settingsChunk, (route) => route.abort());
  await signIn(page);
  await expect(page.getByRole('article').first()).toBeVisible();
  await release(page, { status: 404 });
  // Without this route a reload no longer brings the chunk back, so it stays missing as on a
  // server with the old release.
  await page.unroute('/Tabs/**');
  let loads = 0;
  page.on('load', () => (loads += 1));
  await page.goto('/Tabs/Settings');
  // `goto` causes the first load event and the app's own reload the second.
  await expect.poll(() => loads).toBe(2);
  await page.waitForTimeout(6000); // some more attempts
  // The poll ended as soon as it saw 2, so a loop would show up as a third load during the pause.
  expect(loads).toBe(2);
  // Whatever still uses the page after the test gets real responses again.
  await page.unrouteAll();
});

test('a release in the middle of a sign-up doesn’t reload the page, which would lose the answers', async ({
  page,
}) => {
  await page.goto('/');
  await button(page, 'Let’s Go!').click();
  const email = page.getByRole('textbox', { name: 'Email address' });
  await email.fill('wren@example.com');
  // `release` replaces the settings' chunk alone, so the chunks for the page behind the link are
  // made to fail here.
  await page.route(/\/(community|browser)-\w+\.js/, (route) => route.fulfill({ status: 404 }));
  await release(page, { status: 404 });
  await page.getByRole('link', { name: 'Terms of Use' }).first().click();
  // Shows that the app has left the form, so going back really has to restore it.
  await expect(email).toBeHidden();
  await page.waitForTimeout(4000); // some attempts
  await page.goBack();
  await expect(email).toHaveValue('wren@example.com');
});

test('a first visit gets the app although the server once sent the page instead of a script', async ({
  page,
}) => {
  const response = { path: 'dist/index.html', contentType: 'text/html' };
  // Just the first request gets the wrong answer. The test does nothing more after opening the
  // page, so the app has to ask again by itself.
  await page.route(/\/index-\w+\.js/, (route) => route.fulfill(response), { times: 1 });
  await page.goto('/');
  await expect(button(page, 'Let’s Go!')).toBeVisible();
});

for (const script of ['__expo-metro-runtime', '__common', 'index']) {
  test(`a first visit gets the app although the ${script} script was lost once`, async ({
    page,
  }) => {
    // The backslashes are doubled because the pattern is built from a string: for index it becomes
    // /index-\w+\.js.
    await page.route(new RegExp(`/${script}-\\w+\\.js`), (route) => route.abort(), { times: 1 });
    await page.goto('/');
    await expect(button(page, 'Let’s Go!')).toBeVisible();
  });
}

test('a lost start script doesn’t reload the page while the server is restarting', async ({
  page,
}) => {
  await page.route(/\/index-\w+\.js/, (route) => route.abort(), { times: 1 });
  await page.goto('/');
  // Added after the first visit, so the page itself has arrived and the error meets whatever asks
  // for it next.
  await page.route('/', (route) => route.fulfill({ status: 502, body: 'Bad Gateway' }));
  // The page asks for the start page on its own here, and the answer tells it that a reload would
  // not help yet.
  await page.waitForResponse((response) => response.status() === 502);
  await page.waitForTimeout(500); // a reload would end on the error page
  await page.unroute('/');
  // The next attempt may come after a delay, hence the longer timeout.
  await expect(button(page, 'Let’s Go!')).toBeVisible({ timeout: 10_000 });
});

test('a syntax error in a script that isn’t the app’s doesn’t reload the page', async ({
  page,
}) => {
  const addScript = async (route: Route) => {
    const response = await route.fetch();
    // A lone closing brace can't be parsed, so the browser reports a syntax error that has nothing
    // to do with the app's scripts.
    const body = (await response.text()).replace('</body>', '<script>}</script></body>');
    await route.fulfill({ response, body });
  };
  // Once is enough: after a reload the page would come without the bad script, but the email field
  // would be empty.
  await page.route('/', addScript, { times: 1 });
  await page.goto('/');
  await button(page, 'Let’s Go!').click();
  const email = page.getByRole('textbox', { name: 'Email address' });
  await email.fill('wren@example.com');
  await page.waitForTimeout(4000); // longer than the delay before a reload
  await expect(email).toHaveValue('wren@example.com');
});
