import type { Page } from '@playwright/test';
import {
  button,
  callsTo,
  enterPhoneAbroad,
  kitchen,
  order,
  phoneAbroad,
  typeCode,
  post,
} from '../steps';
import { expect, test } from '../fixtures';
import { signIn } from '../signIn';

const getProfile = '/core/native/getUserProfile';
/** Who is there right now is said along with the name. */
const name = (page: Page, displayName: string) =>
  page.getByRole('heading', { name: displayName }).filter({ visible: true });
/** What a link to a member comes to in a browser. */
const follow = (page: Page, id: string) =>
  page.goto(`/Tabs/ProfileContainer?userId=${id}&showMessageButton=true`);

test('from a post to its author, who can be greeted; the way back leads home', async ({
  page,
  services: { sandbox },
}) => {
  sandbox.feeds.addPost({ by: 'kay', text: 'The lake is open', group: kitchen });
  await signIn(page);
  await post(page, 'The lake is open').getByRole('button', { name: 'KayakKay' }).first().click();
  await page.getByText('View Profile').click();
  await expect(name(page, 'KayakKay')).toBeVisible();
  await expect(page.getByText('58 years old | Duluth, MN')).toBeVisible();
  await expect(page.getByText('Married', { exact: true })).toBeVisible();
  await expect(page.getByText('Grown up')).toHaveCount(0);

  await button(page, 'Say hello').click();
  await expect(page.getByPlaceholder('Send a message')).toBeVisible();
  await page.goBack();
  await expect(button(page, 'Say hello')).toBeVisible();
  // The profile, the chat, and the profile anew.
  await expect.poll(() => callsTo(page, getProfile, 'POST')).toBe(3);
  await button(page, 'Back').click();
  await expect(post(page, 'The lake is open')).toBeVisible();
});

test('a profile that fails to load is said to, and can be asked for again', async ({
  signedIn: page,
}) => {
  await order(page, { path: getProfile, status: 500 });
  await follow(page, 'kay');
  await expect(page.getByRole('alertdialog')).toContainText('We’re bummed too!');
  await expect(button(page, 'Say hello')).toHaveCount(0);
  await page.getByRole('button', { name: 'Retry' }).click();
  await expect(name(page, 'KayakKay')).toBeVisible();

  await follow(page, 'nobody');
  await expect(page.getByText('This account is no longer available.')).toBeVisible();
  await button(page, 'Go back').click();
  await expect(page.getByRole('tab', { name: 'Home' })).toBeVisible();
});

test('who keeps the profile to themselves is not found by a link either', async ({
  page,
  services: { sandbox },
}) => {
  const { kay } = sandbox.world.members;
  if (kay) kay.settings.openToCommunity = false;
  await signIn(page);
  await follow(page, 'kay');
  await expect(page.getByText('This profile can’t be shown.')).toBeVisible();
  await expect(name(page, 'KayakKay')).toHaveCount(0);
  await button(page, 'Go back').click();
  await expect(page.getByRole('tab', { name: 'Home' })).toBeVisible();
});

test('somebody unverified, from abroad, is asked to verify first, and may say hello afterwards', async ({
  page,
  services: { sandbox },
}) => {
  await signIn(page, 'sunny@example.com');
  await follow(page, 'kay');
  await button(page, 'Verify your profile to say hello').click();
  await enterPhoneAbroad(page);
  await order(page, { path: '/core/shared/verifyPhonePasscode', lost: true }); // the code has done its work
  await typeCode(page, phoneAbroad.whole);
  await button(page, 'Say hello').click();
  await expect(page).toHaveURL(/ChatContainer/);
  expect(sandbox.world.members.sunny?.phone).toEqual(phoneAbroad.kept);
});
