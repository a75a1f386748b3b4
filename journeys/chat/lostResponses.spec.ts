/*
 * Describes the writes of the chat for testLostResponses, one entry per kind of request. An entry
 * brings the page to the point just before the write, triggers it with a single press, says what
 * must then be visible and counts what the sandbox has stored. The page and the store are judged
 * separately, because a repeated request can leave the page looking right while the service holds
 * two results. Entries with the same steps share the helpers above the table.
 */
import type { Page } from '@playwright/test';
import { testLostResponses, type Write } from '../testLostResponses';
import { expect, type Services } from '../fixtures';
import { openSettings } from '../settings/steps';
import { signIn } from '../signIn';
import { button, choosePhoto } from '../steps';
import { composer, openChat, chatMessage } from './steps';

const messageText = 'See you on the bench';
const me = 'demo';

/**
 * Returns the opening step and doesn't run it, so nobody signs in while the table is being built.
 */
const openChatWith = (member: string) => async (page: Page) => {
  await signIn(page);
  await openChat(page, member);
};
/**
 * Finds the conversation by its readers or, if demo has left it, by its address. Without the
 * second way the count after declining would fail on undefined where it should return 1.
 */
const conversation = ({ sandbox }: Services, member: string) =>
  sandbox.world.conversations.find(
    ({ readers, url }) => readers[member] && (readers[me] || url.includes(me)),
  )!;
/**
 * A text has to match exactly, but a photo counts by its mere presence. One message and one photo
 * by demo in the same conversation would give 2.
 */
const countSent = (services: Services, member: string) =>
  conversation(services, member).messages.filter(
    ({ by, text, photo }) => by === me && (text === messageText || photo),
  ).length;
const getMatchRequests = ({ sandbox }: Services, from: string, to: string) =>
  sandbox.world.matchRequests.filter((request) => request.from === from && request.to === to);

const confirm = (page: Page, name: string) =>
  page.getByRole('alertdialog').getByRole('button', { name }).click();
const send = (page: Page) => button(page, 'Send').click();
const expectChatClosed = (page: Page) => expect(page).not.toHaveURL(/ChatContainer/);

const postRequest = (path: string) => ({ method: 'POST', path });
/**
 * Serves two entries, because confirming "Decline" blocks the sender and also leaves the chat.
 * Each entry gives the path of one of these requests and the count that belongs to it.
 */
const decline = (path: string, count: Write['count']): Write => ({
  request: postRequest(path),
  async open(page) {
    await openChatWith('vera')(page);
    await button(page, 'Decline').click();
  },
  // The press is the confirmation, not the first button. Everything before it belongs to the
  // opening and causes no write.
  press: (page) => confirm(page, 'Decline'),
  expectResult: expectChatClosed,
  count,
});

testLostResponses({
  'a message': {
    request: postRequest('/chat/messages/send'),
    async open(page) {
      await openChatWith('ria')(page);
      await composer(page).fill(messageText);
    },
    press: send,
    // Exactly one, because a message shown both as sent and as received would be a duplicate for
    // the reader.
    expectResult: (page) => expect(chatMessage(page, messageText)).toHaveCount(1),
    count: (services) => countSent(services, 'ria'),
  },
  'a photo': {
    request: postRequest('/chat/messages/send'),
    async open(page) {
      await openChatWith('ria')(page);
      await choosePhoto(page);
    },
    press: send,
    async expectResult(page) {
      await expect(button(page, /^Photo/)).toHaveCount(1);
      await expect(button(page, 'Remove photo')).toHaveCount(0);
    },
    count: (services) => countSent(services, 'ria'),
  },
  'an invitation': {
    request: postRequest('/core/native/sendMatchRequest'),
    async open(page) {
      await openChatWith('kay')(page);
      await composer(page).fill(messageText);
    },
    press: send,
    async expectResult(page) {
      // This placeholder takes the place of the usual one once the invitation is known to be sent,
      // so it proves more than the text alone.
      await expect(page.getByPlaceholder('Invitation sent')).toBeVisible();
      await expect(chatMessage(page, messageText)).toHaveCount(1);
    },
    count: (services) => getMatchRequests(services, me, 'kay').length,
  },
  'accepting an invitation': {
    request: postRequest('/core/native/acceptMatchRequest'),
    open: openChatWith('vera'),
    press: (page) => button(page, 'Accept').click(),
    expectResult: (page) => expect(composer(page)).toBeEditable(),
    count: (services) =>
      getMatchRequests(services, 'vera', me).filter(({ status }) => status === 'accepted').length,
  },
  'declining an invitation': decline(
    '/core/native/declineMatchRequest',
    ({ sandbox }) => sandbox.world.members[me]!.blockedIds.filter((id) => id === 'vera').length,
  ),
  'leaving the chat after declining': decline('/chat/channels/leave', (services) =>
    conversation(services, 'vera').readers[me] ? 0 : 1,
  ),
  'deleting a conversation': {
    request: postRequest('/chat/channels/hide'),
    async open(page) {
      await openChatWith('ria')(page);
      await button(page, 'Conversation menu').click();
      await page.getByText('Delete Conversation').click();
    },
    press: (page) => confirm(page, 'Delete'),
    expectResult: expectChatClosed,
    // Can't tell one deletion from two, as the second would only set the same mark again.
    count: (services) => (conversation(services, 'ria').readers[me]!.cleared ? 1 : 0),
  },
  'marking a message as read': {
    request: postRequest('/chat/messages/read'),
    async open(page) {
      await signIn(page);
      await page.getByTestId('tabs.messages').click();
    },
    press: (page) => page.getByText('Ria-in-Tucson').last().click(),
    async expectResult(page) {
      // Goes back only if the chat is open, since there is no such button to wait for in the list.
      if (page.url().includes('ChatContainer')) await button(page, 'Back').click();
      // The number has to come first in the label of the tab. It shows what the page believes,
      // while the count below shows what the service knows.
      await expect(page.getByTestId('tabs.messages')).toHaveText(/^2/);
      await page.waitForTimeout(1000); // the message is marked as read in the background
    },
    count(services) {
      const { messages, readers } = conversation(services, 'ria');
      // The last message is looked up at the time of the call, so one that arrives during the test
      // has to be read as well.
      return readers[me]!.lastRead === messages.at(-1)!.id ? 1 : 0;
    },
  },
  'a log-out': {
    request: postRequest('/core/native/logout'),
    async open(page) {
      await signIn(page);
      await openSettings(page);
    },
    press: (page) => button(page, 'Logout').click(),
    expectResult: (page) => expect(button(page, 'Let’s Go!')).toBeVisible(),
    // Turned round on purpose: the effect of a log-out is that something is missing, so no session
    // of demo means 1.
    count: ({ sandbox }) =>
      Object.values(sandbox.world.sessions).some(({ memberId }) => memberId === me) ? 0 : 1,
  },
});
