/*
 * Sends requests for support about a post and checks that thanks appear only after a request has
 * succeeded. The text typed is the state to watch: it survives failures and even leaving the page,
 * and is cleared once it was sent. The sandbox's reports show what arrived, and request counts
 * show whether anything was sent.
 */
import { button, countRequests, field, holdRequest, order } from '../steps';
import { expect, test } from '../fixtures';
import { chooseEntry, confirm, openMenuEntry } from './steps';

const supportPath = '/core/shared/sendSupport';
const thanks = 'Sent. Thanks for supporting your Kindrel community';
const postText = 'I can’t see the point any more';

test('a request for support is confirmed only once it was sent', async ({ page, services }) => {
  await openMenuEntry(page, services, postText, 'Find support');
  const text = field(page, 'Enter additional information, Optional');
  await text.fill('She lives alone');

  // An error answer and a lost connection have to look the same to the member. Each fault is used
  // up by one confirmation, so the one after the loop succeeds.
  for (const fault of [{ status: 500 }, { offline: true }]) {
    await order(page, { path: supportPath, ...fault });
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

  // The failed attempts may count too, so the number before the repeated request is the baseline
  // instead of a fixed figure.
  const callCount = await countRequests(page, supportPath, 'POST');
  await chooseEntry(page, postText, 'Find support');
  await confirm(page);
  await expect(page.getByTestId('tabs.home')).toBeVisible();
  expect(await countRequests(page, supportPath, 'POST')).toBe(callCount); // the team has been notified already

  // A repeated request with a new text is sent after all, unlike the one without a text above.
  await chooseEntry(page, postText, 'Find support');
  await expect(text).toHaveValue('');
  await text.fill('She has the pills ready');
  await confirm(page);
  await expect(page.getByTestId('tabs.home')).toBeVisible();
  expect(services.sandbox.world.reports.map((report) => report.text)).toEqual([
    'She lives alone',
    'She has the pills ready',
  ]);
});

test('going back while a request is pending restores its text if the request fails', async ({
  page,
  services,
}) => {
  await openMenuEntry(page, services, postText, 'Find support');
  const text = field(page, 'Enter additional information, Optional');
  await text.fill('She lives alone');
  // The answer is held back and then turns out to be a failure, so the error arrives when the form
  // is already gone.
  const release = await holdRequest(page, supportPath, { status: 500 });
  await confirm(page);
  await expect.poll(() => countRequests(page, supportPath, 'POST')).toBe(1);
  await page.goBack();
  // The form has to be closed before the release, or the text would simply have stayed in its
  // field.
  await expect(text).toHaveCount(0);
  await release();
  await expect(page.getByRole('alertdialog')).toContainText('Your message can’t be sent');
  await button(page, 'OK').click();
  await chooseEntry(page, postText, 'Find support');
  await expect(text).toHaveValue('She lives alone');
});

test('an expired session shows no confirmation', async ({ page, services }) => {
  await openMenuEntry(page, services, postText, 'Find support');
  // With this code the app has to return to its start instead of showing the usual error or any
  // thanks.
  const body = { message: 'Please sign in again.', exception: { code: 'INVALID_ACCESS_TOKEN' } };
  await order(page, { path: supportPath, status: 401, body });
  await confirm(page);
  await expect(button(page, 'Let’s Go!')).toBeVisible();
  await expect(page.getByText(thanks)).toHaveCount(0);
});
