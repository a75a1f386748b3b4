import { expect, test } from './fixtures';

test('links and choices answer the keyboard', async ({ page }) => {
  await page.goto('/');
  await page.getByRole('link', { name: 'Sign in' }).press('Enter');
  await expect(page).toHaveURL(/SignInContainer/);

  await page.goto('/Welcome/SignUpContainer');
  const newsletter = page.getByRole('checkbox');
  await expect(newsletter).toBeChecked();
  await newsletter.press('Space');
  await expect(newsletter).not.toBeChecked();
  await newsletter.press('Enter');
  await expect(newsletter).toBeChecked();
});

test('the drawer has the focus while it is open, and no key reaches it before', async ({
  signedIn: page,
}) => {
  const menu = page.getByRole('button', { name: 'Menu' });
  await menu.waitFor();
  await page.keyboard.press('Tab');
  await expect(menu).toBeFocused();
  await page.keyboard.press('Enter');
  await expect(page.getByRole('link', { name: 'Profile' })).toBeFocused();
  await page.keyboard.press('Escape');
  await expect(menu).toBeFocused();
});

test('arrow keys move in a menu, and what a page covers is out of reach', async ({
  signedIn: page,
}) => {
  const more = page.getByRole('button', { name: 'More' }).first();
  await more.press('Enter');
  const entries = page.getByRole('menuitem');
  await expect(entries.first()).toBeFocused();
  await page.keyboard.press('ArrowUp');
  await expect(entries.last()).toBeFocused();
  await page.keyboard.press('ArrowDown');
  await expect(entries.first()).toBeFocused();
  await page.keyboard.press('Escape');
  await expect(more).toBeFocused();

  await page.getByRole('button', { name: 'Search' }).press('Enter');
  await expect(page).toHaveURL(/SearchContainer/);
  const covered = '[aria-hidden=true] button:enabled';
  await expect(page.locator(covered)).not.toHaveCount(0);
  await expect(page.locator(`${covered}:not([inert] *)`)).toHaveCount(0);
});
