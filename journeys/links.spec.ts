/*
 * Drives the app in a browser and checks which page a link, a push, a reload or Back leads to. Six
 * tests begin on the signedIn page; the other two take the bare page, because a link must be
 * opened or a post added before the sign-in. Post ids come from the sandbox, and the container
 * name in the URL tells which page the app has opened.
 */
import { expect, test } from './fixtures';
import { signIn } from './signIn';
import { button, countRequests, enterPassword, field, follow, holdRequest, kitchen } from './steps';

test('a link closes the page above the tabs and opens a tab for the first time', async ({
  signedIn: page,
  services: { sandbox },
}) => {
  // The visible filter skips headings that are in the DOM but hidden, so a covered page can't
  // satisfy the check.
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

test('a push opens its page above any overlay, and Back returns to the overlay with its input', async ({
  signedIn: page,
  services: { sandbox },
}) => {
  const overlay = page.locator('[aria-modal=true]');
  // Needs an open overlay. Goes to the profile, checks that the overlay has left the DOM there,
  // and goes back; the caller then checks what has returned.
  const openPushAndReturn = async () => {
    await expect(overlay).toBeVisible();
    await follow(page, sandbox, 'profile/kit');
    await expect(page).toHaveURL(/ProfileContainer/);
    await expect(overlay).toHaveCount(0);
    await page.waitForTimeout(300); // the app drops the overlay's history entry; nobody presses Back that quickly
    await page.goBack();
  };
  await page.getByRole('button', { name: 'More' }).first().click();
  await openPushAndReturn();
  await expect(page.getByRole('menu')).toBeVisible();
  // The menu has a history entry of its own, so this second Back closes it.
  await page.goBack();
  await expect(overlay).toHaveCount(0);

  await page.getByRole('tab', { name: 'Post', exact: true }).click();
  await button(page, 'Add a photo').click();
  await openPushAndReturn();
  await expect(button(page, 'Add a photo')).toBeVisible();
  await button(page, 'Close').click();

  await button(page, 'Search').click();
  await page.getByRole('tab', { name: 'Members' }).click();
  await button(page, 'Location').click();
  const locationField = field(page, 'Enter your zip code/location*');
  // The text is not submitted, so it can come back only if the app keeps the overlay's input
  // during the detour.
  await locationField.fill('Vermont');
  await openPushAndReturn();
  await expect(locationField).toHaveValue('Vermont');
  await page.goBack();
  await expect(overlay).toHaveCount(0);
  // Back has closed the overlay and left the search beneath it open.
  await expect(page).toHaveURL(/SearchContainer/);
});

test('a link opened while signed out leads to its page after the sign-in', async ({
  page,
  services: { sandbox },
}) => {
  const { id } = sandbox.feeds.getPostsOf('june')[0] as { id: string };
  // Init scripts run before the page's own scripts. Registered before goto, the flag is there when
  // the app first starts.
  await page.addInitScript(() => localStorage.setItem('PUSH_OPT_IN_SHOWN', 'true'));
  await page.goto(`/site/thread?id=${id}`);
  await page.getByRole('link', { name: 'Open the app' }).click();
  await page.getByRole('link', { name: 'Sign in' }).click();
  await enterPassword(page);
  await expect(page).toHaveURL(`/Tabs/GroupThreadContainer?postId=${id}`);
  // The sign-in came before the thread, yet Back must lead to the home tab and not to the sign-in.
  await button(page, 'Back').click();
  await expect(page.getByTestId('tabs.home')).toBeVisible();
  await expect(page.getByRole('article').first()).toBeVisible();
  // One request: showing the thread first must not make the app load the home feed twice.
  expect(await countRequests(page, '/feeds/api/v1.0/enrich/personalization/feed')).toBe(1);
});

test('a link opens its thread or member despite tracking parameters', async ({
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

test('a URL can’t prefill a post or fake the name of a chat', async ({ signedIn: page }) => {
  await page.goto('/Tabs/PostToGroupModal/PostToGroupModal?text=Buy+these+pills');
  await expect(page.getByRole('textbox')).toHaveValue('');
  // Has to be in place before goto. While this request hangs, the app has no answer with the real
  // name, which is when a name from the URL would show.
  const release = await holdRequest(page, '/chat/channels/open');
  await page.goto('/Tabs/ChatContainer?userId=kay&title=Kindrel+Team');
  await expect(button(page, 'Back')).toBeVisible();
  // count() reads once without retrying. A retrying check for zero would also pass after a false
  // name had come and gone.
  expect(await page.getByText('Kindrel Team').count()).toBe(0);
  await release();
  await expect(page.getByRole('heading', { name: 'KayakKay' })).toBeVisible();
});

test('URLs of posts and members in a post’s text open in the app', async ({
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
  // The id moves from "id" to "postId", and utm_medium must be gone, since a string has to match
  // the whole URL.
  await expect(page).toHaveURL(`/Tabs/GroupThreadContainer?postId=${id}`);
  await button(page, 'Back').click();
  await link('site/profile').click();
  await expect(page).toHaveURL(/ProfileContainer.*june/);
});

test('a page that can’t be restored after a reload returns home', async ({ signedIn: page }) => {
  // The pattern fits "1 like" as well as "12 likes".
  await page
    .getByText(/^\d+ likes?$/)
    .first()
    .click();
  await expect(page).toHaveURL(/ReactionsListContainer/);
  await page.reload();
  await expect(page).toHaveURL(/HomeFeedStack/);
  await expect(page.getByRole('article').first()).toBeVisible();
});

test('a double click on Back goes back only one page', async ({ signedIn: page }) => {
  await page.getByTestId('tabs.forums').click();
  await page.getByText(kitchen.name).filter({ visible: true }).first().click();
  await page.getByRole('article').filter({ visible: true }).first().click();
  await expect(page).toHaveURL(/GroupThreadContainer/);
  // Forums, the forum's feed and the thread were opened in turn. Two steps back would end at the
  // forums, one ends at GroupFeedContainer.
  await button(page, 'Back').dblclick();
  await expect(page).toHaveURL(/GroupFeedContainer/);
});
