/*
 * Checks how tabs that share one localStorage follow sign-ins and log-outs, and what Back can
 * still reach once the member has changed. Most tests sign in as demo, then sign in as ann, whose
 * sign-in pauses at a code. Typing the code completes it, so a test can look at the state before
 * and after. A visible article in the feed shows that somebody is signed in, the welcome button
 * that nobody is.
 */
import type { Page } from '@playwright/test';
import { expect, test } from './fixtures';
import { signIn } from './signIn';
import { openSettings } from './settings/steps';
import { button, enterPassword, field, kitchen } from './steps';

const welcome = (page: Page) => button(page, 'Let’s Go!');
const newest = (page: Page) => page.getByRole('article').first();

async function logOut(page: Page): Promise<void> {
  await page.goto('/Tabs/Settings');
  await button(page, 'Logout').click();
  await expect(welcome(page)).toBeVisible();
}

/** As somebody who is asked for a code. */
async function signInHalfway(page: Page): Promise<void> {
  // The first test arrives with the sign-in page already open, the others from the welcome page.
  // `isVisible` answers at once without waiting, so callers have to let the page appear first.
  const link = page.getByRole('link', { name: 'Sign in' });
  if (await link.isVisible()) await link.click();
  await enterPassword(page, 'ann@example.com');
  await expect(field(page, 'Digit 1 of 6')).toBeFocused();
}

/** Back ends at the page that the journey came from, and Forward leads home again. */
async function expectNothingBehind(page: Page): Promise<void> {
  // An entry left over from a former member or the sign-in would take the place of the feed or the
  // control address, and fail one of these steps.
  await page.goBack();
  await expect(newest(page)).toBeVisible();
  await page.goBack();
  await expect(page).toHaveURL(/control/);
  await page.goForward();
  await expect(newest(page)).toBeVisible();
}

const kept = (page: Page) => page.evaluate(() => JSON.stringify(localStorage));
/**
 * The stored value is JSON, so expected IDs include their quotation marks, as in '"demo"'.
 */
const signedInAs = (page: Page) => page.evaluate(() => localStorage.getItem('store.user.oauthId'));

test('half a sign-in in one tab leaves the other’s member alone, a whole one shows in both', async ({
  context,
  page,
}) => {
  const other = await context.newPage();
  await other.goto('/');
  await other.getByRole('link', { name: 'Sign in' }).click();
  await expect(field(other, 'Password')).toBeVisible();
  const linked = await context.newPage();
  await linked.goto(`/Tabs/GroupFeedContainer?groupId=${kitchen.id}`);
  await expect(welcome(linked)).toBeVisible();
  await signIn(page);
  await expect(newest(page)).toBeVisible();
  await expect(linked.getByRole('heading', { name: kitchen.name })).toBeVisible();
  await linked.close();

  await page.getByRole('tab', { name: 'Post', exact: true }).click();
  await page.getByRole('textbox').filter({ visible: true }).fill('A lump again');
  // The draft has to be in storage before the page is left. Otherwise, the check at the end that
  // it's gone could pass without anything having been removed.
  await expect.poll(() => kept(page)).toContain('A lump again');
  await page.goto('/');
  await signInHalfway(other);
  await page.reload();
  await expect(newest(page)).toBeVisible();
  expect(await signedInAs(page)).toBe('"demo"');

  await other.keyboard.type('123456');
  await expect(newest(other)).toBeVisible();
  await expect(newest(page)).toBeVisible();
  expect(await signedInAs(page)).toBe('"ann"');
  expect(await kept(page)).not.toContain('A lump again');
  for (const tab of [other, page]) {
    await tab.goto('/Tabs/YourProfileModal');
    await expect(tab.getByRole('heading', { name: /^Ann/ })).toBeVisible();
  }
});

test('a tab that slept through a log-out and the next sign-in wakes up as that of the new member', async ({
  context,
  page,
}) => {
  await signIn(page);
  await expect(newest(page)).toBeVisible();
  const other = await context.newPage();
  // Init scripts run before the page's own, so this listener comes first and keeps storage events
  // from listeners added to the window later. The tab therefore doesn't hear of the log-out, as if
  // it were asleep.
  await other.addInitScript(() =>
    window.addEventListener('storage', (event) => event.stopImmediatePropagation()),
  );
  await other.goto('/');
  await expect(newest(other)).toBeVisible();

  await logOut(page);
  await signInHalfway(page);
  await page.keyboard.type('123456');
  await expect(newest(page)).toBeVisible();

  // Waiting starts before the event is sent, because the reload it triggers could otherwise be
  // missed. Without the wait, the former member's feed would satisfy the next check.
  const reloaded = other.waitForEvent('load');
  await other.evaluate(() => document.dispatchEvent(new Event('visibilitychange')));
  await reloaded;
  await expect(newest(other)).toBeVisible();
  await page.reload();
  await expect(newest(page)).toBeVisible();
  expect(await signedInAs(page)).toBe('"ann"');
});

test('Back leads to no page of a former member, and to none of the sign-in', async ({ page }) => {
  await signIn(page);
  await page.getByTestId('tabs.messages').click();
  await page.getByRole('button').filter({ hasText: 'JuneBug71', visible: true }).click();
  await expect(page).toHaveURL(/ChatContainer/);
  await button(page, 'Back').click();
  await openSettings(page);
  await button(page, 'Logout').click();
  await expect(welcome(page)).toBeVisible();
  await signInHalfway(page);
  await page.keyboard.type('123456');
  await expect(newest(page)).toBeVisible();
  await page.getByRole('tab', { name: 'Forums' }).click();
  await expect(page).toHaveURL(/Groups/);
  await expectNothingBehind(page);
});

test('Back leads to no chat of a former member either that was open before the tab got another address', async ({
  page,
}) => {
  await signIn(page);
  await page.getByTestId('tabs.messages').click();
  await page.getByRole('button').filter({ hasText: 'JuneBug71', visible: true }).click();
  await button(page, /JuneBug71/)
    .first()
    .click();
  await expect(page).toHaveURL(/ProfileContainer/);
  // Unlike the log-out through the settings above, this one loads a new address while the chat and
  // profile are still in the history.
  await logOut(page);
  await signInHalfway(page);
  await page.keyboard.type('123456');
  await expect(newest(page)).toBeVisible();
  await expectNothingBehind(page);
});

test('a former member’s tab that has come back without its history opens all the same', async ({
  page,
}) => {
  await page.goto('/');
  const opened = page.waitForEvent('popup');
  await page.evaluate(() => void window.open('/', '_blank', 'noopener')); // nothing lies before it
  const restored = await opened;
  await expect(welcome(restored)).toBeVisible();
  // The state claims a depth of 3 although the tab has no earlier entry. It survives the reload,
  // so the app starts with it. Calling the prototype's method bypasses any replacement set on
  // `history` itself.
  await restored.evaluate(() => {
    History.prototype.replaceState.call(history, { depth: 3, owner: '1' }, '');
  });
  await restored.reload();
  await expect(welcome(restored)).toBeVisible();
});
