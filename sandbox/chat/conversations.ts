import { randomUUID } from 'node:crypto';
import { Refusal } from '../service/refusal';
import type { Conversation, Message, Reader, World } from '../world/types';

/** What a conversation's `data` says while a request to connect is open. */
export const requestFrom = (memberId: string): string =>
  JSON.stringify({ matchRequestFrom: memberId });

export function conversationOf(world: World, memberId: string, url: string): Conversation {
  const found = world.conversations.find((one) => one.url === url && one.readers[memberId]);
  if (!found) throw new Refusal(400, 'This conversation is no longer there.', 400201);
  return found;
}

const newReader = (): Reader => ({ lastRead: 0, cleared: 0, pushesAreOn: true });

/** The one conversation of the two. After one of them left it, they get a new one. */
export function openConversation(world: World, me: string, other: string, name: string) {
  const known = world.conversations.find(({ readers }) => readers[me] && readers[other]);
  if (known) return known;
  const conversation: Conversation = {
    url: `chat-${randomUUID()}`,
    name,
    data: '',
    created: Date.now(),
    readers: { [me]: newReader(), [other]: newReader() },
    messages: [],
  };
  world.conversations.push(conversation);
  return conversation;
}

/** What the member gets to see of it, oldest first. */
export function messagesFor(memberId: string, { messages, readers }: Conversation): Message[] {
  const cleared = readers[memberId]?.cleared ?? 0;
  return messages.filter(
    ({ id, by, isWithheld }) => id > cleared && (by === memberId || !isWithheld),
  );
}

export const otherIn = ({ readers }: Conversation, me: string): string | undefined =>
  Object.keys(readers).find((id) => id !== me);

type NewMessage = Pick<Message, 'by' | 'text' | 'customType'> & Partial<Message>;

/** Adds a message, unless it is there: an app that got no answer sends it again under the same name. */
export function addMessage(
  world: World,
  conversation: Conversation,
  { by, clientId, ...message }: NewMessage,
): { message: Message; isNew: boolean } {
  const known = conversation.messages.find(
    (one) => clientId && one.by === by && one.clientId === clientId,
  );
  if (known) return { message: known, isNew: false };
  const ids = world.conversations.map(({ messages }) => messages.at(-1)?.id ?? 0);
  const other = world.members[otherIn(conversation, by) ?? ''];
  const added: Message = {
    ...message,
    id: Math.max(0, ...ids) + 1,
    by,
    clientId,
    sent: Date.now(),
    isWithheld: other?.blockedIds.includes(by),
  };
  conversation.messages.push(added);
  const reader = conversation.readers[by];
  if (reader) reader.lastRead = added.id;
  return { message: added, isNew: true };
}
