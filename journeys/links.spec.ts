import { expect, test } from './fixtures';
import { follow } from './steps';

test('a link leads to a tab that was never opened, away from the page over the tabs', async ({
  signedIn: page,
  services: { sandbox },
}) => {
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
