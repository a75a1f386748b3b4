/*
 * Playwright journeys about a change of member while other tabs or history entries still belong to
 * the previous one. Tabs are pages of one browser context and therefore share local storage, where
 * the signed-in member is kept. signInHalfway stops at the code page, so that a test can look
 * around before it types 123456 to finish. expectCleanHistory then walks back through the history
 * to see that nothing of the previous member is left.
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

/** Signs in a member who needs a code, up to the page that asks for it. */
async function signInHalfway(page: Page): Promise<void> {
  const link = page.getByRole('link', { name: 'Sign in' });
  // A tab can be on the welcome page or already on the sign-in form, which has no need for the
  // link. isVisible doesn't wait, so callers make sure beforehand that the page is drawn.
  if (await link.isVisible()) await link.click();
  await enterPassword(page, 'ann@example.com');
  await expect(field(page, 'Digit 1 of 6')).toBeFocused();
}

/** Expects that Back leaves the app right after the home page, and Forward returns home. */
async function expectCleanHistory(page: Page): Promise<void> {
  await page.goBack();
  await expect(newest(page)).toBeVisible();
  await page.goBack();
  await expect(page).toHaveURL(/control/);
  await page.goForward();
  await expect(newest(page)).toBeVisible();
}

/**
 * The whole storage as one text, so a draft is found whatever its key is.
 */
const getStorage = (page: Page) => page.evaluate(() => JSON.stringify(localStorage));
/**
 * The value is stored as JSON, which is why the tests expect quotes inside the string, as in
 * '"demo"'.
 */
const getSignedInId = (page: Page) =>
  page.evaluate(() => localStorage.getItem('store.user.oauthId'));

test('an unfinished sign-in in one tab doesn’t affect the others, a finished one switches them all', async ({
  context,
  page,
}) => {
  const otherTab = await context.newPage();
  await otherTab.goto('/');
  await otherTab.getByRole('link', { name: 'Sign in' }).click();
  await expect(field(otherTab, 'Password')).toBeVisible();
  const forumTab = await context.newPage();
  await forumTab.goto(`/Tabs/GroupFeedContainer?groupId=${kitchen.id}`);
  await expect(welcome(forumTab)).toBeVisible();
  await signIn(page);
  await expect(newest(page)).toBeVisible();
  // The sign-in in the first tab takes this one from the welcome page to the group in its address.
  await expect(forumTab.getByRole('heading', { name: kitchen.name })).toBeVisible();
  await forumTab.close();

  await page.getByRole('tab', { name: 'Post', exact: true }).click();
  await page.getByRole('textbox').filter({ visible: true }).fill('A lump again');
  // The draft has to be saved at this point, or its absence after the change of member would prove
  // nothing.
  await expect.poll(() => getStorage(page)).toContain('A lump again');
  await page.goto('/');
  await signInHalfway(otherTab);
  // Ann's password has been accepted in the other tab but not her code, so a reload must still
  // bring back demo.
  await page.reload();
  await expect(newest(page)).toBeVisible();
  expect(await getSignedInId(page)).toBe('"demo"');

  await otherTab.keyboard.type('123456');
  await expect(newest(otherTab)).toBeVisible();
  // This tab isn't touched after the code is typed in the other one, so it has to switch by
  // itself.
  await expect(newest(page)).toBeVisible();
  expect(await getSignedInId(page)).toBe('"ann"');
  expect(await getStorage(page)).not.toContain('A lump again');
  for (const tab of [otherTab, page]) {
    await tab.goto('/Tabs/YourProfileModal');
    await expect(tab.getByRole('heading', { name: /^Ann/ })).toBeVisible();
  }
});

test('a tab that missed a log-out and the next sign-in reloads as the new member when shown', async ({
  context,
  page,
}) => {
  await signIn(page);
  await expect(newest(page)).toBeVisible();
  const otherTab = await context.newPage();
  // An init script runs before the scripts of the page, so this listener comes first and keeps the
  // event from those added to window later. It has to be registered before the goto.
  await otherTab.addInitScript(() =>
    window.addEventListener('storage', (event) => event.stopImmediatePropagation()),
  );
  await otherTab.goto('/');
  await expect(newest(otherTab)).toBeVisible();

  await logOut(page);
  await signInHalfway(page);
  await page.keyboard.type('123456');
  await expect(newest(page)).toBeVisible();

  const reloaded = otherTab.waitForEvent('load');
  // Stands in for the member returning to the tab. The wait for the load starts earlier, as the
  // reload may follow at once.
  await otherTab.evaluate(() => document.dispatchEvent(new Event('visibilitychange')));
  await reloaded;
  await expect(newest(otherTab)).toBeVisible();
  // The late tab must not have put the previous member back into the shared storage.
  await page.reload();
  await expect(newest(page)).toBeVisible();
  expect(await getSignedInId(page)).toBe('"ann"');
});

test('Back leads neither to pages of the previous member nor to the sign-in', async ({ page }) => {
  await signIn(page);
  await page.getByTestId('tabs.messages').click();
  await page.getByRole('button').filter({ hasText: 'JuneBug71', visible: true }).click();
  await expect(page).toHaveURL(/ChatContainer/);
  await button(page, 'Back').click();
  // Goes to the settings without the page load that logOut causes, so the history comes from a
  // single run of the app.
  await openSettings(page);
  await button(page, 'Logout').click();
  await expect(welcome(page)).toBeVisible();
  await signInHalfway(page);
  await page.keyboard.type('123456');
  await expect(newest(page)).toBeVisible();
  await page.getByRole('tab', { name: 'Forums' }).click();
  await expect(page).toHaveURL(/Groups/);
  await expectCleanHistory(page);
});

test('Back doesn’t lead to a chat of the previous member that was open before a page load', async ({
  page,
}) => {
  await signIn(page);
  await page.getByTestId('tabs.messages').click();
  await page.getByRole('button').filter({ hasText: 'JuneBug71', visible: true }).click();
  // Opens the profile from the chat, which leaves two pages about this person in the history. The
  // goto in logOut then loads the app anew on top of them.
  await button(page, /JuneBug71/)
    .first()
    .click();
  await expect(page).toHaveURL(/ProfileContainer/);
  await logOut(page);
  await signInHalfway(page);
  await page.keyboard.type('123456');
  await expect(newest(page)).toBeVisible();
  await expectCleanHistory(page);
});

test('a tab of the previous member that was restored without its history still opens', async ({
  page,
}) => {
  await page.goto('/');
  const opened = page.waitForEvent('popup');
  await page.evaluate(() => void window.open('/', '_blank', 'noopener')); // the new tab has no history
  const restored = await opened;
  await expect(welcome(restored)).toBeVisible();
  // Leaves a state that claims a depth of 3 in a tab with no earlier pages, under another owner.
  // The browser keeps it across the reload, so the app finds it at the start. Calling the
  // prototype's method bypasses any replacement set on `history` itself.
  await restored.evaluate(() => {
    History.prototype.replaceState.call(history, { depth: 3, owner: '1' }, '');
  });
  await restored.reload();
  await expect(welcome(restored)).toBeVisible();
});
