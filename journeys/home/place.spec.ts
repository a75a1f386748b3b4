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

async function readOn(page: Page): Promise<void> {
  await page.mouse.move(200, 400);
  for (let turns = 12; turns > 0; turns--) {
    await page.mouse.wheel(0, 700);
    await page.waitForTimeout(100);
  }
  await page.waitForTimeout(500);
}

test('home and a thread are where their reader left them, however far down', async ({
  page,
  services: { sandbox },
}) => {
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
  expect(await inView(page, /^Post \d+\.$/)).toEqual(posts);

  for (let place = 1; place <= 45; place++) {
    const comment = { by: 'nell', text: `Comment ${place}.` };
    sandbox.feeds.addComment({ post: ids.get(first?.text ?? '') ?? '' }, comment);
  }
  await post(page, first?.text ?? '')
    .getByText(first?.text ?? '')
    .click();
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
  await page.goBack();
  await expect.poll(() => inView(page, /^Post \d+\.$/)).toEqual(posts);
});
