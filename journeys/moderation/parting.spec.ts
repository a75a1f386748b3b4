/*
 * Plays out what a report or a block does to a chat with another member. The tests act through the
 * pages like a member would, then compare the screen with the sandbox's world, which they read and
 * change directly. A conversation has to be open before it can be seen to close, so each test
 * first waits for one of its messages. Checks that something is absent come after a visible sign
 * that the action took effect, as they would otherwise pass too early.
 */
import type { Page } from '@playwright/test';
import { another, composer, openChat, said, say } from '../chat/steps';
import { expect, test, type Services } from '../fixtures';
import { signIn } from '../signIn';
import { button, home, kitchen, lookAway, post } from '../steps';
import { confirm } from './steps';

/**
 * Pages further down stay in the document, so a text can match more than once. Playwright refuses
 * to click or assert visibility on several matches, hence the filter.
 */
const shown = (page: Page, text: string | RegExp) => page.getByText(text).filter({ visible: true });
const over = 'This conversation is no longer available.';

const withRia = ({ world }: Services['sandbox']) =>
  world.conversations.find(({ url }) => url === 'demo--ria')!;

/** The member taps an old push of that conversation. */
async function tapOldPush(page: Page, { world }: Services['sandbox']): Promise<void> {
  // The token comes from the page's own storage, so the member has to be signed in on this page
  // before the push is tapped.
  const pushToken = await page.evaluate(() => localStorage.getItem('pushToken'));
  Object.assign(world.members.demo?.devices ?? {}, { browser: { pushToken } });
  const data = { sendbird: { channel: { channel_url: 'demo--ria', name: '' } } };
  await page.request.post('/control/push', { data: { member: 'demo', opened: true, data } });
}

test('somebody reported from a chat is out of reach, and isn’t told', async ({
  page,
  browser,
  services,
}) => {
  test.slow(); // two members, so two browsers
  const { sandbox } = services;
  const { messages, readers } = withRia(sandbox);
  // Has to be read before Ria writes again. The report must name this message, and "Are you
  // there?" would become the last one.
  const lastId = messages.at(-1)!.id;
  const ria = await another(browser, services, 'ria@example.com');
  await openChat(ria, 'demo');
  await signIn(page);
  await openChat(page, 'ria');
  await expect(said(page, 'And now?')).toBeVisible();

  await button(page, 'Conversation menu').click();
  await shown(page, 'Report & Block Member').click();
  // The two questions follow each other, so the second button is looked up only after the first
  // was clicked.
  for (const answer of ['Report', 'I’m sure'])
    await page.getByRole('alertdialog').getByRole('button', { name: answer }).click();
  await expect(shown(page, /has been blocked/)).toBeVisible();
  await expect(page).not.toHaveURL(/ChatContainer/);
  // The report holds the id as a string, while the reader's cleared mark below equals the id
  // itself. Comparing the whole list also proves that there is just one report.
  expect(sandbox.world.reports).toEqual([
    expect.objectContaining({ by: 'demo', about: 'ria', postId: String(lastId) }),
  ]);
  expect(sandbox.world.members.demo?.blockedIds).toEqual(['ria']);
  expect(readers.demo?.cleared).toBe(lastId);

  // Ria's message has to look sent: it appears in her chat, her composer is emptied and no dialog
  // or text mentions a block.
  await say(ria, 'Are you there?');
  await expect(said(ria, 'Are you there?')).toBeVisible();
  await expect(composer(ria)).toHaveValue('');
  await expect(ria.getByRole('alertdialog')).toHaveCount(0);
  await expect(ria.getByText(/block/i)).toHaveCount(0);

  await tapOldPush(page, sandbox);
  await expect(shown(page, over)).toBeVisible();
  await page.goto('/Tabs/ChatContainer?userId=ria');
  await expect(shown(page, over)).toBeVisible();
  await expect(composer(page)).toHaveCount(0);
  // There is no visibility filter here, so a hidden page that still holds the messages fails the
  // test too.
  await expect(page.getByText(/Are you there|And now/)).toHaveCount(0);
});

test('with a block all pages about somebody close, in every tab, and their conversation is gone', async ({
  page,
  services: { sandbox },
}) => {
  test.slow(); // many pages
  sandbox.feeds.addPost({ by: 'ria', text: 'Nobody sleeps', group: kitchen });
  await signIn(page);
  // Stacks up pages about Ria: her post, the chat from the push, her profile and then the same
  // post again. The block is chosen on the topmost one.
  await post(page, 'Nobody sleeps').getByText('Nobody sleeps').click();
  await expect(page.getByRole('textbox').filter({ visible: true })).toBeEditable();
  await tapOldPush(page, sandbox);
  await expect(said(page, 'And now?')).toBeVisible();
  await button(page, 'Conversation menu').click();
  await shown(page, 'View Profile').click();
  await button(page, /^Posts/).click();
  await shown(page, 'Nobody sleeps').click();
  await expect(page.getByRole('textbox').filter({ visible: true })).toBeEditable();
  await button(page, 'More').first().click();
  await shown(page, 'Block @').click();
  await confirm(page);
  await expect(shown(page, /has been blocked/)).toBeVisible();
  await expect(page.getByTestId('tabs.messages')).toBeVisible();
  await expect(page.getByText(/And now|Nobody sleeps/)).toHaveCount(0);
  expect(withRia(sandbox).readers.demo?.cleared).toBeGreaterThan(0);
  await home(page).click();
  await expect(page.getByText('Nobody sleeps')).toHaveCount(0);
  // An empty feed would also lack the post, so another article has to be there.
  await expect(page.getByRole('article').filter({ visible: true }).first()).toBeVisible();
});

test('somebody blocked on another device is out of reach here as well, once the member looks', async ({
  page,
  services: { sandbox },
}) => {
  await signIn(page);
  await openChat(page, 'ria');
  await expect(said(page, 'And now?')).toBeVisible();
  // Changes the world behind the app's back, as another device would. The page can notice it only
  // by asking again.
  sandbox.world.members.demo?.blockedIds.push('ria');
  await lookAway(page);
  await expect(page).not.toHaveURL(/ChatContainer/);
  await expect(composer(page)).toHaveCount(0);
});
