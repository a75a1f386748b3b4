import { button, order, virtualAuthenticator } from '../steps';
import { expect, test } from '../fixtures';
import { openSettings } from './steps';

test('passkeys are added and removed', async ({ signedIn: page }) => {
  const letMemberAgree = await virtualAuthenticator(page);
  const remove = button(page, /^Delete, /);
  const alert = page.getByRole('alertdialog');
  await openSettings(page);

  await letMemberAgree(false);
  await button(page, 'Create new passkey').click();
  await expect(page.getByRole('progressbar')).toHaveCount(0);
  await expect(alert).toHaveCount(0); // whoever changes their mind needs no explanation
  await letMemberAgree(true);

  await order(page, { path: '/core/shared/passkeyRegisterFinish', status: 500 });
  await button(page, 'Create new passkey').click();
  await expect(alert).toContainText('There was a problem registering a passkey.');
  await button(page, 'OK').click();
  // What is done although its answer is lost isn't called a failure.
  await order(page, { path: '/core/shared/passkeyRegisterFinish', lost: true });
  await button(page, 'Create new passkey').click();
  await expect(remove).toHaveCount(1);
  await expect(alert).toHaveCount(0);

  await remove.click();
  await expect(alert).toContainText('Are you sure you want to delete this passkey?');
  await button(page, 'Cancel').click();
  await remove.click();
  await order(page, { path: '/core/shared/deletePasskey', lost: true });
  await button(page, 'Delete').click();
  await expect(page.getByText('Passkey removed!')).toBeVisible();
  await expect(remove).toHaveCount(0);
});

test('passkeys that can’t be read are not taken for none', async ({ signedIn: page }) => {
  await order(page, { path: '/core/shared/getPasskeys', status: 500 });
  await openSettings(page);
  await expect(page.getByText('Your passkeys couldn’t be loaded.')).toBeVisible();
  await button(page, 'Retry').click();
  await expect(page.getByText('Your passkeys couldn’t be loaded.')).toHaveCount(0);
});
