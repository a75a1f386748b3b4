import type { SeedConversation } from '../seed/types';
import type { Conversation, Message } from '../world/types';
import { requestFrom } from './conversations';

const minute = 60_000;
const day = 24 * 60 * minute;

export const seedUrl = (between: [string, string]): string => between.toSorted().join('--');

/** Who wrote last has read all before it, and what is older than a day has been read by both. */
function lastReadBy(member: string, messages: Message[], now: number): number {
  const read = messages.findLast(({ by, sent }) => by === member || sent < now - day);
  return read?.id ?? 0;
}

/** The sample members' conversations as they are now. */
export function seedConversations(seeds: SeedConversation[], now: number): Conversation[] {
  let id = 0;
  return seeds.map(({ state, between, messages: texts }) => {
    const isPending = state === 'pending';
    const messages = texts.map(({ by, ago, text }, index): Message => ({
      id: ++id,
      by,
      text,
      customType: isPending && index === 0 ? 'matchRequest' : '',
      sent: now - ago * minute,
    }));
    const reader = (member: string) => ({
      lastRead: lastReadBy(member, messages, now),
      cleared: 0,
      pushesAreOn: true,
    });
    return {
      url: seedUrl(between),
      name: between.join('-'),
      data: isPending ? requestFrom(between[0]) : '',
      created: messages[0]?.sent ?? now,
      readers: Object.fromEntries(between.map((member) => [member, reader(member)])),
      messages,
    };
  });
}
