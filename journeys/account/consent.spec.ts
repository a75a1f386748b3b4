/*
 * Checks at which moments the consent dialog may open: before a sign-in, after one that has been
 * started, but not over the answers of a sign-up. The tests hold the response that says whether
 * consent is due, bring the app into the state in question and then release it. So the response
 * arrives at a chosen moment instead of depending on the speed of the network.
 */
import type { Page } from '@playwright/test';
import { expect, test } from '../fixtures';
import { button, enterPassword, field, holdRequest, home, openSignIn, order } from '../steps';
import { next, expectTitle } from './steps';

const question = (page: Page) => page.getByText('Your data, your choice');

/** The response says whether consent is required where the visitor lives. */
const consentPath = '/collect/onetrust/domain';
const holdConsent = (page: Page) => holdRequest(page, consentPath, { body: { isBannerDue: true } });

/**
 * Releases the held response and checks that the question stays away. The wait for the response
 * starts before the release, or a quick response could be missed. The 300 ms after the end of the
 * body give the app time to react: without them, a count of 0 would hold simply because the dialog
 * had no time to open.
 */
async function expectNoQuestion(page: Page, release: () => Promise<unknown>): Promise<void> {
  const response = page.waitForResponse(/onetrust.domain/);
  await release();
  await (await response).finished();
  await page.waitForTimeout(300);
  await expect(question(page)).toHaveCount(0);
}

test('the consent dialog opens before the sign-in, and the app restarts on the same page', async ({
  page,
}) => {
  const release = await holdConsent(page);
  await page.goto('/');
  await button(page, 'Let’s Go!').click();
  await release();
  await expect(question(page)).toBeVisible();
  // Requests after the restart get the same answer, so the question stays away after the sign-in
  // because of the consent, not because the service no longer requires one.
  await order(page, { path: consentPath, body: { isBannerDue: true }, times: 3 });
  // Must be registered before the click, because the load event could fire before a later wait
  // begins.
  const restart = page.waitForEvent('load');
  await button(page, 'Allow').click();
  await restart;
  await expect(button(page, 'Sign me up')).toBeVisible();

  await openSignIn(page);
  await enterPassword(page);
  const params = { path: '/collect/comscore' };
  const getMeasurements = async () => (await page.request.get('/control/calls', { params })).text();
  await expect.poll(getMeasurements).toContain('"fpid":"demo"');
  expect(await getMeasurements()).not.toContain('@'); // the email address is never sent instead of the id
  await expect(question(page)).toHaveCount(0);

  await page.goto('/Tabs/Settings');
  await button(page, 'Logout').click();
  await page.getByRole('link', { name: 'Sign in' }).click();
  await expect(question(page)).toBeVisible(); // the consent was given by the previous member
});

test('the consent dialog waits until a started sign-in is finished', async ({ page }) => {
  const release = await holdConsent(page);
  await openSignIn(page);
  await field(page, 'Email address').fill('demo@example.com');
  await expectNoQuestion(page, release);
  await field(page, 'Password').fill('Demo#12345');
  await next(page);
  await expect(home(page)).toBeVisible();
  await expect(question(page)).toBeVisible();
});

test('the consent dialog doesn’t cover the sign-in while there are answers of a sign-up', async ({
  page,
}) => {
  const release = await holdConsent(page);
  await page.goto('/');
  await button(page, 'Let’s Go!').click();
  await field(page, 'Email address').fill('wren@example.com');
  await expectNoQuestion(page, release);
  await field(page, 'Password').fill('Longer#Secret1');
  await button(page, 'Sign me up').click();
  await expectTitle(page, 'Clinical stage');
  await button(page, 'Back').last().click();
  await button(page, 'Back').last().click();
  await page.getByRole('link', { name: 'Sign in' }).click();
  await expectTitle(page, 'Sign in');
  await page.waitForTimeout(300);
  await expect(question(page)).toHaveCount(0);
});
