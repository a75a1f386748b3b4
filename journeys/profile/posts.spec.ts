/*
 * Tests the list of one member's posts: one's own, with paging, deleting, editing and refreshing,
 * and another member's, which depends on who has hidden or blocked whom. The sandbox is filled
 * directly, so the numbers of posts are known exactly. Steps in the page then change some of them,
 * and later expectations build on those changes, so the order of steps within a test matters.
 */
import { expect, test } from '../fixtures';
import { button, countRequests, startAndConnectChat, kitchen, labels, order, post } from '../steps';

const postsPath = '/core/stream/getPostsForUser';

test('lists all 60 posts of a member once, even after one was deleted', async ({
  signedIn: page,
  services: { sandbox },
}) => {
  // Posts that the member already has would spoil the counts below, so the list starts empty.
  for (const { id } of sandbox.feeds.getPostsOf('demo')) sandbox.feeds.deleteActivity(id as string);
  for (let number = 1; number <= 60; number++)
    sandbox.feeds.addPost({ by: 'demo', text: `Note ${number}.`, group: kitchen });
  await startAndConnectChat(page, () => page.goto('/Tabs/YourProfileModal'));
  // The failure is ordered before the list is opened, so that its first load meets it.
  await order(page, { path: postsPath, status: 500 });
  await button(page, /^Posts/).click();
  // A failed load must not be presented as a member without posts.
  await expect(page.getByText("hasn't posted yet")).toHaveCount(0);
  await button(page, 'Try Again').click();

  await post(page, 'Note 60.').getByRole('button', { name: 'More' }).click();
  await page.getByText('Delete post').click();
  await button(page, 'Delete').click();
  await expect(post(page, 'Note 60.')).toHaveCount(0);
  await post(page, 'Note 58.').getByRole('button', { name: 'More' }).click();
  await page.getByText('Edit post').click();
  // The new text still has the form that the search below looks for, so the edited post keeps
  // being counted.
  await page.getByRole('textbox').filter({ visible: true }).fill('Note 0.');
  await button(page, labels.save).or(button(page, labels.post)).click();
  await expect(post(page, 'Note 0.')).toBeVisible();

  // Gathers texts across all attempts, because a long list may keep just the rows near the scroll
  // position in the page. Each attempt notes what is visible, then scrolls to the last row so that
  // more can load.
  const seen = new Set<string>();
  await expect(async () => {
    for (const text of await page
      .getByText(/^Note \d+\.$/)
      .filter({ visible: true })
      .allTextContents())
      seen.add(text);
    await page
      .getByText(/^Note \d+\.$/)
      .filter({ visible: true })
      .last()
      .scrollIntoViewIfNeeded();
    // Of 60 posts, Note 60 was deleted, and Note 58 became Note 0, which swaps one text for
    // another: 60 - 1 = 59. Until then this throws, and `toPass` starts the next attempt.
    expect(seen.size).toBe(59);
  }).toPass();
  // The set can't reveal a post that is listed twice, so one from the middle is counted. None is
  // fine too, as its row may have been removed after scrolling past.
  expect(await page.getByText('Note 30.').filter({ visible: true }).count()).toBeLessThan(2);

  // Returning from a thread refreshes the list and keeps the scroll position.
  await post(page, 'Note 1.').getByRole('button', { name: 'Like' }).click();
  await expect(post(page, 'Note 1.')).toContainText('1 like');
  // Taken before the thread opens, so that the one additional request below must come from the
  // return.
  const calls = await countRequests(page, postsPath, 'POST');
  await page.getByText('Note 1.', { exact: true }).filter({ visible: true }).click();
  await expect(page.getByText('All replies')).toBeVisible();
  await page.goBack();
  await expect(post(page, 'Note 1.')).toBeInViewport();
  await expect.poll(() => countRequests(page, postsPath, 'POST')).toBe(calls + 1);
  // Checked again after the refresh was requested, since new data could still move the list.
  await expect(post(page, 'Note 1.')).toBeInViewport();
  await page.goBack();
  await expect(button(page, /^Posts/)).toContainText('59');
});

test('another member’s posts can’t be edited, and can be read if hidden but not if blocked', async ({
  signedIn: page,
  services: { sandbox },
}) => {
  const listPath = '/Tabs/MemberPostsList?userId=kay&displayName=KayakKay';
  const { id } = sandbox.feeds.addPost({ by: 'kay', text: 'The lake is open', group: kitchen });
  const comment = sandbox.feeds.addComment({ post: id }, { by: 'demo', text: 'Is it cold?' });
  // A reply by a third member gives the thread something that must remain visible although the
  // post is hidden.
  sandbox.feeds.addComment({ comment: comment.id }, { by: 'nell', text: 'Like ice' });
  sandbox.feeds.putReaction({ kind: 'bookmarkPost', by: 'demo', on: { activity: id } });
  // Hiding is recorded with the member who hides, here the reader. Blocking, further down, is
  // recorded with the author and names the reader.
  sandbox.world.members.demo?.hiddenIds.push('kay');
  await page.goto(listPath);
  // The home feed skips hidden members, so the bookmark is only known from this list.
  const bookmark = post(page, 'The lake is open').getByRole('button', { name: 'Bookmark' });
  await expect(bookmark).toHaveAttribute('aria-pressed', 'true');
  await post(page, 'The lake is open').getByText('The lake is open').click();
  // The thread hides only the post: others may have replied to the member.
  await expect(page.getByText('Like ice').filter({ visible: true })).toBeVisible();
  // The reply was seen first, so the thread has loaded and the absence of the post means
  // something.
  await expect(page.getByText('The lake is open').filter({ visible: true })).toHaveCount(0);
  await button(page, 'Back').click();
  await expect(post(page, 'The lake is open')).toBeVisible();
  // One's own posts are edited and deleted through this menu, so its absence means that neither is
  // offered here.
  await expect(button(page, 'More')).toHaveCount(0);

  sandbox.world.members.kay?.blockedIds.push('demo');
  // Opening the address again loads the app anew, so the list is requested after the block was
  // recorded.
  await page.goto(listPath);
  await expect(page.getByText('This profile can’t be shown.')).toBeVisible();
  await expect(page.getByRole('article').filter({ visible: true })).toHaveCount(0);
});
