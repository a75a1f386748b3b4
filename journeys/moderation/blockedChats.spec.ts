/*
 * Checks that a blocked member’s chat can no longer be reached, whether the block comes from the
 * chat, from a thread or from another device. The tests act in the browser and then compare the
 * pages with the sandbox’s records of reports, blocks and cleared messages. Old ways into the
 * chat, such as a push notification or a direct address, are tried as well.
 */
import type { Page } from '@playwright/test';
import { openPageAs, composer, openChat, chatMessage, sendMessage } from '../chat/steps';
import { expect, test, type Services } from '../fixtures';
import { signIn } from '../signIn';
import { button, home, kitchen, leaveAppAndReturn, post } from '../steps';
import { confirm } from './steps';

const visibleText = (page: Page, text: string | RegExp) =>
  page.getByText(text).filter({ visible: true });
const unavailableText = 'This conversation is no longer available.';

/**
 * Returns the sandbox’s own object, so its messages and readers reflect whatever happens later in
 * a test.
 */
const getRiaChat = ({ world }: Services['sandbox']) =>
  world.conversations.find(({ url }) => url === 'demo--ria')!;

/** Simulates the member tapping an old push notification of the chat with Ria. */
async function tapOldPush(page: Page, { world }: Services['sandbox']): Promise<void> {
  // Takes the token the app has stored and enters it as a device of demo, so the page has to be
  // loaded and have its token before this is called.
  const pushToken = await page.evaluate(() => localStorage.getItem('pushToken'));
  Object.assign(world.members.demo?.devices ?? {}, { browser: { pushToken } });
  const data = { sendbird: { channel: { channel_url: 'demo--ria', name: '' } } };
  await page.request.post('/control/push', { data: { member: 'demo', opened: true, data } });
}

test('a member reported from a chat can’t be reached any more and isn’t notified', async ({
  page,
  browser,
  services,
}) => {
  test.slow(); // two members, so two browsers
  const { sandbox } = services;
  const { messages, readers } = getRiaChat(sandbox);
  // Read before demo answers, because the last message is a different one afterwards. The report
  // is expected to name this earlier message.
  const { id: reportedId } = messages.at(-1)!;
  const ria = await openPageAs(browser, services, 'ria@example.com');
  await openChat(ria, 'demo');
  await signIn(page);
  await openChat(page, 'ria');
  await expect(chatMessage(page, 'And now?')).toBeVisible();
  await sendMessage(page, 'Leave me alone');
  await expect(chatMessage(page, 'Leave me alone')).toBeVisible();

  await button(page, 'Conversation menu').click();
  await visibleText(page, 'Report & Block Member').click();
  // Two questions follow each other, and the second button appears only after the first was
  // clicked.
  for (const label of ['Report', 'I’m sure'])
    await page.getByRole('alertdialog').getByRole('button', { name: label }).click();
  await expect(visibleText(page, /has been blocked/)).toBeVisible();
  await expect(page).not.toHaveURL(/ChatContainer/);
  expect(sandbox.world.reports).toEqual([
    expect.objectContaining({ by: 'demo', about: 'ria', postId: String(reportedId) }),
  ]);
  expect(sandbox.world.members.demo?.blockedIds).toEqual(['ria']);
  // By now the last message is “Leave me alone”, so the history must be cleared up to and
  // including demo’s own answer.
  expect(readers.demo?.cleared).toBe(messages.at(-1)!.id);

  // Ria’s message must seem to be sent as usual: it appears, the field is emptied, and nothing on
  // her page mentions a block.
  await sendMessage(ria, 'Are you there?');
  await expect(chatMessage(ria, 'Are you there?')).toBeVisible();
  await expect(composer(ria)).toHaveValue('');
  await expect(ria.getByRole('alertdialog')).toHaveCount(0);
  await expect(ria.getByText(/block/i)).toHaveCount(0);

  // Tries both remaining ways in, first the notification and then the address of the chat.
  await tapOldPush(page, sandbox);
  await expect(visibleText(page, unavailableText)).toBeVisible();
  await page.goto('/Tabs/ChatContainer?userId=ria');
  await expect(visibleText(page, unavailableText)).toBeVisible();
  await expect(composer(page)).toHaveCount(0);
  // Hidden elements count here too, so the old messages may not even be in the DOM.
  await expect(page.getByText(/Are you there|And now/)).toHaveCount(0);
});

test('blocking a member closes all pages about them in every tab and removes the conversation', async ({
  page,
  services: { sandbox },
}) => {
  test.slow(); // many pages
  sandbox.feeds.addPost({ by: 'ria', text: 'Nobody sleeps', group: kitchen });
  await signIn(page);
  // Piles up pages about Ria: her thread, the chat, her profile, her posts, and the thread once
  // more. The block is made from the last of them.
  await post(page, 'Nobody sleeps').getByText('Nobody sleeps').click();
  await expect(page.getByRole('textbox').filter({ visible: true })).toBeEditable();
  await tapOldPush(page, sandbox);
  await expect(chatMessage(page, 'And now?')).toBeVisible();
  await button(page, 'Conversation menu').click();
  await visibleText(page, 'View Profile').click();
  await button(page, /^Posts/).click();
  await visibleText(page, 'Nobody sleeps').click();
  await expect(page.getByRole('textbox').filter({ visible: true })).toBeEditable();
  await button(page, 'More').first().click();
  await visibleText(page, 'Block @').click();
  await confirm(page);
  await expect(visibleText(page, /has been blocked/)).toBeVisible();
  await expect(page.getByTestId('tabs.messages')).toBeVisible();
  // Not limited to visible text, so pages left open behind the current one must be gone as well.
  await expect(page.getByText(/And now|Nobody sleeps/)).toHaveCount(0);
  // Blocking from a thread must clear the chat too, although the chat wasn’t in front.
  expect(getRiaChat(sandbox).readers.demo?.cleared).toBeGreaterThan(0);
  await home(page).click();
  await expect(page.getByText('Nobody sleeps')).toHaveCount(0);
  // An empty feed would also lack Ria’s post, so at least one other article must be visible.
  await expect(page.getByRole('article').filter({ visible: true }).first()).toBeVisible();
});

test('a member blocked on another device can’t be reached here once the app is shown again', async ({
  page,
  services: { sandbox },
}) => {
  await signIn(page);
  await openChat(page, 'ria');
  await expect(chatMessage(page, 'And now?')).toBeVisible();
  // Changes the sandbox without any request from this page, so the app can learn of the block only
  // by asking again when it is shown.
  sandbox.world.members.demo?.blockedIds.push('ria');
  await leaveAppAndReturn(page);
  await expect(page).not.toHaveURL(/ChatContainer/);
  await expect(composer(page)).toHaveCount(0);
});
