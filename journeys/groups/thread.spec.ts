/*
 * Runs the thread screen in a real browser against a sandbox backend. A test seeds posts, comments
 * or notifications through `sandbox.feeds`, signs in, opens a thread from home or from a
 * notification, and then compares what is visible with what the sandbox was told. Changes made in
 * the sandbox while a page is open stand for other members at work. Faults, held requests and
 * socket routes have to be in place before the step that triggers the traffic they affect.
 */
import type { Page } from '@playwright/test';
import { expect, test } from '../fixtures';
import {
  announcements,
  countRequests,
  holdRequest,
  kitchen,
  labels,
  order,
  slideAside,
  turnTo,
} from '../steps';
import { signIn } from '../signIn';

const question = 'How did you get through the third cycle?';
const commentsPath = '/feeds/api/v1.0/reaction';

/** Opens the newest notification about a reply by Kit. */
const openNotification = (page: Page) =>
  visibleText(page, /Kit replied to your message/)
    .first()
    .click();

/** Visible text. Covered screens stay in the DOM. */
const visibleText = (page: Page, text: string | RegExp) =>
  page.getByText(text).filter({ visible: true });
/**
 * The exact match compares the whole accessible name, so "Reply" doesn't find "1 reply", and
 * "Notifications" stops matching once the name becomes "Notifications, 1".
 */
const button = (page: Page, name: string) =>
  page.getByRole('button', { name, exact: true }).filter({ visible: true });

/**
 * Relies on there being a single visible text box, since Playwright refuses to fill a locator that
 * matches several.
 */
async function sendComment(page: Page, text: string): Promise<void> {
  await page.getByRole('textbox').filter({ visible: true }).fill(text);
  await button(page, labels.post).click();
}

/**
 * The wait for "All replies" makes sure that whatever follows acts on the thread and not on the
 * home page it was opened from.
 */
const openFromHome = async (page: Page, email?: string) => {
  await signIn(page, email);
  await visibleText(page, question).first().click();
  await expect(visibleText(page, 'All replies')).toBeVisible();
};

test('comments, replies and likes appear immediately for two members, and count once', async ({
  browser,
  page,
  baseURL,
  services: { sandbox },
}) => {
  // Added before anybody signs in, so that both members find it in their first load of home.
  sandbox.feeds.addPost({ by: 'nell', text: question, group: kitchen });
  // A second context has its own storage, which lets Kit be signed in beside the member of `page`.
  const otherPage = await (await browser.newContext({ baseURL })).newPage();
  await Promise.all([openFromHome(page), openFromHome(otherPage, 'kit@example.com')]);

  await sendComment(page, 'Ginger tea');
  await expect(announcements(page)).toContainText('Your comment is in the thread.');
  // The sender's page is checked as well: it could show the comment twice, once for its own
  // request and once for the realtime update.
  for (const view of [page, otherPage]) {
    await expect(visibleText(view, 'Ginger tea')).toHaveCount(1);
    await expect(visibleText(view, '1 reply')).toHaveCount(1);
  }
  // The last "Reply" on the page belongs to the comment, as the post with its own button stands
  // above it.
  await button(otherPage, 'Reply').last().click();
  await sendComment(otherPage, 'With honey?');
  for (const view of [page, otherPage]) {
    await expect(visibleText(view, /With honey\?/)).toHaveCount(1);
    await expect(visibleText(view, '2 replies')).toHaveCount(1); // the post's
    await expect(visibleText(view, '1 reply')).toHaveCount(1); // the comment's
  }
  await button(page, 'Like').last().click();
  for (const view of [page, otherPage]) await expect(visibleText(view, '1 like')).toHaveCount(1);
  // `toHaveCount(1)` is content as soon as it sees one match, so a second copy that arrives later
  // would slip by. After the pause the same counts are checked again.
  await page.waitForTimeout(300); // for possible duplicate updates
  for (const view of [page, otherPage]) {
    await expect(visibleText(view, /With honey\?/)).toHaveCount(1);
    await expect(visibleText(view, '1 like')).toHaveCount(1);
  }
  await otherPage.context().close();
});

test('the author of a post is notified of a comment that wasn’t written with “Reply”', async ({
  browser,
  page,
  baseURL,
  services: { sandbox },
}) => {
  sandbox.feeds.addPost({ by: 'kit', text: question, group: kitchen });
  // Leaves Kit without unseen notifications, so that the "1" in the button's name further down can
  // come from nothing but the new comment.
  sandbox.feeds.mark('notification:kit', 'seen', 'all');
  const otherPage = await (await browser.newContext({ baseURL })).newPage();
  await Promise.all([openFromHome(page), signIn(otherPage, 'kit@example.com')]);
  // The name without a number shows that Kit's page has loaded and counts nothing yet. The comment
  // must not be sent before that.
  await expect(button(otherPage, 'Notifications')).toBeVisible();
  await sendComment(page, 'Ginger tea');
  await button(otherPage, 'Notifications, 1').click();
  await visibleText(otherPage, /replied to your message/)
    .first()
    .click();
  await expect(visibleText(otherPage, 'Ginger tea')).toBeVisible();
  await otherPage.context().close();
});

test('a notification opens its comment among forty, and the list scrolls to both ends', async ({
  page,
  services: { sandbox },
}) => {
  const post = sandbox.feeds.addPost({ by: 'demo', text: question, group: kitchen });
  // Comment 10 is the only one by Kit and therefore the one that the notification leads to. The
  // member's own 39 surround it, 9 older and 30 newer.
  for (let number = 1; number <= 40; number++) {
    const by = number === 10 ? 'kit' : 'demo';
    sandbox.feeds.addComment({ post: post.id }, { by, text: `Comment ${number}.` });
  }
  await signIn(page);
  await page.getByRole('button', { name: /^Notifications/ }).click();
  await openNotification(page);
  // The full stop matters because text is matched by substring: "Comment 1" would also find
  // "Comment 10", while "Comment 1." doesn't.
  await expect(visibleText(page, 'Comment 10.')).toBeInViewport();

  // Wheel events go to whatever is under the pointer, so it has to rest on the list first.
  await page.mouse.move(200, 400);
  // `toPass` repeats the whole block, so the list is pushed on until the last comment has been
  // loaded and reached. The short inner timeout keeps a failed attempt from costing the full
  // default wait.
  await expect(async () => {
    await page.mouse.wheel(0, 1500);
    await expect(visibleText(page, 'Comment 40.')).toBeInViewport({ timeout: 100 });
  }).toPass();
  await expect(async () => {
    await page.mouse.wheel(0, -3000);
    await expect(button(page, 'View previous replies...')).toBeInViewport({ timeout: 100 });
  }).toPass();
  await button(page, 'View previous replies...').click();
  await expect(visibleText(page, 'Comment 1.')).toBeInViewport();
  // Nothing is older than Comment 1, so the button has to go. The count below it shows that the
  // loaded pages don't overlap.
  await expect(button(page, 'View previous replies...')).toHaveCount(0);
  await expect(visibleText(page, 'Comment 1.')).toHaveCount(1);
});

test('a notification opens its thread as usual if the comment was deleted', async ({
  page,
  services: { sandbox },
}) => {
  const post = sandbox.feeds.addPost({ by: 'demo', text: question, group: kitchen });
  const gone = sandbox.feeds.addComment(
    { post: post.id },
    { by: 'kit', text: 'Sorry, wrong thread' },
  );
  sandbox.feeds.addComment({ post: post.id }, { by: 'demo', text: 'Crackers before getting up' });
  await page.route('**/faye**', (request) => request.abort()); // no realtime updates, so the app doesn't know of the deletion
  // The socket is closed in addition to the aborted requests because a Faye client can use either
  // transport. Both have to be blocked before signing in.
  await page.routeWebSocket(/faye/, (socket) => void socket.close());
  await signIn(page);
  await page.getByRole('button', { name: /^Notifications/ }).click();
  // The notification must be on the screen before its comment is deleted, or the app might never
  // list it.
  await visibleText(page, /Kit replied to your message/)
    .first()
    .waitFor();
  sandbox.feeds.deleteReaction(gone.id);
  await openNotification(page);
  await expect(visibleText(page, question)).toBeVisible();
  await expect(visibleText(page, 'Crackers before getting up')).toBeVisible();
  // Two counts half a second apart have to agree. A thread that went on looking for the missing
  // comment would raise the second one.
  const before = await countRequests(page, commentsPath);
  await page.waitForTimeout(500);
  expect(await countRequests(page, commentsPath)).toBe(before); // it doesn't keep searching for the comment
});

test('Retry loads everything that failed', async ({ page, services: { sandbox } }) => {
  const post = sandbox.feeds.addPost({ by: 'nell', text: question, group: kitchen });
  sandbox.feeds.addComment({ post: post.id }, { by: 'kit', text: 'I slept a lot' });
  await signIn(page);
  await visibleText(page, question).first().waitFor();
  // Ordered only after home has loaded, so that the failures hit the requests made by opening the
  // thread. Two different paths fail, and a single click on Retry has to make up for both.
  await order(page, { path: commentsPath, status: 500 });
  await order(page, { path: '/feeds/api/v1.0/enrich/activities', status: 500 });
  await visibleText(page, question).first().click();
  await page.getByRole('button', { name: 'Retry' }).click();
  await expect(visibleText(page, 'I slept a lot')).toBeVisible();
  await expect(page.getByRole('button', { name: 'Retry' })).toHaveCount(0);
});

test('returning to the app shows comments that its realtime updates missed', async ({
  page,
  services: { sandbox },
}) => {
  // Sits between the page and the real server. Once `onMessage` is set, server messages reach the
  // page only through `socket.send`, so those that mention "Meanwhile" are lost, while messages
  // from the page still pass by themselves. It has to be installed before the app connects.
  await page.routeWebSocket(/faye/, (socket) => {
    socket.connectToServer().onMessage((message) => {
      if (!String(message).includes('Meanwhile')) socket.send(message);
    });
  });
  const post = sandbox.feeds.addPost({ by: 'nell', text: question, group: kitchen });
  const comment = (text: string) =>
    sandbox.feeds.addComment({ post: post.id }, { by: 'kit', text });
  await openFromHome(page);
  // Shows that realtime updates do work here, so that the next comment is missing for the intended
  // reason only.
  comment('Before');
  await expect(visibleText(page, 'Before')).toHaveCount(1);
  await turnTo(page, 'hidden');
  // Its update is dropped by the route above, which leaves the return to the visible state as the
  // way to learn of it.
  comment('Meanwhile');
  await turnTo(page, 'visible');
  await expect(visibleText(page, 'Meanwhile')).toHaveCount(1);
  await expect(visibleText(page, '2 replies')).toHaveCount(1);
});

test('the replies to a comment can be loaded although ten likes are newer', async ({
  page,
  services: { sandbox },
}) => {
  const { id: post } = sandbox.feeds.addPost({ by: 'nell', text: question, group: kitchen });
  const { id: comment } = sandbox.feeds.addComment({ post }, { by: 'kit', text: 'Ginger tea' });
  // The reply goes in before the ten likes, so whoever looks at just the ten latest reactions to
  // the comment finds likes and no reply. The button has to be offered all the same.
  sandbox.feeds.addComment({ comment }, { by: 'nell', text: 'With honey?' });
  for (const by of Object.keys(sandbox.world.members).slice(0, 10))
    sandbox.feeds.addEmojiReaction('love', by, { comment });
  await openFromHome(page);
  await button(page, 'View previous replies...').click();
  await expect(visibleText(page, 'With honey?')).toBeVisible();
  await expect(button(page, 'View previous replies...')).toHaveCount(0);
});

test('sending a reply keeps the draft of a comment', async ({ page, services: { sandbox } }) => {
  sandbox.feeds.addPost({ by: 'nell', text: question, group: kitchen });
  // A locator is looked up anew at each use, so this one constant means the text box of whichever
  // screen is visible at that moment.
  const field = page.getByRole('textbox').filter({ visible: true });
  await openFromHome(page);
  await field.fill('Half a thought');
  await button(page, 'Back').click();
  const card = page.getByRole('article').filter({ hasText: question, visible: true });
  // Replying from the card opens the same thread in another mode, "Replying to Nell", whose text
  // must not overwrite the draft left there.
  await card.getByRole('button', { name: 'Reply' }).click();
  await expect(visibleText(page, 'Replying to Nell')).toBeVisible();
  await sendComment(page, 'Ginger tea');
  await expect(visibleText(page, 'Ginger tea')).toHaveCount(1);
  await expect(field).toHaveValue('Half a thought');

  await button(page, 'Back').click();
  await card.getByRole('button', { name: 'Reply' }).click();
  await expect(visibleText(page, 'Replying to Nell')).toBeVisible();
  // Holds the second reply while the thread is left and opened again. Its late response has to add
  // the reply without emptying the field, which by then shows the draft.
  const release = await holdRequest(page, commentsPath);
  await sendComment(page, 'And rest');
  await button(page, 'Back').click();
  await card.getByText(question).click();
  await expect(field).toHaveValue('Half a thought');
  await release();
  await expect(visibleText(page, 'And rest')).toHaveCount(1);
  await expect(field).toHaveValue('Half a thought');
});

test('a post that is deleted after its author has left closes no other thread', async ({
  page,
  services: { sandbox },
}) => {
  sandbox.feeds.addPost({ by: 'nell', text: question, group: kitchen });
  sandbox.feeds.addPost({ by: 'demo', text: 'Good night', group: kitchen });
  await signIn(page);
  await visibleText(page, 'Good night').first().click();
  await button(page, 'More').first().click();
  await page.getByRole('menuitem', { name: labels.deletePost }).click();
  // Placed just before the confirmation, so the deletion is still pending when its author goes
  // back and opens the other thread.
  const release = await holdRequest(page, '/core/stream/activity');
  await button(page, labels.delete).click();
  await button(page, 'Back').click();
  await visibleText(page, question).first().click();
  await expect(visibleText(page, 'All replies')).toBeVisible();
  await release();
  // Deliberately without the visibility filter: the deleted post must be gone from covered screens
  // too.
  await expect(page.getByText('Good night')).toHaveCount(0);
  // The thread is visible already, so the next check would pass at once. The pause gives a late
  // navigation time to happen first.
  await page.waitForTimeout(500);
  await expect(visibleText(page, 'All replies')).toBeVisible();
});

test('a comment can be written on a phone after scrolling to the end of the thread', async ({
  page,
  services: { sandbox },
}) => {
  const post = sandbox.feeds.addPost({ by: 'nell', text: question, group: kitchen });
  for (let number = 1; number <= 12; number++) {
    sandbox.feeds.addComment({ post: post.id }, { by: 'kit', text: `Comment ${number}.` });
  }
  await openFromHome(page);
  await page.mouse.move(200, 400);
  await expect(async () => {
    await page.mouse.wheel(0, 1500);
    await expect(visibleText(page, 'Comment 12.')).toBeInViewport({ timeout: 100 });
  }).toPass();

  const field = page.getByRole('textbox').filter({ visible: true });
  await field.click();
  // The test browser has no on-screen keyboard, so a lower viewport takes its place. The newest
  // comment has to stay in view although the list gets shorter.
  await page.setViewportSize({ width: 390, height: 500 }); // the keyboard opens
  await expect(visibleText(page, 'Comment 12.')).toBeInViewport();
  const text = 'Ginger tea, and a nap whenever I could get one';
  // Typed key by key instead of filled in, so that the field grows during the writing.
  await page.keyboard.type(text, { delay: 10 }); // wraps, so the list shrinks again
  await expect(field).toHaveValue(text);
  await button(page, labels.post).click();
  await expect(visibleText(page, text)).toBeInViewport();
  await expect(field).not.toBeFocused(); // the keyboard closes
});

test('a notification is marked as read once opened, can be deleted, and leads to the list of likes', async ({
  page,
  services: { sandbox },
}) => {
  const post = sandbox.feeds.addPost({ by: 'demo', text: question, group: kitchen });
  sandbox.feeds.addEmojiReaction('love', 'kit', { post: post.id });
  // Puts a reaction that isn't a like into the feed the likes are read from. The list therefore
  // has to sort by kind: Kit appears in it, Nell doesn't.
  sandbox.feeds.putReaction({
    kind: 'bookmarkPost',
    by: 'nell',
    on: { activity: post.id },
    targetFeeds: [`activity_reactions:${post.id}`], // the same feed contains the likes
  });
  await signIn(page);
  await page.getByRole('button', { name: /^Notifications/ }).click();
  const notification = visibleText(page, /Kit reacted/).first();
  const unread = page.getByRole('button', { name: /^Unread.*Kit reacted/ });
  await expect(unread).toHaveCount(1);
  await notification.click();
  await button(page, '1 like').click();
  await expect(visibleText(page, 'Likes')).toBeVisible();
  await expect(button(page, 'Kit')).toBeVisible();
  await expect(button(page, 'Nell')).toHaveCount(0);
  // The first step back leaves the list of likes, the second one the thread, which leads to the
  // notifications again.
  await button(page, 'Back').click();
  await button(page, 'Back').click();
  await expect(notification).toBeVisible();
  await expect(unread).toHaveCount(0);

  await slideAside(page, notification);
  await button(page, 'Delete').first().click();
  await expect(notification).toHaveCount(0);
  expect(sandbox.feeds.state.marks['notification:demo']?.read).not.toEqual({});
});
