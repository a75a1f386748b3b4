/*
 * Covers blocking a member and hiding their posts, from the menu entry to the effect on the pages.
 * A table runs the same failure, success and reload steps for both actions; the other tests deal
 * with a reload during confirmation, a lost response, and a thread whose author gets blocked.
 * Content is planted directly in the sandbox, and posts by others serve as proof that a page has
 * loaded.
 */
import { button, kitchen, order, post } from '../steps';
import { expect, test } from '../fixtures';
import { signIn } from '../signIn';
import { confirm, openMenuEntry } from './steps';

/**
 * Each entry becomes a test of its own. The path is the request that is made to fail first, and
 * the two texts tell failure and success apart.
 */
const actions = [
  {
    entry: 'Block @',
    path: '/core/blockUser',
    errorText: 'There was a problem blocking this user.',
    successText: /has been blocked/,
  },
  {
    entry: 'Hide posts from',
    path: '/core/shared/hideUserPosts',
    errorText: 'There was a problem hiding this user.',
    successText: /have been hidden/,
  },
];

for (const { entry, path, errorText, successText } of actions) {
  test(`"${entry}" hides the member’s posts immediately and after a reload`, async ({
    page,
    services,
  }) => {
    const { feeds, world } = services.sandbox;
    feeds.addPost({ by: 'kit', text: 'An earlier one', group: kitchen });
    // Makes Kit the host of a live chat, so the test can see that more than posts disappears.
    world.liveChats[1]!.hostId = 'kit';
    await openMenuEntry(page, services, 'The latest', entry);
    await expect(page.getByText('Host: Kit')).toHaveCount(1);
    // The first attempt fails. The confirmation must stay usable afterwards, because the same step
    // is repeated below.
    await order(page, { path, status: 500 });
    await confirm(page);
    await expect(page.getByText(errorText)).toBeVisible();
    const ok = button(page, 'OK');
    // The error may or may not come with an OK button. isVisible() doesn’t wait, which is enough
    // here because the error text has already been awaited.
    if (await ok.isVisible()) await ok.click();

    await confirm(page);
    await expect(page.getByText(successText)).toBeVisible();
    await expect(page.getByTestId('tabs.home')).toBeVisible();
    // No reload has happened yet, so the app itself must have removed Kit’s other post and the
    // live chat.
    await expect(post(page, 'An earlier one')).toHaveCount(0);
    await expect(page.getByText('Host: Kit')).toHaveCount(0);

    // A new post by Nell marks the fresh feed. Once it is visible, the absence of Kit’s post can’t
    // be due to a feed that is still loading.
    feeds.addPost({ by: 'nell', text: 'Kettle is on', group: kitchen });
    await page.reload();
    await expect(post(page, 'Kettle is on')).toBeVisible();
    await expect(post(page, 'The latest')).toHaveCount(0);
  });
}

test('reloading the page that confirms a block closes it', async ({ page, services }) => {
  await openMenuEntry(page, services, 'The latest', 'Block @');
  // Makes sure that the reload hits the confirmation and not the page before it.
  await expect(button(page, 'Confirm').last()).toBeVisible();
  await page.reload();
  await expect(post(page, 'The latest')).toBeVisible();
});

test('a block applies immediately when its response is lost, also in the notifications', async ({
  page,
  services: {
    sandbox: { feeds, world },
  },
}) => {
  const ownPost = feeds.addPost({ by: 'demo', text: 'Who bakes?', group: kitchen });
  feeds.addComment({ post: ownPost.id }, { by: 'kit', text: 'Not you' });
  await signIn(page);
  await button(page, /^Notifications/).click();
  const row = page.getByText(/Kit replied to your message/).filter({ visible: true });
  await row.first().click();
  const comment = page.getByText('Not you').filter({ visible: true });
  await expect(comment).toBeVisible();
  await button(page, 'More').last().click();
  await page.getByText('Block @').filter({ visible: true }).click();
  // The app sees a dropped connection while the block is entered in the sandbox by hand, as if the
  // request had been carried out and only its response got lost.
  await order(page, { path: '/core/blockUser', offline: true });
  world.members.demo?.blockedIds.push('kit');
  await confirm(page);
  await expect(page.getByText(/has been blocked/)).toBeVisible();
  await expect(comment).toHaveCount(0);
  await expect(page.getByText('There are no replies to show.')).toBeVisible(); // although the post still counts one reply
  await button(page, 'Back').click();
  // The Close button shows that the notifications are in front again, so the row is looked for on
  // the right page.
  await expect(button(page, 'Close')).toBeVisible();
  await expect(row).toHaveCount(0);
});

test('blocking the author of a thread closes it', async ({ page, services: { sandbox } }) => {
  sandbox.feeds.addPost({ by: 'kit', text: 'Go away', group: kitchen });
  await signIn(page);
  await post(page, 'Go away').getByText('Go away').click();
  // The editable reply field is the sign that the thread has opened, so the first More button
  // belongs to it.
  await expect(page.getByRole('textbox').filter({ visible: true })).toBeEditable();
  await button(page, 'More').first().click();
  await page.getByText('Block @').filter({ visible: true }).click();
  await confirm(page);
  await expect(page.getByTestId('tabs.home')).toBeVisible();
  await expect(page.getByText('Go away')).toHaveCount(0);
});
