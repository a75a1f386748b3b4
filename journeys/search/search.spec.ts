import type { Page } from '@playwright/test';
import { expect, test } from '../fixtures';
import { openSettings } from '../settings/steps';
import { signIn } from '../signIn';
import { announcements, button, kitchen, order, post } from '../steps';

interface Asked {
  indexName: string;
  query: string;
  filters?: string;
  aroundLatLng?: string;
  aroundRadius?: number;
}

/** What the search service was asked, request by request. */
async function asked(page: Page): Promise<Asked[][]> {
  const answer = await page.request.get('/control/calls?path=/search');
  const calls: { body: { requests: Asked[] } }[] = await answer.json();
  return calls.map(({ body }) => body.requests);
}
const lastOfMembers = async (page: Page) =>
  (await asked(page))
    .flat()
    .filter(({ indexName }) => indexName === 'vdr_users')
    .at(-1);

const box = (page: Page) => page.getByRole('textbox', { name: /^Search / });
const segment = (page: Page, name: string) => page.getByRole('tab', { name, exact: true });
const memberRow = (page: Page, name: string) =>
  page.getByRole('button', { name: new RegExp(`^${name}`) }).filter({ visible: true });

async function openSearch(page: Page): Promise<void> {
  await button(page, 'Search').click();
  await expect(box(page)).toBeFocused();
}

test('a few letters lead to a thread, and are remembered until the member leaves', async ({
  signedIn: page,
}) => {
  await openSearch(page);
  await page.keyboard.type('hair', { delay: 40 });
  await expect(button(page, 'See results for hair')).toBeVisible();
  await expect(button(page, 'hair grown back')).toBeVisible();
  expect(await asked(page)).toEqual([
    [expect.objectContaining({ indexName: 'vdr_queries', query: 'hair' })],
  ]);

  await button(page, 'hair grown back').click();
  await expect(box(page)).toHaveValue('hair grown back');
  await post(page, 'My hair’s grown back').getByText('My hair').click();
  await expect(page.getByText('All replies').filter({ visible: true })).toBeVisible();
  await button(page, 'Back').last().click();
  await expect(post(page, 'My hair’s grown back')).toHaveCount(1);

  await button(page, 'Clear search').click();
  const recent = page.getByRole('button', { name: /hair/ });
  await expect(recent).toHaveText(['hair grown back']);
  await page.reload();
  await recent.click();
  await expect(post(page, 'My hair’s grown back')).toHaveCount(1);
  expect(page.url()).not.toContain('hair');

  await button(page, 'Back').last().click();
  await openSettings(page);
  await button(page, 'Logout').click();
  await expect(button(page, 'Let’s Go!')).toBeVisible();
  const kept = () => page.evaluate(() => JSON.stringify(localStorage));
  await expect.poll(kept).not.toContain('grown back');
});

test('a post is found as soon as it is written, behind any number by somebody blocked', async ({
  page,
  services: { sandbox },
}) => {
  const write = (by: string, text: string) =>
    sandbox.feeds.addPost({ by, text, group: kitchen }).id;
  const id = write('ann', 'Marzipan for everybody');
  for (let count = 0; count < 45; count++) write('kit', `Marzipan ${count}`);
  sandbox.world.members.kit?.blockedIds.push('demo');
  await signIn(page);
  await openSearch(page);
  const search = async (query: string) => {
    await box(page).fill(query);
    await page.keyboard.press('Enter');
  };
  await search('marzipan');
  await expect(post(page, 'Marzipan for everybody')).toBeVisible();
  await expect(post(page, 'Marzipan')).toHaveCount(1);

  // Whoever comes back finds what has changed meanwhile.
  await post(page, 'Marzipan for everybody').getByText('Marzipan').click();
  await expect(page.getByText('All replies').filter({ visible: true })).toBeVisible();
  write('june', 'Marzipan at last');
  sandbox.feeds.deleteActivity(id);
  await button(page, 'Back').last().click();
  await search('nothing at all');
  const main = page.getByRole('main');
  await expect(main.getByText('We hate to come up empty-handed.')).toBeVisible();
  await expect(announcements(page).locator('p')).toHaveCount(1); // not for the tabs behind this one
  await search('marzipan');
  await expect(post(page, 'Marzipan')).toHaveText(/Marzipan at last/);
});

test('filters hold whatever is typed, and their sheets show what they hold', async ({
  signedIn: page,
}) => {
  await openSearch(page);
  await segment(page, 'Members').click();
  await expect(memberRow(page, 'Sunny_Side')).toBeVisible();
  expect((await asked(page)).map((requests) => requests.length)).toEqual([1]);

  await memberRow(page, 'Sunny_Side').hover();
  await page.mouse.wheel(0, 1000);
  await expect(memberRow(page, 'Sunny_Side')).not.toBeInViewport();
  await expect(async () => {
    await page.mouse.wheel(0, -100); // what is still rolling down takes no notice of the first
    await button(page, 'Gender').click({ trial: true, timeout: 500 });
  }).toPass();
  await button(page, 'Gender').click();
  await page.getByRole('radio', { name: 'Woman' }).click();
  await button(page, 'Show Results').click();
  await expect(memberRow(page, 'Sunny_Side')).toBeInViewport();
  await expect(button(page, 'Clear')).toBeInViewport({ ratio: 1 });
  const reports = async () => (await page.request.get('/control/calls?path=/collect')).text();
  await expect.poll(reports).toContain('Search:Members:Scrolled');
  await button(page, 'Clear').click();

  await button(page, 'Age').click();
  const sheet = page.getByRole('dialog', { name: 'Age' }).first();
  await sheet.getByRole('slider').first().focus();
  for (let age = 17; age < 30; age++) await page.keyboard.press('ArrowRight');
  await sheet.getByRole('slider').last().focus();
  for (let age = 75; age > 40; age--) await page.keyboard.press('ArrowLeft');
  await button(page, 'Show Results').click();
  await expect(memberRow(page, 'Marta')).toHaveCount(0); // she is 43

  await box(page).click(); // once the sheet has gone
  await box(page).fill('Kemi');
  await button(page, 'See results for Kemi').click();
  await expect(memberRow(page, 'Kemi')).toBeVisible();
  expect(await lastOfMembers(page)).toMatchObject({ query: 'Kemi', filters: '(age: 30 TO 40)' });
  await button(page, 'Age').click();
  await expect(sheet).toContainText('Between 30 and 40');
  await page.keyboard.press('Escape');
  await button(page, 'Clear').click();

  await box(page).fill('Ann');
  await page.keyboard.press('Enter');
  await expect(memberRow(page, 'Ann')).toBeVisible();
  await button(page, 'Location').click();
  const place = page.getByRole('textbox', { name: 'Enter your zip code/location*' });
  await place.fill('Atlantis');
  await button(page, 'Show Results').click();
  await expect(page.getByText('There was a problem finding your location')).toBeVisible();
  await place.fill('94103');
  await button(page, 'Show Results').click();
  await expect(memberRow(page, 'Ann')).toHaveCount(0); // she lives in Vermont
  const around = { aroundLatLng: '37.77,-122.41', aroundRadius: 804_670 };
  expect(await lastOfMembers(page)).toMatchObject(around);

  await button(page, 'Location').click();
  await page.getByRole('switch', { name: 'Anywhere' }).click();
  await button(page, 'Show Results').click();
  await expect(memberRow(page, 'Ann')).toBeVisible();
});

test('a search that fails says so, and shows nobody who doesn’t match', async ({
  signedIn: page,
}) => {
  await openSearch(page);
  await segment(page, 'Members').click();
  await expect(memberRow(page, 'Sunny_Side')).toBeVisible();
  await order(page, { path: '/search', status: 500, times: 2 });
  await box(page).fill('Ann');
  await page.keyboard.press('Enter');
  await expect(page.getByText('Something went wrong')).toBeVisible();
  await expect(memberRow(page, 'Sunny_Side')).toHaveCount(0);
  const requests = async () => (await asked(page)).length;
  const before = await requests();
  await box(page).press('Enter');
  await expect.poll(requests).toBe(before + 1);
  await button(page, 'Try Again').click();
  await memberRow(page, 'Ann').click();
  // It stands there twice while it is measured.
  await expect(
    page.getByText('I run a small hardware store').filter({ visible: true }).first(),
  ).toBeVisible();
});

test('members are where they were left, the filters are back at the top, and other words make the list pale', async ({
  signedIn: page,
}) => {
  await openSearch(page);
  await segment(page, 'Members').click();
  const first = memberRow(page, 'Sunny_Side');
  // The filters are still on their way up when the list is at its top again.
  await first.evaluate(async (row) => {
    let list: Element | null = row;
    while (list && getComputedStyle(list).overflowY !== 'auto') list = list.parentElement;
    for (const offset of [200, 400, 0]) {
      if (list) list.scrollTop = offset;
      await new Promise((resolve) => setTimeout(resolve, 80));
    }
  });
  await page.waitForTimeout(500);
  await button(page, 'Age').click({ trial: true, timeout: 2000 });

  await first.hover();
  await page.mouse.wheel(0, 1200);
  await expect(first).not.toBeInViewport();
  await page.waitForTimeout(500);
  const tops = () =>
    page
      .getByText(/^Diagnosed in/)
      .evaluateAll((lines) => lines.map((line) => line.getBoundingClientRect().top));
  const before = await tops();
  await page.mouse.click(200, 500);
  await expect(page).toHaveURL(/ProfileContainer/);
  await page.waitForTimeout(1500);
  await page.goBack();
  await expect.poll(tops).toEqual(before);
  await segment(page, 'Discover').click();
  await expect(page.getByText(/^Diagnosed in/).filter({ visible: true })).toHaveCount(0);
  await segment(page, 'Members').click();
  await expect.poll(tops).toEqual(before);

  await box(page).fill('Kemi');
  await button(page, 'See results for Kemi').click();
  await expect(memberRow(page, 'Kemi')).toBeVisible();
  const pale = page.locator('[aria-busy=true]').filter({ has: memberRow(page, 'Kemi') });
  await expect(pale).toHaveCount(0);
  await box(page).fill('Ann');
  await expect(pale).not.toHaveCount(0);
  await page.keyboard.press('Enter');
  await expect(memberRow(page, 'Ann')).toBeVisible();
  await expect(memberRow(page, 'Kemi')).toHaveCount(0);
});
