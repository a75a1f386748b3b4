import type { Page } from '@playwright/test';
import { expect, test, type Services } from '../fixtures';
import { signIn } from '../signIn';
import { button, order } from '../steps';
import { choosePhoto, composer, openChat, said, say } from './steps';

type World = Services['sandbox']['world'];

interface Write {
  path: string;
  /** One answer is lost with the first of them; with the second, the request itself. */
  members: [string, string];
  /** It is sent as the conversation opens. */
  isEarly?: true;
  act: (page: Page, member: string) => Promise<unknown>;
  /** How often the services have it. */
  count: (world: World, member: string) => number;
  /** What the member sees of it. */
  shows: (page: Page, member: string) => Promise<unknown>;
}

const chatWith = ({ conversations }: World, member: string) =>
  conversations.find(({ readers, url }) => readers[member] && (readers.demo || /demo/.test(url)));
const textFor = (member: string) => `A word for ${member}`;
const confirm = (page: Page, name: string) =>
  page.getByRole('alertdialog').getByRole('button', { name }).click();

const leaveIt = (page: Page) => expect(page).not.toHaveURL(/ChatContainer/);

const writes: Record<string, Write> = {
  'a text': {
    path: '/chat/messages/send',
    members: ['ria', 'june'],
    act: (page, member) => say(page, textFor(member)),
    count: (world, member) =>
      chatWith(world, member)!.messages.filter(({ text }) => text === textFor(member)).length,
    shows: (page, member) => expect(said(page, textFor(member))).toHaveCount(1),
  },
  'a photo': {
    path: '/chat/messages/send',
    members: ['ria', 'june'],
    async act(page) {
      if (!(await button(page, 'Remove photo').isVisible())) await choosePhoto(page);
      await button(page, 'Send').click();
    },
    count: (world, member) =>
      chatWith(world, member)!.messages.filter(({ by, photo }) => by === 'demo' && photo).length,
    shows: (page) => expect(button(page, /^Photo/)).toHaveCount(1),
  },
  'an invitation': {
    path: '/core/native/sendMatchRequest',
    members: ['kay', 'olive'],
    act: (page, member) => say(page, textFor(member)),
    count: ({ matchRequests }, member) =>
      matchRequests.filter(({ from, to }) => from === 'demo' && to === member).length,
    async shows(page, member) {
      await expect(page.getByPlaceholder('Invitation sent')).toBeVisible();
      await expect(said(page, textFor(member))).toHaveCount(1);
    },
  },
  'an acceptance': {
    path: '/core/native/acceptMatchRequest',
    members: ['vera', 'kemi'],
    act: (page) => button(page, 'Accept').click(),
    count: ({ matchRequests }, member) =>
      matchRequests.filter(({ from, status }) => from === member && status === 'accepted').length,
    shows: (page) => expect(composer(page)).toBeEditable(),
  },
  'a refusal': {
    path: '/core/native/declineMatchRequest',
    members: ['vera', 'kemi'],
    async act(page) {
      await button(page, 'Decline').click();
      await confirm(page, 'Decline');
    },
    count: ({ members }, member) => members.demo!.blockedIds.filter((id) => id === member).length,
    shows: leaveIt,
  },
  'leaving after a refusal': {
    path: '/chat/channels/leave',
    members: ['vera', 'kemi'],
    async act(page) {
      await button(page, 'Decline').click();
      await confirm(page, 'Decline');
    },
    count: (world, member) => (chatWith(world, member)!.readers.demo ? 0 : 1),
    shows: leaveIt,
  },
  'a deletion': {
    path: '/chat/channels/hide',
    members: ['ria', 'june'],
    async act(page) {
      await button(page, 'Conversation menu').click();
      await page.getByText('Delete Conversation').click();
      await confirm(page, 'Delete');
    },
    count: (world, member) => (chatWith(world, member)!.readers.demo!.cleared ? 1 : 0),
    shows: leaveIt,
  },
  'that something was read': {
    path: '/chat/messages/read',
    members: ['ria', 'kemi'],
    isEarly: true,
    act: (page) => button(page, 'Back').click(),
    count(world, member) {
      const { messages, readers } = chatWith(world, member)!;
      return readers.demo!.lastRead === messages.at(-1)!.id ? 1 : 0;
    },
    shows: leaveIt,
  },
};

for (const [name, { path, members, isEarly, act, count, shows }] of Object.entries(writes)) {
  test(`${name} is there once, whatever gets lost on the way`, async ({
    page,
    services: { sandbox },
  }) => {
    test.slow(); // two conversations
    const alert = page.getByRole('alertdialog');
    await signIn(page);
    for (const [index, fault] of [{ lost: true }, { offline: true }].entries()) {
      const member = members[index]!;
      const times = () => count(sandbox.world, member);
      const before = times();
      if (isEarly) await order(page, { path, ...fault });
      await openChat(page, member);
      if (!isEarly) await order(page, { path, ...fault });
      await act(page, member);
      await expect.poll(async () => times() > before || (await alert.isVisible())).toBe(true);
      if (times() === before) {
        await alert.getByRole('button').last().click(); // it told the truth
        await act(page, member);
      }
      await shows(page, member);
      await expect(alert).toHaveCount(0);
      await page.reload();
      await shows(page, member);
      expect(times()).toBe(before + 1);
    }
  });
}
