import { expect, type Browser, type Page } from '@playwright/test';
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

/** What another member does in the chat, without a browser of their own. */
export async function chatAs(
  userId: string,
  { request }: Page,
  { sandbox: { world } }: Services,
): Promise<(path: string, data: object) => Promise<void>> {
  const login = { userId, token: chatToken(world, userId) };
  const { sessionKey } = await (await request.post('/chat/connect', { data: login })).json();
  const headers = { Authorization: sessionKey };
  return async (path, data) => {
    const answer = await request.post(`/chat${path}`, { headers, data });
    expect(answer.ok()).toBe(true);
  };
}
