import type { Page } from '@playwright/test';
import { podcastPreview } from '../../sandbox/feeds/store/articles';
import { seed } from '../../sandbox/seed';
import { expect, test } from '../fixtures';
import { button, order } from '../steps';

const rain = 'Rain on the allotment';
const row = (page: Page, title: string) => button(page, new RegExp(title)).first();
const slider = (page: Page) => page.getByRole('slider', { name: 'Position' });
const position = async (page: Page) => Number(await slider(page).getAttribute('aria-valuenow'));

async function openPodcasts(page: Page): Promise<void> {
  await page.getByRole('tab', { name: 'Discover' }).click();
  await button(page, /^Podcasts/).click();
}

/** Roughly by a tap on the line, then by keys. */
async function moveTo(page: Page, second: number, length: number): Promise<void> {
  const line = await slider(page).locator('..').boundingBox();
  if (!line) throw new Error('There is no slider');
  await page.mouse.click(line.x + (line.width * second) / length, line.y + line.height / 2);
  await expect.poll(() => position(page)).toBeGreaterThan(second - 60);
  const key = (await position(page)) > second ? 'ArrowLeft' : 'ArrowRight';
  await slider(page).focus();
  while ((await position(page)) !== second) await page.keyboard.press(key);
}

/** The buttons for media that a keyboard or a headset has. */
async function takeMediaKeys(page: Page): Promise<(key: 'play' | 'pause') => Promise<void>> {
  await page.evaluate(() => {
    const handlers: Record<string, () => void> = {};
    navigator.mediaSession.setActionHandler = (action, handler) => {
      handlers[action] = () => handler?.({ action });
    };
    Object.assign(window, { pressMediaKey: (key: string) => handlers[key]?.() });
  });
  return (key) =>
    page.evaluate((pressed) => {
      (window as unknown as { pressMediaKey: (key: string) => void }).pressMediaKey(pressed);
    }, key);
}

test('an episode keeps its place, also when the browser is closed in the middle of it', async ({
  signedIn: page,
}) => {
  const other = await page.context().newPage();
  await other.goto('/Tabs/DiscoverAllPodcastsContainer');
  await expect(row(other, rain)).toBeVisible();
  await openPodcasts(page);
  await button(page, `Play ${rain}`).click();
  await button(page, 'Pause').click();
  await moveTo(page, 465, 1800);
  await button(page, 'Back 15 seconds').click();
  await expect.poll(() => position(page)).toBe(450);
  await expect(slider(page)).toHaveAttribute('aria-valuetext', '07:30 of 30:00');
  await page.keyboard.press('Escape');
  await expect(row(page, rain)).toContainText('30:00 • 22:30 remaining');

  await button(page, `Play ${rain}`).click();
  await expect.poll(() => position(page)).toBeGreaterThan(450);
  await expect(page.getByText('22:30 remaining')).toHaveCount(0);
  await page.close();

  const again = await page.context().newPage();
  await again.goto('/Tabs/DiscoverAllPodcastsContainer');
  await expect(row(again, rain)).toContainText('22:2');
  await again.getByRole('button', { name: 'Podcast player' }).click();
  await expect(button(again, 'Play')).toBeVisible();
  expect(await position(again)).toBeGreaterThan(450);

  await button(other, `Play ${rain}`).click();
  await expect(button(other, 'Pause')).toBeVisible();
  await expect.poll(() => position(other)).toBeGreaterThan(450);
});

test('what the media keys do shows in the app, and “Listen” goes on from there', async ({
  signedIn: page,
}) => {
  const press = await takeMediaKeys(page);
  await openPodcasts(page);
  await row(page, rain).click();
  await button(page, 'Listen').click();
  await expect(button(page, 'Pause')).toBeVisible();
  await page.keyboard.press('Escape');
  await expect(button(page, 'Listening')).toBeVisible();

  await press('pause');
  await button(page, 'Listen').click();
  await expect(button(page, 'Pause')).toBeVisible();
  await page.keyboard.press('Escape');
  await expect(button(page, 'Listening')).toBeVisible();
});

test('a finished episode plays from its beginning', async ({ signedIn: page }) => {
  await openPodcasts(page);
  await button(page, 'Play One mug long').click();
  await button(page, 'Pause').click();
  await moveTo(page, 64, 66);
  await button(page, 'Play').click();
  await expect(button(page, 'Play')).toBeVisible();
  await expect(slider(page)).toHaveAttribute('aria-valuenow', '66');
  await page.keyboard.press('Escape');
  await button(page, 'Play One mug long').click();
  await expect(button(page, 'Pause')).toBeVisible();
  expect(await position(page)).toBeLessThan(60);
});

test('a lost recording is told of once it has failed twice', async ({ signedIn: page }) => {
  await openPodcasts(page);
  const title = 'The reel we lost on the train';
  await button(page, `Play ${title}`).click();
  await expect(page.getByText('Podcast isn’t responding.')).toBeVisible();
  await button(page, 'Cancel').click();
  await page.keyboard.press('Escape');
  await button(page, 'Podcast player').click();
  await button(page, 'About this podcast').click();
  await expect(page.getByRole('heading', { name: title }).last()).toBeVisible();
  await expect(page.getByText('It was good, we promise.')).toBeVisible();
  expect(await page.title()).not.toContain('Notes');
});

test('a wait for the line shows, and a part that never comes changes no place', async ({
  signedIn: page,
}) => {
  await openPodcasts(page);
  await button(page, `Play ${rain}`).click();
  await button(page, 'Pause').waitFor();
  await expect.poll(() => position(page)).toBeGreaterThan(0);
  await order(page, { path: '/files/episodes', delay: 2000, status: 404, times: 100 });
  await moveTo(page, 1500, 1800);
  await expect(page.getByRole('button', { name: 'Pause' })).toHaveAttribute('aria-busy', 'true');
  await expect(page.getByText('Podcast unable to play')).toBeVisible();
  await button(page, 'OK').click();
  expect(await position(page)).toBe(1500);
  await page.keyboard.press('Escape');
  await expect(row(page, rain)).toContainText('30:00 • 05:00 remaining');
});

test('home’s copy of an episode goes on where its own page was left', async ({
  signedIn: page,
  services,
}) => {
  const [episode] = seed.podcasts;
  if (!episode) throw new Error('There are no episodes');
  services.sandbox.feeds.addPost({
    by: 'imani',
    group: { id: 'welcome-corner', name: 'Welcome corner' },
    text: '',
    link: podcastPreview(episode),
    recommended: true,
  });
  await page.goto(`/Tabs/PodcastDetailContainer?podcastId=${episode.key}`);
  await button(page, 'Listen').click();
  await button(page, 'Pause').click();
  await moveTo(page, 30, 66);
  await page.keyboard.press('Escape');
  await button(page, 'Back').click();

  await page.mouse.move(195, 400);
  const post = button(page, new RegExp(episode.title)).first();
  await expect(async () => {
    await page.mouse.wheel(0, 400);
    await expect(post).toBeVisible({ timeout: 1000 });
  }).toPass();
  await post.click();
  await button(page, 'Listen').waitFor();
  await page.reload();
  await button(page, 'Listen').click();
  await expect(button(page, 'Pause')).toBeVisible();
  expect(await position(page)).toBeGreaterThanOrEqual(30);
});
