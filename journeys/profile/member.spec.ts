/*
 * Drives a browser through another member's profile, reached from a post or by its address, and
 * through what takes its place when it can't load, doesn't exist or is hidden. Each test arranges
 * its data in the sandbox or orders a fault first, then acts and reads the result from the page.
 * Those that change the sandbox do so before signing in, so that the app starts with the changed
 * data. The last test also reads the sandbox afterwards, to see what the service stored.
 */
import type { Page } from '@playwright/test';
import {
  button,
  countRequests,
  enterPhoneAbroad,
  kitchen,
  order,
  phoneAbroad,
  typeCode,
  post,
} from '../steps';
import { expect, test } from '../fixtures';
import { signIn } from '../signIn';

const profilePath = '/core/native/getUserProfile';
/** Matches part of the heading, which also says whether the member is online. */
const heading = (page: Page, displayName: string) =>
  page.getByRole('heading', { name: displayName }).filter({ visible: true });
/** Opens the page that a shared link to a member leads to. */
const openProfile = (page: Page, id: string) =>
  page.goto(`/Tabs/ProfileContainer?userId=${id}&showMessageButton=true`);

test('a post leads to its author’s profile and chat, and Back leads home again', async ({
  page,
  services: { sandbox },
}) => {
  sandbox.feeds.addPost({ by: 'kay', text: 'The lake is open', group: kitchen });
  await signIn(page);
  // A post may have several buttons with its author's name, and a click on an ambiguous locator is
  // an error, hence `first()`.
  await post(page, 'The lake is open').getByRole('button', { name: 'KayakKay' }).first().click();
  await page.getByText('View Profile').click();
  await expect(heading(page, 'KayakKay')).toBeVisible();
  await expect(page.getByText('58 years old | Duluth, MN')).toBeVisible();
  await expect(page.getByText('Married', { exact: true })).toBeVisible();
  await expect(page.getByText('Grown up')).toHaveCount(0);

  await button(page, 'Say hello').click();
  await expect(page.getByPlaceholder('Send a message')).toBeVisible();
  await page.goBack();
  await expect(button(page, 'Say hello')).toBeVisible();
  // For the profile, for the chat, and for the profile again.
  await expect.poll(() => countRequests(page, profilePath, 'POST')).toBe(3);
  await button(page, 'Back').click();
  await expect(post(page, 'The lake is open')).toBeVisible();
});

test('a profile that fails to load shows an error and can be retried', async ({
  signedIn: page,
}) => {
  await order(page, { path: profilePath, status: 500, times: 9 }); // the page may load the profile twice
  await openProfile(page, 'kay');
  await expect(page.getByRole('alertdialog')).toContainText('We’re bummed too!');
  await expect(button(page, 'Say hello')).toHaveCount(0);
  // Nine failures are more than the page uses up, so the rest have to go before Retry can succeed.
  await page.request.delete('/control/faults');
  await page.getByRole('button', { name: 'Retry' }).click();
  await expect(heading(page, 'KayakKay')).toBeVisible();

  await openProfile(page, 'nobody');
  await expect(page.getByText('This account is no longer available.')).toBeVisible();
  await button(page, 'Go back').click();
  await expect(page.getByRole('tab', { name: 'Home' })).toBeVisible();
});

test('a link doesn’t open the profile of a member who hides it', async ({
  page,
  services: { sandbox },
}) => {
  const { kay } = sandbox.world.members;
  // If there were no such member, nothing would be changed here and the expected message would
  // fail to appear below.
  if (kay) kay.settings.openToCommunity = false;
  await signIn(page);
  await openProfile(page, 'kay');
  await expect(page.getByText('This profile can’t be shown.')).toBeVisible();
  // This comes after the message because a count of zero would also hold on a page that is still
  // loading.
  await expect(heading(page, 'KayakKay')).toHaveCount(0);
  await button(page, 'Go back').click();
  await expect(page.getByRole('tab', { name: 'Home' })).toBeVisible();
});

test('an unverified member from abroad has to verify before saying hello', async ({
  page,
  services: { sandbox },
}) => {
  await signIn(page, 'sunny@example.com');
  await openProfile(page, 'kay');
  await button(page, 'Verify your profile to say hello').click();
  await enterPhoneAbroad(page);
  // The fault has to be in place before the code is typed, as typing it is what sends the request.
  // Without the response, the page has to find out in another way that the member is verified, or
  // the next button would not appear.
  await order(page, { path: '/core/shared/verifyPhonePasscode', lost: true }); // the code is accepted, but the response is lost
  await typeCode(page, phoneAbroad.whole);
  await button(page, 'Say hello').click();
  await expect(page).toHaveURL(/ChatContainer/);
  // The number is typed in one form and stored in another, so the record is compared with `kept`
  // and not with `whole`.
  expect(sandbox.world.members.sunny?.phone).toEqual(phoneAbroad.kept);
});
