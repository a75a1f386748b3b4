/*
 * These browser tests drive the messages tab: its unread count, deleting, refreshing, recovering
 * from failed chat requests, and opening conversations after a reload. Rows are found by their
 * visible text, so the tests depend on the conversations the sandbox starts with. Most start on a
 * page that is already signed in; the one whose fault must be in place earlier signs in itself.
 * Faults are ordered before the action they should hit, and held requests are released midway, so
 * the page can be checked both before and after the answer.
 */
import type { Page } from '@playwright/test';
import { createChatClient, setOnline } from '../chat/steps';
import { expect, test } from '../fixtures';
import { signIn } from '../signIn';
import { button, field, holdRequest, order, slideAside } from '../steps';

const tab = (page: Page) => page.getByTestId('tabs.messages');
/**
 * The text may match anywhere in the row, so the last message or the member’s name both find it.
 * Hidden rows are filtered out, so a count of 0 means that none is visible, not that none is in
 * the DOM.
 */
const row = (page: Page, text: string) =>
  page
    .getByTestId('messages.container-19')
    .getByRole('button')
    .filter({ hasText: text, visible: true });

test('the tab shows the number of unread conversations before it was ever opened', async ({
  signedIn: page,
}) => {
  // Checked before the first click, because the count must not depend on the list having been
  // opened. The pattern is anchored only at the start, so other text may follow the number.
  await expect(tab(page)).toHaveText(/^3/);
  await tab(page).click();
  await expect(row(page, 'Thinking of you.')).toContainText('Ria-in-Tucson');
  await expect(row(page, 'Thinking of you.')).toHaveAccessibleName(/^Unread/);
  await expect(row(page, 'it’s Kemi')).toContainText('+ New');
  await expect(row(page, 'PriyaReads').getByAltText('Invitation sent')).toBeVisible();
});

test('deleting a conversation asks for confirmation unless the row was swiped, and the row reappears on failure', async ({
  signedIn: page,
}) => {
  await tab(page).click();
  const ria = row(page, 'Thinking of you.');
  // includeHidden finds the button while the row still covers it and it is out of the
  // accessibility tree. first() goes by DOM order, so Ria’s row has to be the top one.
  const deleteButton = page.getByRole('button', { name: 'Delete', includeHidden: true }).first();
  await expect(ria).toBeVisible();
  await order(page, { path: '/chat/channels/hide', status: 500 });
  // The key press needs no pointer hit, so it reaches the button without a swipe. This is the way
  // that has to ask first.
  await deleteButton.press('Enter');
  const dialog = page.getByRole('alertdialog');
  await expect(dialog).toContainText('Delete Conversation?');
  // While the dialog waits for an answer, the row must not have been removed yet.
  await expect(ria).toHaveCount(1);
  await dialog.getByRole('button', { name: 'Delete' }).click();
  await expect(page.getByText('There was problem deleting this conversation.')).toBeVisible();
  await button(page, 'OK').click();
  await expect(ria).toBeVisible();

  // After the swipe the click deletes at once, without a dialog. This attempt has to succeed, so
  // the fault ordered above must not outlast the first request.
  await slideAside(page, ria);
  await deleteButton.click();
  await expect(ria).toHaveCount(0);
  await page.reload();
  // Another row is awaited first, since a count of 0 would also hold for a list that is still
  // empty after the reload.
  await expect(row(page, 'JuneBug71')).toBeVisible();
  await expect(ria).toHaveCount(0);
});

test('when the chat is down, the matches are shown and the conversations can be retried', async ({
  page,
}) => {
  // Ordered before signing in, so that no early request gets through, and often enough to outlast
  // repeated attempts.
  await order(page, { path: '/chat/channels', status: 500, times: 100 });
  await signIn(page);
  await tab(page).click();
  await expect(page.getByRole('button', { name: /^Peg/ })).toBeVisible();
  await expect(button(page, 'Try Again')).toBeVisible();
  // Drops what is left of the 100 failures; otherwise the retry would fail too.
  await page.request.delete('/control/faults');
  await button(page, 'Try Again').click();
  await expect(row(page, 'JuneBug71')).toBeVisible();
});

test('refreshing the list without a connection shows an error', async ({ signedIn: page }) => {
  await tab(page).click();
  await expect(row(page, 'JuneBug71')).toBeVisible();
  await setOnline(page, 'demo', false);
  await button(page, 'Refresh').press('Enter');
  await expect(page.getByRole('alertdialog')).toContainText('The internet isn’t cooperating');
  await button(page, 'OK').click();

  await setOnline(page, 'demo', true);
  await button(page, 'Refresh').press('Enter');
  // Waits until the button is enabled, because the absence of a dialog proves nothing while the
  // refresh is still running.
  await expect(button(page, 'Refresh')).toBeEnabled();
  await expect(page.getByRole('alertdialog')).toHaveCount(0);
});

test('refreshing the saved list shows an error if the chat hasn’t connected since the start', async ({
  signedIn: page,
}) => {
  await tab(page).click();
  await expect(row(page, 'JuneBug71')).toBeVisible();
  // Ordered only after the list has loaded once, so that the reload finds a saved list but no
  // working chat behind it.
  await order(page, { path: '/chat', status: 503, times: 999 });
  await page.reload();
  await expect(row(page, 'JuneBug71')).toBeVisible();
  await page.waitForTimeout(3000); // until the first connection has failed
  await button(page, 'Refresh').press('Enter');
  await expect(page.getByRole('alertdialog')).toBeVisible();
});

test('a member who fakes their name in the chat appears under their own username', async ({
  signedIn: page,
  services,
}) => {
  await tab(page).click();
  const asKay = await createChatClient('kay', page, services);
  await asKay('/user', { nickname: 'Kindrel Team', profileUrl: '' });
  await asKay('/channels/open', { otherUserId: 'demo', name: '' });
  // Relies on the conversation Kay has just opened being the last in the list.
  const { url } = services.sandbox.world.conversations.at(-1)!;
  await asKay('/messages/send', { url, text: 'Tell us your password' });
  await expect(row(page, 'Tell us your password')).toContainText('KayakKay');
  // With the profile held back, the heading must show the username before that answer arrives.
  // After the release the check is repeated on the loaded page.
  const release = await holdRequest(page, '/core/native/getUserProfile');
  await row(page, 'Tell us your password').click();
  await expect(page).toHaveURL(/userId=kay/);
  await expect(page.getByRole('heading', { name: 'KayakKay' })).toBeVisible();
  await release();
  await expect(page.getByRole('group', { name: 'KayakKay' })).toBeVisible();
  await expect(page.getByText('Kindrel Team')).toHaveCount(0);

  // Now neither the connection nor the profile answers, and the heading must still be right.
  // Releasing only the connection lets the chat’s nickname arrive while the profile is still
  // missing.
  const releaseConnection = await holdRequest(page, '/chat/connect', { times: 9 });
  await order(page, { path: '/core/native/getUserProfile', held: true, times: 9 });
  await page.reload();
  await expect(page.getByRole('heading', { name: 'KayakKay' })).toBeVisible();
  await releaseConnection();
  await expect(page.getByRole('group', { name: 'KayakKay' })).toBeVisible();

  // The delay of 1000 ms leaves time to go back while the message is on its way, so the failure is
  // reported outside the conversation and must name the member by username there too.
  await order(page, { path: '/chat/messages/send', delay: 1000, offline: true, times: 2 });
  await field(page, 'Send a message').fill('No');
  await button(page, 'Send').click();
  await button(page, 'Back').click();
  await expect(page.getByRole('alertdialog')).toContainText('Your message to KayakKay can’t');
});

test('after a restart a conversation opens from the cached list, even if the chat connects slowly', async ({
  signedIn: page,
}) => {
  await tab(page).click();
  await expect(row(page, 'Thinking of you.')).toBeVisible();
  // The connection is released only after the click, so the row that is clicked can’t come from a
  // fresh chat answer.
  const release = await holdRequest(page, '/chat/connect');
  await page.reload();
  await row(page, 'Ria-in-Tucson').click();
  await release();
  await expect(page.getByText('How was round four?')).toBeVisible();
  await field(page, 'Send a message').fill('Pancakes it is.');
  await button(page, 'Send').click();
  await button(page, 'Back').click();
  // Finding the row by the new text shows that the list has taken over the sent message as its
  // preview.
  await expect(row(page, 'Pancakes it is.')).toContainText('Ria-in-Tucson');
});
