import { expect, type Page } from '@playwright/test';
import { signIn } from '../signIn';
import { button, field } from '../steps';

export const next = (page: Page) => button(page, 'Next').last().click();
export const phone = { typed: '2065550143', whole: '+12065550143' };
export const alert = (page: Page) => page.getByRole('alertdialog');
/** Expects the title of the visible page. */
export const expectTitle = (page: Page, text: string) =>
  expect(page.getByRole('heading', { name: text, exact: true }).first()).toBeVisible();

/** Starts a sign-up, up to the first question. */
export async function startSignUp(page: Page, email: string): Promise<void> {
  await page.goto('/');
  await button(page, 'Let’s Go!').click();
  await field(page, 'Email address').fill(email);
  await field(page, 'Password').fill('Longer#Secret1');
  await button(page, 'Sign me up').click();
}

/** Signs in a member without a verified phone and opens the verification. */
export async function openVerification(page: Page): Promise<void> {
  await signIn(page, 'sunny@example.com');
  await page.getByRole('tab', { name: /Messages/ }).click();
  await button(page, 'Verify my profile').click();
}

async function answerQuestions(page: Page): Promise<void> {
  const choose = async (question: string, answer: string) => {
    await expectTitle(page, question);
    await page.getByRole('radio', { name: answer }).filter({ visible: true }).first().click();
    await next(page);
  };
  await choose('Clinical stage', 'Stage II');
  await choose('Pathology', 'I’m not sure');
  await choose('Gender', 'Woman');
  await expectTitle(page, 'Birthday');
  const date = page.locator('input[type=date]');
  await date.pressSequentially('06');
  await next(page);
  await expect(page.getByText('Please Select')).toHaveCount(0); // the placeholder must not cover an incomplete date
  await date.fill('1980-06-30');
  await next(page);
  await choose('Pathology', 'Post-menopausal');
  await expectTitle(page, 'Location');
  await button(page, 'Enter your country').click();
  await button(page, 'Done').click(); // the United States are preselected
  await field(page, 'Enter your zip code').fill('98101');
  await next(page);
  await expectTitle(page, 'Say cheese');
  // Going back from a chosen photo keeps it.
  const chooser = page.waitForEvent('filechooser');
  await button(page, 'Photo library').click();
  await (await chooser).setFiles('sandbox/assets/cards/expert.jpg');
  await expect(page.getByText('Nice Photo!')).toBeVisible();
  await button(page, 'Back').last().click();
  await expect(page.getByText('Nice Photo!')).toHaveCount(0);
  await next(page);
}

/** Signs up, up to the choice of the second factor. */
export async function signUp(page: Page, email: string): Promise<void> {
  await startSignUp(page, email);
  await answerQuestions(page);
  await field(page, 'Username').fill('Wren by the sea');
  await page.keyboard.press('Enter');
  const rules = page.getByText('Can have a space between words');
  await expect(rules).toBeVisible();
  await button(page, 'Close').click();
  await expect(rules).toHaveCount(0); // the dialog keeps the focus until it has closed
  await field(page, 'Username').fill('Sea Wren '); // keyboards add a trailing space
  await page.keyboard.press('Enter');
  await expectTitle(page, 'Verification');
}
