import { expect, type Browser, type Page } from '@playwright/test';
import { chatToken } from '../../sandbox/chat/token';
import type { Services } from '../fixtures';
import { signIn } from '../signIn';
import { button, field } from '../steps';

/** Signs in another member in a separate browser context. */
export async function openPageAs(
  browser: Browser,
  { url }: Services,
  email: string,
): Promise<Page> {
  const context = await browser.newContext({
    baseURL: url,
    viewport: { width: 390, height: 844 },
  });
  const page = await context.newPage();
  await signIn(page, email);
  return page;
}

export const composer = (page: Page) => field(page, 'Send a message');

/** Opens the conversation by its URL, so the whole app restarts and its chat has to connect first. */
export async function openChat(page: Page, memberId: string): Promise<void> {
  await page.goto(`/Tabs/ChatContainer?userId=${memberId}`);
  await composer(page)
    .or(page.getByPlaceholder('Invitation sent'))
    .or(button(page, 'Accept'))
    .waitFor({ timeout: 45_000 });
}

export async function sendMessage(page: Page, text: string): Promise<void> {
  await composer(page).fill(text);
  await button(page, 'Send').click();
}

/** The visible message with exactly this text. */
export const chatMessage = (page: Page, text: string) =>
  page.getByText(text, { exact: true }).filter({ visible: true });

/** Disconnects a member from the chat service, or lets them reconnect. */
export const setOnline = (page: Page, member: string, isOnline: boolean) =>
  page.request.post('/control/chat', { data: { member, isOnline } });

/** Connects a member to the chat without a browser. Returns a function that sends requests as that member. */
export async function createChatClient(
  userId: string,
  { request }: Page,
  { sandbox: { world } }: Services,
): Promise<(path: string, data: object) => Promise<void>> {
  const login = { userId, token: chatToken(world, userId) };
  const { sessionKey } = await (await request.post('/chat/connect', { data: login })).json();
  const headers = { Authorization: sessionKey };
  return async (path, data) => {
    const response = await request.post(`/chat${path}`, { headers, data });
    expect(response.ok()).toBe(true);
  };
}
