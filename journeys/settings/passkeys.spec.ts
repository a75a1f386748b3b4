/*
 * Drives the passkey section of the settings with a virtual authenticator and injected back-end
 * faults. The first test is one long sequence over the sandbox member's passkey list: the passkey
 * registered early on is the one deleted at the end, so its steps can't be reordered. The second
 * test covers a failed load and the recovery through Retry.
 */
import { button, order, virtualAuthenticator } from '../steps';
import { expect, test } from '../fixtures';
import { openSettings } from './steps';

test('adds and removes passkeys', async ({
  signedIn: page,
  services: {
    sandbox: { world },
  },
}) => {
  const letMemberAgree = await virtualAuthenticator(page);
  const deleteButton = button(page, /^Delete, /);
  const alert = page.getByRole('alertdialog');
  await openSettings(page);

  await letMemberAgree(false);
  await button(page, 'Create new passkey').click();
  await expect(page.getByRole('progressbar')).toHaveCount(0);
  await expect(alert).toHaveCount(0); // cancelling needs no error message
  await letMemberAgree(true);

  await order(page, { path: '/core/shared/passkeyRegisterFinish', status: 500 });
  await button(page, 'Create new passkey').click();
  await expect(alert).toContainText('There was a problem registering a passkey.');
  await button(page, 'OK').click();
  // No error if the service has saved the passkey and only its response was lost.
  await order(page, { path: '/core/shared/passkeyRegisterFinish', lost: true });
  await button(page, 'Create new passkey').click();
  await expect(deleteButton).toHaveCount(1);
  await expect(alert).toHaveCount(0);

  await deleteButton.click();
  await expect(alert).toContainText('Are you sure you want to delete this passkey?');
  await button(page, 'Cancel').click();
  await deleteButton.click();
  // Meanwhile, the member has created another one on a computer.
  const [passkey] = world.members.demo!.passkeys;
  // The copy gets its own credentialId, so the last comparison fails if the wrong one of the two
  // is deleted.
  const other = { ...passkey!, credentialId: 'other', osName: 'Windows' };
  world.members.demo!.passkeys.push(other);
  await order(page, { path: '/core/shared/deletePasskey', lost: true });
  await button(page, 'Delete').click();
  await expect(page.getByText('Passkey removed!')).toBeVisible();
  // One button before, one after: the deleted passkey is gone, and the page has learnt of the
  // other one from the back end.
  await expect(deleteButton).toHaveCount(1);
  expect(world.members.demo!.passkeys).toEqual([other]);
});

test('an error is shown instead of an empty list when passkeys can’t be loaded', async ({
  signedIn: page,
}) => {
  // The fault must be in place before the page asks for the list.
  await order(page, { path: '/core/shared/getPasskeys', status: 500 });
  await openSettings(page);
  await expect(page.getByText('Your passkeys couldn’t be loaded.')).toBeVisible();
  await button(page, 'Retry').click();
  await expect(page.getByText('Your passkeys couldn’t be loaded.')).toHaveCount(0);
});
