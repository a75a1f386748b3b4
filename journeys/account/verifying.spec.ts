/*
 * Playwright journeys around the page that asks for a texted code, both at sign-in and when a
 * signed-in member verifies a phone later. Three of them hold a request back with holdRequest, do
 * something else on the page and then call `release`, to test answers that arrive late. The hold
 * has to be set up before the action that sends the request. The others cover a code from the
 * clipboard, an old link and a phone number that is already taken.
 */
import type { Page } from '@playwright/test';
import { expect, test } from '../fixtures';
import { signIn } from '../signIn';
import {
  button,
  countRequests,
  enterPassword,
  enterPhoneAbroad,
  field,
  holdRequest,
  home,
  leaveAppAndReturn,
  openSignIn,
  phoneAbroad,
  typeCode,
} from '../steps';
import { alert, openVerification } from './steps';

const resendPath = '/core/shared/sendPhonePasscode';

async function openCodePage(page: Page): Promise<void> {
  await openSignIn(page);
  await enterPassword(page, 'ann@example.com');
  await expect(field(page, 'Digit 1 of 6')).toBeFocused();
}

test('digits typed while a new code is being sent are kept', async ({ page }) => {
  await openCodePage(page);
  const release = await holdRequest(page, resendPath);
  // The wait starts before the click and is awaited after the release, so the response can't be
  // missed.
  const response = page.waitForResponse(new RegExp(resendPath));
  await button(page, 'Resend code').click();
  await field(page, 'Digit 1 of 6').click();
  // Five digits don't submit anything. The single 6 typed later completes 123456 only if these
  // five are still there.
  await page.keyboard.type('12345');
  await release();
  await (await response).finished();
  await expect(page.getByText('Code successfully sent')).toBeVisible();
  await expect(field(page, 'Digit 6 of 6')).toBeFocused();
  await page.keyboard.type('6');
  await expect(home(page)).toBeVisible();
});

test('a failed resend shows no error once the first code has worked', async ({ page }) => {
  await openCodePage(page);
  const before = await countRequests(page, resendPath, 'POST');
  const release = await holdRequest(page, resendPath, { status: 500 });
  const response = page.waitForResponse(new RegExp(resendPath));
  await button(page, 'Resend code').click();
  // The resend has to be on its way before the code is typed. The count is relative because
  // requests to this path may have been sent earlier.
  await expect.poll(() => countRequests(page, resendPath, 'POST')).toBe(before + 1);
  await field(page, 'Digit 1 of 6').click();
  await page.keyboard.type('123456');
  await expect(home(page)).toBeVisible();
  await release();
  await (await response).finished();
  // The check for no alert passes immediately, so a late error gets half a second to appear.
  await page.waitForTimeout(500);
  await expect(alert(page)).toHaveCount(0);
});

test('a code copied while reading the FAQ is entered on return', async ({ page, context }) => {
  await context.grantPermissions(['clipboard-read', 'clipboard-write']);
  await openCodePage(page);
  await page.getByRole('link', { name: 'FAQ page' }).click();
  await expect(page.locator('iframe')).toBeVisible();
  // The app has to pick the six digits out of the sentence, since nothing is typed in this test.
  await page.evaluate(() => navigator.clipboard.writeText('123456 is your verification code.'));
  await leaveAppAndReturn(page);
  await button(page, 'Back').last().click();
  await expect(home(page)).toBeVisible();
});

test('going back while a code is being checked still verifies the member', async ({ page }) => {
  await openVerification(page);
  await enterPhoneAbroad(page);
  const path = '/core/shared/verifyPhonePasscode';
  const release = await holdRequest(page, path);
  await typeCode(page, phoneAbroad.whole);
  // Going back before the request is sent would test something else, so this waits for it.
  await expect.poll(() => countRequests(page, path, 'POST')).toBe(1);
  await button(page, 'Back').last().click();
  await expect(field(page, 'Phone number')).toBeVisible();
  await release();
  await expect(page).toHaveURL(/MessagesContainer/);
  await expect(button(page, 'Verify my profile')).toHaveCount(0);
});

test('an old link to the verification sends a verified member home', async ({ page }) => {
  await signIn(page);
  // The next goto starts the app anew from what is stored, so the user has to be saved with a role
  // by then.
  await page.waitForFunction(() => localStorage.getItem('store.user')?.includes('roleName'));
  await page.goto('/Tabs/PhoneVerificationCodeVerifyForUnverified');
  await expect(page).toHaveURL(/HomeFeedStack/);
});

test('a signed-in member can’t verify a phone number of another account', async ({
  page,
  services: { sandbox },
}) => {
  await signIn(page, 'sunny@example.com');
  // Gives the number to another member directly in the sandbox. If there were no kay, the
  // assignment would go to a throwaway object and the alert below would not appear.
  Object.assign(sandbox.world.members.kay ?? {}, { phone: phoneAbroad.kept });
  await page.goto('/Tabs/PhoneVerificationCodeVerifyForUnverified');
  await enterPhoneAbroad(page); // without a number, the link leads to the phone page
  await expect(alert(page)).toContainText('There is already an account with this phone number.');
  await button(page, 'OK').click();
  await expect(button(page, 'Next').last()).toBeEnabled();
});
