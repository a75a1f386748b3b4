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
