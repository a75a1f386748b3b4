import type { Page } from '@playwright/test';
import { button, field, order } from '../steps';
import { expect, test } from '../fixtures';
import { openSettings } from './steps';

const welcome = (page: Page) => expect(button(page, 'Let’s Go!')).toBeVisible();

/** Whether the browser keeps a text for the app. What still has to reach analytics doesn't count. */
const isKept = (page: Page, text: string) =>
  page.evaluate((wanted) => {
    const entries = Object.entries<string>(localStorage);
    return JSON.stringify(entries.filter(([key]) => !key.startsWith('unsent-'))).includes(wanted);
  }, text);

async function signInAs(page: Page, email: string): Promise<void> {
  await page.getByRole('link', { name: 'Sign in' }).click();
  await field(page, 'Email address').fill(email);
  await field(page, 'Password').fill('Demo#12345');
  await button(page, 'Next').last().click();
}

test('whoever logs out is gone from the device', async ({ signedIn: page }) => {
  const email = 'demo@example.com';
  await openSettings(page);
  await order(page, { path: '/chat/pushTokens/remove', status: 500, body: { code: 1 } });
  await button(page, 'Logout').click();
  await expect(page.getByRole('alertdialog')).toContainText('There was a problem logging you out.');
  await button(page, 'OK').click();
  await expect.poll(() => isKept(page, email)).toBe(true);

  await button(page, 'Logout').click();
  await welcome(page);
  await page.reload();
  await welcome(page);
  await expect.poll(() => isKept(page, email)).toBe(false);

  await signInAs(page, 'ann@example.com');
  await expect(field(page, 'Digit 1 of 6')).toBeFocused();
  await page.keyboard.type('123456');
  await expect(page.getByTestId('tabs.home')).toBeVisible();
  await openSettings(page);
  expect(await isKept(page, email)).toBe(false);
});

test('a deleted account is gone for good', async ({ signedIn: page }) => {
  await openSettings(page);
  await button(page, 'Delete Account').click();
  const alert = page.getByRole('alertdialog');
  await expect(alert).toContainText('This action is permanent and cannot be undone.');
  await button(page, 'Cancel').click();

  await order(page, { path: '/core/shared/deleteMyUser', status: 500 });
  await button(page, 'Delete Account').click();
  await button(page, 'OK').click();
  await expect(alert).toContainText('There was a problem deleting your account.');
  await button(page, 'OK').click();

  await button(page, 'Delete Account').click();
  await button(page, 'OK').click();
  await welcome(page);
  await signInAs(page, 'demo@example.com');
  await expect(alert).toContainText('Write to us if you would like to come back.');
});

test('other services never meet the tokens of these', async ({ signedIn: page }) => {
  await openSettings(page);
  await order(page, { path: '/core/native/logout', offline: true });
  await expect(page.getByRole('switch').first()).toBeVisible();
  for (let tap = 0; tap < 5; tap += 1) await page.mouse.click(370, 80);
  await page.getByRole('link', { name: 'Build default' }).click();
  await button(page, 'OK').click();
  await welcome(page);
  expect(await isKept(page, 'store.user.accessToken')).toBe(false);
  await page.waitForEvent('load'); // the restart
  await welcome(page);
});
