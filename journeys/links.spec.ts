import { expect, test } from './fixtures';
import { signIn } from './signIn';
import { button, enterPassword, field, follow, hold, kitchen } from './steps';

test('a link leads to a tab that was never opened, away from the page over the tabs', async ({
  signedIn: page,
  services: { sandbox },
}) => {
  const heading = (name: string) =>
    page.getByRole('heading', { name, exact: true }).filter({ visible: true });
  await page.getByRole('button', { name: 'More' }).first().click();
  await page.getByRole('menuitem', { name: /^Block/ }).click();
  await expect(heading('Block')).toBeVisible();
  await follow(page, sandbox, 'discover');
  await expect(heading('Discover')).toBeVisible();
  await expect(page.getByRole('tab', { name: 'Discover' })).toHaveAttribute(
    'aria-selected',
    'true',
  );
});

test('a push leads to a page in sight, whatever lay over the former one, and what was typed there stays', async ({
  signedIn: page,
  services: { sandbox },
}) => {
  const cover = page.locator('[aria-modal=true]');
  const leadAway = async () => {
    await expect(cover).toBeVisible();
    await follow(page, sandbox, 'profile/kit');
    await expect(page).toHaveURL(/ProfileContainer/);
    await expect(cover).toHaveCount(0);
    await page.goBack();
  };
  await page.getByRole('button', { name: 'More' }).first().click();
  await leadAway();
  await expect(page.getByRole('menu')).toBeVisible();
  await page.goBack();
  await expect(cover).toHaveCount(0);

  await page.getByRole('tab', { name: 'Post', exact: true }).click();
  await button(page, 'Add a photo').click();
  await leadAway();
  await expect(button(page, 'Add a photo')).toBeVisible();
  await button(page, 'Close').click();

  await button(page, 'Search').click();
  await page.getByRole('tab', { name: 'Members' }).click();
  await button(page, 'Location').click();
  const place = field(page, 'Enter your zip code/location*');
  await place.fill('Vermont');
  await leadAway();
  await expect(place).toHaveValue('Vermont');
  await page.goBack();
  await expect(cover).toHaveCount(0);
  await expect(page).toHaveURL(/SearchContainer/);
});

test('what a browser was opened at waits for the sign-in', async ({
  page,
  services: { sandbox },
}) => {
  const { id } = sandbox.feeds.getPostsOf('june')[0] as { id: string };
  await page.addInitScript(() => localStorage.setItem('PUSH_OPT_IN_SHOWN', 'true'));
  await page.goto(`/site/thread?id=${id}`);
  await page.getByRole('link', { name: 'Open the app' }).click();
  await page.getByRole('link', { name: 'Sign in' }).click();
  await enterPassword(page);
  await expect(page).toHaveURL(`/Tabs/GroupThreadContainer?postId=${id}`);
  await button(page, 'Back').click();
  await expect(page.getByTestId('tabs.home')).toBeVisible();
});

test('a link opens its thread or member whatever parameters a mail has added', async ({
  signedIn: page,
  services: { sandbox },
}) => {
  const { id } = sandbox.feeds.getPostsOf('june')[0] as { id: string };
  for (const [path, url] of [
    [`/thread/${id}`, /GroupThreadContainer/],
    ['/profile/june', /ProfileContainer.*june/],
  ] as const) {
    await page.goto(`${path}?utm_source=newsletter`);
    await expect(page).toHaveURL(url);
  }
});

test('an address that somebody made up writes no post and gives a chat no name', async ({
  signedIn: page,
}) => {
  await page.goto('/Tabs/PostToGroupModal/PostToGroupModal?text=Buy+these+pills');
  await expect(page.getByRole('textbox')).toHaveValue('');
  const release = await hold(page, '/chat/channels/open');
  await page.goto('/Tabs/ChatContainer?userId=kay&title=Kindrel+Team');
  await expect(button(page, 'Back')).toBeVisible();
  expect(await page.getByText('Kindrel Team').count()).toBe(0);
  await release();
  await expect(page.getByRole('heading', { name: 'KayakKay' })).toBeVisible();
});

test('the address of a post or member that somebody has written leads to them', async ({
  page,
  services: { sandbox, url },
}) => {
  const { id } = sandbox.feeds.getPostsOf('june')[0] as { id: string };
  const thread = `${url}/site/thread/?id=${id}&utm_medium=share`;
  sandbox.feeds.addPost({
    by: 'kit',
    text: `${thread} by ${url}/site/profile/?id=june`,
    group: kitchen,
  });
  await signIn(page);
  const link = (part: string) => page.getByRole('link', { name: new RegExp(part) }).first();
  await link('site/thread').click();
  await expect(page).toHaveURL(`/Tabs/GroupThreadContainer?postId=${id}`);
  await button(page, 'Back').click();
  await link('site/profile').click();
  await expect(page).toHaveURL(/ProfileContainer.*june/);
});

test('a page that a reload has robbed of its subject leads back', async ({ signedIn: page }) => {
  await page
    .getByText(/^\d+ likes?$/)
    .first()
    .click();
  await expect(page).toHaveURL(/ReactionsListContainer/);
  await page.reload();
  await expect(page).toHaveURL(/HomeFeedStack/);
  await expect(page.getByRole('article').first()).toBeVisible();
});

test('the second of two quick presses is not taken for the next page', async ({
  signedIn: page,
}) => {
  await page.getByTestId('tabs.forums').click();
  await page.getByText(kitchen.name).filter({ visible: true }).first().click();
  await page.getByRole('article').filter({ visible: true }).first().click();
  await expect(page).toHaveURL(/GroupThreadContainer/);
  await button(page, 'Back').dblclick();
  await expect(page).toHaveURL(/GroupFeedContainer/);
});
