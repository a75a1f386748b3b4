/*
 * Follows a report from the post's menu through reason and explanation to the confirmation, and on
 * to a block or to hiding the author's posts. Requests are failed, held back or counted by their
 * path, while the sandbox's list of reports tells what arrived. A pending report is the delicate
 * case: goBackWhileSending leaves the form at that moment and hands its caller the release, which
 * has to be called before a confirmation can be expected.
 */
import type { Page } from '@playwright/test';
import { button, countRequests, field, holdRequest, kitchen, order, post } from '../steps';
import { expect, test, type Services } from '../fixtures';
import { signIn } from '../signIn';
import { openMenuEntry } from './steps';

const reportPath = '/core/shared/reportUser';
const alertText = 'There was a problem reporting this user.';

test('a failed report keeps its text, and a successful one hides the post', async ({
  page,
  services,
}) => {
  await openMenuEntry(page, services, 'Buy my cure', 'Report post');
  // Continuing without a reason must stay on this page and show the hint.
  await button(page, 'Continue').last().click();
  await expect(page.getByText('Please select a reason')).toBeVisible();
  await page.getByRole('radio', { name: /Something else/ }).click();
  await button(page, 'Continue').last().click();

  const text = field(page, 'Enter additional information, Required');
  await expect(button(page, 'Send')).toBeDisabled();
  // This button can be clicked while the required text is empty, so the request count has to prove
  // that nothing was sent.
  await button(page, 'Send Report').click();
  expect(await countRequests(page, reportPath, 'POST')).toBe(0);

  await text.fill('The third time today');
  // Ordered only after the empty attempt, so that the failure meets the first real request. The
  // second attempt then goes through without typing the text again.
  await order(page, { path: reportPath, status: 500 });
  await button(page, 'Send Report').click();
  await expect(page.getByRole('alertdialog')).toContainText(alertText);
  await button(page, 'OK').click();
  await expect(text).toHaveValue('The third time today');

  await button(page, 'Send Report').click();
  await expect(page.getByText('Our team is reviewing your report')).toBeVisible();
  const [report] = services.sandbox.world.reports;
  expect(report).toMatchObject({ about: 'kit', kind: 'report', text: 'The third time today' });

  await button(page, 'Done').last().click();
  // A plain report leaves this notice in the place of the post. The tests that block or hide the
  // author expect no notice, as the posts disappear altogether.
  await expect(page.getByText('You reported this post')).toBeVisible();
  await expect(post(page, 'Buy my cure')).toHaveCount(0);
});

test('"Report & Block Member" in the menu about an author also blocks them', async ({
  page,
  services: { sandbox },
}) => {
  // The post is added by hand because this menu is opened from the author's name, and
  // openMenuEntry goes through the post's own menu.
  sandbox.feeds.addPost({ by: 'kit', text: 'Buy my cure', group: kitchen });
  await signIn(page);
  await button(page, 'Kit').first().click();
  await page.getByText('Report & Block Member').click();
  await page.getByRole('radio', { name: /unkind/ }).click();
  await button(page, 'Continue').last().click();
  await button(page, 'Send Report').click();
  await expect(page.getByText('@Kit has been blocked')).toBeVisible();
  await expect(page.getByTestId('tabs.home')).toBeVisible();
  await expect(post(page, 'Buy my cure')).toHaveCount(0);
  await expect(page.getByText('You reported this post')).toHaveCount(0);
  // An array in toMatchObject has to match in length as well, so a second report would fail here.
  expect(sandbox.world.reports).toMatchObject([{ about: 'kit', reasonCode: 'vdr-unkind' }]);
  expect(sandbox.world.members.demo?.blockedIds).toEqual(['kit']);
});

/** Goes back while a report is pending. Returns a function that lets the report arrive. */
async function goBackWhileSending(page: Page, services: Services) {
  await openMenuEntry(page, services, 'Buy my cure', 'Report post');
  await page.getByRole('radio', { name: /unkind/ }).click();
  await button(page, 'Continue').last().click();
  // The hold has to exist before the click, or the report could be answered at once.
  const release = await holdRequest(page, reportPath);
  await button(page, 'Send Report').click();
  // Waits until the request is really on its way. Going back earlier could leave the form before
  // anything was sent, which is a different case.
  await expect.poll(() => countRequests(page, reportPath, 'POST')).toBe(1);
  await button(page, 'Back').click();
  return release;
}

test('going back while a report is pending still shows its confirmation', async ({
  page,
  services,
}) => {
  const release = await goBackWhileSending(page, services);
  // The list of reasons proves that the form was left while the answer was still held back. The
  // confirmation must then appear on top of it.
  await expect(page.getByRole('radio', { name: /unkind/ })).toBeVisible();
  await release();
  await expect(page.getByText('Our team is reviewing your report')).toBeVisible();
  await button(page, 'Done').last().click();
  await expect(page.getByText('You reported this post')).toBeVisible();
});

test('sending a report again while the first one is pending submits it once', async ({
  page,
  services,
}) => {
  const release = await goBackWhileSending(page, services);
  // The reason is still selected after going back, so the form can be reached and sent a second
  // time while the first request waits.
  await button(page, 'Continue').last().click();
  await button(page, 'Send Report').click();
  await release();
  await expect(page.getByText('Our team is reviewing your report')).toBeVisible();
  expect(services.sandbox.world.reports).toHaveLength(1);
});

test('only some reasons require an explanation', async ({ page, services }) => {
  const response = await page.request.post('/core/shared/getBaseData');
  // One code makes the explanation optional and the other makes it required, though neither text
  // tells the member so.
  const reportUserReasons = [
    { code: 'other', text: 'Any other reason' },
    { code: 'abuse-other', text: 'Another kind of abuse' },
  ];
  // Keeps the rest of the sandbox's real answer, since the app needs more than the reasons from
  // it.
  const body = { ...(await response.json()), reportUserReasons };
  // Has to be ordered before openMenuEntry signs in and the app loads this data. The app may ask
  // more than once, hence the repetition.
  await order(page, { path: '/core/shared/getBaseData', body, times: 10 });
  await openMenuEntry(page, services, 'Good morning', 'Report post');

  await page.getByRole('radio', { name: 'Any other reason' }).click();
  await button(page, 'Continue').first().click();
  // The exact match keeps out longer texts that merely contain the word, such as a label ending in
  // "Optional".
  await expect(page.getByText('Optional', { exact: true })).toBeVisible();
  await expect(button(page, 'Send')).toBeEnabled();
  await page.goBack();
  await page.getByRole('radio', { name: 'Another kind of abuse' }).click();
  await button(page, 'Continue').first().click();
  await expect(page.getByText('Required', { exact: true }).filter({ visible: true })).toBeVisible();
  await expect(button(page, 'Send')).toBeDisabled();

  // Nothing was sent, so cancelling has to leave the post in the feed.
  await button(page, 'Cancel').click();
  await expect(post(page, 'Good morning')).toBeVisible();
});

// Both lists are given for each choice, so a block that also hides the author, or the reverse,
// fails the test.
for (const { choice, path, errorText, successText, expectedLists } of [
  {
    choice: /^Block @/,
    path: '/core/blockUser',
    errorText: 'There was a problem blocking this user.',
    successText: /has been blocked/,
    expectedLists: { blockedIds: ['kit'], hiddenIds: [] },
  },
  {
    choice: /^Hide posts from/,
    path: '/core/shared/hideUserPosts',
    errorText: 'There was a problem hiding this user.',
    successText: /have been hidden/,
    expectedLists: { blockedIds: [], hiddenIds: ['kit'] },
  },
]) {
  // The slice drops the leading ^ of the pattern, so /^Block @/ gives "Block @" in the title.
  test(`after a report, "${choice.source.slice(1)}" shows only its own confirmation`, async ({
    page,
    services,
  }) => {
    await openMenuEntry(page, services, 'You again', 'Report post');
    await page.getByRole('radio', { name: /unkind/ }).click();
    await button(page, 'Continue').last().click();
    await button(page, 'Send Report').click();

    // Ordered after the report was sent. Only the follow-up fails, and its button must work again
    // on the same page.
    await order(page, { path, status: 500 });
    await button(page, choice).click();
    await expect(page.getByText(errorText)).toBeVisible();
    await button(page, choice).click();
    await expect(page.getByText(successText)).toBeVisible();
    await expect(page.getByTestId('tabs.home')).toBeVisible();
    await expect(page.getByText('You reported this post')).toHaveCount(0);
    expect(services.sandbox.world.members.demo).toMatchObject(expectedLists);
  });
}
