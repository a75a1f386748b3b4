/*
 * Tests the search for posts and members, from typing through suggestions, filters and results to
 * returning from what was opened. What the page shows is compared with what the service received,
 * which `getSearchRequests` reads from the sandbox's record of calls. The helpers find the field,
 * the segments and the rows by their accessible names. Most tests go through `openSearch` and then
 * choose a segment or type, and later steps rely on the query and filters left by earlier ones.
 */
import type { Page } from '@playwright/test';
import { expect, test } from '../fixtures';
import { openSettings } from '../settings/steps';
import { signIn } from '../signIn';
import { announcements, button, kitchen, order, post } from '../steps';

interface SearchQuery {
  indexName: string;
  query: string;
  filters?: string;
  aroundLatLng?: string;
  aroundRadius?: number;
}

/** Returns the search queries that the service received, grouped by request. */
async function getSearchRequests(page: Page): Promise<SearchQuery[][]> {
  const response = await page.request.get('/control/calls?path=/search');
  const calls: { body: { requests: SearchQuery[] } }[] = await response.json();
  // One request can carry several queries, so each call keeps its own array and a test can tell
  // two requests from one with two queries.
  return calls.map(({ body }) => body.requests);
}
/**
 * Flattens the requests and skips queries to other indexes, so that the result is the last query
 * for members, or undefined if there was none.
 */
const getLastMemberQuery = async (page: Page) =>
  (await getSearchRequests(page))
    .flat()
    .filter(({ indexName }) => indexName === 'vdr_users')
    .at(-1);

/**
 * Matched by its beginning, so the rest of the label may differ between segments.
 */
const searchField = (page: Page) => page.getByRole('textbox', { name: /^Search / });
const segment = (page: Page, name: string) => page.getByRole('tab', { name, exact: true });
/**
 * The name is put into the pattern unchanged, so it must not contain characters with a special
 * meaning there. As a prefix, Ann would also match a longer name that begins that way.
 */
const memberRow = (page: Page, name: string) =>
  page.getByRole('button', { name: new RegExp(`^${name}`) }).filter({ visible: true });

async function openSearch(page: Page): Promise<void> {
  await button(page, 'Search').click();
  // Tests type on the keyboard without naming the field, so the keys would be lost if it weren't
  // focused yet.
  await expect(searchField(page)).toBeFocused();
}

test('a suggestion leads to a thread, and searches are remembered until the member logs out', async ({
  signedIn: page,
}) => {
  await openSearch(page);
  // Four keys at 40 ms apart make the app see h, ha, hai and hair. The single request expected
  // below shows that it waits for a pause in typing.
  await page.keyboard.type('hair', { delay: 40 });
  await expect(button(page, 'See results for hair')).toBeVisible();
  await expect(button(page, 'hair grown back')).toBeVisible();
  expect(await getSearchRequests(page)).toEqual([
    [expect.objectContaining({ indexName: 'vdr_queries', query: 'hair' })],
  ]);

  await button(page, 'hair grown back').click();
  await expect(searchField(page)).toHaveValue('hair grown back');
  await post(page, 'My hair’s grown back').getByText('My hair').click();
  await expect(page.getByText('All replies').filter({ visible: true })).toBeVisible();
  await button(page, 'Back').last().click();
  // The results are still there after the thread, without another search.
  await expect(post(page, 'My hair’s grown back')).toHaveCount(1);

  await button(page, 'Clear search').click();
  const recent = page.getByRole('button', { name: /hair/ });
  // Just the suggestion that was chosen is remembered, not the shorter text that was typed.
  await expect(recent).toHaveText(['hair grown back']);
  // After a reload the list of recent searches can't come from memory, so it must have been
  // stored.
  await page.reload();
  await recent.click();
  await expect(post(page, 'My hair’s grown back')).toHaveCount(1);
  // What somebody searches for stays out of the address, and so out of the browser's history.
  expect(page.url()).not.toContain('hair');

  await button(page, 'Back').last().click();
  await openSettings(page);
  await button(page, 'Logout').click();
  await expect(button(page, 'Let’s Go!')).toBeVisible();
  const getStorage = () => page.evaluate(() => JSON.stringify(localStorage));
  // Polled because the start screen may appear before the storage is cleared.
  await expect.poll(getStorage).not.toContain('grown back');
});

test('a new post is found immediately, even behind many posts that are blocked', async ({
  page,
  services: { sandbox },
}) => {
  const write = (by: string, text: string) =>
    sandbox.feeds.addPost({ by, text, group: kitchen }).id;
  // Written first, so the 45 posts that follow are newer and can fill the first results.
  const id = write('ann', 'Marzipan for everybody');
  for (let count = 0; count < 45; count++) write('kit', `Marzipan ${count}`);
  // The author blocks the reader, which makes all 45 posts invisible to this member. The search
  // has to look past them to reach the one that remains.
  sandbox.world.members.kit?.blockedIds.push('demo');
  await signIn(page);
  await openSearch(page);
  const search = async (query: string) => {
    await searchField(page).fill(query);
    await page.keyboard.press('Enter');
  };
  await search('marzipan');
  await expect(post(page, 'Marzipan for everybody')).toBeVisible();
  // The shorter text matches each of the posts, so a count of one means that no blocked post is
  // shown.
  await expect(post(page, 'Marzipan')).toHaveCount(1);

  // A repeated search shows what has changed meanwhile.
  await post(page, 'Marzipan for everybody').getByText('Marzipan').click();
  await expect(page.getByText('All replies').filter({ visible: true })).toBeVisible();
  // One post is added and the known one deleted between two equal searches, so results kept from
  // the first would be wrong in both ways.
  write('june', 'Marzipan at last');
  sandbox.feeds.deleteActivity(id);
  await button(page, 'Back').last().click();
  // Five characters repeated 100 times make 500, or 1500 bytes in UTF-8.
  await search('什么都没有'.repeat(100)); // the service refuses long queries
  const noResults = 'We hate to come up empty-handed.';
  await expect(page.getByRole('main').getByText(noResults)).toBeVisible();
  await expect(announcements(page).getByText(noResults)).toHaveCount(1); // not for the tabs behind this one
  await search('marzipan');
  // This expects a single match, so the deleted post must be gone as well.
  await expect(post(page, 'Marzipan')).toHaveText(/Marzipan at last/);
});

test('a post shows its photo although the URL in the search index has expired', async ({
  signedIn: page,
  services: { sandbox },
}) => {
  // Twenty days ago, in the form that the feeds use: with microseconds and no zone. An ending of
  // 10:00:00.123Z becomes 10:00:00.123000.
  const at = new Date(Date.now() - 20 * 24 * 60 * 60 * 1000).toISOString().replace('Z', '000');
  const pictures = [{ url: '/files/posts/lake.jpg', width: 800, height: 600 }];
  sandbox.feeds.addPost({ by: 'ann', text: 'Marzipan lake', group: kitchen, pictures, at });
  await openSearch(page);
  await page.keyboard.type('marzipan');
  await page.keyboard.press('Enter');
  const photo = post(page, 'Marzipan lake').locator('img[src*="lake.jpg"]');
  // A picture that failed to load has a natural width of 0, so 800 proves that the file arrived.
  await expect(photo).toHaveJSProperty('naturalWidth', 800);
});

test('filters apply to every query, and their sheets show the current values', async ({
  signedIn: page,
}) => {
  await openSearch(page);
  await segment(page, 'Members').click();
  await expect(memberRow(page, 'Sunny_Side')).toHaveText(/\d\d \| .+Diagnosed in \d{4}/);
  // One request with one query so far: the segment that was open before hasn't searched for
  // anything.
  expect((await getSearchRequests(page)).map((requests) => requests.length)).toEqual([1]);

  // The wheel acts on what is under the pointer, so the pointer has to be over the list first.
  await memberRow(page, 'Sunny_Side').hover();
  await page.mouse.wheel(0, 1000);
  await expect(memberRow(page, 'Sunny_Side')).not.toBeInViewport();
  await expect(async () => {
    await page.mouse.wheel(0, -100); // ignored while the list is still scrolling down
    // A trial click checks that the button could be clicked, without opening the sheet. The loop
    // scrolls up a little until that is so.
    await button(page, 'Gender').click({ trial: true, timeout: 500 });
  }).toPass();
  await button(page, 'Gender').click();
  await page.getByRole('radio', { name: 'Woman' }).click();
  await button(page, 'Show Results').click();
  // New filters bring the list back to its top, although it had been scrolled down.
  await expect(memberRow(page, 'Sunny_Side')).toBeInViewport();
  await expect(button(page, 'Clear')).toBeInViewport({ ratio: 1 });
  const reports = async () => (await page.request.get('/control/calls?path=/collect')).text();
  await expect.poll(reports).toContain('Search:Members:Scrolled');
  await button(page, 'Clear').click();

  await button(page, 'Age').click();
  const sheet = page.getByRole('dialog', { name: 'Age' }).first();
  await sheet.getByRole('slider').first().focus();
  // Moves the lower limit from 17 to 30 in 13 steps. The loop below moves the upper one from 75 to
  // 40 in 35 steps.
  for (let age = 17; age < 30; age++) await page.keyboard.press('ArrowRight');
  await sheet.getByRole('slider').last().focus();
  for (let age = 75; age > 40; age--) await page.keyboard.press('ArrowLeft');
  await button(page, 'Show Results').click();
  await expect(memberRow(page, 'Marta')).toHaveCount(0); // she is 43

  await searchField(page).click(); // waits until the sheet has closed
  await searchField(page).fill('Kemi');
  await button(page, 'See results for Kemi').click();
  await expect(memberRow(page, 'Kemi')).toBeVisible();
  // The age filter was set before this text was typed, so it has to be carried over to the new
  // query.
  expect(await getLastMemberQuery(page)).toMatchObject({
    query: 'Kemi',
    filters: '(age: 30 TO 40)',
  });
  await button(page, 'Age').click();
  // The sheet has to open with the limits in use, not with its initial ones.
  await expect(sheet).toContainText('Between 30 and 40');
  await page.keyboard.press('Escape');
  await button(page, 'Clear').click();

  await searchField(page).fill('Ann');
  await page.keyboard.press('Enter');
  await expect(memberRow(page, 'Ann')).toBeVisible();
  await button(page, 'Location').click();
  const locationField = page.getByRole('textbox', { name: 'Enter your zip code/location*' });
  // A place that can't be found leaves the sheet open, so the next attempt can be typed into the
  // same field.
  await locationField.fill('Atlantis');
  await button(page, 'Show Results').click();
  await expect(page.getByText('There was a problem finding your location')).toBeVisible();
  await locationField.fill('94103');
  await button(page, 'Show Results').click();
  await expect(memberRow(page, 'Ann')).toHaveCount(0); // she lives in Vermont
  // The zip code reaches the service as coordinates with a radius, not as text.
  const around = { aroundLatLng: '37.77,-122.41', aroundRadius: 804_670 };
  expect(await getLastMemberQuery(page)).toMatchObject(around);

  await button(page, 'Location').click();
  // This lifts the limit on the location again, so the member who was too far away returns.
  await page.getByRole('switch', { name: 'Anywhere' }).click();
  await button(page, 'Show Results').click();
  await expect(memberRow(page, 'Ann')).toBeVisible();
});

test('a failed search shows an error and no members who don’t match', async ({
  signedIn: page,
}) => {
  await openSearch(page);
  await segment(page, 'Members').click();
  await expect(memberRow(page, 'Sunny_Side')).toBeVisible();
  // Two failures: one for the search itself and one for its repetition with Enter. Try Again is
  // then the first to succeed.
  await order(page, { path: '/search', status: 500, times: 2 });
  await searchField(page).fill('Ann');
  await page.keyboard.press('Enter');
  await expect(page.getByText('Something went wrong')).toBeVisible();
  // Rows of the earlier search would look like matches for the new text, so they must not stay
  // beside the error.
  await expect(memberRow(page, 'Sunny_Side')).toHaveCount(0);
  const requests = async () => (await getSearchRequests(page)).length;
  const before = await requests();
  await searchField(page).press('Enter');
  // Enter with an unchanged text has to search again after an error, and exactly once.
  await expect.poll(requests).toBe(before + 1);
  await button(page, 'Try Again').click();
  await memberRow(page, 'Ann').click();
  // The text is rendered twice while it is measured.
  await expect(
    page.getByText('I run a small hardware store').filter({ visible: true }).first(),
  ).toBeVisible();
});

test('the member list keeps its scroll position, shows the filters at its top, and dims outdated results', async ({
  signedIn: page,
}) => {
  await openSearch(page);
  await segment(page, 'Members').click();
  const first = memberRow(page, 'Sunny_Side');
  // The filters are still sliding in when the list is back at its top.
  await first.evaluate(async (row) => {
    let list: Element | null = row;
    while (list && getComputedStyle(list).overflowY !== 'auto') list = list.parentElement;
    for (const offset of [200, 400, 0]) {
      if (list) list.scrollTop = offset;
      await new Promise((resolve) => setTimeout(resolve, 80));
    }
  });
  await page.waitForTimeout(500);
  // Once everything has come to rest, the button must be visible and uncovered. The trial click
  // checks that without opening the sheet.
  await button(page, 'Age').click({ trial: true, timeout: 2000 });

  await first.hover();
  await page.mouse.wheel(0, 1200);
  await expect(first).not.toBeInViewport();
  // Lets the scrolling come to rest, as positions measured during it could not be found again.
  await page.waitForTimeout(500);
  // Positions are relative to the window, so equal arrays mean the same rows at the same scroll
  // offset.
  const getRowPositions = () =>
    page
      .getByText(/^Diagnosed in/)
      .evaluateAll((rows) => rows.map((row) => row.getBoundingClientRect().top));
  const before = await getRowPositions();
  // Clicks a point instead of a row, because a click on a locator may scroll first and change the
  // position under test.
  await page.mouse.click(200, 500);
  await expect(page).toHaveURL(/ProfileContainer/);
  await page.waitForTimeout(1500);
  await page.goBack();
  await expect.poll(getRowPositions).toEqual(before);
  await segment(page, 'Discover').click();
  // Other segments may keep the list in the page, so this looks at visibility. The position has to
  // survive that change too.
  await expect(page.getByText(/^Diagnosed in/).filter({ visible: true })).toHaveCount(0);
  await segment(page, 'Members').click();
  await expect.poll(getRowPositions).toEqual(before);

  await searchField(page).fill('Kemi');
  await button(page, 'See results for Kemi').click();
  await expect(memberRow(page, 'Kemi')).toBeVisible();
  // Finds a busy area that still contains the old result, which is what a dimmed list consists of.
  const dimmedList = page.locator('[aria-busy=true]').filter({ has: memberRow(page, 'Kemi') });
  await expect(dimmedList).toHaveCount(0);
  await searchField(page).fill('Ann');
  // Typing alone already makes the shown results outdated, before Enter is pressed. Nested
  // elements may match together, hence no exact count.
  await expect(dimmedList).not.toHaveCount(0);
  await page.keyboard.press('Enter');
  await expect(memberRow(page, 'Ann')).toBeVisible();
  // The old row has to be replaced, not kept below the new ones.
  await expect(memberRow(page, 'Kemi')).toHaveCount(0);
});
