/*
 * Follows single posts on home through what a member can do with them: like, share, delete, block
 * their author, or just scroll past. The sandbox plays the other members and counts requests, so
 * the tests can tell a right display from one that was reached by loading or sending too much.
 * Locators are looked up anew at each use, which is why they may be defined before a post changes
 * or a marker appears.
 */
import { expect, test } from '../fixtures';
import { countRequests, holdRequest, kitchen, post } from '../steps';
import { signIn } from '../signIn';

const reactionsPath = '/feeds/api/v1.0/reaction';

test('a like is counted once, after the response, and a second click removes it', async ({
  page,
  services: { sandbox },
}) => {
  const { id } = sandbox.feeds.addPost({ by: 'kit', text: 'Toast again', group: kitchen });
  await signIn(page);
  const toast = post(page, 'Toast again');
  const like = toast.getByRole('button', { name: 'Like', exact: true });
  // Keeps the like unanswered, so that the state in between can be seen: the button is busy and
  // nothing is counted yet.
  const release = await holdRequest(page, reactionsPath);
  await like.click();
  await expect(like).toHaveAttribute('aria-busy', 'true');
  // The pattern is case-sensitive and finds "1 like" but not "Like".
  await expect(toast.getByText(/like/)).toHaveCount(0);
  await release();
  await expect(toast.getByText('1 like')).toBeVisible();

  // Realtime updates arrive in order: once Nell's like is counted, the update for the member's own like has been processed.
  sandbox.feeds.addEmojiReaction('love', 'nell', { post: id });
  // If the member's own like were counted for the response and again for the update, this would
  // read "3 likes".
  await expect(toast.getByText('2 likes')).toBeVisible();
  await like.click();
  await expect(toast.getByText('1 like')).toBeVisible();
  expect(await countRequests(page, reactionsPath, 'DELETE')).toBe(1);
});

test('a photo is loaded once, although each response contains another URL', async ({
  page,
  services: { sandbox },
}) => {
  const text = 'The lake this morning';
  const pictures = [{ url: '/files/posts/lake.jpg', width: 800, height: 600 }];
  const { id } = sandbox.feeds.addPost({ by: 'kit', text, group: kitchen, pictures });
  await signIn(page);
  const photo = page.locator('img[src*="lake.jpg"]').filter({ visible: true });
  // The natural width is known only once the picture itself has arrived, so this waits for more
  // than the element.
  await expect(photo).toHaveJSProperty('naturalWidth', 800);
  // A mark on the element itself. It is lost if the element is ever replaced by a new one, even
  // one with the same picture.
  await photo.evaluate((element) => element.setAttribute('data-first', ''));

  // The thread loads the post again. A like afterwards shows that the home page has the new response as well.
  await post(page, text).getByText(text).click();
  await expect(page.getByText('All replies').filter({ visible: true })).toBeVisible();
  await expect(photo).toHaveJSProperty('naturalWidth', 800);
  sandbox.feeds.addEmojiReaction('love', 'nell', { post: id });
  await page.getByRole('button', { name: 'Back' }).last().click();
  await expect(post(page, text).getByText('1 like')).toBeVisible();
  await expect(photo).toHaveAttribute('data-first'); // it wasn't replaced, so it didn't flash
  // Covers the thread as well: both screens showed the photo, yet it was requested a single time.
  expect(await countRequests(page, '/files/posts/lake.jpg')).toBe(1);
});

test('a pinned post has to be unpinned before its author can delete it', async ({
  page,
  services: { sandbox },
}) => {
  const { id } = sandbox.feeds.addPost({ by: 'demo', text: 'House rules', group: kitchen });
  sandbox.feeds.pin(kitchen.id, id, 'regular');
  await signIn(page);
  await post(page, 'House rules').getByRole('button', { name: 'More' }).click();
  await page.getByText('Delete post').click();
  await expect(page.getByText('Who you calling Pinhead?')).toBeVisible();
  await page.getByRole('button', { name: 'OK', exact: true }).click();
  await expect(post(page, 'House rules')).toBeVisible();
  // The refusal has to come before any request is sent.
  expect(await countRequests(page, '/core/stream/activity', 'DELETE')).toBe(0);
});

test('sharing copies the URL of the thread', async ({ context, page, services }) => {
  // Without these permissions the test couldn't read back what was copied.
  await context.grantPermissions(['clipboard-read', 'clipboard-write']);
  const text = 'Read this one';
  const { id } = services.sandbox.feeds.addPost({ by: 'kit', text, group: kitchen });
  await signIn(page);
  await post(page, text).getByRole('button', { name: 'Share' }).click();
  await expect(page.getByText('Link copied to clipboard')).toBeVisible();
  const copied = await page.evaluate(() => navigator.clipboard.readText());
  // Only the end of the URL is compared, because the address of the sandbox stands before it.
  expect(copied).toContain(`/thread/?id=${id}&utm_medium=share`);
});

test('a member who was just blocked disappears, and their new posts aren’t announced', async ({
  page,
  services: { sandbox },
}) => {
  Object.assign(sandbox.world.members.demo ?? {}, { groupVisits: {} }); // no forum is marked as having new posts
  sandbox.feeds.addPost({ by: 'kit', text: 'Good morning all', group: kitchen });
  await signIn(page);
  await post(page, 'Good morning all').getByRole('button', { name: 'More' }).click();
  await page.getByText('Block @Kit').click();
  await page.getByRole('button', { name: 'Confirm' }).last().click();
  await expect(page.getByRole('tab', { name: 'Home' })).toBeVisible();
  await expect(post(page, 'Good morning all')).toHaveCount(0);

  const newPosts = page.getByLabel('New posts').first();
  sandbox.feeds.addPost({ by: 'kit', text: 'Anybody?', group: kitchen });
  // Time for a marker to appear wrongly, since a count of zero is true from the start.
  await page.waitForTimeout(500);
  await expect(newPosts).toHaveCount(0);
  sandbox.feeds.addPost({ by: 'nell', text: 'Yes, I’m here', group: kitchen });
  // The counterpart to the check above: a post by somebody else does bring up the marker, so its
  // absence before was due to the block and not to missing updates.
  await expect(newPosts).toBeVisible();
});

for (const canMove of [true, false]) {
  test(`posts are in reading order in the DOM and keep the focus ${canMove ? 'with' : 'without'} moveBefore`, async ({
    page,
  }) => {
    if (!canMove) {
      // Runs before the page's own scripts, so the app finds no `moveBefore` from the start and
      // has to order its rows in another way.
      await page.addInitScript(() => delete (Element.prototype as Partial<Element>).moveBefore);
    }
    await signIn(page);
    // `evaluateAll` returns the elements in DOM order, so the heights reveal whether that order
    // matches the one on the screen.
    const getTops = () =>
      page
        .getByRole('article')
        .evaluateAll((posts) => posts.map((article) => article.getBoundingClientRect().top));
    await page.getByRole('article').first().waitFor();
    await page.mouse.move(200, 400);
    // Goes down 9000 pixels and back up 4000, so that rows are added and dropped at both ends.
    for (const distance of [3000, 3000, 3000, -4000]) {
      await page.mouse.wheel(0, distance);
      await page.waitForTimeout(200);
    }
    const like = page
      .getByRole('article')
      .filter({ visible: true })
      .getByRole('button', { name: 'Like' });
    await like.nth(2).focus();
    await expect
      .poll(async () => {
        const tops = await getTops();
        // Each post must stand at least as low as the one before it: 120, 480, 900 passes, 480,
        // 120 doesn't. The first has nothing to be compared with.
        return tops.every((top, index) => index === 0 || top >= (tops[index - 1] ?? 0));
      })
      .toBe(true);
    // Checked only once the order is right, because an element that is taken out and inserted
    // again to reorder it loses the focus.
    expect(await page.evaluate(() => document.activeElement?.getAttribute('aria-label'))).toBe(
      'Like',
    );
  });
}
