import { isOnline } from '../core/profile/records';
import type { Conversation, Member, Message, World } from '../world/types';
import { messagesFor } from './conversations';

/** How the chat shows a member. */
export interface Presence {
  nickname: string;
  profileUrl: string;
  isConnected: boolean;
}

type PresenceOf = (member: Member) => Presence;

/** Returns a member as `me` sees them in a conversation. */
function memberRecord(world: World, me: string, id: string, presenceOf: PresenceOf) {
  const member = world.members[id];
  if (!member) return { userId: id, nickname: '', profileUrl: '', isActive: false };
  const { isConnected, ...user } = presenceOf(member);
  return {
    userId: id,
    ...user,
    connectionStatus: isConnected || isOnline(member) ? 'online' : 'offline',
    isActive: true,
    isBlockedByMe: world.members[me]?.blockedIds.includes(id) ?? false,
    isBlockingMe: member.blockedIds.includes(me),
  };
}

export const messageRecord = (
  world: World,
  me: string,
  { url }: Conversation,
  message: Message,
  presenceOf: PresenceOf,
) => ({
  messageId: message.id,
  clientId: message.by === me ? message.clientId : undefined,
  messageType: message.photo ? 'file' : 'user',
  message: message.text,
  url: message.photo,
  customType: message.customType,
  createdAt: message.sent,
  sender: memberRecord(world, me, message.by, presenceOf),
  channelUrl: url,
});

/** Returns a conversation as `me` sees it. */
export function channelRecord(
  world: World,
  me: string,
  conversation: Conversation,
  presenceOf: PresenceOf,
) {
  const { url, name, data, created, readers } = conversation;
  const messages = messagesFor(me, conversation);
  const last = messages.at(-1);
  const { lastRead = 0, cleared = 0 } = readers[me] ?? {};
  return {
    url,
    name,
    data,
    channelType: 'group',
    createdAt: created,
    members: Object.keys(readers).map((id) => memberRecord(world, me, id, presenceOf)),
    lastMessage: last && messageRecord(world, me, conversation, last, presenceOf),
    isCutShort: cleared > 0,
    unreadMessageCount: messages.filter(({ id, by }) => by !== me && id > lastRead).length,
  };
}
