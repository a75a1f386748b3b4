import type { Page } from '@playwright/test';
import { expect, test } from '../fixtures';
import { announcements, callsTo, kitchen, labels, order, slideAside, turnTo } from '../steps';
import { signIn } from '../signIn';

const question = 'How did you get through the third cycle?';
const comments = '/feeds/api/v1.0/reaction';

/** Opens what the member was told of last. */
const openNotification = (page: Page) =>
  shown(page, /Kit replied to your message/)
    .first()
    .click();

/** Several screens stay in the page. */
const shown = (page: Page, text: string | RegExp) => page.getByText(text).filter({ visible: true });
const press = (page: Page, name: string) =>
  page.getByRole('button', { name, exact: true }).filter({ visible: true });

async function write(page: Page, text: string): Promise<void> {
  await page.getByRole('textbox').filter({ visible: true }).fill(text);
  await press(page, labels.post).click();
}

const openFromHome = async (page: Page, email?: string) => {
  await signIn(page, email);
  await shown(page, question).first().click();
  await expect(shown(page, 'All replies')).toBeVisible();
};

test('two members answer each other: a comment, a reply and a love appear at once and count once', async ({
  browser,
  page,
  baseURL,
  services: { sandbox },
}) => {
  sandbox.feeds.addPost({ by: 'nell', text: question, group: kitchen });
  const other = await (await browser.newContext({ baseURL })).newPage();
  await Promise.all([openFromHome(page), openFromHome(other, 'kit@example.com')]);

  await write(page, 'Ginger tea');
  await expect(announcements(page)).toHaveText('Your comment is in the thread.');
  for (const one of [page, other]) {
    await expect(shown(one, 'Ginger tea')).toHaveCount(1);
    await expect(shown(one, '1 reply')).toHaveCount(1);
  }
  await press(other, 'Reply').last().click();
  await write(other, 'With honey?');
  for (const one of [page, other]) {
    await expect(shown(one, /With honey\?/)).toHaveCount(1);
    await expect(shown(one, '2 replies')).toHaveCount(1); // the post's
    await expect(shown(one, '1 reply')).toHaveCount(1); // the comment's
  }
  await press(page, 'Like').last().click();
  for (const one of [page, other]) await expect(shown(one, '1 like')).toHaveCount(1);
  await page.waitForTimeout(300); // for what may be told twice
  for (const one of [page, other]) {
    await expect(shown(one, /With honey\?/)).toHaveCount(1);
    await expect(shown(one, '1 like')).toHaveCount(1);
  }
  await other.context().close();
});

test('whose post is commented on hears of it, though nobody pressed "Reply"', async ({
  browser,
  page,
  baseURL,
  services: { sandbox },
}) => {
  sandbox.feeds.addPost({ by: 'kit', text: question, group: kitchen });
  sandbox.feeds.mark('notification:kit', 'seen', 'all');
  const other = await (await browser.newContext({ baseURL })).newPage();
  await Promise.all([openFromHome(page), signIn(other, 'kit@example.com')]);
  await expect(press(other, 'Notifications')).toBeVisible();
  await write(page, 'Ginger tea');
  await press(other, 'Notifications, 1').click();
  await shown(other, /replied to your message/)
    .first()
    .click();
  await expect(shown(other, 'Ginger tea')).toBeVisible();
  await other.context().close();
});

test('a notification leads to its comment among forty, and on to both ends', async ({
  page,
  services: { sandbox },
}) => {
  const post = sandbox.feeds.addPost({ by: 'demo', text: question, group: kitchen });
  for (let place = 1; place <= 40; place++) {
    const by = place === 10 ? 'kit' : 'demo';
    sandbox.feeds.addComment({ post: post.id }, { by, text: `Comment ${place}.` });
  }
  await signIn(page);
  await page.getByRole('button', { name: /^Notifications/ }).click();
  await openNotification(page);
  await expect(shown(page, 'Comment 10.')).toBeInViewport();

  await page.mouse.move(200, 400);
  await expect(async () => {
    await page.mouse.wheel(0, 1500);
    await expect(shown(page, 'Comment 40.')).toBeInViewport({ timeout: 100 });
  }).toPass();
  await expect(async () => {
    await page.mouse.wheel(0, -3000);
    await expect(press(page, 'View previous replies...')).toBeInViewport({ timeout: 100 });
  }).toPass();
  await press(page, 'View previous replies...').click();
  await expect(shown(page, 'Comment 1.')).toBeInViewport();
  await expect(press(page, 'View previous replies...')).toHaveCount(0);
  await expect(shown(page, 'Comment 1.')).toHaveCount(1);
});

test('a thread opens as usual when the comment that led there is gone', async ({
  page,
  services: { sandbox },
}) => {
  const post = sandbox.feeds.addPost({ by: 'demo', text: question, group: kitchen });
  const gone = sandbox.feeds.addComment(
    { post: post.id },
    { by: 'kit', text: 'Sorry, wrong thread' },
  );
  sandbox.feeds.addComment({ post: post.id }, { by: 'demo', text: 'Crackers before getting up' });
  await page.route('**/faye**', (request) => request.abort()); // nobody tells of the deletion
  await page.routeWebSocket(/faye/, (line) => void line.close());
  await signIn(page);
  await page.getByRole('button', { name: /^Notifications/ }).click();
  await shown(page, /Kit replied to your message/)
    .first()
    .waitFor();
  sandbox.feeds.deleteReaction(gone.id);
  await openNotification(page);
  await expect(shown(page, question)).toBeVisible();
  await expect(shown(page, 'Crackers before getting up')).toBeVisible();
  const before = await callsTo(page, comments);
  await page.waitForTimeout(500);
  expect(await callsTo(page, comments)).toBe(before); // it doesn't go on looking
});

test('Retry loads all that failed', async ({ page, services: { sandbox } }) => {
  const post = sandbox.feeds.addPost({ by: 'nell', text: question, group: kitchen });
  sandbox.feeds.addComment({ post: post.id }, { by: 'kit', text: 'I slept a lot' });
  await signIn(page);
  await shown(page, question).first().waitFor();
  await order(page, { path: comments, status: 500 });
  await order(page, { path: '/feeds/api/v1.0/enrich/activities', status: 500 });
  await shown(page, question).first().click();
  await page.getByRole('button', { name: 'Retry' }).click();
  await expect(shown(page, 'I slept a lot')).toBeVisible();
  await expect(page.getByRole('button', { name: 'Retry' })).toHaveCount(0);
});

test('who comes back to the app finds the comments that nobody told of', async ({
  page,
  services: { sandbox },
}) => {
  await page.routeWebSocket(/faye/, (line) => {
    line.connectToServer().onMessage((told) => {
      if (!String(told).includes('Meanwhile')) line.send(told);
    });
  });
  const post = sandbox.feeds.addPost({ by: 'nell', text: question, group: kitchen });
  const comment = (text: string) =>
    sandbox.feeds.addComment({ post: post.id }, { by: 'kit', text });
  await openFromHome(page);
  comment('Before');
  await expect(shown(page, 'Before')).toHaveCount(1);
  await turnTo(page, 'hidden');
  comment('Meanwhile');
  await turnTo(page, 'visible');
  await expect(shown(page, 'Meanwhile')).toHaveCount(1);
  await expect(shown(page, '2 replies')).toHaveCount(1);
});

test('an answer leaves the unsent comment alone', async ({ page, services: { sandbox } }) => {
  sandbox.feeds.addPost({ by: 'nell', text: question, group: kitchen });
  const field = page.getByRole('textbox').filter({ visible: true });
  await openFromHome(page);
  await field.fill('Half a thought');
  await press(page, 'Back').click();
  const card = page.getByRole('article').filter({ hasText: question, visible: true });
  await card.getByRole('button', { name: 'Reply' }).click();
  await expect(shown(page, 'Replying to Nell')).toBeVisible();
  await write(page, 'Ginger tea');
  await expect(shown(page, 'Ginger tea')).toHaveCount(1);
  await expect(field).toHaveValue('Half a thought');
});

test('a comment can be written on a phone after reading to the end of the thread', async ({
  page,
  services: { sandbox },
}) => {
  const post = sandbox.feeds.addPost({ by: 'nell', text: question, group: kitchen });
  for (let place = 1; place <= 12; place++) {
    sandbox.feeds.addComment({ post: post.id }, { by: 'kit', text: `Comment ${place}.` });
  }
  await openFromHome(page);
  await page.mouse.move(200, 400);
  await expect(async () => {
    await page.mouse.wheel(0, 1500);
    await expect(shown(page, 'Comment 12.')).toBeInViewport({ timeout: 100 });
  }).toPass();

  const field = page.getByRole('textbox').filter({ visible: true });
  await field.click();
  await page.setViewportSize({ width: 390, height: 500 }); // the keyboard opens
  await expect(shown(page, 'Comment 12.')).toBeInViewport();
  const text = 'Ginger tea, and a nap whenever I could get one';
  await page.keyboard.type(text, { delay: 10 }); // wraps, so the list shrinks again
  await expect(field).toHaveValue(text);
  await press(page, labels.post).click();
  await expect(shown(page, text)).toBeInViewport();
  await expect(field).not.toBeFocused(); // the keyboard closes
});

test('a notification is read once it was opened, goes when it is deleted, and leads on to who liked', async ({
  page,
  services: { sandbox },
}) => {
  const post = sandbox.feeds.addPost({ by: 'demo', text: question, group: kitchen });
  sandbox.feeds.addFeeling('love', 'kit', { post: post.id });
  sandbox.feeds.putReaction({
    kind: 'bookmarkPost',
    by: 'nell',
    on: { activity: post.id },
    targetFeeds: [`activity_reactions:${post.id}`], // where the likes are as well
  });
  await signIn(page);
  await page.getByRole('button', { name: /^Notifications/ }).click();
  const notification = shown(page, /Kit reacted/).first();
  const unread = page.getByRole('button', { name: /^Unread.*Kit reacted/ });
  await expect(unread).toHaveCount(1);
  await notification.click();
  await press(page, '1 like').click();
  await expect(shown(page, 'Likes')).toBeVisible();
  await expect(press(page, 'Kit')).toBeVisible();
  await expect(press(page, 'Nell')).toHaveCount(0);
  await press(page, 'Back').click();
  await press(page, 'Back').click();
  await expect(notification).toBeVisible();
  await expect(unread).toHaveCount(0);

  await slideAside(page, notification);
  await press(page, 'Delete').first().click();
  await expect(notification).toHaveCount(0);
  expect(sandbox.feeds.state.marks['notification:demo']?.read).not.toEqual({});
});
