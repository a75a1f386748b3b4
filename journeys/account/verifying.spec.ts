import type { Page } from '@playwright/test';
import { expect, test } from '../fixtures';
import { signIn } from '../signIn';
import {
  button,
  callsTo,
  enterPassword,
  enterPhoneAbroad,
  field,
  hold,
  home,
  lookAway,
  openSignIn,
  phoneAbroad,
  typeCode,
} from '../steps';
import { alert, openVerification } from './steps';

const resend = '/core/shared/sendPhonePasscode';

async function askAnnForCode(page: Page): Promise<void> {
  await openSignIn(page);
  await enterPassword(page, 'ann@example.com');
  await expect(field(page, 'Digit 1 of 6')).toBeFocused();
}

test('what is typed while another code is on its way stays', async ({ page }) => {
  await askAnnForCode(page);
  const release = await hold(page, resend);
  const answer = page.waitForResponse(new RegExp(resend));
  await button(page, 'Resend code').click();
  await field(page, 'Digit 1 of 6').click();
  await page.keyboard.type('12345');
  await release();
  await (await answer).finished();
  await expect(page.getByText('Code successfully sent')).toBeVisible();
  await expect(field(page, 'Digit 6 of 6')).toBeFocused();
  await page.keyboard.type('6');
  await expect(home(page)).toBeVisible();
});

test('a code that couldn’t be sent again is no matter once the first one has worked', async ({
  page,
}) => {
  await askAnnForCode(page);
  const before = await callsTo(page, resend, 'POST');
  const release = await hold(page, resend, { status: 500 });
  const answer = page.waitForResponse(new RegExp(resend));
  await button(page, 'Resend code').click();
  await expect.poll(() => callsTo(page, resend, 'POST')).toBe(before + 1);
  await field(page, 'Digit 1 of 6').click();
  await page.keyboard.type('123456');
  await expect(home(page)).toBeVisible();
  await release();
  await (await answer).finished();
  await page.waitForTimeout(500);
  await expect(alert(page)).toHaveCount(0);
});

test('a code copied while the questions were read is checked on the way back', async ({
  page,
  context,
}) => {
  await context.grantPermissions(['clipboard-read', 'clipboard-write']);
  await askAnnForCode(page);
  await page.getByRole('link', { name: 'FAQ page' }).click();
  await expect(page.locator('iframe')).toBeVisible();
  await page.evaluate(() => navigator.clipboard.writeText('123456 is your verification code.'));
  await lookAway(page);
  await button(page, 'Back').last().click();
  await expect(home(page)).toBeVisible();
});

test('whoever goes back while their code is checked is a verified member all the same', async ({
  page,
}) => {
  await openVerification(page);
  await enterPhoneAbroad(page);
  const path = '/core/shared/verifyPhonePasscode';
  const release = await hold(page, path);
  await typeCode(page, phoneAbroad.whole);
  await expect.poll(() => callsTo(page, path, 'POST')).toBe(1);
  await button(page, 'Back').last().click();
  await expect(field(page, 'Phone number')).toBeVisible();
  await release();
  await expect(page).toHaveURL(/MessagesContainer/);
  await expect(button(page, 'Verify my profile')).toHaveCount(0);
});

test('an old address of the proof holds up nobody who has given it', async ({ page }) => {
  await signIn(page);
  await page.waitForFunction(() => localStorage.getItem('store.user')?.includes('roleName'));
  await page.goto('/Tabs/PhoneVerificationCodeVerifyForUnverified');
  await expect(page).toHaveURL(/HomeFeedStack/);
});

test('a number in use by somebody else is told to a member who is signed in, and nothing more', async ({
  page,
  services: { sandbox },
}) => {
  await signIn(page, 'sunny@example.com');
  Object.assign(sandbox.world.members.kay ?? {}, { phone: phoneAbroad.kept });
  await page.goto('/Tabs/PhoneVerificationCodeVerifyForUnverified');
  await enterPhoneAbroad(page); // without a number there is no code
  await expect(alert(page)).toContainText('There is already an account with this phone number.');
  await button(page, 'OK').click();
  await expect(button(page, 'Next').last()).toBeEnabled();
});
