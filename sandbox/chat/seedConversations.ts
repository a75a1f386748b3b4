import type { SeedConversation } from '../seed/types';
import type { Conversation, Message } from '../world/types';
import { toMatchRequestData } from './conversations';

const minute = 60_000;
const day = 24 * 60 * minute;

export const getSeedChannelUrl = (between: [string, string]): string =>
  between.toSorted().join('--');

/** Returns the id of the last message that counts as read by the member: one of their own, or one older than a day. */
function getLastReadId(member: string, messages: Message[], now: number): number {
  const lastRead = messages.findLast(({ by, sent }) => by === member || sent < now - day);
  return lastRead?.id ?? 0;
}

/** Creates the conversations of the sample members, with times relative to `now`. */
export function seedConversations(seeds: SeedConversation[], now: number): Conversation[] {
  let id = 0;
  return seeds.map(({ state, between, messages: seedMessages }) => {
    const isPending = state === 'pending';
    const messages = seedMessages.map(({ by, ago, text }, index): Message => ({
      id: ++id,
      by,
      text,
      customType: isPending && index === 0 ? 'matchRequest' : '',
      sent: now - ago * minute,
    }));
    const reader = (member: string) => ({
      lastRead: getLastReadId(member, messages, now),
      cleared: 0, // no messages are hidden
      pushesAreOn: true,
    });
    return {
      url: getSeedChannelUrl(between),
      name: between.join('-'),
      data: isPending ? toMatchRequestData(between[0]) : '',
      created: messages[0]?.sent ?? now,
      readers: Object.fromEntries(between.map((member) => [member, reader(member)])),
      messages,
    };
  });
}
