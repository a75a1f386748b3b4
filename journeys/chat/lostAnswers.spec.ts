/*
 * Hands areDoneOnce a table of the writes that a chat can cause. Each entry names the request, the
 * steps that lead up to it, the press that triggers it, what the page has to show afterwards, and
 * how to count the effect in the sandbox. The small functions above the table supply the shared
 * steps and counts. A count of 1 means that the effect is there exactly once, or, for a mere
 * state, that it has been reached.
 */
import type { Page } from '@playwright/test';
import { areDoneOnce, type Write } from '../doneOnce';
import { expect, type Services } from '../fixtures';
import { openSettings } from '../settings/steps';
import { signIn } from '../signIn';
import { button, choosePhoto } from '../steps';
import { composer, openChat, said } from './steps';

const words = 'See you on the bench';
const me = 'demo';

/**
 * Takes the member first and the page later, so that the result fits as the opening step of an
 * entry, as with the acceptance.
 */
const chatWith = (member: string) => async (page: Page) => {
  await signIn(page);
  await openChat(page, member);
};
/**
 * The address is the fallback for a conversation that the member has left. After a refusal demo is
 * no longer among the readers of "demo--vera", but the count still has to find it.
 */
const conversation = ({ sandbox }: Services, member: string) =>
  sandbox.world.conversations.find(
    ({ readers, url }) => readers[member] && (readers[me] || url.includes(me)),
  )!;
/**
 * Any photo by demo counts, whatever it shows, so the conversation must not contain one
 * beforehand.
 */
const saidWith = (services: Services, member: string) =>
  conversation(services, member).messages.filter(
    ({ by, text, photo }) => by === me && (text === words || photo),
  ).length;
const requestsBetween = ({ sandbox }: Services, from: string, to: string) =>
  sandbox.world.matchRequests.filter((one) => one.from === from && one.to === to);

const confirm = (page: Page, name: string) =>
  page.getByRole('alertdialog').getByRole('button', { name }).click();
const send = (page: Page) => button(page, 'Send').click();
const isLeft = (page: Page) => expect(page).not.toHaveURL(/ChatContainer/);

const post = (path: string) => ({ method: 'POST', path });
/**
 * One tap on "Decline" causes two requests. Both entries share the same steps and differ in the
 * request that they name and in the effect that they count.
 */
const refusal = (path: string, count: Write['count']): Write => ({
  request: post(path),
  async open(page) {
    await chatWith('vera')(page);
    await button(page, 'Decline').click();
  },
  press: (page) => confirm(page, 'Decline'),
  find: isLeft,
  count,
});

areDoneOnce({
  'a message': {
    request: post('/chat/messages/send'),
    async open(page) {
      await chatWith('ria')(page);
      await composer(page).fill(words);
    },
    press: send,
    find: (page) => expect(said(page, words)).toHaveCount(1),
    count: (services) => saidWith(services, 'ria'),
  },
  'a photo': {
    request: post('/chat/messages/send'),
    async open(page) {
      await chatWith('ria')(page);
      await choosePhoto(page);
    },
    press: send,
    async find(page) {
      await expect(button(page, /^Photo/)).toHaveCount(1);
      // The photo must have moved from the composer to the messages. If it stayed in both places,
      // it could be sent a second time.
      await expect(button(page, 'Remove photo')).toHaveCount(0);
    },
    count: (services) => saidWith(services, 'ria'),
  },
  'an invitation': {
    request: post('/core/native/sendMatchRequest'),
    async open(page) {
      await chatWith('kay')(page);
      await composer(page).fill(words);
    },
    press: send,
    async find(page) {
      await expect(page.getByPlaceholder('Invitation sent')).toBeVisible();
      await expect(said(page, words)).toHaveCount(1);
    },
    count: (services) => requestsBetween(services, me, 'kay').length,
  },
  'an acceptance': {
    request: post('/core/native/acceptMatchRequest'),
    open: chatWith('vera'),
    press: (page) => button(page, 'Accept').click(),
    find: (page) => expect(composer(page)).toBeEditable(),
    // Counts only accepted invitations, since the one from Vera exists before the test touches it.
    count: (services) =>
      requestsBetween(services, 'vera', me).filter(({ status }) => status === 'accepted').length,
  },
  'a refusal': refusal(
    '/core/native/declineMatchRequest',
    ({ sandbox }) => sandbox.world.members[me]!.blockedIds.filter((id) => id === 'vera').length,
  ),
  'leaving after a refusal': refusal('/chat/channels/leave', (services) =>
    conversation(services, 'vera').readers[me] ? 0 : 1,
  ),
  'the deletion of a conversation': {
    request: post('/chat/channels/hide'),
    async open(page) {
      await chatWith('ria')(page);
      await button(page, 'Conversation menu').click();
      await page.getByText('Delete Conversation').click();
    },
    press: (page) => confirm(page, 'Delete'),
    find: isLeft,
    // Deleting sets a mark for this reader and keeps the conversation, so the mark is what shows
    // the effect.
    count: (services) => (conversation(services, 'ria').readers[me]!.cleared ? 1 : 0),
  },
  'that a message was read': {
    request: post('/chat/messages/read'),
    async open(page) {
      await signIn(page);
      await page.getByTestId('tabs.messages').click();
    },
    press: (page) => page.getByText('Ria-in-Tucson').last().click(),
    async find(page) {
      // The chat may be open or already left at this point. The number on the tab is read from the
      // list in both cases.
      if (page.url().includes('ChatContainer')) await button(page, 'Back').click();
      await expect(page.getByTestId('tabs.messages')).toHaveText(/^2/);
      await page.waitForTimeout(1000); // the service is told in passing
    },
    count(services) {
      const { messages, readers } = conversation(services, 'ria');
      // Compares with the last message, so a mark at an earlier one gives 0.
      return readers[me]!.lastRead === messages.at(-1)!.id ? 1 : 0;
    },
  },
  'a log-out': {
    request: post('/core/native/logout'),
    async open(page) {
      await signIn(page);
      await openSettings(page);
    },
    press: (page) => button(page, 'Logout').click(),
    find: (page) => expect(button(page, 'Let’s Go!')).toBeVisible(),
    // Looks at all sessions: 1 stands for no session of demo being left, and a single remaining
    // one gives 0.
    count: ({ sandbox }) =>
      Object.values(sandbox.world.sessions).some(({ memberId }) => memberId === me) ? 0 : 1,
  },
});
