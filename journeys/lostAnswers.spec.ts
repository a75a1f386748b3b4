/*
 * Describes writes to the server, from posts to notifications, as Write records and hands them to
 * areDoneOnce. In each record, open brings the page to the last step before the write, press sends
 * it, find checks what the page shows, and count reads the sandbox's state and gives 1 when the
 * write has taken effect once. The tests after that follow a post which the server has stored
 * while its writer saw an error, through a reload, a change of forum, closing and discarding.
 */
import type { Page } from '@playwright/test';
import { areDoneOnce, type Write } from './doneOnce';
import { expect, test, type Services } from './fixtures';
import { signIn } from './signIn';
import { button, choosePhoto, kitchen, labels, order, post, slideAside } from './steps';

/**
 * The id goes into posts and URLs, and the name is what the forum picker shows, so both must fit
 * the same forum of the sandbox.
 */
const work = { id: 'work-and-money', name: 'Work and money' };
const guide = 'imani'; // may do everything with posts
const question = 'Who went back to work?';
const answer = 'Me, in May';

const shown = (page: Page, text: string) =>
  page.getByText(text, { exact: true }).filter({ visible: true });
const field = (page: Page) => page.getByRole('textbox').filter({ visible: true });

/**
 * Fills the sandbox before the sign-in, so that the group has the post when it is opened. The post
 * must be by guide, because postsSaying searches guide's posts. The flags overwrite properties of
 * the stored activity, such as is_pinned.
 */
async function openGroup(page: Page, { sandbox }: Services, flags = {}): Promise<void> {
  const { id } = sandbox.feeds.addPost({ by: guide, text: question, group: work });
  Object.assign(sandbox.feeds.state.activities[id] ?? {}, flags);
  sandbox.feeds.addComment({ post: id }, { by: guide, text: answer });
  await signIn(page, `${guide}@example.com`);
  await page.goto(`/Tabs/GroupFeedContainer?groupId=${work.id}`);
  await expect(post(page, question)).toBeVisible();
}

async function openThread(page: Page, services: Services): Promise<void> {
  await openGroup(page, services);
  await shown(page, question).click();
  await expect(shown(page, answer)).toBeVisible();
}

const news = '/feeds/api/v1.0/enrich/feed/notification';
const notification = (page: Page) =>
  page.getByText(/Kit replied to your message/).filter({ visible: true });

/** Somebody has answered the question. Nothing else is new. */
async function openNews(page: Page, { sandbox }: Services): Promise<void> {
  const { feeds } = sandbox;
  // Emptied before the comment is added, so that Kit's reply becomes the single entry. Both
  // notification counts rely on this: they start from one entry in the feed and no marks.
  feeds.state.feeds[`notification:${guide}`] = [];
  feeds.state.marks = {};
  const { id } = feeds.addPost({ by: guide, text: question, group: work });
  feeds.addComment({ post: id }, { by: 'kit', text: answer });
  await signIn(page, `${guide}@example.com`);
  await button(page, /^Notifications/).click();
  await expect(notification(page)).toBeVisible();
}

/** Of the question, in its group. */
const menu = (page: Page) => post(page, question).getByRole('button', { name: 'More' });
/** Of what was said last, in a thread. */
const lastMenu = (page: Page) => button(page, 'More').last();

/**
 * exact is needed because a name matches parts of a label by default: "Pin" would also find
 * "Un-Pin". For a comment, the caller passes lastMenu instead.
 */
async function choose(page: Page, entry: string, from = menu(page)): Promise<void> {
  await from.click();
  await page.getByRole('menuitem', { name: entry, exact: true }).click();
}

/**
 * Compares the whole text, so an edited post is found under its new words and no longer under the
 * old ones.
 */
const postsSaying = ({ sandbox }: Services, text: string) =>
  sandbox.feeds.getPostsOf(guide).filter(({ object }) => object === text);
const reactionsTo = (services: Services, kind: string) => {
  const [about] = postsSaying(services, question);
  return Object.values(services.sandbox.feeds.state.reactions).filter(
    (reaction) => reaction.activity_id === about?.id && reaction.kind === kind,
  );
};
const commentsSaying = (services: Services, text: string) =>
  reactionsTo(services, 'comment').filter(({ data }) => data.object === text);

/** An entry of a post's menu. Once it is done, the menu offers the way back. */
const entry = (name: string, wayBack: string, path: string, flag: string, isSet: boolean) => ({
  request: { method: 'POST', path: `/core/shared/${path}` },
  // Starts from the opposite state. For "Pin" isSet is true, so the post begins with is_pinned
  // false and count gives 0; after the write it gives 1.
  open: (page: Page, services: Services) => openGroup(page, services, { [flag]: !isSet }),
  press: (page: Page) => choose(page, name),
  find: (page: Page) =>
    expect(async () => {
      // The page may still be catching up, so each try opens the menu afresh. Escape comes before
      // the check, or a failed try would leave the menu open for the next one.
      await menu(page).click();
      const offered = await page.getByRole('menuitem').allTextContents();
      await page.keyboard.press('Escape');
      expect(offered).toContain(wayBack);
    }).toPass(),
  count: (services: Services) =>
    postsSaying(services, question).filter((one) => one[flag] === isSet).length,
});

/** A button under a post. */
const toggle = (name: string, kind: string, wasOn: boolean): Write => ({
  request: { method: wasOn ? 'DELETE' : 'POST', path: '/feeds/api/v1.0/reaction' },
  async open(page, services) {
    await openThread(page, services);
    // A toggle that was off is ready now. One that was on has to be switched on first, so that
    // press takes it back.
    if (!wasOn) return;
    await button(page, name).first().click();
    await expect(button(page, name).first()).toHaveAttribute('aria-pressed', 'true');
  },
  press: (page) => button(page, name).first().click(),
  find: (page) =>
    expect(button(page, name).first()).toHaveAttribute('aria-pressed', String(!wasOn)),
  // The wanted number of reactions is 1 after switching on and 0 after switching off. A like
  // stored twice gives 2 === 1, so count returns 0.
  count: (services) => (reactionsTo(services, kind).length === (wasOn ? 0 : 1) ? 1 : 0),
});

const writes: Record<string, Write> = {
  'a post': {
    request: { method: 'POST', path: '/feeds/api/v1.0/feed/user_private' },
    async open(page, services) {
      await openGroup(page, services);
      await button(page, 'Create post').click();
      await field(page).fill('Soup at six');
    },
    press: (page) => button(page, labels.post).click(),
    find: (page) => expect(post(page, 'Soup at six')).toHaveCount(1),
    count: (services) => postsSaying(services, 'Soup at six').length,
  },
  'the photo of a post': {
    request: { method: 'POST', path: '/feeds/api/v1.0/images' },
    async open(page, services) {
      await openGroup(page, services);
      await button(page, 'Create post').click();
      await field(page).fill('Soup at six');
      await choosePhoto(page);
    },
    press: (page) => button(page, labels.post).click(),
    find: (page) => expect(post(page, 'Soup at six')).toHaveCount(1),
    // The request here is the upload, but success is measured on the post: one without attachments
    // isn't counted.
    count: (services) =>
      postsSaying(services, 'Soup at six').filter(({ attachments }) => attachments).length,
  },
  'an edit of a post': {
    request: { method: 'POST', path: '/core/shared/editStreamActivityText' },
    async open(page, services) {
      await openGroup(page, services);
      await choose(page, 'Edit post');
      await field(page).fill('Who stayed at home?');
    },
    press: (page) => button(page, labels.save).click(),
    find: (page) => expect(post(page, 'Who stayed at home?')).toHaveCount(1),
    count: (services) => postsSaying(services, 'Who stayed at home?').length,
  },
  'the deletion of a post': {
    request: { method: 'DELETE', path: '/core/stream/activity' },
    async open(page, services) {
      await openGroup(page, services);
      await choose(page, 'Delete post');
    },
    press: (page) => button(page, labels.delete).click(),
    async find(page) {
      // A page that is still empty shows no question either, so the check for its absence must
      // wait until some article is there.
      await expect(page.getByRole('article').first()).toBeVisible();
      await expect(post(page, question)).toHaveCount(0);
    },
    // Before the deletion this is 1 - 1 = 0, and once the post is gone 1 - 0 = 1.
    count: (services) => 1 - postsSaying(services, question).length,
  },
  'a comment': {
    request: { method: 'POST', path: '/feeds/api/v1.0/reaction' },
    async open(page, services) {
      await openThread(page, services);
      await field(page).fill('Not yet');
    },
    press: (page) => button(page, labels.post).click(),
    async find(page) {
      await expect(shown(page, 'Not yet')).toHaveCount(1);
      await expect(field(page)).toHaveValue('');
    },
    count: (services) => commentsSaying(services, 'Not yet').length,
  },
  'an edit of a comment': {
    request: { method: 'POST', path: '/core/shared/editStreamComment' },
    async open(page, services) {
      await openThread(page, services);
      await choose(page, 'Edit post', lastMenu(page));
      // Waits for the old text to be in the field. If the app put it there after the fill, the new
      // words would be lost.
      await expect(field(page)).toHaveValue(answer);
      await field(page).fill('Me, in June');
    },
    press: (page) => button(page, labels.save).click(),
    async find(page) {
      await expect(field(page)).toHaveValue('');
      await expect(shown(page, 'Me, in June')).toHaveCount(1);
    },
    count: (services) => commentsSaying(services, 'Me, in June').length,
  },
  'the deletion of a comment': {
    request: { method: 'DELETE', path: '/core/stream/reaction' },
    async open(page, services) {
      await openThread(page, services);
      await choose(page, 'Delete post', lastMenu(page));
    },
    press: (page) => button(page, labels.delete).click(),
    async find(page) {
      await expect(shown(page, question)).toBeVisible();
      await expect(shown(page, answer)).toHaveCount(0);
    },
    count: (services) => 1 - commentsSaying(services, answer).length,
  },
  'a like': toggle('Like', 'love', false),
  'a like that is taken back': toggle('Like', 'love', true),
  'a bookmark': toggle('Bookmark', 'bookmarkPost', false),
  'a bookmark that is taken away': toggle('Bookmark', 'bookmarkPost', true),
  'a pin': entry('Pin', 'Un-Pin', 'pinStreamActivity', 'is_pinned', true),
  'the end of a pin': entry('Un-Pin', 'Pin', 'unpinStreamActivity', 'is_pinned', false),
  'a promotion': entry(
    'Promote',
    'Un-Promote',
    'tagStreamActivity',
    'tagged_for_email_digest',
    true,
  ),
  'the end of a promotion': entry(
    'Un-Promote',
    'Promote',
    'untagStreamActivity',
    'tagged_for_email_digest',
    false,
  ),
  'that notifications were read': {
    request: { method: 'GET', path: news },
    // Marking as read is a GET, so the method doesn't reveal a write; its effect is found in the
    // sandbox's marks.
    async open(page, services) {
      await openNews(page, services);
      await button(page, 'More').last().click();
    },
    press: (page) => shown(page, 'Mark all as read').click(),
    find: (page) => expect(notification(page)).toHaveCount(1),
    count: ({ sandbox }) =>
      Object.keys(sandbox.feeds.state.marks[`notification:${guide}`]?.read ?? {}).length,
  },
  'the deletion of a notification': {
    request: { method: 'DELETE', path: '/feeds/api/v1.0/feed/notification' },
    async open(page, services) {
      await openNews(page, services);
      await slideAside(page, notification(page));
    },
    press: (page) => button(page, 'Delete').first().click(),
    async find(page) {
      await expect(shown(page, 'Notifications').first()).toBeVisible();
      await expect(notification(page)).toHaveCount(0);
    },
    // One entry left gives 1 - 1 = 0. An empty feed gives 1, and so does a missing one.
    count: ({ sandbox }) => 1 - (sandbox.feeds.state.feeds[`notification:${guide}`]?.length ?? 0),
  },
};

areDoneOnce(writes);

test.describe('a post that is published though its writer was told otherwise', () => {
  const words = 'Soup at six';
  // Pairs of text and forum id, in the order of getPostsOf; the tests expect the newer post first.
  // The pattern leaves out other posts of guide.
  const standing = (services: Services) =>
    services.sandbox.feeds
      .getPostsOf(guide)
      .map(({ object, feedId }) => [object, feedId])
      .filter(([text]) => /^Soup/.test(text as string));

  test.beforeEach(async ({ page, services }) => {
    await signIn(page, `${guide}@example.com`);
    await page.getByRole('tab', { name: 'Post', exact: true }).click();
    await field(page).fill(words);
    await button(page, 'Choose a forum').click();
    await shown(page, work.name).last().click();
    // Both faults are ordered after the forum is chosen, so that they meet the sending. The first
    // lets the sandbox store the post but keeps the answer from the app. The second cuts off the
    // feeds, so the app can't learn from them that the post exists.
    await order(page, { ...writes['a post']?.request, lost: true });
    await order(page, { path: '/feeds/api', offline: true, times: 99 });
    await button(page, labels.post).click();
    await expect(shown(page, 'Your message can’t be sent')).toBeVisible();
    expect(standing(services)).toEqual([[words, work.id]]);
    await page.request.delete('/control/faults');
  });

  test('isn’t offered again, and what is written next is another one', async ({
    page,
    services,
  }) => {
    const { feeds } = services.sandbox;
    const [post = ''] = feeds.state.feeds[`user_private:${guide}`] ?? [];
    feeds.addComment({ post }, { by: 'kit', text: 'With bread?' });
    await page.reload();
    await expect(field(page)).toBeFocused();
    // Right after the reload an empty field proves little, since a draft could still be filled in
    // a moment later. The pause gives it time to appear.
    await page.waitForTimeout(500);
    await expect(field(page)).toHaveValue('');
    await field(page).fill('Soup at seven');
    await button(page, 'Choose a forum').click();
    await shown(page, kitchen.name).last().click();
    await button(page, labels.post).click();
    await expect(field(page)).toHaveCount(0);
    // Two posts: the new text must neither replace the earlier one nor move it to the other forum.
    expect(standing(services)).toEqual([
      ['Soup at seven', kitchen.id],
      [words, work.id],
    ]);
  });

  test('moves to the forum that is chosen then', async ({ page, services }) => {
    await button(page, labels.cancel).click();
    await button(page, work.name).click();
    await shown(page, kitchen.name).last().click();
    await page.waitForTimeout(1000); // a hasty second press posts nothing
    await button(page, labels.post).click();
    await expect(field(page)).toHaveCount(0);
    // One post in the new forum, not a copy in each. Polled because the move may finish after the
    // composer has closed.
    await expect.poll(() => standing(services)).toEqual([[words, kitchen.id]]);
  });

  test('is called what it is when its writer closes the page', async ({ page, services }) => {
    await button(page, labels.cancel).click();
    // The text is unchanged, so the post stays where it is and the writer is told so, with no
    // question about discarding.
    await button(page, labels.close).click();
    await expect(shown(page, 'Your post is in the forum.')).toBeVisible();
    await expect(field(page)).toHaveCount(0);
    expect(standing(services)).toEqual([[words, work.id]]);
  });

  test('is gone when its writer has changed it and gives it up', async ({ page, services }) => {
    await button(page, labels.cancel).click();
    await field(page).fill('Soup at eight');
    await button(page, labels.close).click();
    await button(page, 'Discard').click();
    await expect(field(page)).toHaveCount(0);
    // Giving up must delete the stored post, not just the changed text. The deletion may reach the
    // sandbox after the composer has closed.
    await expect.poll(() => standing(services)).toEqual([]);
  });
});
