/*
 * Covers signing in with a password and a texted code, and resetting a password, including wrong
 * input, failing services and pages left too early. Tests of late responses hold a request, leave
 * the page, release the response and then check that it changed nothing. Others order faults from
 * the sandbox or count its requests to see what the app did behind the page.
 */
import type { Page } from '@playwright/test';
import { expect, test } from '../fixtures';
import {
  button,
  countRequests,
  startAndConnectChat,
  enterPassword,
  field,
  holdRequest,
  home,
  getLastMessageText,
  leaveAppAndReturn,
  openSignIn,
  order,
} from '../steps';

/**
 * Starts from the beginning at each call, so a test can use it again after a failed attempt.
 * Without a password, enterPassword falls back to its own.
 */
async function signIn(page: Page, email: string, password?: string): Promise<void> {
  await openSignIn(page);
  await enterPassword(page, email, password);
}

test('a password alone is enough for accounts without a second factor', async ({ page }) => {
  // The spaces around the address have to be removed by the app, because no member has an address
  // with spaces.
  await signIn(page, ' demo@example.com ');
  await expect(home(page)).toBeVisible();
  await startAndConnectChat(page, async () => {
    await page.reload();
    await expect(home(page)).toBeVisible();
  });
  // Only the reload restores a session.
  expect(await countRequests(page, '/core/native/getMyUserInfo', 'POST')).toBe(1);
});

test('a texted code is the second factor, and a reload cancels an unfinished sign-in', async ({
  page,
}) => {
  await signIn(page, 'ann@example.com');
  await expect(page.getByText('Enter your verification code')).toBeVisible();
  // The password was accepted but the code is missing, so there must be no session yet that the
  // reload could restore.
  await page.reload();
  await expect(button(page, 'Let’s Go!')).toBeVisible();

  await signIn(page, 'ann@example.com');
  await expect(field(page, 'Digit 1 of 6')).toBeFocused();
  await page.keyboard.type('111111');
  await expect(page.getByText('This code is not right. Please try again.')).toBeVisible();
  await page.keyboard.press('Backspace');
  await page.keyboard.press('Backspace');
  await expect(field(page, 'Digit 5 of 6')).toBeFocused();

  await button(page, 'Resend code').click();
  await expect(page.getByText('Code successfully sent')).toBeVisible();
  // A new code has to be typed from the start, so the focus must have moved from digit 5 back to
  // digit 1.
  await expect(field(page, 'Digit 1 of 6')).toBeFocused();
  await page.keyboard.type('123456');
  await expect(home(page)).toBeVisible();
});

test('the fourth wrong code leads back to the sign-in', async ({ page }) => {
  await signIn(page, 'ann@example.com');
  await expect(field(page, 'Digit 1 of 6')).toBeFocused();
  // Five zeros put the focus on digit 6, where each round of the loop expects it. The first round
  // adds 1 and so submits 000001. The others enter a whole code in place of the refused one.
  // Before each round there must be no alert, so three wrong codes are tolerated and 000004, the
  // fourth, ends the process.
  await page.keyboard.type('00000');
  for (const rest of ['1', '000002', '000003', '000004']) {
    await expect(field(page, 'Digit 6 of 6')).toBeFocused();
    await expect(page.getByRole('alertdialog')).toHaveCount(0);
    await page.keyboard.type(rest);
    await expect(page.getByText('This code is not right')).toBeVisible();
  }
  await expect(page.getByRole('alertdialog')).toContainText(
    'The process expired. Please re-enter your phone number to continue.',
  );
  await button(page, 'OK').click();
  // The address is kept, so that the member only has to go on from here.
  await expect(field(page, 'Email address')).toHaveValue('ann@example.com');
});

test('a code copied from the messages is entered when the app is shown again', async ({
  page,
  context,
}) => {
  // Reading and writing the clipboard would otherwise need the consent of a user, which nobody can
  // give in a test.
  await context.grantPermissions(['clipboard-read', 'clipboard-write']);
  await signIn(page, 'ann@example.com');
  await expect(field(page, 'Digit 1 of 6')).toBeFocused();
  // The code is surrounded by words, as in a copied message. The app has to pick out the six
  // digits itself, since the test doesn't type any.
  await page.evaluate(() => navigator.clipboard.writeText('123456 is your verification code.'));
  await leaveAppAndReturn(page);
  await expect(home(page)).toBeVisible();
});

test('a refused sign-in shows the reason and keeps the input', async ({ page }) => {
  await signIn(page, 'demo@example', '');
  await expect(page.getByText('Incorrect email format')).toBeVisible();

  await signIn(page, 'demo@example.com', 'wrong');
  const alert = page.getByRole('alertdialog');
  await expect(alert).toContainText('There was a problem logging you in.');
  await expect(alert).toContainText('The email address or password is not right.');
  await button(page, 'OK').click();
  await expect(field(page, 'Password')).toHaveValue('wrong');

  // The short path covers the requests of the sign-in, and the body is HTML instead of JSON. The
  // app has to recognise the maintenance without a readable message from the service.
  await order(page, { path: '/core', status: 503, body: '<h1>Back soon</h1>' });
  await button(page, 'Next').last().click();
  await expect(alert).toContainText('We are currently undergoing some scheduled maintenance.');
});

test('going back cancels a sign-in, even if its response arrives later', async ({ page }) => {
  // The request must be held before the sign-in starts, or the response could arrive before the
  // member goes back.
  const release = await holdRequest(page, '/core/native/login');
  await signIn(page, 'demo@example.com');
  const response = page.waitForResponse(/native.login/);
  await button(page, 'Back').last().click();
  await button(page, 'Let’s Go!').click();
  await release();
  await response;
  // Gives the app time to react to the late response. The checks below would otherwise pass before
  // it could open a page.
  await page.waitForTimeout(500);
  await expect(field(page, 'Email address')).toHaveValue('');
  await expect(button(page, 'Sign me up')).toBeVisible();
});

test('leaving the page while a code is being checked cancels the sign-in', async ({ page }) => {
  await signIn(page, 'ann@example.com');
  await expect(field(page, 'Digit 1 of 6')).toBeFocused();
  const path = '/core/shared/verifyPhonePasscodeAndLogin';
  const release = await holdRequest(page, path);
  const response = page.waitForResponse(/verifyPhonePasscodeAndLogin/);
  await page.keyboard.type('123456');
  // The code must have been sent before the page is left, or there would be no late response to
  // ignore.
  await expect.poll(() => countRequests(page, path, 'POST')).toBe(1);
  await button(page, 'Back').last().click();

  await field(page, 'Email address').fill('demo@example.com');
  // The first Enter leads from the address to the password, which is still filled in, and the
  // second submits it.
  await page.keyboard.press('Enter');
  await page.keyboard.press('Enter'); // both members have the same password
  await expect(home(page)).toBeVisible();
  await release();
  await response;
  // The late response of the first member could have replaced the stored session without any
  // change on the page. Starting the app again shows whose session was kept.
  await page.reload();
  await expect(home(page)).toBeAttached(); // may be covered by the notification prompt
  const storage = await page.evaluate(() => JSON.stringify(localStorage));
  expect(storage).toContain('demo@example.com');
  expect(storage).not.toContain('ann@example.com');
});

test('members can sign in while the chat is down, and it connects once it is back', async ({
  page,
}) => {
  // The number is far higher than the attempts expected here, so the chat stays down until the
  // faults are deleted below.
  await order(page, { path: '/chat', status: 502, times: 100 });
  await signIn(page, 'demo@example.com');
  await expect(home(page)).toBeVisible();
  await expect.poll(() => countRequests(page, '/chat/connect', 'POST')).toBe(1);
  await expect(page.getByRole('alertdialog')).toHaveCount(0);
  await page.request.delete('/control/faults');
  await expect.poll(() => countRequests(page, '/chat/pushTokens', 'POST')).toBe(1); // the chat has connected
});

test('a failed password reset shows no error after leaving the page', async ({ page }) => {
  await openSignIn(page);
  await page.getByRole('link', { name: 'Forgot Password?' }).click();
  await field(page, 'Email address').fill('demo@example.com');
  const path = '/core/shared/requestResetPasswordEmail';
  // The response will be an error, which would open an alert if the page were still there to show
  // it.
  const release = await holdRequest(page, path, { status: 500 });
  const response = page.waitForResponse(new RegExp(path));
  await button(page, 'Send reset link').click();
  await expect.poll(() => countRequests(page, path, 'POST')).toBe(1);
  await button(page, 'Back').last().click();
  await release();
  await (await response).finished();
  await page.waitForTimeout(500);
  await expect(page.getByRole('alertdialog')).toHaveCount(0);
});

test('a password reset sends an email, and shows the same result for unknown addresses', async ({
  page,
}) => {
  await openSignIn(page);
  await field(page, 'Email address').fill(' demo@example.com ');
  await page.getByRole('link', { name: 'Forgot Password?' }).click();
  // The address is carried over from the sign-in page, without its spaces.
  await expect(field(page, 'Email address')).toHaveValue('demo@example.com');

  // Two faults are needed for one alert, because the app repeats a request by itself when it is
  // offline. The first click uses up both, and the second click gets through.
  await order(page, { path: '/core/shared/requestResetPasswordEmail', offline: true, times: 2 });
  await button(page, 'Send reset link').click();
  await expect(page.getByRole('alertdialog')).toContainText('The internet isn’t cooperating');
  await button(page, 'OK').click();
  await button(page, 'Send reset link').click();
  const confirmation = page.getByText('We’ve sent an email to demo@example.com.');
  await expect(confirmation).toBeVisible();
  await expect(button(page, 'Send')).toHaveCount(0);
  // The confirmation alone doesn't prove that anything was sent, so the message itself is checked
  // for the link.
  expect(await getLastMessageText(page, 'demo@example.com')).toContain('/site/reset-password/');

  // An error would reveal who has an account.
  await button(page, 'Back').last().click();
  await page.getByRole('link', { name: 'Forgot Password?' }).click();
  const body = { message: 'Nobody has this address.' };
  // The service reports an unknown address with 404, but the page must show the same confirmation
  // as before.
  await order(page, { path: '/core/shared/requestResetPasswordEmail', status: 404, body });
  await button(page, 'Send reset link').click();
  await expect(confirmation).toBeVisible();
});
