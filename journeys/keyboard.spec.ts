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
