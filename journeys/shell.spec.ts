/*
 * Tests the frame around the pages: tabs, drawer, composer, embedded web pages, overlays, and how
 * they work with the browser's history. Most tests open something, leave it by the app's own
 * button or the browser's Back, and check which page is shown then, because a surplus or missing
 * history entry shows up as the wrong page. The overlays run through one shared table, and the
 * last groups repeat some checks with touch input, a smaller viewport or enlarged text.
 */
import type { Page } from '@playwright/test';
import { expect, test } from './fixtures';
import { button, follow, kitchen, order } from './steps';

/**
 * Hidden matches are dropped, since elements that aren't on show can still be in the document. The
 * exact name keeps "Post" from matching "Create post".
 */
const byRole = (page: Page, role: 'button' | 'link' | 'heading', name: string) =>
  page.getByRole(role, { name, exact: true }).filter({ visible: true });
const header = (page: Page, title: string) => byRole(page, 'heading', title).first();
/**
 * Compares the end of the name, so text in front of the label doesn't matter: "Messages" also
 * finds "3 Messages".
 */
const tab = (page: Page, name: string) =>
  page.getByRole('tab', { name: new RegExp(`${name}$`) }).filter({ visible: true });
const webPage = (page: Page) => page.frameLocator('iframe');

test('the composer opens above the current tab, and closing it returns there', async ({
  signedIn: page,
}) => {
  await tab(page, 'Messages').click();
  await expect(header(page, 'Messages')).toBeVisible();
  await tab(page, 'Post').click();
  await expect(page).toHaveURL(/PostToGroupModal/);
  // The filter for visible elements makes this pass if the Messages page is merely covered by
  // hiding it.
  await expect(header(page, 'Messages')).toHaveCount(0);
  await byRole(page, 'button', 'Close').click();
  await expect(header(page, 'Messages')).toBeVisible();
  await expect(tab(page, 'Messages')).toHaveAttribute('aria-selected', 'true');
});

test('a double click in the drawer opens one page, and Back returns to the tab', async ({
  signedIn: page,
}) => {
  await tab(page, 'Discover').click();
  await byRole(page, 'button', 'Menu').click();
  // If both clicks opened a page, the single Back below would show "About Us" again and not
  // "Discover".
  await byRole(page, 'link', 'About Us').dblclick();
  await expect(webPage(page).getByRole('heading', { name: 'Why this exists' })).toBeVisible();
  await expect(header(page, 'About Us')).toBeVisible(); // the title comes from the web page
  await byRole(page, 'button', 'Back').click();
  await expect(header(page, 'Discover')).toBeVisible();

  await byRole(page, 'button', 'Menu').click();
  await byRole(page, 'link', 'Help & support').click();
  await expect(header(page, 'FAQ')).toBeVisible();
  await page.goBack();
  await expect(header(page, 'Discover')).toBeVisible();
  // The history is Home, Discover, help page. The web page closed with the Back button earlier
  // must not come up in between.
  await page.goBack();
  await expect(header(page, 'Home')).toBeVisible();
});

test('the browser’s Back closes the open drawer and keeps the page', async ({
  signedIn: page,
  services: { sandbox },
}) => {
  const drawerItem = page.getByRole('link', { name: 'Bookmarks' });
  for (const name of ['Forums', 'Messages', 'Discover']) {
    await tab(page, name).click();
    await byRole(page, 'button', 'Menu').click();
    // Checks the viewport and not visibility, because a closed drawer may stay in the document
    // beside the screen.
    await expect(drawerItem).toBeInViewport();
    await page.goBack();
    await expect(drawerItem).not.toBeInViewport();
    await expect(header(page, name)).toBeVisible();
  }
  // Three tabs were visited, yet one Back reaches Home: switching between them must not add up in
  // the history.
  await page.goBack();
  await expect(header(page, 'Home')).toBeVisible();

  await button(page, 'Reply').first().click();
  await expect(page).toHaveURL(/GroupThread/);
  await follow(page, sandbox, 'yourProfile'); // opens the drawer over any page
  await expect(drawerItem).toBeInViewport();
  await page.goBack();
  await expect(drawerItem).not.toBeInViewport();
  await expect(header(page, 'All replies')).toBeVisible();
});

test('a reload keeps the page and its Back button, and the browser’s Back and Forward work', async ({
  signedIn: page,
}) => {
  await byRole(page, 'button', 'Menu').click();
  await byRole(page, 'link', 'Terms of Use').click();
  const text = webPage(page).getByRole('heading', { name: 'No medical advice' });
  await expect(text).toBeVisible();
  await page.goBack();
  await expect(header(page, 'Home')).toBeVisible();
  await page.goForward();
  await expect(text).toBeVisible();
  // The reloaded app has lost its memory of how this page was reached, but its Back button must
  // still lead to Home.
  await page.reload();
  await expect(text).toBeVisible();
  await byRole(page, 'button', 'Back').click();
  await expect(header(page, 'Home')).toBeVisible();
});

test('Back skips a menu that was open before a reload', async ({ signedIn: page }) => {
  await button(page, 'Reply').first().click();
  await expect(page).toHaveURL(/GroupThread/);
  await button(page, 'More').first().click();
  // The focus shows that the menu is completely open, so the reload really happens with an open
  // menu.
  await expect(page.getByRole('menuitem').first()).toBeFocused();
  await page.reload();
  await button(page, 'Back').click();
  await button(page, 'Search').click();
  await expect(page).toHaveURL(/SearchContainer/);
  // A second way back after the first one: had the menu's entry survived, this could end somewhere
  // other than the home feed.
  await page.goBack();
  await expect(page).toHaveURL(/HomeFeed/);
});

test('a reload keeps the page, even if an error appears before the new document arrives', async ({
  signedIn: page,
}) => {
  await button(page, 'Reply').first().click();
  await page.getByRole('textbox').filter({ visible: true }).fill('Well said');
  // Enough failures for the reply and its repetitions to bring up an error while the old document
  // is still there.
  await order(page, { method: 'POST', path: '/feeds/api/v1.0/reaction', status: 400, times: 9 });
  // Delays the new document by four seconds, in which the old page goes on running and can show
  // its error. The faults are removed just before the document is let through, so the reloaded app
  // finds working services.
  await page.route('/Tabs/**', async (route) => {
    await page.waitForTimeout(4000);
    await page.request.delete('/control/faults');
    await route.continue();
  });
  await button(page, 'Post').click();
  await page.reload();
  // The URL check passes at once if the page is right, so a late jump to another page needs time
  // to happen first.
  await page.waitForTimeout(1000);
  await expect(page).toHaveURL(/GroupThread/);
  await expect(header(page, 'All replies')).toBeVisible();
});

test('our own web pages find the member’s tokens in the local storage', async ({
  signedIn: page,
  baseURL,
}) => {
  await page.goto(`/Tabs/WebBrowser?url=${baseURL}/site/faq`);
  await expect(header(page, 'FAQ')).toBeVisible();
  // The function runs in the browser and can't see the test's variables, hence the key is passed
  // as an argument.
  const getStored = (key: string) => page.evaluate((name) => localStorage.getItem(name), key);
  expect(JSON.parse((await getStored('vdr-sandbox-tokens')) ?? '')).toHaveProperty('accessToken');
  expect(await getStored('vdr-sandbox-stream_token')).toBeTruthy();
});

test('a foreign page shows its host as the title, and a link to one opens a new browser tab', async ({
  signedIn: page,
  services: { url: baseURL },
}) => {
  // The same server under another host name is a different origin to the browser, so no second
  // server is needed.
  const foreign = baseURL.replace('localhost', '127.0.0.1');
  await page.goto(`/Tabs/WebBrowser?title=Sign+in&url=${foreign}/site/faq`);
  // The title in the URL claims "Sign in", which a foreign page must not be able to display as its
  // heading.
  await expect(header(page, new URL(foreign).host)).toBeVisible();
  await expect(header(page, 'Sign in')).toHaveCount(0);

  await page.goto(`/Tabs/WebBrowser?url=${baseURL}/site/faq`);
  const link = webPage(page).getByRole('link').first();
  // Points an existing link at the foreign host, so the test doesn't depend on the sample page
  // containing such a link.
  await link.evaluate((element, url) => element.setAttribute('href', url), foreign);
  // Listening and clicking start together, since the popup could open before a later listener is
  // attached.
  const [opened] = await Promise.all([page.waitForEvent('popup'), link.click()]);
  // The browser adds the slash when it normalises an address without a path.
  await expect(opened).toHaveURL(`${foreign}/`);
  await expect(header(page, 'FAQ')).toBeVisible();
});

test('web pages follow the dark theme', async ({ signedIn: page }) => {
  await page.emulateMedia({ colorScheme: 'dark' });
  await byRole(page, 'button', 'Menu').click();
  await byRole(page, 'link', 'Help & support').click();
  const body = webPage(page).locator('body');
  await expect(body).toHaveCSS('background-color', 'rgb(29, 24, 31)');
  await expect(header(page, 'FAQ')).toHaveCSS('color', 'rgb(240, 239, 239)');
});

test('a click beside an open menu only closes the menu', async ({ signedIn: page }) => {
  await page.getByRole('button', { name: 'More' }).first().click();
  await expect(page.getByRole('menu')).toBeVisible();
  // A point beside the menu. The click must be used up by closing it and not open whatever lies
  // underneath.
  await page.mouse.click(20, 500);
  await expect(page.getByRole('menu')).toHaveCount(0);
  await expect(header(page, 'Home')).toBeVisible();
});

test('the browser’s Back closes a photo, not the page below it', async ({ signedIn: page }) => {
  await tab(page, 'Forums').click();
  await button(page, /^The kitchen table/).click();
  const photo = byRole(page, 'button', 'Photo').first();
  await photo.waitFor();
  // Taken before the photo opens: after Back the address must be the same, which proves that the
  // page itself wasn't left.
  const url = page.url();
  const close = byRole(page, 'button', 'Close');
  await photo.click();
  await expect(close).toBeVisible();
  await page.goBack();
  await expect(close).toHaveCount(0);
  expect(page.url()).toBe(url);
  await expect(byRole(page, 'button', 'Create post')).toBeVisible();

  await photo.click();
  await close.click();
  await expect(close).toHaveCount(0);
  // The photo can disappear before the history has caught up. The next one is opened once the
  // current entry no longer carries the `over` mark.
  await page.waitForFunction(() => !history.state.over);
  // A photo opened right after another one was closed.
  await photo.click();
  await expect(close).toBeVisible();
  await page.goBack();
  await expect(close).toHaveCount(0);
  expect(page.url()).toBe(url);

  // Three photos were opened and closed, and a single Back still leaves the forum. A leftover
  // entry would keep the page here.
  await page.goBack();
  await expect(header(page, 'Forums')).toBeVisible();
});

/**
 * The name labels the test step, the path is the page to start from, and the function opens the
 * overlay there. It is called twice on the same page, so it must also work after the overlay has
 * been closed.
 */
type Overlay = [name: string, path: string, open: (page: Page) => Promise<unknown>];

const settingsPath = '/Tabs/Settings/SettingsModal';
const forumPath = `/Tabs/GroupFeedContainer?groupId=${kitchen.id}`;
const editorPath = '/Tabs/YourProfileModal/EditProfileModal';
const overlays: Overlay[] = [
  ['an alert', settingsPath, (page) => button(page, 'Delete Account').click()],
  ['the push guide', settingsPath, (page) => button(page, /^Push Notifications/).press('Enter')],
  ['a post menu', forumPath, (page) => button(page, 'More').first().click()],
  ['the photo sheet', '/Tabs/PostToGroupModal', (page) => button(page, 'Add a photo').click()],
  ['the forum list', '/Tabs/PostToGroupModal', (page) => button(page, 'Choose a forum').click()],
  ['the date picker', editorPath, (page) => button(page, /^Birthdate/).click()],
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
      // On the second call this tab is already selected, and the click must then change nothing.
      await tab(page, 'Members').click();
      await button(page, 'Age').click();
    },
  ],
  [
    'the consent dialog',
    '/Tabs/Main/DiscoverStack',
    async (page) => {
      // This overlay is reached through the drawer, so closing it must not leave the drawer's own
      // history entry behind either.
      await byRole(page, 'button', 'Menu').click();
      await byRole(page, 'link', 'Privacy Settings').click();
    },
  ],
];

test('Back closes an overlay first and leaves the page only after that', async ({
  signedIn: page,
}) => {
  // Nine overlays are opened twice each, with a page load for each of them, which is a lot for one
  // test.
  test.setTimeout(180_000);
  // One locator fits all entries, as it relies on the modal mark and not on names or roles.
  const overlay = page.locator('[aria-modal=true]');
  for (const [name, path, open] of overlays) {
    await test.step(name, async () => {
      await page.goto(path);
      await open(page);
      await expect(overlay).toBeVisible();
      const url = page.url();
      await page.goBack();
      await expect(overlay).toHaveCount(0);
      // The second round closes with Escape. The history then has to be tidied by the app, whereas
      // in the first round Back did that itself.
      await open(page);
      await expect(overlay).toBeVisible();
      await page.keyboard.press('Escape');
      await expect(overlay).toHaveCount(0);
      // Going back too early could merely leave the overlay's entry, and the check that the page
      // has changed would fail.
      await page.waitForFunction(() => !history.state.over);
      await page.goBack();
      await expect(page).not.toHaveURL(url);
    });
  }

  await page.goto(settingsPath);
  await button(page, 'Delete Account').click();
  await expect(overlay).toBeVisible();
  await page.goBack();
  await page.goForward(); // the closed dialog must not reappear
  await page.waitForFunction(() => !history.state.over);
  await expect(overlay).toHaveCount(0);
  // One step back must be enough to leave the settings, even after going forward to the closed
  // dialog's entry.
  await page.goBack();
  await expect(page).not.toHaveURL(/Settings/);
});

test('without a connection a page shows an error with its image, and loads by itself once online', async ({
  context,
  signedIn: page,
}) => {
  // The app and its first list are loaded while online. The other list is then requested without a
  // connection.
  await page.goto('/Tabs/Bookmarks');
  await expect(page.getByRole('article').filter({ visible: true }).first()).toBeVisible();
  await context.setOffline(true);
  // Accepts either role, since the control may be a button or a tab.
  await button(page, 'Comments').or(tab(page, 'Comments')).click();
  const tryAgain = byRole(page, 'button', 'Try Again');
  await expect(tryAgain).toBeVisible();
  const image = page.locator('div', { has: tryAgain }).locator('img').last();
  // A picture that is missing or not yet loaded has a natural width of 0, so a positive width
  // proves that it can be shown offline.
  const width = () => image.evaluate((image) => (image as HTMLImageElement).naturalWidth);
  await expect.poll(width).toBeGreaterThan(0);
  await context.setOffline(false);
  // Nothing is clicked after the connection returns, so the page must have repeated its request on
  // its own.
  await expect(tryAgain).toHaveCount(0);
  await expect(page.getByRole('article').filter({ visible: true }).first()).toBeVisible();
});

test.describe('on a touchscreen', () => {
  test.use({ isMobile: true, hasTouch: true });

  test('a double tap on "Menu" or beside the drawer only opens or closes the drawer', async ({
    signedIn: page,
  }) => {
    const doubleTap = async (x: number, y: number) => {
      await page.touchscreen.tap(x, y);
      await page.waitForTimeout(100);
      await page.touchscreen.tap(x, y);
    };
    const drawerItem = page.getByRole('link', { name: 'Profile' });
    // Measured before the drawer opens. With the post at y = 150, for example, the later taps land
    // at y = 250, on the height of the post, which a tap passing through would open.
    const post = (await page.getByRole('article').first().boundingBox())!;
    await doubleTap(30, 30);
    await page.waitForTimeout(1000); // a page opened by the second tap would have appeared by now
    await expect(drawerItem).toBeInViewport();
    await doubleTap(370, post.y + 100);
    await page.waitForTimeout(1000);
    // The first tap closes the drawer. The second must neither open it again nor reach the page.
    await expect(drawerItem).not.toBeInViewport();
    await expect(page).toHaveURL(/HomeFeed/);
  });

  test('the app fills the screen again after a post was written with the keyboard open', async ({
    signedIn: page,
  }) => {
    await tab(page, 'Forums').tap();
    await button(page, /^The kitchen table/).tap();
    await button(page, 'Create post').tap();
    // Imitates the on-screen keyboard by taking 300 of the 844 pixels of height.
    await page.setViewportSize({ width: 390, height: 544 });
    await page.getByRole('textbox').filter({ visible: true }).fill('Hello');
    await button(page, 'Post').tap();
    await expect(page).toHaveURL(/GroupFeed/);
    // The height returns after the composer has closed, so the app must still react to the change
    // when the text field is gone.
    await page.setViewportSize({ width: 390, height: 844 });
    await expect.poll(() => page.evaluate(() => document.body.clientHeight)).toBe(844);
  });
});

test.describe('with enlarged text', () => {
  // Desktop browsers ignore text-size-adjust, hence the mobile mode.
  test.use({ isMobile: true });

  test('tab labels are neither cut off nor overlap', async ({ signedIn: page }) => {
    await page.addStyleTag({ content: 'html { text-size-adjust: 170%; }' });
    const labels = ['Messages', 'Discover'].map((name) =>
      page.getByRole('tab', { name }).getByText(name, { exact: true }).last(),
    );
    const measureLabels = async () => {
      // Compares the first label's right edge with the second's left edge: x = 100 and width = 60
      // give 160, which is apart from a label at 165 but overlaps one at 155.
      const [first, second] = await Promise.all(labels.map((label) => label.boundingBox()));
      // One pixel of tolerance absorbs rounding: a text of 61 in a box of 60 counts as whole, one
      // of 62 as cut off.
      const cut = await Promise.all(
        labels.map((label) => label.evaluate((text) => text.scrollWidth > text.clientWidth + 1)),
      );
      return { cut, isApart: first!.x + first!.width <= second!.x };
    };
    await expect.poll(measureLabels).toEqual({ cut: [false, false], isApart: true });
  });

  test('a long date leaves room for the author’s name', async ({ signedIn: page }) => {
    await page.addStyleTag({ content: 'html { text-size-adjust: 200%; }' });
    await page.getByRole('tab', { name: 'Forums' }).click();
    await page.getByRole('button', { name: /^Treatment days/ }).click();
    const pinned = page.getByRole('article').filter({ hasText: 'Pinned', visible: true });
    const name = pinned.getByText('Greta', { exact: true });
    // Without the check for a positive width, a name squeezed to nothing would count as whole,
    // because 0 <= 0.
    const isWhole = () =>
      name.evaluate(({ clientWidth: width, scrollWidth }) => width > 0 && scrollWidth <= width);
    await expect.poll(isWhole).toBe(true);
  });
});
