import { expect, test } from '../fixtures';
import { button, enterPassword, field, openSignIn } from '../steps';

test('a sign-up starts afresh after half a sign-in', async ({ page }) => {
  await openSignIn(page);
  await enterPassword(page, 'ann@example.com');
  await expect(field(page, 'Digit 1 of 6')).toBeFocused();
  await button(page, 'Back').last().click();
  await expect(field(page, 'Password')).toBeVisible();
  await button(page, 'Back').last().click();
  await button(page, 'Let’s Go!').click();
  await expect(field(page, 'Email address')).toHaveValue('');
});

test('the app can ask for a sign-in before it starts', async ({ page }) => {
  await page.goto('/control/messages'); // of the same origin, without the app
  await page.evaluate(() => localStorage.setItem('ENABLE_MFA', 'true'));
  await page.goto('/');
  await expect(field(page, 'Email address')).toBeVisible();
  await page.goto('/');
  await expect(button(page, 'Let’s Go!')).toBeVisible();
  await expect(field(page, 'Email address')).toHaveCount(0);
});
