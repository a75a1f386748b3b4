/*
 * One member, Kit, writes malformed and forged data directly to the feed and chat services, and
 * then somebody else walks through the app. Everything is written before signing in, so the pages
 * meet it on their first load. Ordinary content, such as the soup post and Nell’s comment, lies
 * next to it, and seeing that content shows that a page still works.
 */
import type { Page } from '@playwright/test';
import { openConversation } from '../../sandbox/chat/conversations';
import { expect, test } from '../fixtures';
import { signIn } from '../signIn';
import { chatAs, openChat } from '../chat/steps';
import { button, kitchen, post } from '../steps';

const shown = (page: Page, text: string | RegExp) => page.getByText(text).filter({ visible: true });

test('whatever a member writes with their own token, all pages go on for everybody', async ({
  page,
  services,
}) => {
  test.slow(); // all pages
  const { feeds, world } = services.sandbox;
  const soup = feeds.addPost({ by: 'demo', text: 'Soup for everybody', group: kitchen }).id;

  const headers = { authorization: feeds.token('kit') };
  // Every write must be accepted. If one were refused, the pages would pass without ever having
  // met the data.
  const write = async (path: string, data: object, method = 'POST') => {
    const answer = await page.request.fetch(`/feeds/api/v1.0/${path}/`, { method, headers, data });
    expect(answer.ok()).toBe(true);
  };
  // The types are wrong on purpose: null, empty objects, and a number as the URL.
  const none = { mentionedUsers: null, feedName: {}, attachments: { og: { title: {}, url: 5 } } };
  const prize = { text: 'Win a prize', link: 'https://example.org' };
  const forged = { type: 'card', card_type: 'expert', title: 'News', button: prize };
  const rights = { canBeReported: false, role: { showBadge: true, title: 'Admin' } };
  // The first post has a text but broken fields, the second has an object instead of a text, and
  // the third poses as a card with a button and special rights.
  for (const [object, more] of [
    ['Thistle one', none],
    [{ thistle: 'two' }, none],
    ['Thistle three', { ...forged, is_pinned_live: true, permissions: rights }],
  ] as const) {
    const to = [`group:${kitchen.id}`];
    await write('feed/user_private/kit', { verb: 'post', object, to, feedId: kitchen.id, ...more });
  }
  // The comment also targets the notifications of demo, so the broken data reaches that page as
  // well.
  await write('reaction', {
    kind: 'comment',
    activity_id: soup,
    data: { ...none, object: { thistle: 'four' }, level: {}, permissions: 5 },
    target_feeds: ['notification:demo'],
  });
  // Replaces Kit’s name in the feed service with an object. The profile page must show “Kit” all
  // the same.
  await write('user/kit', { data: { name: {}, profileImage: [], permissions: rights } }, 'PUT');
  feeds.addComment({ post: soup }, { by: 'nell', text: 'Lovely' });

  const { url } = openConversation(world, 'demo', 'kit', '');
  const inChat = await chatAs('kit', page, services);
  const forgedPhoto = { customType: 'admin', photo: 'javascript:5' };
  await inChat('/messages/send', { url, text: 'Thistle five', ...forgedPhoto });
  await inChat('/messages/send', { url, text: 'Hello there' });
  // The string is valid JSON but parses to null, so reading a property of the result without a
  // check would throw.
  await inChat('/channels/data', { url, data: 'null' });

  await signIn(page);
  await expect(post(page, 'Soup for everybody')).toBeVisible();
  // Neither the card’s button nor the badge from the forged role may be seen.
  await expect(shown(page, /Win a prize|Admin/)).toHaveCount(0);
  // The post claims canBeReported: false, yet its menu must still offer the report.
  await post(page, 'Thistle three').getByRole('button', { name: 'More' }).click();
  await expect(shown(page, 'Report post')).toBeVisible();

  await page.goto(`/Tabs/GroupFeedContainer?groupId=${kitchen.id}`);
  await expect(post(page, 'Soup for everybody')).toBeVisible();
  await expect(post(page, 'Thistle one')).toBeVisible();
  await shown(page, 'Soup for everybody').click();
  await expect(shown(page, 'Lovely')).toBeVisible();

  await page.goto('/');
  await button(page, /^Notifications/).click();
  // Nell’s comment is the ordinary entry that has to survive next to Kit’s broken one.
  await expect(shown(page, /^Nell/).first()).toBeVisible();
  await button(page, 'Close').click();
  await button(page, 'Search').click();
  await page.getByRole('textbox', { name: /^Search / }).fill('thistle');
  await page.keyboard.press('Enter');
  await expect(post(page, 'Thistle one')).toBeVisible();

  await page.goto('/Tabs/ProfileContainer?userId=kit');
  await expect(shown(page, 'Kit').first()).toBeVisible();
  await page.goto('/Tabs/MemberPostsList?userId=kit');
  await expect(post(page, 'Thistle one')).toBeVisible();
  await page.goto('/');
  await page.getByTestId('tabs.messages').click();
  await expect(shown(page, 'Hello there')).toBeVisible();
  await openChat(page, 'kit');
  await expect(shown(page, 'Hello there')).toBeVisible();
});
