/*
 * Checks that long lists look the same after the member has left them or scrolled far away, and
 * that a page opened for one post or reply starts there. The sandbox is filled before signing in,
 * so the lists are long from the first load. The first two tests record the texts and pixel
 * positions of the rows in view, cover the list, go back and poll until they match. The third
 * compares what posts show instead of where they are, and the last adds newer rows midway to push
 * its target down.
 */
import type { Page } from '@playwright/test';
import { expect, test } from '../fixtures';
import { signIn } from '../signIn';
import { button, home, kitchen, post } from '../steps';

/** Long enough for a covered list to notice that it is hidden. */
const HIDDEN_MS = 1500;

/** Returns the rows in the middle of the screen with their vertical positions. */
const getRowsInView = (page: Page, rows: RegExp) =>
  page
    .getByText(rows)
    .filter({ visible: true })
    .evaluateAll((elements) =>
      elements
        .map((row) => ({ text: row.textContent, top: Math.round(row.getBoundingClientRect().top) }))
        .filter(({ top }) => top > 150 && top < innerHeight - 150),
    );

/**
 * The mouse has to be over the list first, because wheel events go to whatever is under the
 * pointer. Twelve turns of 700 pixels make up to 8400, fewer if the list ends; a negative step
 * scrolls up. The pauses give the list time to load and render rows, and the last one lets it come
 * to rest before positions are read.
 */
async function scroll(page: Page, step = 700): Promise<void> {
  await page.mouse.move(200, 400);
  for (let steps = 12; steps > 0; steps--) {
    await page.mouse.wheel(0, step);
    await page.waitForTimeout(100);
  }
  await page.waitForTimeout(500);
}

test('the home feed and a thread keep their scroll position, however far down', async ({
  page,
  services: { sandbox },
}) => {
  const ids = new Map<string | null, string>();
  for (let number = 1; number <= 60; number++) {
    const text = `Post ${number}.`;
    ids.set(text, sandbox.feeds.addPost({ by: 'kit', text, group: kitchen }).id);
  }
  await signIn(page);
  await post(page, 'Post 60.').waitFor();
  await scroll(page);
  const posts = await getRowsInView(page, /^Post \d+\.$/);
  const [first] = posts;
  // Two empty lists would be equal, so without this the comparison below could pass with nothing
  // in view.
  expect(first).toBeDefined();
  await page.getByRole('tab', { name: 'Discover' }).click();
  await page.waitForTimeout(HIDDEN_MS);
  await home(page).click();
  await expect.poll(() => getRowsInView(page, /^Post \d+\.$/)).toEqual(posts);

  for (let number = 1; number <= 45; number++) {
    const comment = { by: 'nell', text: `Comment ${number}.` };
    sandbox.feeds.addComment({ post: ids.get(first?.text ?? '') ?? '' }, comment);
  }
  await post(page, first?.text ?? '')
    .getByText(first?.text ?? '')
    .click();
  // With 45 comments, 31 to 45 are fifteen and 16 to 30 the next fifteen. Seeing the oldest of a
  // batch proves that it has loaded before the button asks for the one before it.
  for (const oldest of [31, 16]) {
    await expect(page.getByText(`Comment ${oldest}.`, { exact: true })).toBeInViewport();
    await page.waitForTimeout(500); // until the list has stopped scrolling
    await button(page, 'View previous replies...').click();
  }
  await scroll(page);
  const comments = await getRowsInView(page, /^Comment \d+\.$/);
  expect(comments).not.toEqual([]);
  await button(page, /^Notifications/).click();
  await page.waitForTimeout(HIDDEN_MS);
  await page.goBack();
  await expect.poll(() => getRowsInView(page, /^Comment \d+\.$/)).toEqual(comments);
  // The feed has been covered by two pages since its positions were recorded, and must still match
  // them.
  await page.goBack();
  await expect.poll(() => getRowsInView(page, /^Post \d+\.$/)).toEqual(posts);
});

test('notifications keep their scroll position after one was opened', async ({
  page,
  services: { sandbox },
}) => {
  for (let number = 1; number <= 70; number++) {
    const { id } = sandbox.feeds.addPost({ by: 'demo', text: `Post ${number}.`, group: kitchen });
    sandbox.feeds.addComment({ post: id }, { by: 'kit', text: `Comment ${number}.` });
  }
  await signIn(page);
  await button(page, /^Notifications/).click();
  const rowText = /^Kit replied to your message/;
  await page.getByText(rowText).first().waitFor();
  await scroll(page, 250);
  const rowsBefore = await getRowsInView(page, rowText);
  expect(rowsBefore).not.toEqual([]);
  // The computed key uses the length bound just before it, so five rows give the one at index 4.
  const { length, [length - 1]: last } = rowsBefore;
  // Clicking at coordinates keeps the list where it is, whereas a locator's click may scroll its
  // row into view first.
  await page.mouse.click(200, last?.top ?? 0);
  await expect(page.getByRole('heading', { name: 'All replies' })).toBeVisible();
  await page.waitForTimeout(HIDDEN_MS);
  await page.goBack();
  await expect.poll(() => getRowsInView(page, rowText)).toEqual(rowsBefore);
});

test('expanded posts stay expanded after scrolling far away', async ({
  page,
  services: { sandbox },
}) => {
  for (let number = 1; number <= 40; number++)
    sandbox.feeds.addPost({ by: 'kit', text: `Post ${number}.`, group: kitchen });
  const long = `${'One more thing that helped. '.repeat(30)} The end.`;
  sandbox.feeds.addPost({ by: 'nell', text: long, group: kitchen });
  const { id } = sandbox.feeds.addPost({ by: 'kit', text: 'Buy my cure', group: kitchen });
  sandbox.world.members.demo?.reportedPostIds.push(id);
  await signIn(page);
  const story = post(page, 'One more thing that helped.');
  await story.getByText(/^See.More$/).click();
  await expect(story).toContainText('The end.');
  await button(page, 'View').click();
  await expect(post(page, 'Buy my cure')).toBeVisible();
  await scroll(page);
  // The post must have left the document, or the check after scrolling back would only show that
  // an untouched element still looks the same.
  await expect(story).toHaveCount(0);
  await scroll(page, -700);
  await expect(story).toContainText('The end.');
  await expect(post(page, 'Buy my cure')).toBeVisible();
});

test('a post opened in its forum and a bookmarked reply are visible there, among forty newer ones', async ({
  page,
  services: { sandbox },
}) => {
  const { feeds } = sandbox;
  const { id } = feeds.addPost({ by: 'demo', text: 'Where are the good hats?', group: kitchen });
  const comment = feeds.addComment({ post: id }, { by: 'kit', text: 'On the market' });
  const reply = feeds.addComment({ comment: comment.id }, { by: 'nell', text: 'Only on Fridays' });
  feeds.putReaction({ kind: 'bookmarkComment', by: 'demo', on: { reaction: reply.id } });
  // Realtime updates are blocked: the newer posts would push this one out of view.
  await page.route('**/faye**', (request) => request.abort());
  // Routes apply to sockets opened after them, so this comes before signing in.
  await page.routeWebSocket(/faye/, (socket) => void socket.close());
  await signIn(page);
  const group = post(page, 'Where are the good hats?').getByText(kitchen.name);
  // The home feed has to be loaded before newer posts are added, since it would otherwise start
  // with those.
  await group.waitFor();
  for (let number = 1; number <= 40; number++) {
    feeds.addComment({ post: id }, { by: 'kit', text: `Comment ${number}.` });
    feeds.addPost({ by: 'kit', text: `Post ${number}.`, group: kitchen });
  }
  await group.click();
  await expect(page.getByRole('heading', { name: kitchen.name })).toBeVisible();
  await expect(post(page, 'Where are the good hats?')).toBeInViewport();

  await page.goBack();
  await button(page, 'Menu').click();
  await page.getByRole('link', { name: 'Bookmarks', exact: true }).click();
  await page.getByRole('tab', { name: 'Comments' }).click();
  await post(page, 'Only on Fridays').getByText('Only on Fridays').click();
  await expect(page.getByRole('heading', { name: 'All replies' })).toBeVisible();
  await expect(page.getByText('Only on Fridays').filter({ visible: true })).toBeInViewport();
  // The newest comment is absent, so the thread was opened around the reply and not at its newest
  // comments.
  await expect(page.getByText('Comment 40.')).toHaveCount(0);
});
