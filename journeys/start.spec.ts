/*
 * Tests how the app starts and how a session survives or ends: first visits, reloads, missing
 * connections, blocked, full or corrupt storage, and logouts elsewhere. Faults are set and cleared
 * through the sandbox's control addresses, and its record of calls shows what the app has
 * requested. Where the storage must be prepared, the test first visits a control page of the same
 * origin, so that no running app interferes, and then opens the app.
 */
import type { Page } from '@playwright/test';
import { expect, test } from './fixtures';
import { signIn } from './signIn';
import { enterPassword, kitchen, leaveAppAndReturn, openSignIn } from './steps';

/**
 * Gives one status per recorded call to the path. The tests use the length as the number of calls
 * and the last element as the latest result.
 */
const getStatuses = async ({ request }: Page, path: string): Promise<number[]> => {
  const calls: { status: number }[] = await (
    await request.get('/control/calls', { params: { path } })
  ).json();
  return calls.map(({ status }) => status);
};
/**
 * By default a fault lasts for 100 requests, enough to outlive the app's repetitions, and is ended
 * by deleting the faults. A `times` in the argument takes precedence because it is spread last.
 */
const order = ({ request }: Page, fault: object) =>
  request.post('/control/faults', { data: { times: 100, ...fault } });

test('a new visitor sees the welcome page, even when the services can’t be reached', async ({
  page,
}) => {
  const welcome = page.getByRole('button', { name: 'Let’s Go!' });
  await page.goto('/');
  await expect(welcome).toBeVisible();
  await order(page, { path: '/core', offline: true });
  await page.reload();
  await expect(welcome).toBeVisible();
  await expect(page.getByRole('alertdialog')).toHaveCount(0);

  await page.goto('/Welcome/SignUpBirthdateContainer?onboardingIndex=5');
  await expect(welcome).toBeVisible(); // the answers to the earlier questions are gone
});

test('when the browser blocks all storage, the app works but remembers nothing', async ({
  page,
}) => {
  // Merely reading one of these properties throws, before any method could be called. The quick
  // sign-in writes to localStorage and would fail as well, so this test goes through the sign-in
  // screens.
  await page.addInitScript(() => {
    for (const name of ['localStorage', 'sessionStorage', 'indexedDB']) {
      const get = () => {
        throw new DOMException('The operation is insecure.', 'SecurityError');
      };
      Object.defineProperty(window, name, { get, configurable: true });
    }
  });
  await openSignIn(page);
  await enterPassword(page);
  await expect(page.getByRole('article').first()).toBeVisible();
  await page.reload();
  await expect(page.getByRole('button', { name: 'Let’s Go!' })).toBeVisible();
});

test('a reload keeps the page and reconnects the chat', async ({ page }) => {
  await signIn(page);
  await page.getByTestId('tabs.messages').click();
  await expect(page).toHaveURL(/MessagesContainer/);
  await page.reload();
  await expect(page).toHaveURL(/MessagesContainer/);
  await expect(page.getByTestId('tabs.messages')).toBeVisible();
  // One connection comes from the sign-in and one from the reload.
  await expect.poll(async () => (await getStatuses(page, '/chat/connect')).length).toBe(2);
});

test('a member who starts the app offline stays signed in, and “Try Again” loads everything', async ({
  page,
}) => {
  await signIn(page);
  await page.goto('/control/messages'); // ends the requests of the app, which would use up the faults
  for (const path of ['/core', '/feeds']) await order(page, { path, offline: true });
  await page.goto('/');
  const tryAgain = page.getByRole('alertdialog').getByRole('button', { name: 'Try Again' });
  await expect(tryAgain).toBeVisible();

  await page.request.delete('/control/faults');
  await tryAgain.click();
  await expect(page.getByRole('alertdialog')).toHaveCount(0);
  // Earlier failed attempts may be on record too, so the latest status decides.
  await expect
    .poll(async () => (await getStatuses(page, '/core/native/getMyUserInfo')).at(-1))
    .toBe(200);
  await expect(page.getByRole('article').first()).toBeVisible();
});

for (const [screen, buttonName, expectedText] of [
  ['ProfileContainer?userId=kay', 'Retry', 'If I’m not here I’m on the lake.'],
  ['MemberPostsList?userId=kay&displayName=KayakKay', 'Try Again', 'The lake is open'],
] as const) {
  test(`once online again, one click on “${buttonName}” reloads both the page and the app’s data`, async ({
    page,
    services: { sandbox },
  }) => {
    // Added before the app loads anything; the second screen's expected text is this post.
    sandbox.feeds.addPost({ by: 'kay', text: 'The lake is open', group: kitchen });
    await signIn(page);
    await expect(page.getByRole('article').first()).toBeVisible();
    for (const path of ['/core', '/feeds']) await order(page, { path, offline: true });
    await page.goto(`/Tabs/${screen}`);
    const alert = page.getByRole('alertdialog');
    await expect(alert).toBeVisible();
    await page.request.delete('/control/faults');
    await alert.getByRole('button', { name: buttonName }).click();
    await expect(page.getByText(expectedText).filter({ visible: true }).first()).toBeVisible();
    // The check for no alert passes immediately, so a second error that arrives a little later
    // gets half a second to appear.
    await page.waitForTimeout(500);
    await expect(alert).toHaveCount(0);
  });
}

test('logging out in one browser tab ends the session in the others', async ({ context, page }) => {
  await signIn(page);
  await expect(page.getByTestId('tabs.home')).toBeVisible();
  // Pages of one context share their storage, so the new tab is signed in without further steps.
  const other = await context.newPage();
  await other.goto('/Tabs/Settings');
  await other.getByRole('button', { name: 'Logout' }).click();
  // The first tab hasn't been touched since, so it must have noticed the logout by itself.
  for (const tab of [other, page]) {
    await expect(tab.getByRole('button', { name: 'Let’s Go!' })).toBeVisible();
  }
});

// Both triggers take the page, so one test body serves a full restart and a mere return to the
// app.
for (const [moment, trigger] of [
  ['the app restarts', (page: Page) => page.reload()],
  ['the member returns to the app', leaveAppAndReturn],
] as const) {
  test(`a session that was ended on another device ends here when ${moment}`, async ({
    page,
    services: { sandbox },
  }) => {
    await signIn(page);
    await expect(page.getByRole('article').first()).toBeVisible();
    // Drops the sessions on the server while the browser keeps its tokens. The app can't know
    // until the trigger makes it ask.
    sandbox.world.sessions = {};
    await trigger(page);
    await expect(page.getByText('Please sign in again.')).toBeVisible();
    await page.getByRole('button', { name: 'OK' }).click();
    await expect(page.getByRole('button', { name: 'Let’s Go!' })).toBeVisible();
    expect(await page.evaluate(() => localStorage.getItem('store.user.accessToken'))).toBeNull();
  });
}

test('with full storage the app still starts, and a sign-in lasts while the page is open', async ({
  page,
}) => {
  await page.goto('/control/messages'); // same origin, but doesn't start the app
  await page.evaluate(() => {
    // Fills the storage to the last character: pieces of 4,194,304 characters are written until
    // one fails, then pieces of half that size, down to a single character. Stopping after the
    // large pieces would leave room for the app's small records.
    for (let size = 2 ** 22; size >= 1; size /= 2) {
      // The loop has no end condition; the exception from the full storage ends it.
      for (let part = 0; ; part += 1) {
        try {
          localStorage.setItem(`filler-${size}-${part}`, 'x'.repeat(size));
        } catch {
          break;
        }
      }
    }
  });
  await page.goto('/');
  // The form is used because the quick sign-in has to write to the storage, which is full.
  await page.getByRole('link', { name: 'Sign in' }).click();
  await page.getByRole('textbox', { name: 'Email address' }).fill('demo@example.com');
  await page.getByRole('textbox', { name: 'Password' }).fill('Demo#12345');
  await page.keyboard.press('Enter');
  await expect(page.getByTestId('tabs.home')).toBeVisible();
  await expect(page.getByRole('article').first()).toBeVisible();
});

test('a member whose stored data is corrupt stays signed in, and the data is loaded again', async ({
  page,
}) => {
  await signIn(page);
  await expect(page.getByRole('article').first()).toBeVisible();
  await page.reload(); // everything has been stored by now
  await expect(page.getByRole('article').first()).toBeVisible();
  // The stored value is JSON, hence the quotes within the string.
  await expect
    .poll(() => page.evaluate(() => localStorage.getItem('store.user.oauthId')))
    .toBe('"demo"');
  // The app must not be running while its records are damaged, or it could write them anew.
  await page.goto('/control/messages');
  await page.evaluate(() => {
    // Matches names with a single part after "store.", such as store.user. Names with a further
    // dot, such as store.user.accessToken, stay intact, and with them the session.
    for (const key of Object.keys(localStorage).filter((name) => /^store\.\w+$/.test(name))) {
      const text = localStorage.getItem(key) ?? '';
      // Half of a JSON object can't be parsed: {"a":1} has 7 characters, and slice cuts 3.5 down
      // to 3, leaving {"a.
      localStorage.setItem(key, text.slice(0, text.length / 2));
    }
  });
  await page.goto('/');
  await expect(page.getByText('Clinical Stage: ').first()).toBeVisible(); // needs the option lists
});
