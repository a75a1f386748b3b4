import type { Page } from '@playwright/test';
import { expect, test } from './fixtures';
import { signIn } from './signIn';
import { button, holdRequest, home, order } from './steps';

const text = 'Has anyone tried swimming again?';

/** Types in the composer while something happens that opens an overlay on home, and goes back to home. */
async function typePost(page: Page, happen: () => Promise<unknown>): Promise<void> {
  const editor = page.getByRole('textbox').filter({ visible: true });
  await page.getByRole('tab', { name: 'Post', exact: true }).click();
  await editor.pressSequentially(text.slice(0, 10));
  await happen();
  await page.waitForTimeout(1000);
  await page.keyboard.type(text.slice(10));
  await expect(editor).toHaveValue(text);
  await button(page, 'Close').click();
  await button(page, 'Discard').click();
}

test('the question about consent waits until the member is back home', async ({ page }) => {
  const path = '/collect/onetrust/domain';
  const release = await holdRequest(page, path, { body: { isBannerDue: true } });
  await signIn(page);
  await typePost(page, release);
  await expect(page.getByText('Your data, your choice')).toBeVisible();
});

test('the question about notifications waits until the member is back home', async ({ page }) => {
  await signIn(page);
  await page.evaluate(() => localStorage.removeItem('PUSH_OPT_IN_SHOWN'));
  const release = await holdRequest(page, '/core/native/todaysMatch');
  await page.reload();
  await expect(home(page)).toBeVisible();
  await typePost(page, release);
  await button(page, 'Not now').click();
  await expect(home(page)).toBeVisible();
});

test('an error on home is shown once the member is back there', async ({ page }) => {
  const path = '/feeds/api/v1.0/enrich/personalization/feed';
  await order(page, { path, status: 500, delay: 1500, times: 2 });
  await signIn(page);
  await typePost(page, () => page.waitForTimeout(4000));
  await expect(page.getByRole('alertdialog')).toContainText('Sorry about that');
  await button(page, 'Retry').click();
  await expect(page.getByRole('article').first()).toBeVisible();
});
