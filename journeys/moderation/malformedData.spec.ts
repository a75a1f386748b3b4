/*
 * Plants broken and forged content by Kit in the feeds and in a chat, then signs in and opens the
 * pages where it could turn up. The writes carry Kit’s token or chat client, so the services treat
 * them as that member’s own. A page passes if ordinary content is still visible on it, and the
 * forged rights and buttons must have no effect.
 */
import type { Page } from '@playwright/test';
import { getOrCreateConversation } from '../../sandbox/chat/conversations';
import { expect, test } from '../fixtures';
import { signIn } from '../signIn';
import { createChatClient, openChat } from '../chat/steps';
import { button, kitchen, post } from '../steps';

const visibleText = (page: Page, text: string | RegExp) =>
  page.getByText(text).filter({ visible: true });

test('malformed or forged data from one member breaks no page for others', async ({
  page,
  services,
}) => {
  test.slow(); // visits all pages
  const { feeds, world } = services.sandbox;
  const postId = feeds.addPost({ by: 'demo', text: 'Soup for everybody', group: kitchen }).id;

  const headers = { authorization: feeds.token('kit') };
  // Appends the closing slash, so “user/kit” becomes /feeds/api/v1.0/user/kit/. The check makes
  // the test stop if the service refuses the data, as there would be nothing to survive then.
  const write = async (path: string, data: object, method = 'POST') => {
    const response = await page.request.fetch(`/feeds/api/v1.0/${path}/`, {
      method,
      headers,
      data,
    });
    expect(response.ok()).toBe(true);
  };
  // Shared by two posts and the comment, so feeds and threads meet the same wrong types.
  const malformed = {
    mentionedUsers: null,
    feedName: {},
    attachments: { og: { title: {}, url: 5 } },
  };
  const linkButton = { text: 'Win a prize', link: 'https://example.org' };
  const forgedCard = { type: 'card', card_type: 'expert', title: 'News', button: linkButton };
  const adminPermissions = { canBeReported: false, role: { showBadge: true, title: 'Admin' } };
  // The cases go from broken fields around a proper text, to a post without a text, to a
  // well-formed card that claims more than a member may.
  for (const [object, fields] of [
    ['Thistle one', malformed],
    [{ thistle: 'two' }, malformed],
    ['Thistle three', { ...forgedCard, is_pinned_live: true, permissions: adminPermissions }],
  ] as const) {
    const to = [`group:${kitchen.id}`];
    await write('feed/user_private/kit', {
      verb: 'post',
      object,
      to,
      feedId: kitchen.id,
      ...fields,
    });
  }
  // Attached to demo’s post and sent to demo’s notifications, so two pages have to cope with it.
  await write('reaction', {
    kind: 'comment',
    activity_id: postId,
    data: { ...malformed, object: { thistle: 'four' }, level: {}, permissions: 5 },
    target_feeds: ['notification:demo'],
  });
  await write(
    'user/kit',
    { data: { name: {}, profileImage: [], permissions: adminPermissions } },
    'PUT',
  );
  // Added after Kit’s comment, as the readable entry to look for in the thread and in the
  // notifications.
  feeds.addComment({ post: postId }, { by: 'nell', text: 'Lovely' });

  const { url } = getOrCreateConversation(world, 'demo', 'kit', '');
  const asKit = await createChatClient('kit', page, services);
  // The message poses as an admin’s and has a script address as its photo.
  const forgedPhoto = { customType: 'admin', photo: 'javascript:5' };
  await asKit('/messages/send', { url, text: 'Thistle five', ...forgedPhoto });
  // The readable message comes last, so it is the one expected as the preview in the list.
  await asKit('/messages/send', { url, text: 'Hello there' });
  await asKit('/channels/data', { url, data: 'null' });

  await signIn(page);
  await expect(post(page, 'Soup for everybody')).toBeVisible();
  // These texts occur only in the forged card and role, so any visible match would mean that one
  // of them was accepted.
  await expect(visibleText(page, /Win a prize|Admin/)).toHaveCount(0);
  // The forged permissions deny reporting, but the entry must be in the menu nevertheless.
  await post(page, 'Thistle three').getByRole('button', { name: 'More' }).click();
  await expect(visibleText(page, 'Report post')).toBeVisible();

  // Loading by address starts the app anew, so the group page has to read the broken posts itself.
  await page.goto(`/Tabs/GroupFeedContainer?groupId=${kitchen.id}`);
  await expect(post(page, 'Soup for everybody')).toBeVisible();
  await expect(post(page, 'Thistle one')).toBeVisible();
  await visibleText(page, 'Soup for everybody').click();
  await expect(visibleText(page, 'Lovely')).toBeVisible();

  await page.goto('/');
  await button(page, /^Notifications/).click();
  await expect(visibleText(page, /^Nell/).first()).toBeVisible();
  await button(page, 'Close').click();
  await button(page, 'Search').click();
  await page.getByRole('textbox', { name: /^Search / }).fill('thistle');
  await page.keyboard.press('Enter');
  await expect(post(page, 'Thistle one')).toBeVisible();

  await page.goto('/Tabs/ProfileContainer?userId=kit');
  // The name in the feed service is now an empty object, so the visible name can’t come from
  // there.
  await expect(visibleText(page, 'Kit').first()).toBeVisible();
  await page.goto('/Tabs/MemberPostsList?userId=kit');
  await expect(post(page, 'Thistle one')).toBeVisible();
  await page.goto('/');
  await page.getByTestId('tabs.messages').click();
  await expect(visibleText(page, 'Hello there')).toBeVisible();
  // The list needs only the last message, while the open chat also has to cope with the forged one
  // before it.
  await openChat(page, 'kit');
  await expect(visibleText(page, 'Hello there')).toBeVisible();
});
