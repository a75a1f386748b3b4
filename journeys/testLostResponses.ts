import type { Page } from '@playwright/test';
import { expect, test, type Services } from './fixtures';
import { order } from './steps';

/** A write request to a service, tested with a lost connection. */
export interface Write {
  /** The request to interrupt. */
  request: { method: string; path: string };
  /** Prepares the page up to the click that sends the request. */
  open: (page: Page, services: Services) => Promise<unknown>;
  press: (page: Page) => Promise<unknown>;
  /** The error shown if the request never arrived. The member then sends it again. */
  errorText?: string;
  /** Expects the result on the page, also after a reload. */
  expectResult: (page: Page) => Promise<unknown>;
  /** How often the service has performed the write. */
  count: (services: Services) => number;
}

/** Tests each write with a lost response and with a lost request. */
export function testLostResponses(writes: Record<string, Write>): void {
  for (const [name, { request, open, press, errorText, expectResult, count }] of Object.entries(
    writes,
  )) {
    for (const [when, fault] of [
      ['the response is lost', { lost: true }],
      ['the request is lost', { offline: true }],
    ] as const) {
      test(`${name}: done exactly once when ${when}`, async ({ page, services }) => {
        await open(page, services);
        await order(page, { ...request, ...fault });
        await press(page);
        if (errorText && 'offline' in fault) {
          await expect(page.getByText(errorText)).toBeVisible();
          const ok = page.getByRole('alertdialog').getByRole('button', { name: 'OK' });
          if (await ok.isVisible()) await ok.click();
          await press(page);
        }
        await expectResult(page);
        await expect(page.getByRole('alertdialog')).toHaveCount(0);
        await expect.poll(() => count(services)).toBe(1); // the page may change before the request arrives
        await page.reload();
        await expectResult(page);
        expect(count(services)).toBe(1);
      });
    }
  }
}
