import { expect, type Locator, type Page } from '@playwright/test';
import { labelTexts } from '../src/resources/strings/labels';
import type { Services } from './fixtures';

/** What buttons say. */
export const { labels } = labelTexts;

/** Screens below the one in front stay in the page. */
const shown = (found: Locator) => found.filter({ visible: true });

export const button = (page: Page, name: string | RegExp) =>
  shown(page.getByRole('button', { name, exact: true }));
export const field = (page: Page, label: string) =>
  shown(page.getByRole('textbox', { name: label, exact: true }));

/** What screen readers are told beside what has the focus. */
export const announcements = (page: Page) => page.locator('body > [aria-live]');

/** Lets the services fail, or answer late. */
export const order = (page: Page, fault: object) =>
  page.request.post('/control/faults', { data: fault });

/** Holds the next request under the path until it is let go, with which all else that was ordered ends, too. */
export async function hold(page: Page, path: string, fault = {}): Promise<() => Promise<unknown>> {
  const arrived = async () => (await callsUnder(page, path)).length;
  const before = await arrived();
  await order(page, { path, held: true, ...fault });
  return async () => {
    await expect.poll(arrived).toBeGreaterThan(before); // one that is late would meet no fault any more
    return page.request.delete('/control/faults');
  };
}

export const home = (page: Page) => page.getByTestId('tabs.home');

export async function openSignIn(page: Page): Promise<void> {
  await page.goto('/');
  await page.getByRole('link', { name: 'Sign in' }).click();
}

/** On the page that asks for it. */
export async function enterPassword(
  page: Page,
  email = 'demo@example.com',
  password = 'Demo#12345',
): Promise<void> {
  await field(page, 'Email address').fill(email);
  await field(page, 'Password').fill(password);
  await button(page, 'Next').last().click();
}

/** The newest text message or e-mail to somebody. */
export async function lastText(page: Page, to: string): Promise<string> {
  const sent: { to: string; text: string }[] = await (
    await page.request.get('/control/messages')
  ).json();
  return sent.findLast((message) => message.to === to)?.text ?? '';
}

export async function textedCode(page: Page, to: string): Promise<string> {
  const [code = ''] = /\d{6}/.exec(await lastText(page, to)) ?? [];
  return code;
}

/** Waits until the page asks for the code, and gives the one that it took. */
export async function typeCode(page: Page, to: string): Promise<string> {
  await expect(field(page, 'Digit 1 of 6')).toBeFocused();
  const code = await textedCode(page, to);
  await page.keyboard.type(code);
  return code;
}

/** A phone abroad: where its text messages go, and how the account holds it. */
export const phoneAbroad = {
  whole: '+4915112345678',
  kept: { countryDialingCode: '49', phoneNumber: '15112345678' },
};

export async function enterPhoneAbroad(page: Page): Promise<void> {
  await button(page, 'Country code +1').click();
  await page.getByRole('dialog').getByRole('textbox', { name: 'Search' }).fill('Germany');
  await page.getByRole('radio', { name: /Germany/ }).click();
  // A moment after the list has gone it gives the focus back. A press in that moment would be lost.
  await expect(page.getByRole('dialog')).toHaveCount(0);
  await page.waitForTimeout(300);
  await field(page, 'Phone number').fill('0151 1234 5678'); // as it is dialled at home
  await button(page, 'Next').last().click();
}

/** A device that makes and uses passkeys. The function it gives lets the member agree, or refuse. */
export async function virtualAuthenticator(
  page: Page,
): Promise<(agrees: boolean) => Promise<void>> {
  const browser = await page.context().newCDPSession(page);
  await browser.send('WebAuthn.enable');
  const { authenticatorId } = await browser.send('WebAuthn.addVirtualAuthenticator', {
    options: {
      protocol: 'ctap2',
      transport: 'internal',
      hasResidentKey: true,
      hasUserVerification: true,
      isUserVerified: true,
      automaticPresenceSimulation: true,
    },
  });
  return async (isUserVerified) => {
    await browser.send('WebAuthn.setUserVerified', { authenticatorId, isUserVerified });
  };
}

export async function choosePhoto(page: Page): Promise<void> {
  const chooser = page.waitForEvent('filechooser');
  await button(page, 'Add a photo').click();
  await page.getByText('Choose from Library...').click();
  await (await chooser).setFiles('sandbox/assets/cards/expert.jpg');
}

/** Another app comes in front of this one, or goes. */
export const turnTo = (page: Page, visibility: 'hidden' | 'visible') =>
  page.evaluate((value) => {
    Object.defineProperty(document, 'visibilityState', { value, configurable: true });
    document.dispatchEvent(new Event('visibilitychange'));
  }, visibility);

/** Somebody looks at another app for a while. */
export async function lookAway(page: Page): Promise<void> {
  await turnTo(page, 'hidden');
  await turnTo(page, 'visible');
}

/** The post with that text. */
export const post = (page: Page, text: string) =>
  page.getByRole('article').filter({ hasText: text, visible: true });

async function callsUnder(page: Page, path: string): Promise<{ method: string }[]> {
  return (await page.request.get('/control/calls', { params: { path } })).json();
}

/** How often something was asked for. */
export async function callsTo(page: Page, path: string, method = 'GET'): Promise<number> {
  return (await callsUnder(page, path)).filter((call) => call.method === method).length;
}

/** Starts the app until its chat has connected: what fails before that is then tried again by itself. */
export async function connected(page: Page, start: () => Promise<unknown>): Promise<void> {
  const lists = () => callsTo(page, '/chat/channels', 'POST');
  const before = await lists();
  await start();
  await expect.poll(lists).toBeGreaterThan(before);
}

export const kitchen = { id: 'kitchen-table', name: 'The kitchen table' };

/** The member taps a push. */
export async function tapPush(
  page: Page,
  { world }: Services['sandbox'],
  data: object,
): Promise<void> {
  await page.locator('[role=article]').first().waitFor({ state: 'attached' });
  const token = await page.waitForFunction(() => localStorage.getItem('pushToken'));
  const pushToken = await token.jsonValue();
  Object.assign(world.members.demo?.devices ?? {}, { browser: { pushToken } });
  await page.request.post('/control/push', { data: { member: 'demo', opened: true, data } });
}

/** The member taps a push that leads there. */
export const follow = (page: Page, sandbox: Services['sandbox'], deeplink: string) =>
  tapPush(page, sandbox, { kindrel: { type: 'deeplink', deeplink } });

/** Moves a row to the left, which uncovers its "Delete". */
export async function slideAside(page: Page, row: Locator): Promise<void> {
  await expect(row).toBeVisible();
  const y = ((await row.boundingBox())?.y ?? 0) + 10;
  await page.mouse.move(300, y);
  await page.mouse.down();
  await page.mouse.move(120, y, { steps: 8 });
  await page.mouse.up(); // a slide is no press
}
