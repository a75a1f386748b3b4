/*
 * Walks a signed-in member through Discover twice. The first journey breaks the request for the
 * categories and then the one for an article, and expects a retry to recover both before going
 * back step by step. The second follows a carousel to its category and an article, then checks
 * when the diagnosis reaches the address of the embedded page. Faults are ordered before the tap
 * that sends the request.
 */
import { expect, test } from '../fixtures';
import { button, order } from '../steps';

test('the Discover tab leads to articles and shows errors that can be retried', async ({
  signedIn: page,
}) => {
  const categoriesPath = '/core/shared/getArticleCategoriesForApp';
  await order(page, { path: categoriesPath, offline: true });
  await page.getByRole('tab', { name: 'Discover' }).click();
  await expect(
    page.getByText('There was a problem loading your discover categories.'),
  ).toBeVisible();
  await button(page, 'OK').click();
  await button(page, 'Try Again').click();

  await expect(button(page, /./).filter({ hasText: 'Podcasts' })).toBeVisible();
  await button(page, /^Rest and sleep/).click();
  const article = page.frameLocator('iframe').getByRole('link', { name: /The art of the nap/ });
  const url = (await article.getAttribute('href')) ?? '';
  // The fault is set on the link without its query, so "/a?b=1" becomes "/a". The delay of a
  // second keeps the progress bar up long enough to be seen before the error.
  await order(page, { path: url.split('?')[0], offline: true, delay: 1000 });
  await article.click();
  await expect(page.getByRole('progressbar').filter({ visible: true })).toBeVisible();
  await button(page, 'Try Again').click();
  const title = page
    .frameLocator('iframe >> nth=-1')
    .getByRole('heading', { name: 'The art of the nap' });
  await expect(title).toBeVisible();
  await button(page, 'Back').last().click();
  await expect(article).toBeVisible();
  await button(page, 'Back').last().click();
  await expect(button(page, /^Rest and sleep/)).toBeVisible();
});

test('“View All” of a carousel opens its category', async ({ signedIn: page }) => {
  const viewAllButtons = page
    .getByRole('button', { name: /^View All: / })
    .filter({ visible: true });
  await page.mouse.move(195, 400);
  // Scrolls again until a button shows up. The short inner timeout ends a fruitless look quickly,
  // so that the next turn of the wheel can follow.
  await expect(async () => {
    await page.mouse.wheel(0, 600);
    await expect(viewAllButtons.first()).toBeVisible({ timeout: 300 });
  }).toPass();
  const name = await viewAllButtons.first().getAttribute('aria-label');
  await viewAllButtons.first().click();
  const title = name?.replace('View All: ', '') ?? '';
  await expect(page.getByRole('heading', { name: title, level: 1 })).toBeVisible();
  await button(page, /^Quorvane/)
    .first()
    .click();
  await expect(page.frameLocator('iframe').locator('.article-body')).toBeVisible();
  // The site selects its ads by diagnosis. It needs the member's consent and the permission to track them, and must not be stored
  // in the browser's history.
  await expect(page.locator('iframe')).not.toHaveAttribute('src', /appD/);
  // Both values are set before the reload, as the page has to start with them.
  await page.evaluate(() => {
    localStorage.setItem('consent', '{"status":1}');
    localStorage.setItem('adTracking', 'authorized');
  });
  await page.reload();
  await expect(page.locator('iframe')).toHaveAttribute('src', /appD=vdr_/);
  await expect(page).not.toHaveURL(/appD/);
});
