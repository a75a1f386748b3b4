/*
 * Checks what a person without a finished sign-in gets to see: an empty sign-up form, or the
 * sign-in page when a flag in local storage asks for it.
 */
import { expect, test } from '../fixtures';
import { button, enterPassword, field, openSignIn } from '../steps';

test('a sign-up starts empty after an unfinished sign-in', async ({ page }) => {
  await openSignIn(page);
  await enterPassword(page, 'ann@example.com');
  await expect(field(page, 'Digit 1 of 6')).toBeFocused();
  await button(page, 'Back').last().click();
  await expect(field(page, 'Password')).toBeVisible();
  await button(page, 'Back').last().click();
  await button(page, 'Let’s Go!').click();
  await expect(field(page, 'Email address')).toHaveValue('');
});

test('a stored flag opens the sign-in once at app start', async ({ page }) => {
  await page.goto('/control/messages'); // same origin, but doesn't start the app
  await page.evaluate(() => localStorage.setItem('ENABLE_MFA', 'true'));
  await page.goto('/');
  await expect(field(page, 'Email address')).toBeVisible();
  // The first start has used up the flag. The welcome button is awaited before the count of zero,
  // which would also pass on an empty page.
  await page.goto('/');
  await expect(button(page, 'Let’s Go!')).toBeVisible();
  await expect(field(page, 'Email address')).toHaveCount(0);
});
