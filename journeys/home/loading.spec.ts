/*
 * Orders failures or delays from the sandbox and checks how home and a lazily loaded page recover.
 * Each fault is set before the step that triggers the request, and the number of requests tells a
 * silent retry from none.
 */
import { signIn } from '../signIn';
import { expect, test } from '../fixtures';
import { countRequests, holdRequest, order } from '../steps';

const timelinePath = '/feeds/api/v1.0/enrich/personalization/feed';
const schedulePath = '/core/shared/getScheduledLiveDiscussions';

test('a feed that fails once is retried without an error message', async ({ page }) => {
  await order(page, { path: timelinePath, status: 500 });
  await signIn(page);
  await expect(page.getByRole('article').first()).toBeVisible();
  await expect(page.getByRole('alertdialog')).toHaveCount(0);
  // One request that fails and one that succeeds. A third would mean needless loading.
  expect(await countRequests(page, timelinePath)).toBe(2);
});

test('an alert is shown after the second failure, and its Retry loads everything that is missing', async ({
  page,
}) => {
  // Two failures use up the first attempt and the silent retry, which brings up the alert.
  await order(page, { path: timelinePath, status: 500, times: 2 });
  await order(page, { path: schedulePath, status: 500 });
  await signIn(page);
  await expect(page.getByRole('alertdialog')).toContainText('Sorry about that');
  await expect(page.getByRole('alertdialog')).toHaveAccessibleDescription(/technical difficulties/);
  await expect(page.getByRole('button', { name: 'Cancel' })).toBeVisible();
  await page.getByRole('button', { name: 'Retry' }).click();
  await expect(page.getByRole('article').first()).toBeVisible();
  await expect(page.getByText('Upcoming live chats')).toBeVisible();
});

test('a page whose code fails to load opens as soon as the code arrives', async ({ page }) => {
  await signIn(page);
  // Ordered after signing in, so that the code home needs is already there and the failures hit
  // the page opened next.
  await order(page, { path: '/_expo', offline: true, times: 2 });
  await page.getByRole('article').first().getByRole('button', { name: 'Reply' }).click();
  await expect(page.getByPlaceholder('Write something...')).toBeVisible();
  expect(await countRequests(page, '/_expo')).toBeGreaterThan(2);
});

test('live chats that load late don’t move the posts below them', async ({ page }) => {
  const release = await holdRequest(page, schedulePath);
  await signIn(page);
  const first = page.getByRole('article').first();
  const top = async () => (await first.boundingBox())?.y ?? 0;
  await first.waitFor();
  // Makes sure that the response is really being held when the position is measured.
  await expect(page.getByText('Night owls')).toHaveCount(0);
  const before = await top();
  await release();
  await page.getByText('Night owls').waitFor();
  // Allows for small shifts: a post that moves from 300 to 311 passes, one that moves to 312
  // doesn't.
  expect(Math.abs((await top()) - before)).toBeLessThan(12);
});
