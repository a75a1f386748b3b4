/*
 * Takes a member through blocking or hiding an author, first with a failure and then with success.
 * Both ways share one test body, driven by a table of menu entries, paths and messages. The last
 * test reloads the confirmation page.
 */
import { button, kitchen, order, post } from '../steps';
import { expect, test } from '../fixtures';
import { confirm, openMenuEntry } from './steps';

const ways = [
  {
    entry: 'Block @',
    path: '/core/blockUser',
    failed: 'There was a problem blocking this user.',
    done: /has been blocked/,
  },
  {
    entry: 'Hide posts from',
    path: '/core/shared/hideUserPosts',
    failed: 'There was a problem hiding this user.',
    done: /have been hidden/,
  },
];

for (const { entry, path, failed, done } of ways) {
  test(`"${entry}": somebody’s posts are gone at once, and stay away`, async ({
    page,
    services,
  }) => {
    const { feeds } = services.sandbox;
    feeds.addPost({ by: 'kit', text: 'An earlier one', group: kitchen });
    await openMenuEntry(page, services, 'The latest', entry);
    // Has to be in place before the first confirmation. It fails that request only, so the same
    // button succeeds below.
    await order(page, { path, status: 500 });
    await confirm(page);
    await expect(page.getByText(failed)).toBeVisible();
    const ok = button(page, 'OK');
    // isVisible doesn't wait, which works here because the error text has already appeared.
    if (await ok.isVisible()) await ok.click();

    await confirm(page);
    await expect(page.getByText(done)).toBeVisible();
    await expect(page.getByTestId('tabs.home')).toBeVisible();
    await expect(post(page, 'An earlier one')).toHaveCount(0);

    // The new post by somebody else shows that the feed was loaded again, so the missing post is
    // really filtered out.
    feeds.addPost({ by: 'nell', text: 'Kettle is on', group: kitchen });
    await page.reload();
    await expect(post(page, 'Kettle is on')).toBeVisible();
    await expect(post(page, 'The latest')).toHaveCount(0);
  });
}

test('a page whose member is lost by a reload is left', async ({ page, services }) => {
  await openMenuEntry(page, services, 'The latest', 'Block @');
  await expect(button(page, 'Confirm').last()).toBeVisible();
  await page.reload();
  await expect(post(page, 'The latest')).toBeVisible();
});
