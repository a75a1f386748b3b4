import { button, callsTo, order } from '../steps';
import { expect, test } from '../fixtures';
import { signIn } from '../signIn';
import { openSettings, toggle } from './steps';

const path = '/core/native/userDeviceSetting';
const profile = 'Show your profile to other members';

test('a switch that fails goes back, and the last press counts however slow the answers are', async ({
  page,
  services: { sandbox },
}) => {
  await signIn(page);
  await openSettings(page);
  const isOpen = toggle(page, profile);
  await expect(isOpen).toBeChecked();
  await order(page, { path, status: 500 });
  await isOpen.click();
  const alert = page.getByRole('alertdialog');
  await expect(alert).toContainText('There was a problem updating your settings.');
  await expect(alert).toContainText('Please try again');
  await button(page, 'OK').click();
  await expect(isOpen).toBeChecked();

  await order(page, { path, delay: 800, times: 3 });
  await isOpen.click();
  await isOpen.click();
  await isOpen.click();
  await expect(isOpen).not.toBeChecked();
  await expect.poll(() => sandbox.world.members.demo?.settings.openToCommunity).toBe(false);
  await page.reload();
  await expect(isOpen).not.toBeChecked();
});

test('when the chat service keeps sending pushes, the switch says so', async ({
  page,
  context,
  services: { sandbox },
}) => {
  await context.grantPermissions(['notifications']);
  await signIn(page);
  await openSettings(page);
  const messages = toggle(page, 'Messages');
  await expect(messages).toBeChecked();
  await order(page, { path: '/chat/pushTokens/remove', status: 500, body: { code: 1 } });
  await messages.click();
  await expect(page.getByRole('alertdialog')).toContainText(
    'There was a problem changing your message notification setting.',
  );
  await button(page, 'OK').click();
  await expect(messages).toBeChecked();
  await expect
    .poll(() => sandbox.world.members.demo?.settings.pushEnabledForUserInitiatedActions)
    .toBe(true);
});

test('the chosen theme is there after a restart', async ({ page }) => {
  await signIn(page);
  await openSettings(page);
  await toggle(page, 'Automatic (follow iOS setting)').click();
  await toggle(page, 'Dark Mode').click();
  const ground = () =>
    page.evaluate(() => getComputedStyle(document.documentElement).backgroundColor);
  const dark = await ground();
  await page.reload();
  await expect(toggle(page, 'Dark Mode')).toBeChecked();
  expect(await ground()).toBe(dark);
  await toggle(page, 'Dark Mode').click();
  expect(await ground()).not.toBe(dark);
});

test('with "Messages" off the chat service sends this device nothing, after a restart neither', async ({
  page,
  context,
}) => {
  const register = '/chat/pushTokens/add';
  const unregister = '/chat/pushTokens/remove';
  await context.grantPermissions(['notifications']);
  await signIn(page);
  await openSettings(page);
  await expect.poll(() => callsTo(page, register, 'POST')).toBe(1);
  await toggle(page, 'Messages').click();
  await expect.poll(() => callsTo(page, unregister, 'POST')).toBe(1);

  await page.reload();
  await expect.poll(() => callsTo(page, unregister, 'POST')).toBe(2);
  await expect(toggle(page, 'Messages')).not.toBeChecked();
  expect(await callsTo(page, register, 'POST')).toBe(1);
});
