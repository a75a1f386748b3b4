import type { Page } from '@playwright/test';
import { expect, test } from './fixtures';
import { button, kitchen, order } from './steps';

const shown = (page: Page, role: 'button' | 'link' | 'heading', name: string) =>
  page.getByRole(role, { name, exact: true }).filter({ visible: true });
const header = (page: Page, title: string) => shown(page, 'heading', title).first();
const tab = (page: Page, name: string) =>
  page.getByRole('tab', { name: new RegExp(`${name}$`) }).filter({ visible: true });
const webPage = (page: Page) => page.frameLocator('iframe');

test('the composer opens over the tab in front, and closing it shows that tab again', async ({
  signedIn: page,
}) => {
  await tab(page, 'Messages').click();
  await expect(header(page, 'Messages')).toBeVisible();
  await tab(page, 'Post').click();
  await expect(page).toHaveURL(/PostToGroupModal/);
  await expect(header(page, 'Messages')).toHaveCount(0);
  await shown(page, 'button', 'Close').click();
  await expect(header(page, 'Messages')).toBeVisible();
  await expect(tab(page, 'Messages')).toHaveAttribute('aria-selected', 'true');
});

test('the drawer opens one page about us, and back leads to where it was opened', async ({
  signedIn: page,
}) => {
  await tab(page, 'Discover').click();
  await shown(page, 'button', 'Menu').click();
  await shown(page, 'link', 'About Us').dblclick();
  await expect(webPage(page).getByRole('heading', { name: 'Why this exists' })).toBeVisible();
  await expect(header(page, 'About Us')).toBeVisible(); // from the page itself
  await shown(page, 'button', 'Back').click();
  await expect(header(page, 'Discover')).toBeVisible();

  await shown(page, 'button', 'Menu').click();
  await shown(page, 'link', 'Help & support').click();
  await expect(header(page, 'FAQ')).toBeVisible();
  await page.goBack();
  await expect(header(page, 'Discover')).toBeVisible();
  await page.goBack();
  await expect(header(page, 'Home')).toBeVisible();
});

test('the browser’s Back closes the open drawer and keeps the tab', async ({ signedIn: page }) => {
  const drawerItem = page.getByRole('link', { name: 'Bookmarks' });
  for (const name of ['Forums', 'Messages', 'Discover']) {
    await tab(page, name).click();
    await shown(page, 'button', 'Menu').click();
    await expect(drawerItem).toBeInViewport();
    await page.goBack();
    await expect(drawerItem).not.toBeInViewport();
    await expect(header(page, name)).toBeVisible();
  }
  await page.goBack();
  await expect(header(page, 'Home')).toBeVisible();
});

test('a reload keeps the page, with a way back; the browser goes back and forward', async ({
  signedIn: page,
}) => {
  await shown(page, 'button', 'Menu').click();
  await shown(page, 'link', 'Terms of Use').click();
  const text = webPage(page).getByRole('heading', { name: 'No medical advice' });
  await expect(text).toBeVisible();
  await page.goBack();
  await expect(header(page, 'Home')).toBeVisible();
  await page.goForward();
  await expect(text).toBeVisible();
  await page.reload();
  await expect(text).toBeVisible();
  await shown(page, 'button', 'Back').click();
  await expect(header(page, 'Home')).toBeVisible();
});

test('Back passes over what lay over a page before a reload', async ({ signedIn: page }) => {
  await button(page, 'Reply').first().click();
  await expect(page).toHaveURL(/GroupThread/);
  await button(page, 'More').first().click();
  await expect(page.getByRole('menuitem').first()).toBeFocused();
  await page.reload();
  await button(page, 'Back').click();
  await button(page, 'Search').click();
  await expect(page).toHaveURL(/SearchContainer/);
  await page.goBack();
  await expect(page).toHaveURL(/HomeFeed/);
});

test('a reload comes back to its page although an error appears before the new one has arrived', async ({
  signedIn: page,
}) => {
  await button(page, 'Reply').first().click();
  await page.getByRole('textbox').filter({ visible: true }).fill('Well said');
  await order(page, { method: 'POST', path: '/feeds/api/v1.0/reaction', status: 400, times: 9 });
  await page.route('/Tabs/**', async (route) => {
    await page.waitForTimeout(4000);
    await page.request.delete('/control/faults');
    await route.continue();
  });
  await button(page, 'Post').click();
  await page.reload();
  await page.waitForTimeout(1000);
  await expect(page).toHaveURL(/GroupThread/);
  await expect(header(page, 'All replies')).toBeVisible();
});

test('the product’s own pages find the member’s tokens', async ({ signedIn: page, baseURL }) => {
  await page.goto(`/Tabs/WebBrowser?url=${baseURL}/site/faq`);
  await expect(header(page, 'FAQ')).toBeVisible();
  const keptAs = (key: string) => page.evaluate((name) => localStorage.getItem(name), key);
  expect(JSON.parse((await keptAs('vdr-sandbox-tokens')) ?? '')).toHaveProperty('accessToken');
  expect(await keptAs('vdr-sandbox-stream_token')).toBeTruthy();
});

test('a foreign page goes by its own host, and links to such pages leave the app where it is', async ({
  signedIn: page,
  services: { url: baseURL },
}) => {
  const foreign = baseURL.replace('localhost', '127.0.0.1');
  await page.goto(`/Tabs/WebBrowser?title=Sign+in&url=${foreign}/site/faq`);
  await expect(header(page, new URL(foreign).host)).toBeVisible();
  await expect(header(page, 'Sign in')).toHaveCount(0);

  await page.goto(`/Tabs/WebBrowser?url=${baseURL}/site/faq`);
  const link = webPage(page).getByRole('link').first();
  await link.evaluate((element, address) => element.setAttribute('href', address), foreign);
  const [opened] = await Promise.all([page.waitForEvent('popup'), link.click()]);
  await expect(opened).toHaveURL(`${foreign}/`);
  await expect(header(page, 'FAQ')).toBeVisible();
});

test('pages follow the dark theme', async ({ signedIn: page }) => {
  await page.emulateMedia({ colorScheme: 'dark' });
  await shown(page, 'button', 'Menu').click();
  await shown(page, 'link', 'Help & support').click();
  const ground = webPage(page).locator('body');
  await expect(ground).toHaveCSS('background-color', 'rgb(29, 24, 31)');
  await expect(header(page, 'FAQ')).toHaveCSS('color', 'rgb(240, 239, 239)');
});

test('a press beside a menu closes it and does nothing else', async ({ signedIn: page }) => {
  await page.getByRole('button', { name: 'More' }).first().click();
  await expect(page.getByRole('menu')).toBeVisible();
  await page.mouse.click(20, 500);
  await expect(page.getByRole('menu')).toHaveCount(0);
  await expect(header(page, 'Home')).toBeVisible();
});

test('the browser’s Back closes a photo, not the page below it', async ({ signedIn: page }) => {
  await tab(page, 'Forums').click();
  await button(page, /^The kitchen table/).click();
  const photo = shown(page, 'button', 'Photo').first();
  await photo.waitFor();
  const address = page.url();
  const close = shown(page, 'button', 'Close');
  await photo.click();
  await expect(close).toBeVisible();
  await page.goBack();
  await expect(close).toHaveCount(0);
  expect(page.url()).toBe(address);
  await expect(shown(page, 'button', 'Create post')).toBeVisible();

  await photo.click();
  await close.click();
  await expect(close).toHaveCount(0);
  await page.waitForFunction(() => !history.state.over);
  // Also one that is opened right after another was closed.
  await photo.click();
  await expect(close).toBeVisible();
  await page.goBack();
  await expect(close).toHaveCount(0);
  expect(page.url()).toBe(address);

  await page.goBack();
  await expect(header(page, 'Forums')).toBeVisible();
});

type Cover = [what: string, path: string, open: (page: Page) => Promise<unknown>];

const settings = '/Tabs/Settings/SettingsModal';
const forum = `/Tabs/GroupFeedContainer?groupId=${kitchen.id}`;
const editor = '/Tabs/YourProfileModal/EditProfileModal';
const covers: Cover[] = [
  ['an alert', settings, (page) => button(page, 'Delete Account').click()],
  ['a guide', settings, (page) => button(page, /^Push Notifications/).press('Enter')],
  ['a post’s menu', forum, (page) => button(page, 'More').first().click()],
  ['a sheet', '/Tabs/PostToGroupModal', (page) => button(page, 'Add a photo').click()],
  ['the forums', '/Tabs/PostToGroupModal', (page) => button(page, 'Choose a forum').click()],
  ['a date', editor, (page) => button(page, /^Birthdate/).click()],
  [
    'the player',
    '/Tabs/DiscoverAllPodcastsContainer',
    (page) =>
      button(page, /^Play /)
        .first()
        .click(),
  ],
  [
    'a filter',
    '/Tabs/SearchContainer',
    async (page) => {
      await tab(page, 'Members').click();
      await button(page, 'Age').click();
    },
  ],
  [
    'the question about consent',
    '/Tabs/Main/DiscoverStack',
    async (page) => {
      await shown(page, 'button', 'Menu').click();
      await shown(page, 'link', 'Privacy Settings').click();
    },
  ],
];

test('Back closes whatever lies over a page, and only then leaves the page', async ({
  signedIn: page,
}) => {
  test.setTimeout(180_000);
  const cover = page.locator('[aria-modal=true]');
  for (const [what, path, open] of covers) {
    await test.step(what, async () => {
      await page.goto(path);
      await open(page);
      await expect(cover).toBeVisible();
      const address = page.url();
      await page.goBack();
      await expect(cover).toHaveCount(0);
      await open(page);
      await expect(cover).toBeVisible();
      await page.keyboard.press('Escape');
      await expect(cover).toHaveCount(0);
      await page.waitForFunction(() => !history.state.over);
      await page.goBack();
      await expect(page).not.toHaveURL(address);
    });
  }

  await page.goto(settings);
  await button(page, 'Delete Account').click();
  await expect(cover).toBeVisible();
  await page.goBack();
  await page.goForward(); // to what has closed: there is nothing
  await page.waitForFunction(() => !history.state.over);
  await expect(cover).toHaveCount(0);
  await page.goBack();
  await expect(page).not.toHaveURL(/Settings/);
});

test('without a connection a page says so, drawing and all, until it loads by itself', async ({
  context,
  signedIn: page,
}) => {
  await page.goto('/Tabs/Bookmarks');
  await expect(page.getByRole('article').filter({ visible: true }).first()).toBeVisible();
  await context.setOffline(true);
  await button(page, 'Comments').or(tab(page, 'Comments')).click();
  const tryAgain = shown(page, 'button', 'Try Again');
  await expect(tryAgain).toBeVisible();
  const drawing = page.locator('div', { has: tryAgain }).locator('img').last();
  const width = () => drawing.evaluate((image) => (image as HTMLImageElement).naturalWidth);
  await expect.poll(width).toBeGreaterThan(0);
  await context.setOffline(false);
  await expect(tryAgain).toHaveCount(0);
  await expect(page.getByRole('article').filter({ visible: true }).first()).toBeVisible();
});

test.describe('where text alone can be enlarged', () => {
  test.use({ isMobile: true });

  test('the tabs keep their labels whole, and apart', async ({ signedIn: page }) => {
    await page.addStyleTag({ content: 'html { text-size-adjust: 170%; }' });
    const labels = ['Messages', 'Discover'].map((name) =>
      page.getByRole('tab', { name }).getByText(name, { exact: true }).last(),
    );
    const faults = async () => {
      const [one, next] = await Promise.all(labels.map((label) => label.boundingBox()));
      const cut = await Promise.all(
        labels.map((label) => label.evaluate((text) => text.scrollWidth > text.clientWidth + 1)),
      );
      return { cut, isApart: one!.x + one!.width <= next!.x };
    };
    await expect.poll(faults).toEqual({ cut: [false, false], isApart: true });
  });

  test('an author’s name finds its place beside a long date', async ({ signedIn: page }) => {
    await page.addStyleTag({ content: 'html { text-size-adjust: 200%; }' });
    await page.getByRole('tab', { name: 'Forums' }).click();
    await page.getByRole('button', { name: /^Treatment days/ }).click();
    const pinned = page.getByRole('article').filter({ hasText: 'Pinned', visible: true });
    const name = pinned.getByText('Greta', { exact: true });
    const isWhole = () =>
      name.evaluate(({ clientWidth: width, scrollWidth }) => width > 0 && scrollWidth <= width);
    await expect.poll(isWhole).toBe(true);
  });
});
