/*
 * Walks through feeds, threads, likes, notifications, search, bookmarks, messages and a profile to
 * check that nothing by a blocked member is shown. The same test runs for both directions of a
 * block, which differ only in the list where Kit is entered and in whether the chat stays. Nearly
 * everything Kit writes has a twin by Nell, and waiting for the twin shows that a page has loaded
 * before Kit’s absence is checked.
 */
import type { Page } from '@playwright/test';
import { addMessage, getOrCreateConversation } from '../../sandbox/chat/conversations';
import { expect, test } from '../fixtures';
import { signIn } from '../signIn';
import { button, follow, kitchen, post } from '../steps';

const visibleText = (page: Page, text: string | RegExp) =>
  page.getByText(text).filter({ visible: true });
const work = { id: 'work-and-money', name: 'Work and money' };

// Kit writes about thistles, Nell about clover. The services send both, so the app has to hide what Kit writes.
for (const [who, list] of [
  ['whom the current member has blocked', 'blockedByMe'],
  ['who has blocked the current member', 'blockedMe'],
] as const) {
  test(`posts and comments by a member ${who} appear nowhere`, async ({
    page,
    services: { sandbox },
  }) => {
    test.slow(); // visits a dozen pages
    const { feeds, world } = sandbox;
    // Calls write once per author, so that both go through the same code and differ only in the
    // name and the plant.
    const forBothAuthors = (write: (by: string, plant: string) => void) => {
      write('nell', 'clover');
      write('kit', 'thistle');
    };
    forBothAuthors((by, plant) => feeds.addPost({ by, text: `Garden ${plant}`, group: kitchen }));
    const postId = feeds.addPost({ by: 'demo', text: 'What grows?', group: kitchen }).id;
    const commentId = feeds.addComment({ post: postId }, { by: 'nell', text: 'Try clover' }).id;
    forBothAuthors((by, plant) => {
      feeds.addComment({ post: postId }, { by, text: `Only ${plant}` });
      feeds.addComment({ comment: commentId }, { by, text: `Or ${plant}` });
      feeds.addEmojiReaction('love', by, { post: postId });
      const conversation = getOrCreateConversation(world, 'demo', by, '');
      addMessage(world, conversation, { by, text: `Dried ${plant}`, customType: '' });
    });
    // Here Nell replies to Kit, and demo bookmarks the reply. The bookmarks must show “No, mint”
    // without the comment it answers.
    const { id: parentId } = feeds.addComment({ post: postId }, { by: 'kit', text: 'Or thistles' });
    const { id: replyId } = feeds.addComment(
      { comment: parentId },
      { by: 'nell', text: 'No, mint' },
    );
    feeds.putReaction({ kind: 'bookmarkComment', by: 'demo', on: { reaction: replyId } });
    forBothAuthors((by, plant) => {
      Object.assign(world.members[by]?.profile ?? {}, { aboutMe: `My garden is all ${plant}` });
    });
    feeds.addPost({ by: 'kit', text: 'Paid in thistles', group: work });
    // Only the answer about the current member is changed, and the sandbox itself knows of no
    // block, so it goes on sending Kit’s content. The route must be set before signing in, as the
    // app may ask for this early.
    await page.route('**/getMyUserInfo', async (route) => {
      const response = await route.fetch();
      const json = await response.json();
      json.userAccount.blockStatus[list] = ['kit'];
      await route.fulfill({ response, json });
    });
    // Finds hidden elements too. The name is anchored on both sides, so longer texts that merely
    // begin with “Kit” don’t count, while “thistle” matches anywhere, as in “Paid in thistles”.
    const expectNoThistles = () => expect(page.getByText(/thistle|^Kit$/)).toHaveCount(0);

    await signIn(page);
    await expect(post(page, 'Garden clover')).toBeVisible();
    await expectNoThistles();
    forBothAuthors((by, plant) => feeds.addPost({ by, text: `Fresh ${plant}`, group: work }));

    await page.getByRole('tab', { name: 'Forums' }).click();
    // Matches only the beginning, since more text may follow the group’s name on the button.
    const group = (name: string) => button(page, new RegExp(`^${name}`));
    await group(kitchen.name).click();
    await expect(post(page, 'Garden clover')).toBeVisible();
    // Written while the group is open, so these posts must arrive without a reload, and Kit’s must
    // be dropped on that way as well.
    forBothAuthors((by, plant) => feeds.addPost({ by, text: `Late ${plant}`, group: kitchen }));
    await expect(post(page, 'Late clover')).toBeVisible();
    await expectNoThistles();

    await visibleText(page, 'What grows?').click();
    await expect(visibleText(page, 'Or clover')).toBeVisible();
    forBothAuthors((by, plant) =>
      feeds.addComment({ post: postId }, { by, text: `Late ${plant}` }),
    );
    // A post with the same text was written above, so the last match is taken.
    await expect(visibleText(page, 'Late clover').last()).toBeVisible();
    await expectNoThistles();
    // Nell and Kit both reacted, so the button still says 2, but the list behind it may name only
    // Nell.
    await button(page, '2 likes').click();
    await expect(visibleText(page, 'Likes')).toBeVisible();
    await expect(button(page, 'Nell').last()).toBeVisible();
    await expectNoThistles();

    await page.goto('/');
    await button(page, /^Notifications/).click();
    await expect(visibleText(page, /^Nell/).first()).toBeVisible();
    await expect(visibleText(page, /^Kit/)).toHaveCount(0);
    await button(page, 'Close').click();

    await button(page, 'Search').click();
    // “garden” occurs in the posts and in the profiles of both authors, so one search covers both
    // tabs.
    await page.getByRole('textbox', { name: /^Search / }).fill('garden');
    await page.keyboard.press('Enter');
    await expect(post(page, 'Garden clover')).toBeVisible();
    await expectNoThistles();
    await page.getByRole('tab', { name: 'Members', exact: true }).click();
    await expect(visibleText(page, /My garden is all clover/)).toBeVisible();
    await expectNoThistles();
    await button(page, 'Back').last().click();

    await button(page, 'Menu').click();
    await page.getByRole('link', { name: 'Bookmarks', exact: true }).click();
    await page.getByRole('tab', { name: 'Comments' }).click();
    await expect(post(page, 'No, mint')).toBeVisible();
    await expectNoThistles();
    await button(page, 'Back').last().click();

    await page.getByTestId('tabs.messages').click();
    await expect(visibleText(page, 'Dried clover')).toBeVisible();
    // A member who was blocked must not find out, so their chat stays in the list.
    await expect(visibleText(page, 'Dried thistle')).toHaveCount(list === 'blockedByMe' ? 0 : 1);

    // Unlike the chat list, the profile is closed in both directions of the block.
    await follow(page, sandbox, 'profile/kit');
    await expect(visibleText(page, 'This profile can’t be shown.')).toBeVisible();
    await expect(page.getByRole('heading', { name: 'Kit' })).toHaveCount(0);
  });
}
