/*
 * Plays a member's journeys through the list of forums and the feed of a single forum in a real
 * browser. Each test works from two sides: it changes data in the sandbox as other members would,
 * or plants a faulty response with `order`, and then checks what the page shows. Realtime updates
 * reach the page through a WebSocket whose URL contains `faye`; tests about missed posts cut or
 * silence it, so that posts have to arrive by loading instead. Data, faults and socket routes have
 * to be in place before the step that should meet them.
 */
import type { Page, WebSocketRoute } from '@playwright/test';
import { expect, test } from '../fixtures';
import { follow, kitchen, leaveAppAndReturn, order, post } from '../steps';
import { signIn } from '../signIn';

const groupFeedPath = '/feeds/api/v1.0/enrich/feed/group';
const pause = (ms: number) => new Promise((resolve) => setTimeout(resolve, ms));
/**
 * Elements that are hidden but still in the document would otherwise be counted too.
 */
const visibleText = (page: Page, text: string | RegExp) =>
  page.getByText(text).filter({ visible: true });
/**
 * A string matches any part of the name, regardless of case. That is why the submit button is
 * addressed as /^Post$/: plain 'Post' would find "Create post" as well.
 */
const click = (page: Page, name: string | RegExp) =>
  page.getByRole('button', { name }).filter({ visible: true }).first().click();
/** The row of a forum in the list of forums. */
const row = (page: Page, name: string) =>
  page.getByRole('button', { name: new RegExp(`^${name}`) }).filter({ visible: true });

async function openForums(page: Page, email?: string): Promise<void> {
  await signIn(page, email);
  await page.getByRole('tab', { name: 'Forums' }).click();
}

/**
 * Waits for an article, so that posts added afterwards meet a feed that is already loaded. A forum
 * without posts would time out here.
 */
async function openGroup(page: Page, name: string): Promise<void> {
  await openForums(page);
  await row(page, name).click();
  await page.getByRole('article').filter({ visible: true }).first().waitFor();
}

test('forums are sorted by display order, without archived ones', async ({ page }) => {
  const group = (title: string, displayOrder?: number, state = 'ACTIVE') => ({
    _id: title,
    code: title,
    title,
    displayOrder,
    state: { value: state },
  });
  // "Old" has order 2, between "Second" with 1 and "Third" with 3, so a list that kept archived
  // forums would show it in the middle. "First" has no order at all and is expected before 1.
  const body = [group('Third', 3), group('First'), group('Second', 1), group('Old', 2, 'ARCHIVED')];
  await order(page, { path: '/core/native/getForums', status: 200, body, times: 9 });
  await openForums(page);
  // The name becomes part of the regular expression in `row`, so this finds all four titles. An
  // array demands exactly as many elements as it has entries, in this order, so a fourth row
  // fails.
  await expect(row(page, '(First|Second|Third|Old)')).toHaveText([/First/, /Second/, /Third/]);
});

test('new posts and likes appear immediately and count once, and aren’t marked as new afterwards', async ({
  page,
  services: { sandbox },
}) => {
  // Has to happen before signing in; the post by june further down relies on it.
  sandbox.world.members.demo?.hiddenIds.push('june');
  await openGroup(page, kitchen.name);
  const { id } = sandbox.feeds.addPost({ by: 'kit', text: 'Soup for everybody', group: kitchen });
  await expect(post(page, 'Soup for everybody')).toHaveCount(1);
  sandbox.feeds.addEmojiReaction('love', 'nell', { post: id });
  await expect(post(page, 'Soup for everybody').getByText('1 like')).toBeVisible();

  // Wheel events go to whatever is under the pointer, so it has to be above the list first.
  await page.mouse.move(200, 500);
  await page.mouse.wheel(0, 2000);
  await expect(post(page, 'Soup for everybody')).not.toBeInViewport();
  sandbox.feeds.addPost({ by: 'june', text: 'Out of sight', group: kitchen });
  // An absence can't be awaited: without this pause the next check would pass before the post had
  // a chance to arrive.
  await page.waitForTimeout(1000);
  await expect(visibleText(page, 'See new replies')).toHaveCount(0);
  // The counterpart to the hidden member's post: this author isn't hidden, so the same situation
  // has to bring up the button.
  sandbox.feeds.addPost({ by: 'kit', text: 'Bread as well', group: kitchen });
  await click(page, 'See new replies');
  await expect(post(page, 'Bread as well')).toBeInViewport();
  // Scrolls away again, so that the member's own post can only be in view if creating it moves the
  // list.
  await page.mouse.move(200, 500);
  await page.mouse.wheel(0, 2000);
  await expect(post(page, 'Bread as well')).not.toBeInViewport();
  await click(page, 'Create post');
  await page.getByRole('textbox').fill('I bring tea');
  await click(page, /^Post$/);
  await expect(post(page, 'I bring tea')).toBeInViewport();
  await expect(post(page, 'Soup for everybody').getByText('1 like')).toBeVisible();

  // Starts listening before the click, because a request sent right after "Back" could otherwise
  // be missed.
  const feedRequest = page.waitForRequest(new RegExp(`${groupFeedPath}/${kitchen.id}`));
  await click(page, 'Back');
  // This label shows that the list does mark forums as new by now, which gives the missing label
  // on the other forum a meaning.
  await expect(row(page, 'Treatment days').getByText('New', { exact: true })).toBeVisible();
  const newLabel = row(page, kitchen.name).getByText('New', { exact: true });
  await (await (await feedRequest).response())?.finished();
  await page.waitForTimeout(500); // the list would have shown new posts by now
  await expect(newLabel).toHaveCount(0);
  sandbox.feeds.addPost({ by: 'kit', text: 'Tea, then?', group: kitchen });
  await expect(newLabel).toBeVisible();
});

test('after a lost connection, missed posts and new ones appear', async ({
  page,
  services: { sandbox },
}) => {
  test.setTimeout(40_000); // reconnecting takes a few seconds
  const sockets: WebSocketRoute[] = [];
  // Only sockets opened after this call are intercepted, so it precedes signing in.
  await page.routeWebSocket(/faye/, (socket) => {
    const server = socket.connectToServer();
    // `push` returns the new length, which is 1 just for the first connection.
    const isFirst = sockets.push(socket) === 1;
    let isClientKnown = isFirst; // simulates a long absence: the service has forgotten the client, but doesn't say so
    // With this handler, messages from the page no longer reach the server by themselves; each has
    // to be sent on. The opposite direction still passes automatically.
    socket.onMessage(async (message) => {
      const text = String(message);
      if (!isFirst && text.includes('/meta/subscribe')) await pause(1000); // subscribing again takes a while
      // `$&` repeats the matched text, so "clientId":"abc" becomes "clientId":"not-abc". Just the
      // first message on each later connection is changed; the ones after it pass as they are.
      server.send(isClientKnown ? text : text.replace(/"clientId":"/, '$&not-'));
      isClientKnown = true;
    });
  });
  const write = (text: string) => sandbox.feeds.addPost({ by: 'kit', text, group: kitchen });
  await openGroup(page, kitchen.name);
  write('Before');
  await expect(post(page, 'Before')).toHaveCount(1);

  await Promise.all(sockets.map((socket) => socket.close()));
  // Written while the page has no connection, so it has to be fetched after reconnecting.
  // "Afterwards" then shows that the new subscription delivers events.
  write('Meanwhile');
  await expect(post(page, 'Meanwhile')).toHaveCount(1, { timeout: 20_000 });
  write('Afterwards');
  await expect(post(page, 'Afterwards')).toHaveCount(1);
});

test('after more than a page of missed posts, the newest and the member’s own post can still be reached', async ({
  page,
  services: { sandbox },
}) => {
  await page.routeWebSocket(/faye/, () => {}); // no realtime events
  await openGroup(page, kitchen.name);
  const scrollToTopButton = page.getByRole('button', { name: 'Scroll to the top' });
  const missPosts = async () => {
    for (let count = 1; count <= 40; count++)
      sandbox.feeds.addPost({ by: 'kit', text: `Missed ${count}.`, group: kitchen });
    await leaveAppAndReturn(page);
    await page.mouse.move(200, 400);
    // Scrolling is repeated because a single turn of the wheel may come before the list is ready
    // to move.
    await expect(async () => {
      await page.mouse.wheel(0, 3000);
      await expect(scrollToTopButton).toBeVisible({ timeout: 500 });
    }).toPass();
  };
  await missPosts();
  await scrollToTopButton.click();
  await expect(post(page, 'Missed 40.')).toBeInViewport();

  // The second round leaves the list scrolled down and behind again, this time to be brought up to
  // date by writing a post rather than by the button.
  await missPosts();
  await click(page, 'Create post');
  await page.getByRole('textbox').fill('I’m back');
  await click(page, /^Post$/);
  await expect(post(page, 'I’m back')).toBeInViewport();
});

test('without realtime events the member’s own post appears immediately and only once, together with missed posts', async ({
  page,
  services: { sandbox },
}) => {
  // The handler never connects to the server, so the page has an open socket on which nothing
  // arrives.
  await page.routeWebSocket(/faye/, () => {});
  await openGroup(page, kitchen.name);
  sandbox.feeds.addPost({ by: 'kit', text: 'Missed', group: kitchen });
  const write = async (text: string) => {
    await click(page, 'Create post');
    await page.getByRole('textbox').fill(text);
    await click(page, /^Post$/);
    await expect(post(page, text)).toBeInViewport();
  };
  await write('I bring tea');
  await order(page, { path: '/feeds/api/v1.0/feed/user_private', lost: true }); // saved, but the response is lost
  await write('And milk');
  await expect(post(page, 'I bring tea').getByText('Maya Lind')).toBeVisible();
  await expect(post(page, 'Missed')).toHaveCount(1);
  await leaveAppAndReturn(page);
  // Leaves time for a second copy to appear; the counts would otherwise be checked too early.
  await page.waitForTimeout(500);
  for (const text of ['I bring tea', 'And milk', 'Missed'])
    await expect(post(page, text)).toHaveCount(1);

  await click(page, 'Back');
  await page.getByRole('tab', { name: 'Home' }).click();
  await expect(post(page, 'And milk')).toHaveCount(1);
});

test('a forum opens at its live chat, others start with the pinned post in both sort orders', async ({
  page,
  services: { sandbox },
}) => {
  // A locator is evaluated anew at each use, so this one follows the list through forums and sort
  // orders.
  const first = page.getByRole('article').filter({ visible: true }).first();
  const live = { id: 'newly-diagnosed', name: 'Newly diagnosed' };
  const chat = sandbox.feeds.addPost({ by: 'hester', text: 'Who’s here?', group: live });
  sandbox.feeds.pin(live.id, chat.id, 'live');
  // Nine newer posts push the chat away from the top, so that opening at the chat differs from
  // opening at the start.
  for (let count = 0; count < 9; count++) {
    sandbox.feeds.addPost({ by: 'kit', text: `Newer ${count}`, group: live });
  }
  await openGroup(page, live.name);
  await expect(post(page, 'Live Now')).toBeInViewport();
  await expect(post(page, 'Newer 8')).not.toBeInViewport();
  await click(page, 'Scroll to the top');
  await expect(post(page, 'Newer 8')).toBeInViewport();
  await click(page, 'Back');

  await row(page, 'Treatment days').click();
  await expect(first).toContainText('Pinned');
  await click(page, 'Sort by: New');
  await page.getByRole('menuitem', { name: 'Popular' }).click();
  // The first post was pinned before the switch too, so the new order has to be confirmed before
  // checking it again.
  await expect(page.getByRole('button', { name: 'Sort by: Popular' })).toBeVisible();
  await expect(first).toContainText('Pinned');
});

test('a pinned post moves to the top immediately, and can be unpinned', async ({
  page,
  services: { sandbox },
}) => {
  const work = { id: 'work-and-money', name: 'Work and money' };
  sandbox.feeds.addPost({ by: 'kit', text: 'Read this first', group: work });
  for (let count = 0; count < 10; count++)
    sandbox.feeds.addPost({ by: 'kit', text: 'Something newer', group: work });
  await openForums(page, 'imani@example.com');
  await row(page, work.name).click();
  const scrollToTopButton = page.getByRole('button', { name: 'Scroll to the top' });
  await post(page, 'Read this first').getByRole('button', { name: 'More' }).click();
  // Shows that the list is scrolled down now; otherwise the button's absence after pinning would
  // prove nothing.
  await expect(scrollToTopButton).toHaveCount(1);
  // Without `exact`, "Pin" would also match "Pinned" and "Un-Pin".
  await page.getByText('Pin', { exact: true }).click();
  const first = page.getByRole('article').filter({ visible: true }).first();
  await expect(first).toContainText(/Pinned.*Read this first/);
  await expect(scrollToTopButton).toHaveCount(0); // the list was reloaded from the top
  await first.getByRole('button', { name: 'More' }).click();
  await page.getByText('Un-Pin', { exact: true }).click();
  await expect(first).toContainText('Something newer');

  // The list opens at the live chat further down, but returns to the top when another post is pinned.
  const live = sandbox.feeds.addPost({ by: 'hester', text: 'Who’s here?', group: kitchen });
  sandbox.feeds.pin(kitchen.id, live.id, 'live');
  for (let count = 0; count < 10; count++)
    sandbox.feeds.addPost({ by: 'kit', text: `Newer ${count}`, group: kitchen });
  await click(page, 'Back');
  await row(page, kitchen.name).click();
  await expect(post(page, 'Who’s here?')).toBeInViewport();
  // "Newer 0" is the oldest of the ten, hence the one next to the live chat where the list has
  // opened.
  await post(page, 'Newer 0').getByRole('button', { name: 'More' }).click();
  await page.getByText('Pin', { exact: true }).click();
  await expect(first).toContainText(/Pinned.*Newer 0/);
  await page.waitForTimeout(500); // until the list has stopped scrolling
  await expect(first).toBeInViewport();
});

test('a link opens the forum at its post, and the list loads more in both directions', async ({
  page,
  services: { sandbox },
}) => {
  const ids = Array.from(
    { length: 70 },
    (_, index) =>
      sandbox.feeds.addPost({ by: 'kit', text: `Post ${index + 1}.`, group: kitchen }).id,
  );
  await signIn(page);
  // Indexes start at 0, so `ids[9]` belongs to "Post 10.", with 9 older posts below and 60 newer
  // ones above. The full stop in the texts keeps "Post 1." from matching "Post 10.".
  await follow(page, sandbox, `groups/${kitchen.id}/${ids[9]}`);
  await expect(post(page, 'Post 10.')).toBeInViewport();
  await page.mouse.move(200, 400);
  for (const [last, distance] of [
    ['Post 1.', 500],
    ['Post 70.', -500],
  ] as const) {
    // Moves in steps of 500 pixels with a short look after each, until loading has brought the end
    // of the list into view. Positive distances lead down to older posts.
    await expect(async () => {
      await page.mouse.wheel(0, distance);
      await expect(post(page, last)).toBeInViewport({ timeout: 100 });
    }).toPass({ intervals: [50] });
  }
});

test('a link can open a thread, and Back leads to its post in the forum', async ({
  page,
  services: { sandbox },
}) => {
  const write = (text: string) => sandbox.feeds.addPost({ by: 'kit', text, group: kitchen });
  const { id } = write('Where do you buy hats?');
  sandbox.feeds.addComment({ post: id }, { by: 'nell', text: 'The market on Fridays' });
  // Twelve newer posts keep the linked one away from the top, so that Back has to find its
  // position.
  for (let count = 0; count < 12; count++) write(`Newer ${count}`);
  await signIn(page);
  await follow(page, sandbox, `groups/${kitchen.id}/${id}/thread`);
  await expect(visibleText(page, 'All replies')).toBeVisible();
  await expect(visibleText(page, 'The market on Fridays')).toBeVisible();
  // During the transition the forum's own Back button is visible as well.
  await page.getByRole('button', { name: 'Back' }).filter({ visible: true }).last().click();
  await expect(visibleText(page, 'All replies')).toHaveCount(0);
  await expect(post(page, 'Where do you buy hats?')).toBeInViewport();
});

test('a read-only forum doesn’t offer to create a post', async ({ page }) => {
  await openGroup(page, 'Welcome corner');
  // `openGroup` has already waited for a post, so the button isn't missing merely because the
  // forum is still loading.
  await expect(page.getByRole('button', { name: 'Create post' })).toHaveCount(0);
});

test('a forum that doesn’t load can be retried or left', async ({ page }) => {
  await openForums(page);
  await row(page, kitchen.name).waitFor();
  // Planted once the list of forums is there, so that only opening the forum fails, and often
  // enough to cover repeated attempts.
  await order(page, { path: groupFeedPath, status: 500, times: 99 });
  await row(page, kitchen.name).click();
  await page.getByRole('button', { name: 'Cancel' }).click();
  await row(page, kitchen.name).click();
  await page.getByRole('button', { name: 'Retry' }).waitFor();
  // Removes the faults that are left, so that the next attempt can succeed.
  await page.request.delete('/control/faults');
  await page.getByRole('button', { name: 'Retry' }).click();
  await expect(page.getByRole('article').filter({ visible: true }).first()).toBeVisible();
});
