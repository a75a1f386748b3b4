import type { Page } from '@playwright/test';
import { expect, test, type Services } from './fixtures';
import { order } from './steps';

/** Something that a member does at a service. */
export interface Write {
  /** What carries it. */
  request: { method: string; path: string };
  /** Gets everything ready, up to the press that sends it. */
  open: (page: Page, services: Services) => Promise<unknown>;
  press: (page: Page) => Promise<unknown>;
  /** When it was never asked for the member is told so, in these words, and presses again. */
  loss?: string;
  /** What the member finds then, and after a reload. */
  find: (page: Page) => Promise<unknown>;
  /** How often the service has done it. */
  count: (services: Services) => number;
}

/** A journey for each of them, and for each half of the way on which it may get lost. */
export function areDoneOnce(writes: Record<string, Write>): void {
  for (const [what, { request, open, press, loss, find, count }] of Object.entries(writes)) {
    for (const [when, fault] of [
      ['is lost after it was done', { lost: true }],
      ['doesn’t come, as it was never asked for', { offline: true }],
    ] as const) {
      test(`${what} whose answer ${when} is done once, and nobody is told otherwise`, async ({
        page,
        services,
      }) => {
        await open(page, services);
        await order(page, { ...request, ...fault });
        await press(page);
        if (loss && 'offline' in fault) {
          await expect(page.getByText(loss)).toBeVisible();
          const ok = page.getByRole('alertdialog').getByRole('button', { name: 'OK' });
          if (await ok.isVisible()) await ok.click();
          await press(page);
        }
        await find(page);
        await expect(page.getByRole('alertdialog')).toHaveCount(0);
        expect(count(services)).toBe(1);
        await page.reload();
        await find(page);
        expect(count(services)).toBe(1);
      });
    }
  }
}
