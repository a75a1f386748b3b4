/*
 * Playwright journeys through the bookmarks of the member 'demo', one for each tab: comments,
 * articles and posts. The tests reach into the sandbox's feeds to arrange posts, comments and
 * reactions, or to count what is stored, while the page shows the member's view. Data is arranged
 * before openBookmarks, so the list is loaded with it.
 */
import type { Page } from '@playwright/test';
import { expect, test } from '../fixtures';
import { button, order, post } from '../steps';

/**
 * Without a tab, the page stays on the one it opens with, where the last test finds its post.
 */
async function openBookmarks(page: Page, tab?: 'Comments' | 'Articles'): Promise<void> {
  await button(page, 'Menu').click();
  await page.getByRole('link', { name: 'Bookmarks', exact: true }).click();
  if (tab) await page.getByRole('tab', { name: tab }).click();
}

const group = { id: 'kitchen-table', name: 'The kitchen table' };

test('bookmarks of deleted comments are skipped, and “No bookmarks yet” isn’t shown after an error', async ({
  signedIn: page,
  services,
}) => {
  const { feeds } = services.sandbox;
  const { state } = feeds;
  // Clears the comment bookmarks that exist already, so that the single article expected below can
  // only come from this test.
  for (const { id, kind } of Object.values(state.reactions)) {
    if (kind === 'bookmarkComment') feeds.deleteReaction(id);
  }
  const thread = feeds.addPost({ by: 'june', group, text: 'Who wants soup?' });
  // Makes eleven comments: 'I do' and 'Gone 0' to 'Gone 9'.
  const texts = ['I do', ...Array.from({ length: 10 }, (_, index) => `Gone ${index}`)];
  const comments = texts.map((text) => feeds.addComment({ post: thread.id }, { by: 'ann', text }));
  for (const { id } of comments) {
    feeds.putReaction({ kind: 'bookmarkComment', by: 'demo', on: { reaction: id } });
  }
  // Deletes the ten comments after 'I do', but not their bookmarks. They were bookmarked later, so
  // a list that starts with the newest has to get past all ten to reach the one that is left.
  for (const { id } of comments.slice(1)) feeds.deleteReaction(id);

  await openBookmarks(page, 'Comments');
  await expect(post(page, 'I do')).toContainText('Who wants soup?');
  await expect(page.getByRole('article').filter({ visible: true })).toHaveCount(1);

  await order(page, { path: '/feeds/api', offline: true, times: 4 });
  await page.getByRole('tab', { name: 'Posts' }).click();
  await expect(page.getByText('Bummer! This page isn’t loading.')).toBeVisible();
  await expect(page.getByText('No bookmarks yet')).toHaveCount(0);
  // Removes the failures that are still pending of the four ordered, or Try Again could run into
  // one.
  await page.request.delete('/control/faults');
  await button(page, 'Try Again').click();
  await expect(page.getByRole('article').filter({ visible: true })).not.toHaveCount(0);
});

test('a bookmark that is removed and added again exists once and keeps its position', async ({
  signedIn: page,
  services,
}) => {
  // Counts in the stored data rather than on the page, so a duplicate is found even if the list
  // doesn't show it.
  const countBookmarks = () =>
    Object.values(services.sandbox.feeds.state.reactions).filter(
      ({ kind, user_id }) => kind === 'bookmarkArticle' && user_id === 'demo',
    ).length;
  await openBookmarks(page, 'Articles');
  // The label starts with 'Bookmark' in either state and a removed article stays in the list, so
  // nth(1) remains the same article throughout.
  const bookmarkButtons = button(page, /^Bookmark /);
  await expect(bookmarkButtons).toHaveCount(3);
  const names = await bookmarkButtons.evaluateAll((buttons) =>
    buttons.map((element) => element.ariaLabel),
  );
  const before = countBookmarks();
  const second = bookmarkButtons.nth(1);

  await second.click();
  await expect(page.getByText('Article removed from your bookmarks')).toBeVisible();
  // This expect doesn't retry. The message awaited above tells that the change has gone through.
  expect(countBookmarks()).toBe(before - 1);
  // Two quick clicks must add the bookmark once, neither twice nor added and removed again: the
  // count goes from before - 1 back to before.
  await second.dblclick();
  await expect(page.getByText('Article added to your bookmarks')).toBeVisible();
  await expect(second).toHaveAttribute('aria-pressed', 'true');
  expect(countBookmarks()).toBe(before);
  expect(
    await bookmarkButtons.evaluateAll((buttons) => buttons.map((element) => element.ariaLabel)),
  ).toEqual(names);
});

test('a bookmarked post can be liked, opened and deleted like anywhere else', async ({
  signedIn: page,
  services,
}) => {
  const { feeds } = services.sandbox;
  const ownPost = feeds.addPost({ by: 'demo', group, text: 'The soup is on the table' });
  feeds.putReaction({ kind: 'bookmarkPost', by: 'demo', on: { activity: ownPost.id } });

  await openBookmarks(page);
  const card = post(page, 'The soup is on the table');
  await card.getByRole('button', { name: 'Like' }).click();
  await expect(card).toContainText('1 like');
  await card.click();
  await expect(page.getByRole('heading', { name: 'All replies' })).toBeVisible();
  // The list may remain in the document behind the opened post, so only a visible count is
  // accepted.
  await expect(page.getByText('1 like').filter({ visible: true })).toBeVisible();
  await button(page, 'Back').click();

  await card.getByRole('button', { name: 'More' }).click();
  await page.getByRole('menuitem', { name: 'Delete' }).click();
  // The menu item only asks for confirmation, and this button deletes.
  await button(page, 'Delete').click();
  await expect(post(page, 'This post has been removed')).toBeVisible();
});
