/*
 * Compares several screens that show the same post: the thread, the list of its group and home.
 * One test silences the realtime channel for good, so each screen has to learn of the member's own
 * changes inside the app. Another silences it for a while and expects a catch-up when the page
 * becomes visible again. The switch for this is a shared object that the socket route reads for
 * each message, and the route must be installed before signing in.
 */
import type { Page } from '@playwright/test';
import { expect, test } from '../fixtures';
import { signIn } from '../signIn';
import { button, home, kitchen, labels, post, turnTo } from '../steps';

const shown = (page: Page, text: string | RegExp) => page.getByText(text).filter({ visible: true });
const back = (page: Page) => button(page, 'Back').click();
const textField = (page: Page) => page.getByRole('textbox').filter({ visible: true });

/** Whether the realtime channel tells anything. */
async function line(page: Page): Promise<{ isMute: boolean }> {
  // Handed out as an object so that a test can flip it later and affect a socket that is already
  // open.
  const state = { isMute: false };
  await page.routeWebSocket(/faye/, (socket) => {
    socket.connectToServer().onMessage((told) => {
      // While mute, only messages with a "data" field are dropped. The rest, such as answers to
      // the handshake, still pass, so the app believes that it is connected.
      if (!state.isMute || !String(told).includes('"data"')) socket.send(told);
    });
  });
  return state;
}

async function choose(page: Page, text: string, entry: string): Promise<void> {
  // The menu is opened within the post, but its entry is looked up on the whole page.
  await post(page, text).first().getByRole('button', { name: 'More' }).click();
  await shown(page, entry).last().click();
}

async function openGroup(page: Page): Promise<void> {
  await page.getByRole('tab', { name: 'Forums' }).click();
  // Anchored at the start only, so the button may have more in its name after that of the group.
  await button(page, new RegExp(`^${kitchen.name}`)).click();
  await expect(button(page, 'Create post')).toBeVisible();
}

test('what is done in a thread holds in its group and at home, without a word from anybody', async ({
  page,
  services: { sandbox },
}) => {
  // Stays mute to the end of the test, so no update from the server can hide a screen that wasn't
  // told of a change.
  (await line(page)).isMute = true;
  const { id } = sandbox.feeds.addPost({ by: 'demo', text: 'Soup at six', group: kitchen });
  await signIn(page);
  // Home has to load the first wording, since the test is about whether this older copy is brought
  // up to date.
  await expect(post(page, 'Soup at six')).toBeVisible();
  await openGroup(page);
  await shown(page, 'Soup at six').click();
  await expect(shown(page, 'All replies')).toBeVisible();

  await button(page, 'More').first().click();
  await shown(page, 'Edit post').click();
  await expect(textField(page)).toHaveValue('Soup at six');
  await textField(page).fill('Soup at seven');
  await button(page, 'Save').click();
  await expect(shown(page, 'Soup at seven')).toBeVisible();
  await button(page, 'Like').first().click();
  await expect(shown(page, '1 like')).toBeVisible();
  await back(page);

  const row = post(page, 'Soup at seven');
  await expect(row.getByText('1 like')).toBeVisible();
  await row.getByRole('button', { name: 'Like', exact: true }).click();
  // At zero the count disappears. The sandbox is asked as well, to show that the like was removed
  // there and not just on the screen.
  await expect(row.getByText('1 like')).toHaveCount(0);
  expect(sandbox.feeds.counts(id)).toEqual({ love: 0 });
  await choose(page, 'Soup at seven', 'Edit post');
  // The editor opens with the wording from the thread, which shows that the list passes on the
  // current text.
  await expect(textField(page)).toHaveValue('Soup at seven');
  await textField(page).fill('Soup at eight');
  await button(page, 'Save').click();
  await expect(post(page, 'Soup at eight')).toBeVisible();
  await back(page);
  await home(page).click();
  await expect(post(page, 'Soup at eight')).toBeVisible();

  await shown(page, 'Soup at eight').click();
  await expect(shown(page, 'All replies')).toBeVisible();
  await button(page, 'More').first().click();
  await shown(page, 'Delete post').click();
  await button(page, 'Delete').click();
  await expect(home(page)).toBeVisible();
  // Searches covered screens too, as there is no visibility filter.
  await expect(page.getByText('Soup at eight')).toHaveCount(0);
});

test('after a lost line lists and threads catch up with all that they show', async ({
  page,
  services: { sandbox },
}) => {
  const { feeds } = sandbox;
  const told = await line(page);
  const first = feeds.addPost({ by: 'demo', text: 'Who bakes?', group: kitchen });
  const second = feeds.addPost({ by: 'nell', text: 'Wrong forum, sorry', group: kitchen });
  const comment = feeds.addComment({ post: first.id }, { by: 'nell', text: 'Me' });
  await signIn(page);
  await openGroup(page);
  await expect(post(page, 'Wrong forum')).toBeVisible();
  // The order is essential: mute first, then hide, then change. The pause lets the messages arrive
  // while they are still being dropped, and only then is the line restored and the page shown.
  const miss = async (what: () => void) => {
    told.isMute = true;
    await turnTo(page, 'hidden');
    what();
    await page.waitForTimeout(300);
    told.isMute = false;
    await turnTo(page, 'visible');
  };

  // One gap covers four kinds of change: a like, a comment, an edit and a deletion. The post had
  // one comment before, so "2 replies" is expected.
  await miss(() => {
    feeds.addFeeling('love', 'kit', { post: first.id });
    feeds.addComment({ post: first.id }, { by: 'kit', text: 'Me too' });
    feeds.editPostText(first.id, 'Who bakes on Sunday?');
    feeds.deleteActivity(second.id);
  });
  await expect(post(page, 'Who bakes on Sunday?').getByText('1 like')).toBeVisible();
  await expect(post(page, 'Who bakes on Sunday?').getByText('2 replies')).toBeVisible();
  await expect(page.getByText('Wrong forum')).toHaveCount(0);

  await shown(page, 'Who bakes on Sunday?').click();
  await expect(shown(page, 'Me too')).toBeVisible();
  await miss(() => {
    feeds.addComment({ comment: comment.id }, { by: 'kit', text: 'Bread or cake?' });
    feeds.addFeeling('love', 'kit', { comment: comment.id });
  });
  await expect(shown(page, 'Bread or cake?')).toBeVisible();
  // One is the post's like from the first gap, the other the comment's from the second.
  await expect(shown(page, '1 like')).toHaveCount(2);
});

test('a link to a deleted post says so, and leads back', async ({
  page,
  services: { sandbox },
}) => {
  const gone = sandbox.feeds.addPost({ by: 'nell', text: 'Never mind', group: kitchen });
  await signIn(page);
  await shown(page, 'Never mind').click();
  await expect(shown(page, 'All replies')).toBeVisible();
  await textField(page).fill('I do mind');
  await page.waitForTimeout(1200); // it is kept
  const address = page.url();
  sandbox.feeds.deleteActivity(gone.id);
  await expect(shown(page, 'This post is no longer there.')).toBeVisible();
  await expect(textField(page)).toHaveValue('I do mind'); // it can be copied
  await expect(button(page, labels.post)).toBeDisabled();
  // Loads the app afresh at the thread's address. This time the notice has to come from looking
  // for the post, not from an update to an open thread.
  await page.goto(address);
  await expect(shown(page, 'This post is no longer there.')).toBeVisible();
  await button(page, 'Go back').click();
  await expect(home(page)).toBeVisible();
});
