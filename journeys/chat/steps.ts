import type { Browser, Page } from '@playwright/test';
import { chatToken } from '../../sandbox/chat/token';
import type { Services } from '../fixtures';
import { signIn } from '../signIn';
import { button, field } from '../steps';

/** A browser of their own for another member. */
export async function another(browser: Browser, { url }: Services, email: string): Promise<Page> {
  const context = await browser.newContext({
    baseURL: url,
    viewport: { width: 390, height: 844 },
  });
  const page = await context.newPage();
  await signIn(page, email);
  return page;
}

export const composer = (page: Page) => field(page, 'Send a message');

/** The conversation with that member, as an address opens it: the whole app and its chat start first. */
export async function openChat(page: Page, memberId: string): Promise<void> {
  await page.goto(`/Tabs/ChatContainer?userId=${memberId}`);
  await composer(page)
    .or(page.getByPlaceholder('Invitation sent'))
    .or(button(page, 'Accept'))
    .waitFor({ timeout: 45_000 });
}

export async function say(page: Page, text: string): Promise<void> {
  await composer(page).fill(text);
  await button(page, 'Send').click();
}

/** A message of the conversation in front. */
export const said = (page: Page, text: string) =>
  page.getByText(text, { exact: true }).filter({ visible: true });

/** Takes a member's network away, or gives it back. */
export const setOnline = (page: Page, member: string, isOnline: boolean) =>
  page.request.post('/control/chat', { data: { member, isOnline } });

/** Another member accepts an invitation, and says nothing. */
export async function acceptAs(
  member: string,
  from: string,
  page: Page,
  { sandbox: { world } }: Services,
): Promise<void> {
  const request = world.matchRequests.find((one) => one.from === from && one.to === member)!;
  request.status = 'accepted';
  const login = { userId: member, token: chatToken(world, member) };
  const { sessionKey } = await (await page.request.post('/chat/connect', { data: login })).json();
  await page.request.post('/chat/channels/data', {
    headers: { Authorization: sessionKey },
    data: { url: [from, member].toSorted().join('--'), data: '' },
  });
}
