import { randomUUID } from 'node:crypto';
import { HttpError } from '../service/httpError';
import type { Conversation, Message, Reader, World } from '../world/types';

/** The `data` of a conversation while a match request is pending. */
export const toMatchRequestData = (memberId: string): string =>
  JSON.stringify({ matchRequestFrom: memberId });

export function requireConversation(world: World, memberId: string, url: string): Conversation {
  const conversation = world.conversations.find(
    (candidate) => candidate.url === url && candidate.readers[memberId],
  );
  if (!conversation) throw new HttpError(400, 'This conversation is no longer there.', 400201);
  return conversation;
}

const newReader = (): Reader => ({ lastRead: 0, cleared: 0, pushesAreOn: true });

/** Returns the conversation of two members. Creates one if there is none, or if one of the two has left it. */
export function getOrCreateConversation(world: World, me: string, other: string, name: string) {
  const existing = world.conversations.find(({ readers }) => readers[me] && readers[other]);
  if (existing) return existing;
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

/** Returns the messages that the member can see, oldest first. */
export function messagesFor(memberId: string, { messages, readers }: Conversation): Message[] {
  const cleared = readers[memberId]?.cleared ?? 0;
  return messages.filter(
    ({ id, by, isWithheld }) => id > cleared && (by === memberId || !isWithheld),
  );
}

export const getOtherMemberId = ({ readers }: Conversation, me: string): string | undefined =>
  Object.keys(readers).find((id) => id !== me);

type NewMessage = Pick<Message, 'by' | 'text' | 'customType'> & Partial<Message>;

/** Adds a message. An app that got no response resends it with the same client id: that returns the existing one. */
export function addMessage(
  world: World,
  conversation: Conversation,
  { by, clientId, ...message }: NewMessage,
): { message: Message; isNew: boolean } {
  const existing = conversation.messages.find(
    (candidate) => clientId && candidate.by === by && candidate.clientId === clientId,
  );
  if (existing) return { message: existing, isNew: false };
  const ids = world.conversations.map(({ messages }) => messages.at(-1)?.id ?? 0);
  const other = world.members[getOtherMemberId(conversation, by) ?? ''];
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
