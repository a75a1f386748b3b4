import { randomUUID } from 'node:crypto';
import { HttpError } from '../service/httpError';
import type { Conversation, Message, Reader, World } from '../world/types';

/** Returns the value of `Conversation.data` while a match request from this member is pending. */
export const toMatchRequestData = (memberId: string): string =>
  JSON.stringify({ matchRequestFrom: memberId });

/** Returns a conversation of the member. Throws if there is none with this URL, or if the member has left it. */
export function requireConversation(world: World, memberId: string, url: string): Conversation {
  const conversation = world.conversations.find(
    (candidate) => candidate.url === url && candidate.readers[memberId],
  );
  // 400201 is the real chat service's code for missing members and conversations.
  if (!conversation) throw new HttpError(400, 'This conversation is no longer there.', 400201);
  return conversation;
}

const newReader = (): Reader => ({ lastRead: 0, cleared: 0, pushesAreOn: true });

/** Returns the conversation of two members. Creates one if there is none, or if one of the two has left it. */
export function getOrCreateConversation(
  world: World,
  memberId: string,
  otherId: string,
  name: string,
) {
  const existing = world.conversations.find(({ readers }) => readers[memberId] && readers[otherId]);
  if (existing) return existing;
  const conversation: Conversation = {
    url: `chat-${randomUUID()}`,
    name,
    data: '',
    created: Date.now(),
    readers: { [memberId]: newReader(), [otherId]: newReader() },
    messages: [],
  };
  world.conversations.push(conversation);
  return conversation;
}

/** Returns the messages that the member can see, oldest first. */
export function getVisibleMessages(
  memberId: string,
  { messages, readers }: Conversation,
): Message[] {
  const lastClearedId = readers[memberId]?.cleared ?? 0;
  return messages.filter(
    ({ id, by, isWithheld }) => id > lastClearedId && (by === memberId || !isWithheld),
  );
}

export const getOtherMemberId = ({ readers }: Conversation, memberId: string): string | undefined =>
  Object.keys(readers).find((id) => id !== memberId);

type NewMessage = Pick<Message, 'by' | 'text' | 'customType'> & Partial<Message>;

/**
 * Adds a message. If the app sends the same message again because it got no response, returns the existing one. The app
 * gives each message a `clientId`, which stays the same when it is sent again.
 */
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
  const newMessage: Message = {
    ...message,
    id: Math.max(0, ...ids) + 1,
    by,
    clientId,
    sent: Date.now(),
    isWithheld: other?.blockedIds.includes(by),
  };
  conversation.messages.push(newMessage);
  const reader = conversation.readers[by];
  if (reader) reader.lastRead = newMessage.id;
  return { message: newMessage, isNew: true };
}
