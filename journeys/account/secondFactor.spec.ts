/*
 * Follows a member whose password is right but who has no second factor yet, so that the app
 * demands one. Before each test, the demo member is stripped of the phone in the sandbox and signs
 * in as far as that choice. The tests then set up a passkey or a phone, also with a refused
 * passkey, a code page that must not open late, and failed requests.
 */
import { expect, test } from '../fixtures';
import {
  button,
  countRequests,
  enterPassword,
  enterPhoneAbroad,
  field,
  holdRequest,
  home,
  openSignIn,
  order,
  phoneAbroad,
  typeCode,
  virtualAuthenticator,
} from '../steps';

test.beforeEach(async ({ page, services: { sandbox } }) => {
  // The member must be changed before the sign-in, because the response to the password decides
  // which page comes next.
  const { demo } = sandbox.world.members;
  if (demo) Object.assign(demo, { proxyLogin: false, phone: undefined });
  await openSignIn(page);
  await enterPassword(page);
});

test('a member without a second factor sets up a passkey and can then sign in with it alone', async ({
  page,
}) => {
  // The returned function sets whether the authenticator consents, which is used below to refuse
  // the passkey and then to allow it.
  const agree = await virtualAuthenticator(page);
  await button(page, 'Set Up Passkey Verification').click();
  await expect(home(page)).toBeVisible();

  const signOut = async () => {
    await page.goto('/control/messages'); // same origin, but doesn't start the app
    await page.evaluate(() => localStorage.clear());
    await openSignIn(page);
    await field(page, 'Email address').fill('demo@example.com');
  };
  await signOut();
  await button(page, 'Log in with Passkey').click();
  await expect(home(page)).toBeVisible();

  // The password alone is no longer enough, not even to set up another second factor.
  await signOut();
  // With the passkey refused, the right password must lead to an explanation and not to the home
  // page.
  await agree(false);
  await field(page, 'Password').fill('Demo#12345');
  await button(page, 'Next').last().click();
  await expect(page.getByRole('alertdialog')).toContainText('sign in on the device that has it');
  await button(page, 'Help & support').click();
  await expect(page.getByRole('heading', { name: 'Learn more with our FAQ' })).toBeVisible();
  await button(page, 'Back').last().click();
  await expect(field(page, 'Password')).toHaveValue('Demo#12345');
  await agree(true);
  await button(page, 'Next').last().click();
  await expect(home(page)).toBeVisible();
});

test('going back while a code is being sent doesn’t open the code page', async ({ page }) => {
  const path = '/core/shared/sendPhonePasscode';
  await button(page, 'Set Up SMS Verification').click();
  const release = await holdRequest(page, path);
  const response = page.waitForResponse(new RegExp(path));
  await enterPhoneAbroad(page);
  // Makes sure that the request is under way. Going back earlier might leave nothing to cancel,
  // and the test would prove nothing.
  await expect.poll(() => countRequests(page, path, 'POST')).toBe(1);
  await button(page, 'Back').last().click();
  await expect(field(page, 'Phone number')).toHaveCount(0);
  await release();
  await (await response).finished();
  // If the late response had opened the code page, this button would be covered and the number
  // couldn't be entered.
  await button(page, 'Set Up SMS Verification').click();
  await expect(field(page, 'Phone number')).toBeVisible();
});

test('a member without a second factor verifies a phone, and a failed check can be retried', async ({
  page,
  services: { sandbox },
}) => {
  await button(page, 'Set Up SMS Verification').click();
  await enterPhoneAbroad(page);
  const path = '/core/shared/verifyPhonePasscodeAndLogin';
  await order(page, { path, status: 502, body: '<h1>Bad gateway</h1>' });
  await typeCode(page, phoneAbroad.whole);
  await expect(page.getByText('We are currently undergoing')).toBeVisible();
  await order(page, { path, lost: true }); // the code is accepted, but the response is lost
  // Sends the code again without typing. The first attempt got an HTML error page with status 502
  // and this one loses its response, so the member has to sign in again.
  await button(page, 'Try Again').click();
  await expect(page.getByText('Please sign in again.')).toBeVisible();
  await button(page, 'Sign in').click();
  await expect(field(page, 'Email address')).toHaveValue('demo@example.com');
  await button(page, 'Next').last().click();
  // The service had accepted the phone before the response was lost, so it now texts a code to it
  // as for any member with a phone.
  await typeCode(page, phoneAbroad.whole);
  await expect(home(page)).toBeVisible();
  expect(sandbox.world.members.demo?.phone).toEqual(phoneAbroad.kept);
});
