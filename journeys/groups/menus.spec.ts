/*
 * Tries the menus of posts, comments and notifications in the browser, and compares the page with
 * what the sandbox has stored. Tests seed posts first, then sign in and open the menu. Where the
 * service is updated after the page, its state or the recorded analytics calls are polled. Several
 * tests depend on exact positions or timing, so they measure elements, wait for animations or hold
 * back a request before they act.
 */
import type { Page } from '@playwright/test';
import { expect, test } from '../fixtures';
import { signIn } from '../signIn';
import { button, holdRequest, labels, post } from '../steps';

const work = { id: 'work-and-money', name: 'Work and money' };
/** Returns all analytics requests as text. */
const getAnalytics = async (page: Page) =>
  (await page.request.get('/control/calls?path=/collect')).text();
const visibleText = (page: Page, text: string | RegExp) =>
  page.getByText(text).filter({ visible: true });

/**
 * Returns right after the click, without waiting for posts; the locators used next do the waiting.
 */
async function openGroup(page: Page, email?: string): Promise<void> {
  await signIn(page, email);
  await page.getByRole('tab', { name: 'Forums' }).click();
  await button(page, new RegExp(`^${work.name}`)).click();
}

test('each entry of a post’s menu takes effect at the service and is replaced by its opposite', async ({
  page,
  services: {
    sandbox: { feeds },
  },
}) => {
  const { id } = feeds.addPost({ by: 'kit', text: 'Read this first', group: work });
  await openGroup(page, 'imani@example.com');
  // The order matters, as each entry is offered because of the state the earlier ones left.
  // "Un-Pin" occurs twice: first it ends the ordinary pin, later the live one, and each time a
  // different flag has to turn false.
  for (const [entry, flag, isOn] of [
    ['Pin', 'is_pinned', true],
    ['Promote', 'tagged_for_email_digest', true],
    ['Un-Pin', 'is_pinned', false],
    ['Start live chat', 'is_pinned_live', true],
    ['Un-Promote', 'tagged_for_email_digest', false],
    ['Un-Pin', 'is_pinned_live', false],
  ] as const) {
    await post(page, 'Read this first').getByRole('button', { name: 'More' }).click();
    await page.getByRole('menuitem', { name: entry, exact: true }).click();
    // The menu closes before the service has answered, hence the polling. The entry's name is
    // passed as the message, to tell which round failed.
    await expect.poll(() => feeds.state.activities[id]?.[flag], entry).toBe(isOn);
  }
  // Checked before the post is opened, so that the event found afterwards can only stem from
  // opening it.
  expect(await getAnalytics(page)).not.toContain('"Was Live":true');
  await visibleText(page, 'Read this first').click();
  await expect.poll(() => getAnalytics(page)).toContain('"Was Live":true');
});

test('a double tap on "Delete post" asks for confirmation, but doesn’t confirm', async ({
  page,
  services: {
    sandbox: { feeds },
  },
}) => {
  feeds.addPost({ by: 'demo', text: 'Back at my desk', group: work });
  // Three newer posts put the member's own one further down, which leaves room to scroll its
  // button up to the wanted height.
  for (const text of ['One', 'Two', 'Three']) feeds.addPost({ by: 'kit', text, group: work });
  await openGroup(page);
  const more = post(page, 'Back at my desk').getByRole('button', { name: 'More' });
  const { y: top = 0 } = (await more.boundingBox()) ?? {};
  await page.mouse.move(200, 400);
  // With the button at 700, for instance, the list scrolls by 338 and the button ends at 362.
  await page.mouse.wheel(0, top - 362); // so that "Delete post" is where the dialog will show "Delete"
  // A precision of -1 accepts a difference of less than 5 pixels.
  await expect.poll(async () => (await more.boundingBox())?.y).toBeCloseTo(362, -1);
  await more.click();
  await page.waitForTimeout(300); // until the menu has finished opening
  const entry = await page.getByRole('menuitem', { name: labels.deletePost }).boundingBox();
  const [x, y] = entry ? [entry.x + entry.width / 2, entry.y + entry.height / 2] : [0, 0];
  await page.mouse.click(x, y);
  // Reads the text of whatever is topmost at the clicked point, which changes from the menu entry
  // to the dialog's button.
  const getTextAtPoint = () =>
    page.evaluate((point) => document.elementFromPoint(...point)?.textContent, [x, y] as const);
  // Polls every 20 ms, so that the second press follows as soon as the dialog's button lies under
  // the pointer.
  await expect.poll(getTextAtPoint, { intervals: [20] }).toBe(labels.delete);
  // The pointer hasn't moved, and a click count of 2 makes this press the second half of a double
  // click.
  await page.mouse.down({ clickCount: 2 });
  await page.mouse.up({ clickCount: 2 });
  // Gives a wrongly accepted confirmation time to close the dialog. The separate click afterwards
  // has to work, though.
  await page.waitForTimeout(500);
  const confirmButton = page.getByRole('alertdialog').getByRole('button', { name: labels.delete });
  await expect(confirmButton).toBeVisible();
  await confirmButton.click();
  await expect(post(page, 'Back at my desk')).toHaveCount(0);
});

test('deleting a post by mouse doesn’t scroll back to it if the member has scrolled on', async ({
  page,
  services: {
    sandbox: { feeds },
  },
}) => {
  // Added before the member's own post, so that this one is the newest and "Question 2" is far
  // below it.
  for (let number = 1; number <= 9; number++)
    feeds.addPost({ by: 'kit', text: `Question ${number}`, group: work });
  feeds.addPost({ by: 'demo', text: 'Back at my desk', group: work });
  await openGroup(page);
  await post(page, 'Back at my desk').getByRole('button', { name: 'More' }).click();
  await page.getByRole('menuitem', { name: labels.deletePost }).click();
  // Has to be set up before confirming. The deletion then stays pending while the member scrolls
  // on, until `release` is called.
  const release = await holdRequest(page, '/core/stream/activity');
  const dialog = page.getByRole('alertdialog');
  await dialog.getByRole('button', { name: labels.delete }).click();
  await expect(dialog).toHaveCount(0);
  await page.mouse.move(200, 400);
  await page.mouse.wheel(0, 800);
  await expect(post(page, 'Question 2')).toBeInViewport();
  await release();
  await expect(post(page, 'Back at my desk')).toHaveCount(0);
  // A late jump back to the deleted post's place would happen within this time.
  await page.waitForTimeout(1000);
  await expect(post(page, 'Question 2')).toBeInViewport();
});

test('a tap beside an open menu closes it without opening the post below', async ({ page }) => {
  await openGroup(page);
  await button(page, 'More').first().click();
  const menu = page.getByRole('menu');
  await page.waitForTimeout(300); // until it has finished opening
  const { x = 0, y = 0, width = 0 } = (await menu.boundingBox()) ?? {};
  // Just outside the menu: with its left edge at 100 and a width of 200, the click lands at 308, 8
  // pixels beyond the right edge.
  await page.mouse.click(x + width + 8, y + 20);
  await expect(menu).toHaveCount(0);
  // Opening the post would take a moment, so its absence is checked with a delay.
  await page.waitForTimeout(300);
  await expect(visibleText(page, 'All replies')).toHaveCount(0);
});

test('the author of a comment can edit, bookmark and delete it', async ({
  page,
  services: {
    sandbox: { feeds },
  },
}) => {
  const { id } = feeds.addPost({ by: 'nell', text: 'Who went back to work?', group: work });
  const comment = feeds.addComment({ post: id }, { by: 'demo', text: 'Me, in May' }).id;
  // Taken once and read again after each change, which relies on the sandbox changing this same
  // object.
  const { reactions } = feeds.state;
  await openGroup(page);
  await visibleText(page, 'Who went back to work?').click();
  // The comment comes after its post, so the last "More" button is the comment's.
  const choose = async (entry: string) => {
    await button(page, 'More').last().click();
    await page.getByRole('menuitem', { name: entry }).click();
  };
  await expect(visibleText(page, 'Me, in May')).toBeVisible();
  await choose('Edit');
  const text = page.getByRole('textbox').filter({ visible: true });
  await expect(text).toHaveValue('Me, in May');
  await text.fill('Me, in June');
  const reply = button(page, 'Reply').first();
  // Replying while an edit is unsaved brings up a question. Cancelling keeps the edited text;
  // discarding, on the second try, empties the field for the reply.
  await reply.click();
  await page.getByRole('alertdialog').getByRole('button', { name: labels.cancel }).click();
  await expect(text).toHaveValue('Me, in June');
  await reply.click();
  await button(page, 'Discard').click();
  await expect(visibleText(page, 'Replying to Nell')).toBeVisible();
  await expect(text).toHaveValue('');
  await expect(text).toBeFocused();

  await choose('Edit');
  // The stored text, not the discarded "Me, in June".
  await expect(text).toHaveValue('Me, in May');
  await text.fill('Me, in June');
  await button(page, 'Save').click();
  await expect(visibleText(page, 'Me, in June')).toBeVisible();
  expect(reactions[comment]?.data.object).toBe('Me, in June');

  await button(page, 'Bookmark').last().click();
  await expect(visibleText(page, /added to your bookmarks/)).toBeVisible();
  // The bookmark's own id isn't known here, so all reactions are searched for one with this
  // parent.
  expect(Object.values(reactions)).toContainEqual(
    expect.objectContaining({ kind: 'bookmarkComment', user_id: 'demo', parent: comment }),
  );

  await choose('Delete');
  await button(page, labels.delete).click();
  await expect(visibleText(page, 'Me, in June')).toHaveCount(0);
  await expect(visibleText(page, '1 reply')).toHaveCount(0);
  // The array makes the id a single key; as a plain string, any dot in it would be read as a path.
  expect(reactions).not.toHaveProperty([comment]);
  await expect.poll(() => getAnalytics(page)).toContain('Group:PostOrComment:Deleted');
});

test('"Mark all as read" is saved by the service', async ({
  page,
  services: {
    sandbox: { feeds },
  },
}) => {
  for (const text of ['One', 'Two']) {
    const postId = feeds.addPost({ by: 'demo', text, group: work }).id;
    feeds.addComment({ post: postId }, { by: 'kit', text });
  }
  await signIn(page);
  await button(page, /^Notifications/).click();
  await expect(visibleText(page, /Kit replied to your message/)).toHaveCount(2);
  // Without any marks yet, the entry may be missing, which counts as 0.
  const countRead = () => Object.keys(feeds.state.marks['notification:demo']?.read ?? {}).length;
  const before = countRead();
  await button(page, 'More').last().click();
  await visibleText(page, 'Mark all as read').click();
  // Other notifications may be marked along with the two created here, so this is a lower bound.
  await expect.poll(countRead).toBeGreaterThanOrEqual(before + 2);
});
