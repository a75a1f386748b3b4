/*
 * Builds the records that show a conversation, its messages and its members to one viewer, so the
 * same data can give two members different results. `channelRecord` uses the other two functions,
 * and the caller passes in `presenceOf` to supply names, pictures and connection state.
 */
import { isOnline } from '../core/profile/records';
import type { Conversation, Member, Message, World } from '../world/types';
import { getVisibleMessages } from './conversations';

/** How the chat shows a member. */
export interface Presence {
  nickname: string;
  profileUrl: string;
  isConnected: boolean;
}

type PresenceOf = (member: Member) => Presence;

/** Returns a member as the viewer sees them in a conversation. */
function memberRecord(world: World, viewerId: string, id: string, presenceOf: PresenceOf) {
  const member = world.members[id];
  // Messages and readers can name a member who is no longer in the world, so this returns a blank,
  // inactive record instead of failing.
  if (!member) return { userId: id, nickname: '', profileUrl: '', isActive: false };
  const { isConnected, ...user } = presenceOf(member);
  return {
    userId: id,
    ...user,
    connectionStatus: isConnected || isOnline(member) ? 'online' : 'offline',
    isActive: true,
    isBlockedByMe: world.members[viewerId]?.blockedIds.includes(id) ?? false,
    isBlockingMe: member.blockedIds.includes(viewerId),
  };
}

/**
 * The `clientId` goes back only to the member who sent the message. A photo makes the type 'file',
 * and its address goes in `url`, while the conversation's is in `channelUrl`.
 */
export const messageRecord = (
  world: World,
  viewerId: string,
  { url }: Conversation,
  message: Message,
  presenceOf: PresenceOf,
) => ({
  messageId: message.id,
  clientId: message.by === viewerId ? message.clientId : undefined,
  messageType: message.photo ? 'file' : 'user',
  message: message.text,
  url: message.photo,
  customType: message.customType,
  createdAt: message.sent,
  sender: memberRecord(world, viewerId, message.by, presenceOf),
  channelUrl: url,
});

/** Returns a conversation as the viewer sees it. */
export function channelRecord(
  world: World,
  viewerId: string,
  conversation: Conversation,
  presenceOf: PresenceOf,
) {
  const { url, name, data, created, readers } = conversation;
  // The last message and the unread count both come from this filtered list, so hidden or withheld
  // messages affect neither.
  const messages = getVisibleMessages(viewerId, conversation);
  const last = messages.at(-1);
  // With `lastRead` 7, messages 8 and 9 from the other member count as 2 unread, and the viewer's
  // own message 10 adds nothing.
  const { lastRead = 0, cleared = 0 } = readers[viewerId] ?? {};
  return {
    url,
    name,
    data,
    channelType: 'group',
    createdAt: created,
    members: Object.keys(readers).map((id) => memberRecord(world, viewerId, id, presenceOf)),
    lastMessage: last && messageRecord(world, viewerId, conversation, last, presenceOf),
    isCutShort: cleared > 0, // the viewer no longer sees the earlier messages
    unreadMessageCount: messages.filter(({ id, by }) => by !== viewerId && id > lastRead).length,
  };
}
