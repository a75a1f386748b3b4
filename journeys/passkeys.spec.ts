/*
 * Sets up a passkey after a password sign-in, then signs in again with the email address and the
 * passkey alone. It starts a sandbox of its own and changes the member before the first sign-in.
 * The DevTools session ties it to Chromium.
 */
import { expect, test } from '@playwright/test';
import { startSandbox } from '../sandbox/server';

test('a member sets up a passkey and signs in with it from then on', async ({ page }) => {
  const { url, sandbox, stop } = await startSandbox();
  const { demo } = sandbox.world.members;
  if (demo) Object.assign(demo, { proxyLogin: false, phone: undefined }); // no second factor yet

  const browser = await page.context().newCDPSession(page);
  await browser.send('WebAuthn.enable');
  // The virtual authenticator consents and verifies the user by itself, so no system dialog blocks
  // the test. It keeps the passkey while the session lasts.
  await browser.send('WebAuthn.addVirtualAuthenticator', {
    options: {
      protocol: 'ctap2',
      transport: 'internal',
      hasResidentKey: true,
      hasUserVerification: true,
      isUserVerified: true,
      automaticPresenceSimulation: true,
    },
  });
  // Returns a locator, which is evaluated anew at each use, so it also finds fields that appear
  // later.
  const openSignIn = async () => {
    await page.goto(url);
    await page.getByRole('link', { name: 'Sign in' }).click();
    return page.getByRole('textbox').filter({ visible: true });
  };

  const fields = await openSignIn();
  await fields.first().fill('demo@example.com');
  await fields.last().fill('Demo#12345');
  await fields.last().press('Enter');
  await page.getByRole('button', { name: 'Next' }).filter({ visible: true }).last().click();
  await page.getByRole('button', { name: 'Set Up Passkey Verification' }).click();
  await expect(page.getByTestId('tabs.home')).toBeVisible();

  await page.goto(`${url}/control/messages`); // of the same origin, without the app
  // Storage belongs to the origin. Clearing it while the app runs could let the app write its
  // session back.
  await page.evaluate(() => localStorage.clear());
  await (await openSignIn()).first().fill('demo@example.com');
  await page.getByText('Log in with Passkey').click();
  await expect(page.getByTestId('tabs.home')).toBeVisible();
  await stop();
});
