/*
 * Lists the writes a member or moderator can make as Write records, passes them to
 * testLostResponses, and then tests one case in depth: a post that was stored although the app
 * reported an error. A record's open prepares everything up to the final click, press makes that
 * click, expectResult looks at the page and count at the sandbox. count is written so that 1 means
 * "done once", for deletions and toggles too. The helpers above the records add the data before
 * signing in, so the app finds it when it loads.
 */
import type { Page } from '@playwright/test';
import { testLostResponses, type Write } from './testLostResponses';
import { expect, test, type Services } from './fixtures';
import { signIn } from './signIn';
import { button, choosePhoto, kitchen, labels, order, post, slideAside } from './steps';

const work = { id: 'work-and-money', name: 'Work and money' };
const moderator = 'imani'; // has all permissions for posts
const postText = 'Who went back to work?';
const commentText = 'Me, in May';

const visibleText = (page: Page, text: string) =>
  page.getByText(text, { exact: true }).filter({ visible: true });
/**
 * Relies on a single visible text box, since fill fails when several match. A count of 0 is used
 * below as the sign that the composer has closed.
 */
const field = (page: Page) => page.getByRole('textbox').filter({ visible: true });

/**
 * Leaves the page at the forum's feed with the post in view. The moderator is the author of both
 * post and comment; findPosts depends on that, because it searches the moderator's posts. The
 * flags are written straight into the stored activity.
 */
async function openGroup(page: Page, { sandbox }: Services, flags = {}): Promise<void> {
  const { id } = sandbox.feeds.addPost({ by: moderator, text: postText, group: work });
  Object.assign(sandbox.feeds.state.activities[id] ?? {}, flags);
  sandbox.feeds.addComment({ post: id }, { by: moderator, text: commentText });
  await signIn(page, `${moderator}@example.com`);
  await page.goto(`/Tabs/GroupFeedContainer?groupId=${work.id}`);
  await expect(post(page, postText)).toBeVisible();
}

/**
 * Waiting for the comment ensures that the thread has loaded before a caller uses the last menu or
 * the text field.
 */
async function openThread(page: Page, services: Services): Promise<void> {
  await openGroup(page, services);
  await visibleText(page, postText).click();
  await expect(visibleText(page, commentText)).toBeVisible();
}

const notificationsPath = '/feeds/api/v1.0/enrich/feed/notification';
const notification = (page: Page) =>
  page.getByText(/Kit replied to your message/).filter({ visible: true });

/** Opens the notifications with a single entry: Kit's comment on the post. */
async function openNotifications(page: Page, { sandbox }: Services): Promise<void> {
  const { feeds } = sandbox;
  // Must happen before addComment, which brings the one entry the page should show. With the marks
  // cleared too, nothing counts as read or deleted at the start.
  feeds.state.feeds[`notification:${moderator}`] = [];
  feeds.state.marks = {};
  const { id } = feeds.addPost({ by: moderator, text: postText, group: work });
  feeds.addComment({ post: id }, { by: 'kit', text: commentText });
  await signIn(page, `${moderator}@example.com`);
  await button(page, /^Notifications/).click();
  await expect(notification(page)).toBeVisible();
}

/** The menu button of the post in its forum. */
const menu = (page: Page) => post(page, postText).getByRole('button', { name: 'More' });
/** The menu button of the newest comment in a thread. */
const lastMenu = (page: Page) => button(page, 'More').last();

/**
 * Without exact, "Promote" would also match "Un-Promote", because names are compared as substrings
 * by default. The default button is looked up anew at each call and belongs to the post, not to a
 * comment.
 */
async function choose(page: Page, entry: string, menuButton = menu(page)): Promise<void> {
  await menuButton.click();
  await page.getByRole('menuitem', { name: entry, exact: true }).click();
}

const findPosts = ({ sandbox }: Services, text: string) =>
  sandbox.feeds.getPostsOf(moderator).filter(({ object }) => object === text);
const getReactions = (services: Services, kind: string) => {
  // Reactions refer to a post by id, so the post is first found by its text. Comments are stored
  // as reactions too, which is why findComments builds on this.
  const [target] = findPosts(services, postText);
  return Object.values(services.sandbox.feeds.state.reactions).filter(
    (reaction) => reaction.activity_id === target?.id && reaction.kind === kind,
  );
};
const findComments = (services: Services, text: string) =>
  getReactions(services, 'comment').filter(({ data }) => data.object === text);

/** An entry of a post's menu that is replaced by its opposite once done, for example "Pin" by "Un-Pin". */
const menuEntry = (name: string, opposite: string, path: string, flag: string, isSet: boolean) => ({
  request: { method: 'POST', path: `/core/shared/${path}` },
  // The post gets the state that the entry is meant to end. For "Un-Pin" isSet is false, so
  // is_pinned starts as true and count goes from 0 to 1.
  open: (page: Page, services: Services) => openGroup(page, services, { [flag]: !isSet }),
  press: (page: Page) => choose(page, name),
  expectResult: (page: Page) =>
    expect(async () => {
      // allTextContents doesn't wait for a change, so the whole round is repeated until the
      // opposite entry shows. The menu is closed before the check, which leaves a failed round
      // ready for the next.
      await menu(page).click();
      const offered = await page.getByRole('menuitem').allTextContents();
      await page.keyboard.press('Escape');
      expect(offered).toContain(opposite);
    }).toPass(),
  count: (services: Services) =>
    findPosts(services, postText).filter((activity) => activity[flag] === isSet).length,
});

/** A toggle button under a post. */
const toggle = (name: string, kind: string, wasOn: boolean): Write => ({
  request: { method: wasOn ? 'DELETE' : 'POST', path: '/feeds/api/v1.0/reaction' },
  async open(page, services) {
    await openThread(page, services);
    // To remove a like there must be one, so the button is clicked once during the preparation and
    // the click in press is the second.
    if (!wasOn) return;
    await button(page, name).first().click();
    await expect(button(page, name).first()).toHaveAttribute('aria-pressed', 'true');
  },
  press: (page) => button(page, name).first().click(),
  expectResult: (page) =>
    expect(button(page, name).first()).toHaveAttribute('aria-pressed', String(!wasOn)),
  // Turns the number of reactions into 0 or 1. Adding a like expects 1 reaction, so 0 or 2 give 0;
  // removing one expects 0, so a like that is still there gives 0.
  count: (services) => (getReactions(services, kind).length === (wasOn ? 0 : 1) ? 1 : 0),
});

/**
 * The key 'a post' is used again in beforeEach to get its request. If it were renamed, the fault
 * ordered there would have no method and no path.
 */
const writes: Record<string, Write> = {
  'a post': {
    request: { method: 'POST', path: '/feeds/api/v1.0/feed/user_private' },
    async open(page, services) {
      await openGroup(page, services);
      await button(page, 'Create post').click();
      await field(page).fill('Soup at six');
    },
    press: (page) => button(page, labels.post).click(),
    expectResult: (page) => expect(post(page, 'Soup at six')).toHaveCount(1),
    count: (services) => findPosts(services, 'Soup at six').length,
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
    expectResult: (page) => expect(post(page, 'Soup at six')).toHaveCount(1),
    // Filters by attachments, so a post that was published without its photo counts as 0 even
    // though its text is right.
    count: (services) =>
      findPosts(services, 'Soup at six').filter(({ attachments }) => attachments).length,
  },
  'an edit of a post': {
    request: { method: 'POST', path: '/core/shared/editStreamActivityText' },
    async open(page, services) {
      await openGroup(page, services);
      await choose(page, 'Edit post');
      await field(page).fill('Who stayed at home?');
    },
    press: (page) => button(page, labels.save).click(),
    expectResult: (page) => expect(post(page, 'Who stayed at home?')).toHaveCount(1),
    count: (services) => findPosts(services, 'Who stayed at home?').length,
  },
  'deleting a post': {
    request: { method: 'DELETE', path: '/core/stream/activity' },
    async open(page, services) {
      await openGroup(page, services);
      await choose(page, 'Delete post');
    },
    press: (page) => button(page, labels.delete).click(),
    async expectResult(page) {
      // toHaveCount(0) is met at once while the feed is still loading. Waiting for an article
      // first makes the missing post meaningful.
      await expect(page.getByRole('article').first()).toBeVisible();
      await expect(post(page, postText)).toHaveCount(0);
    },
    // The single post with this text makes the count 1 - 1 = 0; deleting it makes 1 - 0 = 1.
    count: (services) => 1 - findPosts(services, postText).length,
  },
  'a comment': {
    request: { method: 'POST', path: '/feeds/api/v1.0/reaction' },
    async open(page, services) {
      await openThread(page, services);
      await field(page).fill('Not yet');
    },
    press: (page) => button(page, labels.post).click(),
    async expectResult(page) {
      await expect(visibleText(page, 'Not yet')).toHaveCount(1);
      await expect(field(page)).toHaveValue('');
    },
    count: (services) => findComments(services, 'Not yet').length,
  },
  'an edit of a comment': {
    request: { method: 'POST', path: '/core/shared/editStreamComment' },
    async open(page, services) {
      await openThread(page, services);
      await choose(page, 'Edit post', lastMenu(page));
      // The editor has to show the old comment before it is replaced, or the app could fill it in
      // over the new text.
      await expect(field(page)).toHaveValue(commentText);
      await field(page).fill('Me, in June');
    },
    press: (page) => button(page, labels.save).click(),
    async expectResult(page) {
      // The field empties when editing ends, so the text found next is the comment and not the
      // editor's content.
      await expect(field(page)).toHaveValue('');
      await expect(visibleText(page, 'Me, in June')).toHaveCount(1);
    },
    count: (services) => findComments(services, 'Me, in June').length,
  },
  'deleting a comment': {
    request: { method: 'DELETE', path: '/core/stream/reaction' },
    async open(page, services) {
      await openThread(page, services);
      await choose(page, 'Delete post', lastMenu(page));
    },
    press: (page) => button(page, labels.delete).click(),
    async expectResult(page) {
      // The post's text shows that the thread is there, so the comment is really gone and not just
      // still loading.
      await expect(visibleText(page, postText)).toBeVisible();
      await expect(visibleText(page, commentText)).toHaveCount(0);
    },
    count: (services) => 1 - findComments(services, commentText).length,
  },
  'a like': toggle('Like', 'love', false),
  'removing a like': toggle('Like', 'love', true),
  'a bookmark': toggle('Bookmark', 'bookmarkPost', false),
  'removing a bookmark': toggle('Bookmark', 'bookmarkPost', true),
  'a pin': menuEntry('Pin', 'Un-Pin', 'pinStreamActivity', 'is_pinned', true),
  'unpinning a post': menuEntry('Un-Pin', 'Pin', 'unpinStreamActivity', 'is_pinned', false),
  'a promotion': menuEntry(
    'Promote',
    'Un-Promote',
    'tagStreamActivity',
    'tagged_for_email_digest',
    true,
  ),
  'undoing a promotion': menuEntry(
    'Un-Promote',
    'Promote',
    'untagStreamActivity',
    'tagged_for_email_digest',
    false,
  ),
  'marking notifications as read': {
    request: { method: 'GET', path: notificationsPath },
    async open(page, services) {
      await openNotifications(page, services);
      await button(page, 'More').last().click();
    },
    press: (page) => visibleText(page, 'Mark all as read').click(),
    // Reading a notification must not remove it from the list.
    expectResult: (page) => expect(notification(page)).toHaveCount(1),
    // One notification and no earlier marks mean that one key under read is the full result; if
    // nothing is marked, the fallback gives 0.
    count: ({ sandbox }) =>
      Object.keys(sandbox.feeds.state.marks[`notification:${moderator}`]?.read ?? {}).length,
  },
  'deleting a notification': {
    request: { method: 'DELETE', path: '/feeds/api/v1.0/feed/notification' },
    async open(page, services) {
      await openNotifications(page, services);
      // Delete becomes available by sliding the entry, so this has to precede press.
      await slideAside(page, notification(page));
    },
    press: (page) => button(page, 'Delete').first().click(),
    async expectResult(page) {
      await expect(visibleText(page, 'Notifications').first()).toBeVisible();
      await expect(notification(page)).toHaveCount(0);
    },
    count: ({ sandbox }) =>
      1 - (sandbox.feeds.state.feeds[`notification:${moderator}`]?.length ?? 0),
  },
};

testLostResponses(writes);

test.describe('a published post whose author saw an error', () => {
  const publishedText = 'Soup at six';
  // Reduces the posts to text and forum id, which is enough to see a duplicate, a move or a
  // deletion. Texts that don't begin with "Soup" are ignored.
  const getPublishedPosts = (services: Services) =>
    services.sandbox.feeds
      .getPostsOf(moderator)
      .map(({ object, feedId }) => [object, feedId])
      .filter(([text]) => /^Soup/.test(text as string));

  test.beforeEach(async ({ page, services }) => {
    await signIn(page, `${moderator}@example.com`);
    await page.getByRole('tab', { name: 'Post', exact: true }).click();
    await field(page).fill(publishedText);
    await button(page, 'Choose a forum').click();
    await visibleText(page, work.name).last().click();
    // The order of events matters: the post reaches the sandbox, its response is lost, and further
    // calls to the feeds fail, up to 99 of them. That way the app can neither confirm the post nor
    // repeat it, and has to show the error. Ordered earlier, the faults could hit the loading of
    // the page.
    await order(page, { ...writes['a post']?.request, lost: true });
    await order(page, { path: '/feeds/api', offline: true, times: 99 });
    await button(page, labels.post).click();
    await expect(visibleText(page, 'Your message can’t be sent')).toBeVisible();
    expect(getPublishedPosts(services)).toEqual([[publishedText, work.id]]);
    // Removes the faults that are left of the 99, so the tests continue with a working server.
    await page.request.delete('/control/faults');
  });

  test('is not restored as a draft, and the next post is a new one', async ({ page, services }) => {
    const { feeds } = services.sandbox;
    const [post = ''] = feeds.state.feeds[`user_private:${moderator}`] ?? [];
    feeds.addComment({ post }, { by: 'kit', text: 'With bread?' });
    await page.reload();
    await expect(field(page)).toBeFocused();
    // A draft restored late would slip past a check made at once, as the field is empty at first.
    // Half a second lets it show up.
    await page.waitForTimeout(500);
    await expect(field(page)).toHaveValue('');
    await field(page).fill('Soup at seven');
    await button(page, 'Choose a forum').click();
    await visibleText(page, kitchen.name).last().click();
    await button(page, labels.post).click();
    await expect(field(page)).toHaveCount(0);
    // The published post keeps its text and forum, and the new one comes first in the list.
    expect(getPublishedPosts(services)).toEqual([
      ['Soup at seven', kitchen.id],
      [publishedText, work.id],
    ]);
  });

  test('moves to another forum when its author chooses one and sends it again', async ({
    page,
    services,
  }) => {
    await button(page, labels.cancel).click();
    await button(page, work.name).click();
    await visibleText(page, kitchen.name).last().click();
    await page.waitForTimeout(1000); // clicks right after choosing a forum are ignored
    await button(page, labels.post).click();
    await expect(field(page)).toHaveCount(0);
    // The old forum must have lost the post, so two entries would fail. The check is repeated
    // because the composer can close before the sandbox has changed.
    await expect.poll(() => getPublishedPosts(services)).toEqual([[publishedText, kitchen.id]]);
  });

  test('is reported as published when its author closes the composer', async ({
    page,
    services,
  }) => {
    await button(page, labels.cancel).click();
    await button(page, labels.close).click();
    await expect(visibleText(page, 'Your post is in the forum.')).toBeVisible();
    await expect(field(page)).toHaveCount(0);
    expect(getPublishedPosts(services)).toEqual([[publishedText, work.id]]);
  });

  test('is deleted when its author changes and then discards it', async ({ page, services }) => {
    await button(page, labels.cancel).click();
    await field(page).fill('Soup at eight');
    await button(page, labels.close).click();
    await button(page, 'Discard').click();
    await expect(field(page)).toHaveCount(0);
    // Changing the text doesn't detach the draft from the published post: discarding it has to
    // remove "Soup at six" from the forum, and "Soup at eight" must not appear.
    await expect.poll(() => getPublishedPosts(services)).toEqual([]);
  });
});
