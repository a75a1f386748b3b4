/*
 * Checks that the home feed, a forum and a thread agree after a post is edited, liked or deleted,
 * whether the change was made in the page or in the sandbox. Most of the control lies in
 * `interceptRealtime`, which lets a test silence updates, so that the page has to carry changes
 * between its views or catch up by loading. The last test leaves realtime updates on and deletes a
 * post while its thread is open.
 */
import type { Page } from '@playwright/test';
import { expect, test } from '../fixtures';
import { signIn } from '../signIn';
import { button, home, kitchen, labels, post, turnTo } from '../steps';

const visibleText = (page: Page, text: string | RegExp) =>
  page.getByText(text).filter({ visible: true });
const goBack = (page: Page) => button(page, 'Back').click();
const textField = (page: Page) => page.getByRole('textbox').filter({ visible: true });

/** Intercepts the realtime connection. While `isMute` is set, its updates are dropped. */
async function interceptRealtime(page: Page): Promise<{ isMute: boolean }> {
  // The socket handler reads this same object on every message, so callers switch updates off and
  // on by setting the property on the returned object. A copy would have no effect.
  const state = { isMute: false };
  await page.routeWebSocket(/faye/, (socket) => {
    // Handling the server's messages here stops their automatic forwarding, hence the explicit
    // `send`. Messages from the page still go through by themselves.
    socket.connectToServer().onMessage((message) => {
      // Just messages containing "data" are dropped; the rest of the protocol passes, so the
      // connection appears intact to the page.
      if (!state.isMute || !String(message).includes('"data"')) socket.send(message);
    });
  });
  return state;
}

async function choose(page: Page, text: string, entry: string): Promise<void> {
  await post(page, text).first().getByRole('button', { name: 'More' }).click();
  // The entry's text may also occur elsewhere on the page; the opened menu comes last.
  await visibleText(page, entry).last().click();
}

async function openGroup(page: Page): Promise<void> {
  await page.getByRole('tab', { name: 'Forums' }).click();
  await button(page, new RegExp(`^${kitchen.name}`)).click();
  // Suits only forums in which the member may post, as the button is the sign that the forum is
  // open.
  await expect(button(page, 'Create post')).toBeVisible();
}

test('changes in a thread appear in its forum and at home, even without realtime updates', async ({
  page,
  services: { sandbox },
}) => {
  // Muted before signing in, so that not even the first page receives an update.
  (await interceptRealtime(page)).isMute = true;
  const { id } = sandbox.feeds.addPost({ by: 'demo', text: 'Soup at six', group: kitchen });
  await signIn(page);
  // Makes sure that the home feed has loaded the old text, which it must later replace.
  await expect(post(page, 'Soup at six')).toBeVisible();
  await openGroup(page);
  await visibleText(page, 'Soup at six').click();
  await expect(visibleText(page, 'All replies')).toBeVisible();

  await button(page, 'More').first().click();
  await visibleText(page, 'Edit post').click();
  await expect(textField(page)).toHaveValue('Soup at six');
  await textField(page).fill('Soup at seven');
  await button(page, 'Save').click();
  await expect(visibleText(page, 'Soup at seven')).toBeVisible();
  await button(page, 'Like').first().click();
  await expect(visibleText(page, '1 like')).toBeVisible();
  await goBack(page);

  // Finds the post by its current text. After the edit to "Soup at eight" it would match nothing,
  // so the later checks look the post up again.
  const row = post(page, 'Soup at seven');
  await expect(row.getByText('1 like')).toBeVisible();
  // Without `exact`, any button with "like" in its name would match.
  await row.getByRole('button', { name: 'Like', exact: true }).click();
  await expect(row.getByText('1 like')).toHaveCount(0);
  expect(sandbox.feeds.countReactions(id)).toEqual({ love: 0 });
  await choose(page, 'Soup at seven', 'Edit post');
  await expect(textField(page)).toHaveValue('Soup at seven');
  await textField(page).fill('Soup at eight');
  await button(page, 'Save').click();
  await expect(post(page, 'Soup at eight')).toBeVisible();
  await goBack(page);
  await home(page).click();
  await expect(post(page, 'Soup at eight')).toBeVisible();

  await visibleText(page, 'Soup at eight').click();
  await expect(visibleText(page, 'All replies')).toBeVisible();
  await button(page, 'More').first().click();
  await visibleText(page, 'Delete post').click();
  await button(page, 'Delete').click();
  await expect(home(page)).toBeVisible();
  await expect(page.getByText('Soup at eight')).toHaveCount(0);
});

test('after a lost connection, lists and threads catch up with all changes', async ({
  page,
  services: { sandbox },
}) => {
  const { feeds } = sandbox;
  const realtime = await interceptRealtime(page);
  const first = feeds.addPost({ by: 'demo', text: 'Who bakes?', group: kitchen });
  const second = feeds.addPost({ by: 'nell', text: 'Wrong forum, sorry', group: kitchen });
  const comment = feeds.addComment({ post: first.id }, { by: 'nell', text: 'Me' });
  await signIn(page);
  await openGroup(page);
  await expect(post(page, 'Wrong forum')).toBeVisible();
  // The order is essential: updates are muted before the change and stay so for 300 ms, so that
  // its events arrive and are dropped. Unmuting at once could let them through, and the page would
  // seem to catch up without having done so. They are on again before the page becomes visible.
  const changeWhileAway = async (change: () => void) => {
    realtime.isMute = true;
    await turnTo(page, 'hidden');
    change();
    await page.waitForTimeout(300);
    realtime.isMute = false;
    await turnTo(page, 'visible');
  };

  await changeWhileAway(() => {
    feeds.addEmojiReaction('love', 'kit', { post: first.id });
    feeds.addComment({ post: first.id }, { by: 'kit', text: 'Me too' });
    feeds.editPostText(first.id, 'Who bakes on Sunday?');
    feeds.deleteActivity(second.id);
  });
  await expect(post(page, 'Who bakes on Sunday?').getByText('1 like')).toBeVisible();
  // Nell's comment from the beginning and the one Kit added meanwhile.
  await expect(post(page, 'Who bakes on Sunday?').getByText('2 replies')).toBeVisible();
  await expect(page.getByText('Wrong forum')).toHaveCount(0);

  await visibleText(page, 'Who bakes on Sunday?').click();
  await expect(visibleText(page, 'Me too')).toBeVisible();
  await changeWhileAway(() => {
    feeds.addComment({ comment: comment.id }, { by: 'kit', text: 'Bread or cake?' });
    feeds.addEmojiReaction('love', 'kit', { comment: comment.id });
  });
  await expect(visibleText(page, 'Bread or cake?')).toBeVisible();
  // One like is the post's, from the first absence, the other the comment's, from the second.
  await expect(visibleText(page, '1 like')).toHaveCount(2);
});

test('a deleted post shows a notice and a way back, also when opened by its URL', async ({
  page,
  services: { sandbox },
}) => {
  const gone = sandbox.feeds.addPost({ by: 'nell', text: 'Never mind', group: kitchen });
  await signIn(page);
  await visibleText(page, 'Never mind').click();
  await expect(visibleText(page, 'All replies')).toBeVisible();
  await textField(page).fill('I do mind');
  await page.waitForTimeout(1200); // until the draft is saved
  // Kept while the thread is open, to load the same address again after the deletion.
  const url = page.url();
  sandbox.feeds.deleteActivity(gone.id);
  await expect(visibleText(page, 'This post is no longer there.')).toBeVisible();
  await expect(textField(page)).toHaveValue('I do mind'); // so that it can be copied
  await expect(button(page, labels.post)).toBeDisabled();
  // A full page load, so this time the notice can't come from the deletion event but has to result
  // from finding no post.
  await page.goto(url);
  await expect(visibleText(page, 'This post is no longer there.')).toBeVisible();
  await button(page, 'Go back').click();
  await expect(home(page)).toBeVisible();
});
