/*
 * Shared steps for the settings tests: reaching the page through the menu and finding a visible
 * switch by name.
 */
import type { Page } from '@playwright/test';
import { button } from '../steps';

export async function openSettings(page: Page): Promise<void> {
  await button(page, 'Menu').click();
  await page.getByRole('link', { name: 'Settings', exact: true }).click();
}

export const toggle = (page: Page, name: string) =>
  page.getByRole('switch', { name }).filter({ visible: true });
