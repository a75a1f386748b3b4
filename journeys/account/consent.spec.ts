import type { Page } from '@playwright/test';
import { expect, test } from '../fixtures';
import { button, enterPassword, field, hold, home, openSignIn, order } from '../steps';
import { next, title } from './steps';

const question = (page: Page) => page.getByText('Your data, your choice');

/** The service says there where people have to be asked. */
const domain = '/collect/onetrust/domain';
const holdConsent = (page: Page) => hold(page, domain, { body: { isBannerDue: true } });

async function expectNoQuestion(page: Page, release: () => Promise<unknown>): Promise<void> {
  const answer = page.waitForResponse(/onetrust.domain/);
  await release();
  await (await answer).finished();
  await page.waitForTimeout(300);
  await expect(question(page)).toHaveCount(0);
}

test('the question about consent comes first, and the app starts anew where it was', async ({
  page,
}) => {
  const release = await holdConsent(page);
  await page.goto('/');
  await button(page, 'Let’s Go!').click();
  await release();
  await expect(question(page)).toBeVisible();
  await order(page, { path: domain, body: { isBannerDue: true }, times: 3 });
  const restart = page.waitForEvent('load');
  await button(page, 'Allow').click();
  await restart;
  await expect(button(page, 'Sign me up')).toBeVisible();

  await openSignIn(page);
  await enterPassword(page);
  const params = { path: '/collect/comscore' };
  const measured = async () => (await page.request.get('/control/calls', { params })).text();
  await expect.poll(measured).toContain('"fpid":"demo"');
  expect(await measured()).not.toContain('@'); // no address stands in for the id on the way
  await expect(question(page)).toHaveCount(0);

  await page.goto('/Tabs/Settings');
  await button(page, 'Logout').click();
  await page.getByRole('link', { name: 'Sign in' }).click();
  await expect(question(page)).toBeVisible(); // it was the former member's answer
});

test('or it waits until nothing that was typed can be lost by it', async ({ page }) => {
  const release = await holdConsent(page);
  await openSignIn(page);
  await field(page, 'Email address').fill('demo@example.com');
  await expectNoQuestion(page, release);
  await field(page, 'Password').fill('Demo#12345');
  await next(page);
  await expect(home(page)).toBeVisible();
  await expect(question(page)).toBeVisible();
});

test('nor does it come over the sign-in while there are answers of a sign-up', async ({ page }) => {
  const release = await holdConsent(page);
  await page.goto('/');
  await button(page, 'Let’s Go!').click();
  await field(page, 'Email address').fill('wren@example.com');
  await expectNoQuestion(page, release);
  await field(page, 'Password').fill('Longer#Secret1');
  await button(page, 'Sign me up').click();
  await title(page, 'Clinical stage');
  await button(page, 'Back').last().click();
  await button(page, 'Back').last().click();
  await page.getByRole('link', { name: 'Sign in' }).click();
  await title(page, 'Sign in');
  await page.waitForTimeout(300);
  await expect(question(page)).toHaveCount(0);
});
