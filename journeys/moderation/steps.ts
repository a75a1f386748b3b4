import type { Page } from '@playwright/test';
import { button, kitchen, post } from '../steps';
import type { Services } from '../fixtures';
import { signIn } from '../signIn';

/** Adds a post by another member, signs in the sample member and chooses an entry of the post's menu. */
export async function openMenuEntry(
  page: Page,
  { sandbox }: Services,
  text: string,
  entry: string,
): Promise<void> {
  sandbox.feeds.addPost({ by: 'kit', text, group: kitchen });
  await signIn(page);
  await chooseEntry(page, text, entry);
}

export async function chooseEntry(page: Page, text: string, entry: string): Promise<void> {
  await post(page, text).getByRole('button', { name: 'More' }).click();
  await page.getByText(entry).filter({ visible: true }).last().click();
}

export const confirm = (page: Page) => button(page, 'Confirm').last().click();
