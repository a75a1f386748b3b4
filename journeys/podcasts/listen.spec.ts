/*
 * Plays episodes in the app's podcast player and checks that the position survives pauses, closed
 * tabs, reloads and failures. The slider's value is the position in seconds, and the helpers read
 * it and move it to an exact second. Since a playing episode moves on by itself, tests compare
 * exact positions while it is paused or stuck, and use bounds otherwise. Lists and episode pages
 * are compared with the player, as they show the same progress.
 */
import type { Page } from '@playwright/test';
import { podcastPreview } from '../../sandbox/feeds/store/articles';
import { seed } from '../../sandbox/seed';
import { expect, test } from '../fixtures';
import { button, follow, order } from '../steps';

const episodeTitle = 'Rain on the allotment';
const row = (page: Page, title: string) => button(page, new RegExp(title)).first();
const slider = (page: Page) => page.getByRole('slider', { name: 'Position' });
/**
 * Number turns a missing attribute into 0, so polls for a greater value keep waiting in that case.
 */
const getPosition = async (page: Page) => Number(await slider(page).getAttribute('aria-valuenow'));

async function openPodcasts(page: Page): Promise<void> {
  await page.getByRole('tab', { name: 'Discover' }).click();
  await button(page, /^Podcasts/).click();
}

/** Clicks on the slider near the position and then adjusts it with the arrow keys. */
async function moveTo(page: Page, second: number, length: number): Promise<void> {
  // The parent element is measured because its width stands for the whole length. For 465 of 1800
  // seconds the click lands about 26% along it.
  const track = await slider(page).locator('..').boundingBox();
  if (!track) throw new Error('There is no slider');
  await page.mouse.click(track.x + (track.width * second) / length, track.y + track.height / 2);
  // A pixel covers several seconds of a long episode, so the click can only come close. The wait
  // lets the jump take effect before the direction is chosen.
  await expect.poll(() => getPosition(page)).toBeGreaterThan(second - 60);
  const key = (await getPosition(page)) > second ? 'ArrowLeft' : 'ArrowRight';
  await slider(page).focus();
  // The direction is fixed before the loop, which ends only at the exact second. Call this while
  // the position stands still, paused or buffering, or playback could run past the target.
  while ((await getPosition(page)) !== second) await page.keyboard.press(key);
}

/** Captures the media session's handlers. The returned function simulates the media keys of a keyboard or headset. */
async function captureMediaKeys(page: Page): Promise<(key: 'play' | 'pause') => Promise<void>> {
  await page.evaluate(() => {
    const handlers: Record<string, () => void> = {};
    // The replacement keeps the handlers to itself and doesn't pass them on to the browser. It has
    // to be installed before the player registers any, and a reload discards it.
    navigator.mediaSession.setActionHandler = (action, handler) => {
      handlers[action] = () => handler?.({ action });
    };
    Object.assign(window, { pressMediaKey: (key: string) => handlers[key]?.() });
  });
  return (key) =>
    page.evaluate((mediaKey) => {
      // A key without a handler does nothing, so a missing registration shows only in the checks
      // that follow.
      (window as unknown as { pressMediaKey: (key: string) => void }).pressMediaKey(mediaKey);
    }, key);
}

test('an episode resumes where it stopped, even if the browser was closed while it played', async ({
  signedIn: page,
}) => {
  // This tab loads its list before anything was played. At the end it has to resume from the
  // position that the other tab saved in the meantime.
  const otherTab = await page.context().newPage();
  await otherTab.goto('/Tabs/DiscoverAllPodcastsContainer');
  await expect(row(otherTab, episodeTitle)).toBeVisible();
  await openPodcasts(page);
  await button(page, `Play ${episodeTitle}`).click();
  await button(page, 'Pause').click();
  await moveTo(page, 465, 1800);
  // From 465 this leads to 450, which is 07:30. Of 1800 seconds 1350 remain, the 22:30 in the list
  // below.
  await button(page, 'Back 15 seconds').click();
  await expect.poll(() => getPosition(page)).toBe(450);
  await expect(slider(page)).toHaveAttribute('aria-valuetext', '07:30 of 30:00');
  await page.keyboard.press('Escape');
  await expect(row(page, episodeTitle)).toContainText('30:00 • 22:30 remaining');

  await button(page, `Play ${episodeTitle}`).click();
  await expect.poll(() => getPosition(page)).toBeGreaterThan(450);
  // Waits until the list has moved on from 22:30, so that playing has changed the shown progress
  // before the tab is closed.
  await expect(page.getByText('22:30 remaining')).toHaveCount(0);
  // Playwright closes a page without running its beforeunload handlers by default, so the position
  // can't depend on them.
  await page.close();

  const reopenedTab = await page.context().newPage();
  await reopenedTab.goto('/Tabs/DiscoverAllPodcastsContainer');
  // Matches 22:20 to 22:29, which allows up to ten seconds of playing after 450.
  await expect(row(reopenedTab, episodeTitle)).toContainText('22:2');
  await reopenedTab.getByRole('button', { name: 'Podcast player' }).click();
  // The reopened player offers the episode but must not start it by itself.
  await expect(button(reopenedTab, 'Play')).toBeVisible();
  expect(await getPosition(reopenedTab)).toBeGreaterThan(450);

  await button(otherTab, `Play ${episodeTitle}`).click();
  await expect(button(otherTab, 'Pause')).toBeVisible();
  await expect.poll(() => getPosition(otherTab)).toBeGreaterThan(450);
});

test('media keys update the app’s player, and “Listen” resumes the episode', async ({
  signedIn: page,
}) => {
  const press = await captureMediaKeys(page);
  await openPodcasts(page);
  await row(page, episodeTitle).click();
  await button(page, 'Listen').click();
  await expect(button(page, 'Pause')).toBeVisible();
  await page.keyboard.press('Escape');
  await expect(button(page, 'Listening')).toBeVisible();

  // The pause comes from outside the app's own buttons. The page has to learn of it, or "Listen"
  // couldn't resume the episode.
  await press('pause');
  await button(page, 'Listen').click();
  await expect(button(page, 'Pause')).toBeVisible();
  await page.keyboard.press('Escape');
  await expect(button(page, 'Listening')).toBeVisible();
});

test('“Play” opens the tapped episode while the player of another one is open further down', async ({
  signedIn: page,
  services,
}) => {
  await openPodcasts(page);
  await button(page, `Play ${episodeTitle}`).click();
  await button(page, 'Pause').waitFor();
  await page.keyboard.press('Escape');
  await button(page, 'Back').click();
  // Opens the player on the page below and leaves it open, so that the link puts the list above
  // it.
  await button(page, 'Podcast player').click();
  await button(page, 'Pause').waitFor();
  await follow(page, services.sandbox, 'allPodcasts');
  await button(page, 'Play One mug long').click();
  // The player further down may still be in the document, so only the visible dialog counts.
  const player = page.getByRole('dialog', { name: 'Podcast player' }).filter({ visible: true });
  await expect(player).toContainText('One mug long');
  await expect(button(page, 'Pause')).toBeVisible();
});

test('a URL opens an episode that the discover feed doesn’t list', async ({ signedIn: page }) => {
  // With an empty feed the detail page can't take the episode from there. The repetition covers
  // further requests for the feed.
  const noDiscoveries = { body: { data: { discoveries: [] } }, times: 9 };
  await order(page, { path: '/legacy/RIZozav/v1/discoveryFeed', status: 200, ...noDiscoveries });
  await page.goto('/Tabs/PodcastDetailContainer?podcastId=first-weeks');
  await expect(button(page, 'Listen')).toBeVisible();
});

test('a finished episode plays from the start', async ({ signedIn: page }) => {
  await openPodcasts(page);
  await button(page, 'Play One mug long').click();
  await button(page, 'Pause').click();
  // Two seconds before the end of a 66-second episode, so it soon finishes by itself.
  await moveTo(page, 64, 66);
  await button(page, 'Play').click();
  await expect(button(page, 'Play')).toBeVisible();
  await expect(slider(page)).toHaveAttribute('aria-valuenow', '66');
  await page.keyboard.press('Escape');
  await button(page, 'Play One mug long').click();
  await expect(button(page, 'Pause')).toBeVisible();
  // A player that resumed at the end would show 64 or more. The bound leaves time for some playing
  // since the start.
  expect(await getPosition(page)).toBeLessThan(60);
});

test('a missing recording shows an error after the second failure', async ({ signedIn: page }) => {
  await openPodcasts(page);
  const title = 'The reel we lost on the train';
  await button(page, `Play ${title}`).click();
  await expect(page.getByText('Podcast isn’t responding.')).toBeVisible();
  await button(page, 'Cancel').click();
  await page.keyboard.press('Escape');
  // The failed episode stays in the player, so its description can still be reached after the
  // error was dismissed.
  await button(page, 'Podcast player').click();
  await button(page, 'About this podcast').click();
  await expect(page.getByRole('heading', { name: title }).last()).toBeVisible();
  await expect(page.getByText('It was good, we promise.')).toBeVisible();
  expect(await page.title()).not.toContain('Notes');
});

test('a buffering episode is marked as busy, and keeps its position if it fails', async ({
  signedIn: page,
}) => {
  await openPodcasts(page);
  await button(page, `Play ${episodeTitle}`).click();
  await button(page, 'Pause').waitFor();
  // The episode has to be playing before its file is made to fail, or this would repeat the case
  // of a missing recording.
  await expect.poll(() => getPosition(page)).toBeGreaterThan(0);
  // The delay leaves time to see the busy state. A player may ask for a file several times, so
  // every one of many requests has to fail.
  await order(page, { path: '/files/episodes', delay: 2000, status: 404, times: 100 });
  await moveTo(page, 1500, 1800);
  await expect(page.getByRole('button', { name: 'Pause' })).toHaveAttribute('aria-busy', 'true');
  await expect(page.getByText('Podcast unable to play')).toBeVisible();
  await button(page, 'OK').click();
  // The position must be the one jumped to, not the last one heard. Of 1800 seconds 300 remain,
  // hence 05:00 below.
  expect(await getPosition(page)).toBe(1500);
  await page.keyboard.press('Escape');
  await expect(row(page, episodeTitle)).toContainText('30:00 • 05:00 remaining');
});

test('an episode opened from the home feed resumes where its own page stopped', async ({
  signedIn: page,
  services,
}) => {
  const [episode] = seed.podcasts;
  if (!episode) throw new Error('There are no episodes');
  // The post links to the same episode whose own page is opened next, so both have to share one
  // saved position.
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

  // The wheel acts on whatever is under the mouse, so the pointer has to be above the feed.
  await page.mouse.move(195, 400);
  const post = button(page, new RegExp(episode.title)).first();
  // The post may not be rendered until the feed is scrolled that far. Each failed attempt waits a
  // second and then scrolls another 400 pixels.
  await expect(async () => {
    await page.mouse.wheel(0, 400);
    await expect(post).toBeVisible({ timeout: 1000 });
  }).toPass();
  await post.click();
  await button(page, 'Listen').waitFor();
  // After the reload the position can only come from what was saved, not from the page's memory.
  await page.reload();
  await button(page, 'Listen').click();
  await expect(button(page, 'Pause')).toBeVisible();
  expect(await getPosition(page)).toBeGreaterThanOrEqual(30);
});
