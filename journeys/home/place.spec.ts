/*
 * Checks that lists keep their reader's place and what was opened in them. The pattern is to
 * scroll down, record the text and height of the rows in the middle of the screen, go elsewhere
 * long enough for the covered list to react, return, and poll until the same rows stand at the
 * same heights. Rows near the top and bottom edges are left out of the record. Since two empty
 * records would be equal, the tests first make sure that something was recorded.
 */
import type { Page } from '@playwright/test';
import { expect, test } from '../fixtures';
import { signIn } from '../signIn';
import { button, home, kitchen, post } from '../steps';

/** Long enough for a covered list to notice that it can't be seen. */
const AWAY = 1500;

/** The rows in the middle of the screen, and how high each stands. */
const inView = (page: Page, rows: RegExp) =>
  page
    .getByText(rows)
    .filter({ visible: true })
    .evaluateAll((found) =>
      found
        .map((row) => ({ text: row.textContent, top: Math.round(row.getBoundingClientRect().top) }))
        .filter(({ top }) => top > 150 && top < innerHeight - 150),
    );

/**
 * Scrolls in twelve steps, 8400 pixels by default, with pauses in which rows can be loaded and
 * drawn. A negative step scrolls up. The last pause lets the list come to rest, as positions are
 * compared to the pixel afterwards.
 */
async function readOn(page: Page, step = 700): Promise<void> {
  await page.mouse.move(200, 400);
  for (let turns = 12; turns > 0; turns--) {
    await page.mouse.wheel(0, step);
    await page.waitForTimeout(100);
  }
  await page.waitForTimeout(500);
}

test('home and a thread are where their reader left them, however far down', async ({
  page,
  services: { sandbox },
}) => {
  // Which post ends up in view is known only after scrolling, so its id is found by its text
  // later.
  const ids = new Map<string | null, string>();
  for (let place = 1; place <= 60; place++) {
    const text = `Post ${place}.`;
    ids.set(text, sandbox.feeds.addPost({ by: 'kit', text, group: kitchen }).id);
  }
  await signIn(page);
  await post(page, 'Post 60.').waitFor();
  await readOn(page);
  const posts = await inView(page, /^Post \d+\.$/);
  const [first] = posts;
  expect(first).toBeDefined();
  await page.getByRole('tab', { name: 'Discover' }).click();
  await page.waitForTimeout(AWAY);
  await home(page).click();
  // Polled because `inView` reads the page once without waiting, and the position may take a
  // moment to be restored.
  await expect.poll(() => inView(page, /^Post \d+\.$/)).toEqual(posts);

  for (let place = 1; place <= 45; place++) {
    const comment = { by: 'nell', text: `Comment ${place}.` };
    sandbox.feeds.addComment({ post: ids.get(first?.text ?? '') ?? '' }, comment);
  }
  await post(page, first?.text ?? '')
    .getByText(first?.text ?? '')
    .click();
  // The 45 comments come in pages of 15: at first 31 to 45 are loaded, and the first click adds 16
  // to 30. Each time the oldest one has to be in view before the next page is requested.
  for (const oldest of [31, 16]) {
    await expect(page.getByText(`Comment ${oldest}.`, { exact: true })).toBeInViewport();
    await page.waitForTimeout(500); // the list comes to rest
    await button(page, 'View previous replies...').click();
  }
  await readOn(page);
  const comments = await inView(page, /^Comment \d+\.$/);
  expect(comments).not.toEqual([]);
  await button(page, /^Notifications/).click();
  await page.waitForTimeout(AWAY);
  await page.goBack();
  await expect.poll(() => inView(page, /^Comment \d+\.$/)).toEqual(comments);
  // The second step back leaves the thread, and home must still stand where it did before the
  // thread was opened.
  await page.goBack();
  await expect.poll(() => inView(page, /^Post \d+\.$/)).toEqual(posts);
});

test('notifications are where they were after one was read', async ({
  page,
  services: { sandbox },
}) => {
  for (let place = 1; place <= 70; place++) {
    const { id } = sandbox.feeds.addPost({ by: 'demo', text: `Post ${place}.`, group: kitchen });
    sandbox.feeds.addComment({ post: id }, { by: 'kit', text: `Comment ${place}.` });
  }
  await signIn(page);
  await button(page, /^Notifications/).click();
  const lines = /^Kit replied to your message/;
  await page.getByText(lines).first().waitFor();
  // A smaller step, 3000 pixels in all.
  await readOn(page, 250);
  const seen = await inView(page, lines);
  expect(seen).not.toEqual([]);
  // Takes the last row: with five rows, `length` is 5 and the computed key is 4.
  const { length, [length - 1]: last } = seen;
  // Clicks at a position because the rows share their text, and because a click on a locator may
  // scroll the list and so spoil the comparison.
  await page.mouse.click(200, last?.top ?? 0);
  await expect(page.getByRole('heading', { name: 'All replies' })).toBeVisible();
  await page.waitForTimeout(AWAY);
  await page.goBack();
  await expect.poll(() => inView(page, lines)).toEqual(seen);
});

test('what a reader has opened stays open, however far they read on', async ({
  page,
  services: { sandbox },
}) => {
  for (let place = 1; place <= 40; place++)
    sandbox.feeds.addPost({ by: 'kit', text: `Post ${place}.`, group: kitchen });
  const long = `${'One more thing that helped. '.repeat(30)} The end.`;
  // Added after the forty others, like the reported post below, so both stand at the top of home.
  sandbox.feeds.addPost({ by: 'nell', text: long, group: kitchen });
  const { id } = sandbox.feeds.addPost({ by: 'kit', text: 'Buy my cure', group: kitchen });
  sandbox.world.members.demo?.reportedPostIds.push(id);
  await signIn(page);
  const story = post(page, 'One more thing that helped.');
  // The dot accepts any character between the words, so also a non-breaking space.
  await story.getByText(/^See.More$/).click();
  await expect(story).toContainText('The end.');
  await button(page, 'View').click();
  await expect(post(page, 'Buy my cure')).toBeVisible();
  await readOn(page);
  // The row is really gone from the page here. That it is still unfolded later can't be owed to an
  // element that was left standing.
  await expect(story).toHaveCount(0);
  await readOn(page, -700);
  await expect(story).toContainText('The end.');
  await expect(post(page, 'Buy my cure')).toBeVisible();
});

test('a post that leads to its group and a kept reply are in view there, among forty newer ones', async ({
  page,
  services: { sandbox },
}) => {
  const { feeds } = sandbox;
  const { id } = feeds.addPost({ by: 'demo', text: 'Where are the good hats?', group: kitchen });
  const comment = feeds.addComment({ post: id }, { by: 'kit', text: 'On the market' });
  const reply = feeds.addComment({ comment: comment.id }, { by: 'nell', text: 'Only on Fridays' });
  feeds.putReaction({ kind: 'bookmarkComment', by: 'demo', on: { reaction: reply.id } });
  // Nobody tells home of the newer ones: they would push the post out of sight.
  await page.route('**/faye**', (request) => request.abort());
  await page.routeWebSocket(/faye/, (line) => void line.close());
  await signIn(page);
  const group = post(page, 'Where are the good hats?').getByText(kitchen.name);
  // Home has to be loaded before the forty newer posts exist, or this one wouldn't be within
  // reach.
  await group.waitFor();
  for (let place = 1; place <= 40; place++) {
    feeds.addComment({ post: id }, { by: 'kit', text: `Comment ${place}.` });
    feeds.addPost({ by: 'kit', text: `Post ${place}.`, group: kitchen });
  }
  await group.click();
  await expect(page.getByRole('heading', { name: kitchen.name })).toBeVisible();
  // Forty posts are newer, so a group opened at its top wouldn't show this one.
  await expect(post(page, 'Where are the good hats?')).toBeInViewport();

  await page.goBack();
  await button(page, 'Menu').click();
  await page.getByRole('link', { name: 'Bookmarks', exact: true }).click();
  await page.getByRole('tab', { name: 'Comments' }).click();
  await post(page, 'Only on Fridays').getByText('Only on Fridays').click();
  await expect(page.getByRole('heading', { name: 'All replies' })).toBeVisible();
  await expect(page.getByText('Only on Fridays').filter({ visible: true })).toBeInViewport();
  // The newest comment isn't even loaded, which shows that the thread opened around the kept reply
  // and not at its end.
  await expect(page.getByText('Comment 40.')).toHaveCount(0);
});
