/*
 * Checks when questions, error alerts and ads may open while the member is busy elsewhere. The
 * tests prepare a late or failing answer of the server, or a question that is due, bring the
 * member to a text field, the drawer or another page, and check that the overlay appears at the
 * right moment. A held request is registered before the step that sends it, and the function it
 * returns lets the answer through at a chosen time. Typing in two halves around that time shows
 * whether something took the focus.
 */
import type { Page } from '@playwright/test';
import { openChat, sendMessage } from './chat/steps';
import { expect, test } from './fixtures';
import { signIn } from './signIn';
import { button, holdRequest, home, kitchen, labels, order } from './steps';

/**
 * Split at index 10 into “Has anyone” and “ tried swimming again?”, so the second half begins with
 * a space.
 */
const text = 'Has anyone tried swimming again?';

/** Types in the composer while something happens that opens an overlay on home, and goes back to home. */
async function typePost(page: Page, happen: () => Promise<unknown>): Promise<void> {
  const editor = page.getByRole('textbox').filter({ visible: true });
  await page.getByRole('tab', { name: 'Post', exact: true }).click();
  await editor.pressSequentially(text.slice(0, 10));
  await happen();
  await page.waitForTimeout(1000);
  // These keys go to whatever has the focus, not to the editor by name, so an overlay that took
  // the focus would swallow them and the value below would be incomplete.
  await page.keyboard.type(text.slice(10));
  await expect(editor).toHaveValue(text);
  await button(page, 'Close').click();
  // The draft isn't empty, so closing asks before it throws the text away.
  await button(page, 'Discard').click();
}

test('the question about consent waits until the member is back home', async ({ page }) => {
  const path = '/collect/onetrust/domain';
  const release = await holdRequest(page, path, { body: { isBannerDue: true } });
  await signIn(page);
  await typePost(page, release);
  await expect(page.getByText('Your data, your choice')).toBeVisible();
});

test('the question about notifications waits until the member is back home', async ({ page }) => {
  await signIn(page);
  await page.goto('/control/messages'); // ends the requests of the app, one of which would be held instead
  // Without this entry the app takes the question as not yet asked. The hold below must be in
  // place before home loads and sends the request.
  await page.evaluate(() => localStorage.removeItem('PUSH_OPT_IN_SHOWN'));
  const release = await holdRequest(page, '/core/native/todaysMatch');
  await page.goto('/');
  await expect(home(page)).toBeVisible();
  await typePost(page, release);
  await button(page, 'Not now').click();
  await expect(home(page)).toBeVisible();
});

test('a link whose post is still being looked up opens before the question about notifications', async ({
  page,
}) => {
  await signIn(page);
  await page.evaluate(() => localStorage.removeItem('PUSH_OPT_IN_SHOWN'));
  const release = await holdRequest(page, '/core/shared/getPinnedActivityId');
  await page.goto(`/group?id=${kitchen.id}&pinned=1`);
  await expect(page.getByRole('article').first()).toBeVisible();
  // The question gets two seconds to open too early, while the lookup is still held.
  await page.waitForTimeout(2000);
  await release();
  await expect(page).toHaveURL(/GroupThreadContainer/);
  await page.goBack();
  await expect(button(page, 'Not now')).toBeVisible();
});

test('the question about notifications follows the one about consent', async ({ page }) => {
  await order(page, { path: '/collect/onetrust/domain', body: { isBannerDue: true } });
  const release = await holdRequest(page, '/core/native/todaysMatch');
  await signIn(page);
  await expect(page.getByText('Your data, your choice')).toBeVisible();
  // The entry is removed while the request is held, so the question about notifications becomes
  // due behind the one about consent.
  await page.evaluate(() => localStorage.removeItem('PUSH_OPT_IN_SHOWN'));
  await release();
  await page.waitForTimeout(1000);
  // A click needs its button uncovered, so this fails if the second question lies on top of the
  // first.
  await button(page, 'Don’t allow').click();
  await button(page, 'Not now').click();
  await expect(home(page)).toBeVisible();
});

test('after “Allow” and the restart, the question about tracking stays until it is answered', async ({
  page,
}) => {
  await order(page, { path: '/collect/onetrust/domain', body: { isBannerDue: true } });
  await signIn(page);
  await button(page, 'Allow').click();
  await button(page, 'Let’s go').waitFor();
  // Having appeared once isn't enough: the question could still be closed by something that
  // finishes later.
  await page.waitForTimeout(1500);
  await expect(button(page, 'Let’s go')).toBeVisible();
});

test('the question about tracking doesn’t open after it was answered in the settings', async ({
  page,
}) => {
  await signIn(page);
  await page.evaluate(() => localStorage.setItem('consent', '{"status":1}'));
  await page.goto('/Tabs/Settings');
  await page.waitForTimeout(4000); // home renders below the settings, and would now ask
  await page.getByRole('switch', { name: /advertisers/ }).click();
  await button(page, 'Ask app not to track').click();
  // A check for absence passes at once, so the ad first gets a second in which it could wrongly
  // open.
  await page.waitForTimeout(1000);
  const ad = page.getByRole('dialog', { name: 'Advertisement' });
  await expect(ad).toHaveCount(0);
  await button(page, 'Back').click();
  await expect(ad).toBeVisible(); // full-screen ads wait for the answer
  await expect(page).toHaveURL(/HomeFeedStack/);
});

test('a question that waits while the drawer is open doesn’t open with the page that is chosen there', async ({
  page,
}) => {
  await signIn(page);
  await page.goto('/control/messages');
  await page.evaluate(() => localStorage.removeItem('PUSH_OPT_IN_SHOWN'));
  const release = await holdRequest(page, '/core/native/todaysMatch');
  await page.goto('/');
  await button(page, 'Menu').click();
  // The answer arrives with the drawer open, and the link is chosen while the question is waiting.
  await release();
  await page.waitForTimeout(2000);
  await page.getByRole('link', { name: 'Bookmarks' }).click();
  await page.waitForTimeout(3500);
  await expect(page).toHaveURL(/Bookmarks/);
  await expect(page.getByText('Not now')).toHaveCount(0); // not below it either
  await button(page, 'Back').click();
  await expect(button(page, 'Not now')).toBeVisible();
});

test('an error on home is shown once the member is back there', async ({ page }) => {
  const path = '/feeds/api/v1.0/enrich/personalization/feed';
  // The failures come 1.5 seconds late, so that the composer can be open by then, and the test
  // spends 4 seconds there. “Retry” gets a normal answer because the two failures are used up.
  await order(page, { path, status: 500, delay: 1500, times: 2 });
  await signIn(page);
  await typePost(page, () => page.waitForTimeout(4000));
  await expect(page.getByRole('alertdialog')).toContainText('Sorry about that');
  await button(page, 'Retry').click();
  await expect(page.getByRole('article').first()).toBeVisible();
});

test('an error in a thread waits until the member has stopped writing a comment', async ({
  page,
}) => {
  await signIn(page);
  const release = await holdRequest(page, '/feeds/api/v1.0/reaction', { status: 500 });
  await page.getByRole('article').first().getByRole('button', { name: 'Reply' }).click();
  const composer = page.getByRole('textbox').filter({ visible: true });
  await composer.pressSequentially(text.slice(0, 10));
  await release();
  // The remaining 22 characters take about 2.2 seconds, so the error arrives while the member is
  // still typing.
  await composer.pressSequentially(text.slice(10), { delay: 100 });
  await expect(composer).toHaveValue(text);
  await expect(page.getByRole('alertdialog')).toContainText('Retry');
});

/**
 * Covered pages can stay in the document with their own text fields, so the visible one is picked
 * anew at every use.
 */
const composer = (page: Page) => page.getByRole('textbox').filter({ visible: true });
const openReply = (page: Page) =>
  page.getByRole('article').first().getByRole('button', { name: 'Reply' }).click();
const openNewPost = (page: Page) => page.getByRole('tab', { name: 'Post', exact: true }).click();

// Every case leaves the page it sent from and writes in a different place, so the failure arrives
// away from the text it belongs to.
for (const { what, path, send, openNext } of [
  {
    what: 'a comment',
    path: '/feeds/api/v1.0/reaction',
    send: async (page: Page) => {
      await openReply(page);
      await composer(page).fill('Ginger tea');
      await button(page, labels.post).click();
      await button(page, 'Back').click();
    },
    openNext: openNewPost,
  },
  {
    what: 'a post',
    path: '/feeds/api/v1.0/feed/user_private',
    send: async (page: Page) => {
      await openNewPost(page);
      await composer(page).fill('Ginger tea');
      await button(page, 'Choose a forum').click();
      await page.getByText(kitchen.name).filter({ visible: true }).last().click();
      await button(page, labels.post).click();
      await expect(composer(page)).not.toBeEditable(); // sending
      await button(page, 'Close').click();
    },
    openNext: openReply,
  },
  {
    what: 'a chat message',
    path: '/chat/messages/send',
    send: async (page: Page) => {
      await openChat(page, 'ria');
      await sendMessage(page, 'Ginger tea');
      await button(page, 'Back').click();
    },
    openNext: openReply,
  },
]) {
  test(`the alert about ${what} that can’t be sent waits until the member has stopped writing`, async ({
    page,
  }) => {
    await signIn(page);
    // POST restricts the hold to sending, so loading from the same path still works.
    const release = await holdRequest(page, path, { method: 'POST', status: 500 });
    await send(page);
    await openNext(page);
    await composer(page).pressSequentially(text.slice(0, 10));
    await release();
    await order(page, { path, method: 'POST', status: 500, times: 9 }); // retries fail as well
    await composer(page).pressSequentially(text.slice(10), { delay: 100 });
    await expect(composer(page)).toHaveValue(text);
    await expect(page.getByRole('alertdialog')).toContainText('can’t be sent');
  });
}
