/*
 * Gives each test a sandbox server of its own and points the browser at it. Because `baseURL`
 * depends on `services`, a test that merely uses `page` starts the sandbox too, and relative paths
 * in the helpers lead to that same server.
 */
import type { Page } from '@playwright/test';
import { startSandbox } from '../../sandbox/server';
import { expect, test as journey } from '../fixtures';

export type Services = Awaited<ReturnType<typeof startSandbox>>;

/** Journeys in which other members are at work as well. */
export const test = journey.extend<{ services: Services }>({
  // What precedes `provide` is setup and what follows it is teardown, so the server runs until the
  // test has ended.
  services: async ({}, provide) => {
    const services = await startSandbox();
    await provide(services);
    await services.stop();
  },
  baseURL: ({ services }, provide) => provide(services.url),
});
export { expect };

/** The post with that text. */
export const post = (page: Page, text: string) =>
  page.getByRole('article').filter({ hasText: text, visible: true });

/** How often something was asked for. */
export async function callsTo(page: Page, path: string, method = 'GET'): Promise<number> {
  const answer = await page.request.get('/control/calls', { params: { path } });
  const calls: { method: string }[] = await answer.json();
  // The log is asked for by path alone, so other methods on the same path are sorted out here.
  return calls.filter((call) => call.method === method).length;
}

export const order = (page: Page, fault: object) =>
  page.request.post('/control/faults', { data: fault });

export const kitchen = { id: 'kitchen-table', name: 'The kitchen table' };

/** The member taps a push that leads there. */
export async function follow(
  page: Page,
  { world }: Services['sandbox'],
  deeplink: string,
): Promise<void> {
  await page.locator('[role=article]').first().waitFor({ state: 'attached' });
  // Polls until the app has stored a token, because `null` counts as not yet.
  const token = await page.waitForFunction(() => localStorage.getItem('pushToken'));
  const pushToken = await token.jsonValue();
  Object.assign(world.members.demo?.devices ?? {}, { browser: { pushToken } });
  const data = { kindrel: { type: 'deeplink', deeplink } };
  await page.request.post('/control/push', { data: { member: 'demo', opened: true, data } });
}
