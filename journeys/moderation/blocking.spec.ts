import type { Page } from '@playwright/test';
import { addMessage, openConversation } from '../../sandbox/chat/conversations';
import { expect, test } from '../fixtures';
import { signIn } from '../signIn';
import { button, follow, kitchen, post } from '../steps';

const shown = (page: Page, text: string | RegExp) => page.getByText(text).filter({ visible: true });
const work = { id: 'work-and-money', name: 'Work and money' };

// Kit writes of thistles, Nell of clover. The services send both: it is the app that has to leave Kit out.
for (const [who, list] of [
  ['whom the member has blocked', 'blockedByMe'],
  ['who has blocked the member', 'blockedMe'],
] as const) {
  test(`somebody ${who} is in no list, and none is told of them`, async ({
    page,
    services: { sandbox },
  }) => {
    test.slow(); // a dozen pages
    const { feeds, world } = sandbox;
    const both = (write: (by: string, plant: string) => void) => {
      write('nell', 'clover');
      write('kit', 'thistle');
    };
    both((by, plant) => feeds.addPost({ by, text: `Garden ${plant}`, group: kitchen }));
    const own = feeds.addPost({ by: 'demo', text: 'What grows?', group: kitchen }).id;
    const first = feeds.addComment({ post: own }, { by: 'nell', text: 'Try clover' }).id;
    both((by, plant) => {
      feeds.addComment({ post: own }, { by, text: `Only ${plant}` });
      feeds.addComment({ comment: first }, { by, text: `Or ${plant}` });
      feeds.addFeeling('love', by, { post: own });
      const conversation = openConversation(world, 'demo', by, '');
      addMessage(world, conversation, { by, text: `Dried ${plant}`, customType: '' });
    });
    both((by, plant) => {
      Object.assign(world.members[by]?.profile ?? {}, { aboutMe: `My garden is all ${plant}` });
    });
    feeds.addPost({ by: 'kit', text: 'Paid in thistles', group: work });
    await page.route('**/getMyUserInfo', async (route) => {
      const response = await route.fetch();
      const json = await response.json();
      json.userAccount.blockStatus[list] = ['kit'];
      await route.fulfill({ response, json });
    });
    const noThistles = () => expect(page.getByText(/thistle|^Kit$/)).toHaveCount(0);

    await signIn(page);
    await expect(post(page, 'Garden clover')).toBeVisible();
    await noThistles();
    both((by, plant) => feeds.addPost({ by, text: `Fresh ${plant}`, group: work }));

    await page.getByRole('tab', { name: 'Forums' }).click();
    const group = (name: string) => button(page, new RegExp(`^${name}`));
    await group(kitchen.name).click();
    await expect(post(page, 'Garden clover')).toBeVisible();
    both((by, plant) => feeds.addPost({ by, text: `Late ${plant}`, group: kitchen }));
    await expect(post(page, 'Late clover')).toBeVisible();
    await noThistles();

    await shown(page, 'What grows?').click();
    await expect(shown(page, 'Or clover')).toBeVisible();
    both((by, plant) => feeds.addComment({ post: own }, { by, text: `Late ${plant}` }));
    await expect(shown(page, 'Late clover').last()).toBeVisible();
    await noThistles();
    await button(page, '2 likes').click();
    await expect(shown(page, 'Likes')).toBeVisible();
    await expect(button(page, 'Nell').last()).toBeVisible();
    await noThistles();

    await page.goto('/');
    await button(page, /^Notifications/).click();
    await expect(shown(page, /^Nell/).first()).toBeVisible();
    await expect(shown(page, /^Kit/)).toHaveCount(0);
    await button(page, 'Close').click();

    await button(page, 'Search').click();
    await page.getByRole('textbox', { name: /^Search / }).fill('garden');
    await page.keyboard.press('Enter');
    await expect(post(page, 'Garden clover')).toBeVisible();
    await noThistles();
    await page.getByRole('tab', { name: 'Members', exact: true }).click();
    await expect(shown(page, /My garden is all clover/)).toBeVisible();
    await noThistles();
    await button(page, 'Back').last().click();

    await page.getByTestId('tabs.messages').click();
    await expect(shown(page, 'Dried clover')).toBeVisible();
    // Who was blocked isn't to find out by it.
    await expect(shown(page, 'Dried thistle')).toHaveCount(list === 'blockedByMe' ? 0 : 1);

    await follow(page, sandbox, 'profile/kit');
    await expect(shown(page, 'This profile can’t be shown.')).toBeVisible();
    await expect(page.getByRole('heading', { name: 'Kit' })).toHaveCount(0);
  });
}
