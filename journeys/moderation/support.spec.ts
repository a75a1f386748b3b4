import { button, callsTo, field, hold, order } from '../steps';
import { expect, test } from '../fixtures';
import { chooseEntry, confirm, openMenuEntry } from './steps';

const sendSupport = '/core/shared/sendSupport';
const thanks = 'Sent. Thanks for supporting your Kindrel community';
const words = 'I can’t see the point any more';

test('a call for help counts as sent only when it is', async ({ page, services }) => {
  await openMenuEntry(page, services, words, 'Find support');
  const text = field(page, 'Enter additional information, Optional');
  await text.fill('She lives alone');

  for (const fault of [{ status: 500 }, { offline: true }]) {
    await order(page, { path: sendSupport, ...fault });
    await confirm(page);
    await expect(page.getByRole('alertdialog')).toContainText('Your message can’t be sent');
    await expect(page.getByText(thanks)).toHaveCount(0);
    await button(page, 'OK').click();
    await expect(text).toHaveValue('She lives alone');
  }

  await confirm(page);
  await expect(page.getByText(thanks)).toBeVisible();
  await expect(page.getByTestId('tabs.home')).toBeVisible();
  expect(services.sandbox.world.reports).toMatchObject([
    { about: 'kit', kind: 'support', text: 'She lives alone' },
  ]);

  const sent = await callsTo(page, sendSupport, 'POST');
  await chooseEntry(page, words, 'Find support');
  await confirm(page);
  await expect(page.getByTestId('tabs.home')).toBeVisible();
  expect(await callsTo(page, sendSupport, 'POST')).toBe(sent); // the team knows already
});

test('whoever goes back before it fails finds their words again', async ({ page, services }) => {
  await openMenuEntry(page, services, words, 'Find support');
  const text = field(page, 'Enter additional information, Optional');
  await text.fill('She lives alone');
  const release = await hold(page, sendSupport, { status: 500 });
  await confirm(page);
  await expect.poll(() => callsTo(page, sendSupport, 'POST')).toBe(1);
  await page.goBack();
  await expect(text).toHaveCount(0);
  await release();
  await expect(page.getByRole('alertdialog')).toContainText('Your message can’t be sent');
  await button(page, 'OK').click();
  await chooseEntry(page, words, 'Find support');
  await expect(text).toHaveValue('She lives alone');
});

test('a refused session thanks for nothing', async ({ page, services }) => {
  await openMenuEntry(page, services, words, 'Find support');
  const body = { message: 'Please sign in again.', exception: { code: 'INVALID_ACCESS_TOKEN' } };
  await order(page, { path: sendSupport, status: 401, body });
  await confirm(page);
  await expect(button(page, 'Let’s Go!')).toBeVisible();
  await expect(page.getByText(thanks)).toHaveCount(0);
});
