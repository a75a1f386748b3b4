import { expect, type FileChooser, type Locator, type Page } from '@playwright/test';
import { labelTexts } from '../src/resources/strings/labels';
import type { Services } from './fixtures';

/** The app's button labels. */
export const { labels } = labelTexts;

/** Covered screens stay in the DOM, so their elements have to be filtered out. */
const onlyVisible = (locator: Locator) => locator.filter({ visible: true });

export const button = (page: Page, name: string | RegExp) =>
  onlyVisible(page.getByRole('button', { name, exact: true }));
export const field = (page: Page, label: string) =>
  onlyVisible(page.getByRole('textbox', { name: label, exact: true }));

/** The live region with the app's announcements for screen readers. */
export const announcements = (page: Page) => page.locator('body > [aria-live]');

/**
 * Simulates a fault for the next request under `fault.path`, or the next `fault.times` requests: an error status, a delay or a
 * lost connection.
 */
export const order = (page: Page, fault: object) =>
  page.request.post('/control/faults', { data: fault });

/** Delays the response to the next request under the path. Returns a function that releases it and clears all faults. */
export async function holdRequest(
  page: Page,
  path: string,
  fault = {},
): Promise<() => Promise<unknown>> {
  const countArrived = async () => (await getRecordedCalls(page, path)).length;
  const before = await countArrived();
  await order(page, { path, held: true, ...fault });
  return async () => {
    // Without this wait, the fault could be cleared before the request arrives.
    await expect.poll(countArrived).toBeGreaterThan(before);
    return page.request.delete('/control/faults');
  };
}

export const home = (page: Page) => page.getByTestId('tabs.home');

export async function openSignIn(page: Page): Promise<void> {
  await page.goto('/');
  await page.getByRole('link', { name: 'Sign in' }).click();
}

/** Signs in with a password on the open sign-in page. */
export async function enterPassword(
  page: Page,
  email = 'demo@example.com',
  password = 'Demo#12345',
): Promise<void> {
  await field(page, 'Email address').fill(email);
  await field(page, 'Password').fill(password);
  await button(page, 'Next').last().click();
}

/** Returns the newest text message or email sent to a phone number or email address, or "". */
export async function getLastMessageText(page: Page, to: string): Promise<string> {
  const sent: { to: string; text: string }[] = await (
    await page.request.get('/control/messages')
  ).json();
  return sent.findLast((message) => message.to === to)?.text ?? '';
}

export async function getTextedCode(page: Page, to: string): Promise<string> {
  const [code = ''] = /\d{6}/.exec(await getLastMessageText(page, to)) ?? [];
  return code;
}

/** Waits for the page that asks for a texted code, types the code and returns it. */
export async function typeCode(page: Page, to: string): Promise<string> {
  await expect(field(page, 'Digit 1 of 6')).toBeFocused();
  const code = await getTextedCode(page, to);
  await page.keyboard.type(code);
  return code;
}

/** A German phone number. `whole` receives the text messages, `kept` is how the account stores it. */
export const phoneAbroad = {
  whole: '+4915112345678',
  kept: { countryDialingCode: '49', phoneNumber: '15112345678' },
};

export async function enterPhoneAbroad(page: Page): Promise<void> {
  await button(page, 'Country code +1').click();
  await page.getByRole('dialog').getByRole('textbox', { name: 'Search' }).fill('Germany');
  await page.getByRole('radio', { name: /Germany/ }).click();
  // The closing dialog returns the focus shortly afterwards. A click before that would be lost.
  await expect(page.getByRole('dialog')).toHaveCount(0);
  await page.waitForTimeout(300);
  await field(page, 'Phone number').fill('+49 (0)151 1234 5678'); // the (0) is only for calls within Germany
  await button(page, 'Next').last().click();
}

/** Adds a virtual passkey device. The returned function sets whether the member confirms or declines passkey requests. */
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

export async function choosePhoto(
  page: Page,
  file: Parameters<FileChooser['setFiles']>[0] = 'sandbox/assets/cards/expert.jpg',
): Promise<void> {
  const chooser = page.waitForEvent('filechooser');
  await button(page, 'Add a photo').click();
  await page.getByText('Choose from Library...').click();
  await (await chooser).setFiles(file);
}

/** Simulates switching to another app ("hidden") and back ("visible"). */
export const turnTo = (page: Page, visibility: 'hidden' | 'visible') =>
  page.evaluate((value) => {
    Object.defineProperty(document, 'visibilityState', { value, configurable: true });
    document.dispatchEvent(new Event('visibilitychange'));
  }, visibility);

/** Switches to another app and back. */
export async function leaveAppAndReturn(page: Page): Promise<void> {
  await turnTo(page, 'hidden');
  await turnTo(page, 'visible');
}

/** The visible post that contains the text. */
export const post = (page: Page, text: string) =>
  page.getByRole('article').filter({ hasText: text, visible: true });

async function getRecordedCalls(page: Page, path: string): Promise<{ method: string }[]> {
  return (await page.request.get('/control/calls', { params: { path } })).json();
}

/** Returns how many requests the services have received under a path. */
export async function countRequests(page: Page, path: string, method = 'GET'): Promise<number> {
  return (await getRecordedCalls(page, path)).filter((call) => call.method === method).length;
}

/**
 * Starts the app and waits until its chat has connected. An error simulated before that would disappear, because the app
 * retries failed requests once the chat connects.
 */
export async function startAndConnectChat(
  page: Page,
  start: () => Promise<unknown>,
): Promise<void> {
  const countListRequests = () => countRequests(page, '/chat/channels', 'POST');
  const before = await countListRequests();
  await start();
  await expect.poll(countListRequests).toBeGreaterThan(before);
}

export const kitchen = { id: 'kitchen-table', name: 'The kitchen table' };

/** Simulates the member tapping a push notification. */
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

/** Simulates the member tapping a push notification with a deep link. */
export const follow = (page: Page, sandbox: Services['sandbox'], deeplink: string) =>
  tapPush(page, sandbox, { kindrel: { type: 'deeplink', deeplink } });

/** Swipes a row to the left, which reveals its "Delete" button. */
export async function slideAside(page: Page, row: Locator): Promise<void> {
  await expect(row).toBeVisible();
  const y = ((await row.boundingBox())?.y ?? 0) + 10;
  await page.mouse.move(300, y);
  await page.mouse.down();
  await page.mouse.move(120, y, { steps: 8 });
  await page.mouse.up(); // ends the swipe and must not count as a click
}
