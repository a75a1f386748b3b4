/*
 * Copies the kit's users, members, messages and channels field by field into the plain records of
 * `types.ts`, so that callers hold snapshots instead of the kit's objects. A channel's record
 * nests those of its members and its last message. All imports are type-only, so loading these
 * functions doesn't load the kit.
 */
import type { User } from '@sendbird/chat';
import type { GroupChannel as KitChannel, Member } from '@sendbird/chat/groupChannel';
import type { AdminMessage, BaseMessage, FileMessage, UserMessage } from '@sendbird/chat/message';
import type { ChatMember, ChatMessage, ChatUser, GroupChannel } from './types';

export const userRecord = ({ userId, nickname, profileUrl }: User): ChatUser => ({
  userId,
  nickname,
  profileUrl,
});

const memberRecord = (member: Member): ChatMember => ({
  ...userRecord(member),
  connectionStatus: member.connectionStatus,
  isActive: member.isActive,
  isBlockedByMe: member.isBlockedByMe,
  isBlockingMe: member.isBlockingMe,
});

/**
 * Only some kinds of message have these fields. As they are optional here, `messageRecord` must
 * handle a message without them.
 */
type KitMessage = BaseMessage &
  Partial<Pick<UserMessage & FileMessage & AdminMessage, 'sender' | 'url'>>;

export function messageRecord(message: BaseMessage): ChatMessage {
  const { messageId, messageType, customType, createdAt, channelUrl, sender, url } =
    message as KitMessage;
  return {
    messageId,
    messageType: messageType as ChatMessage['messageType'],
    message: message.message,
    url,
    customType,
    createdAt,
    sender: sender && userRecord(sender),
    mentionedUsers: message.mentionedUsers?.map(({ nickname }) => ({ nickname })),
    channelUrl,
  };
}

/**
 * A null `lastMessage` stays null. `isCutShort` is false for an offset of 0.
 */
export const channelRecord = (channel: KitChannel): GroupChannel => ({
  url: channel.url,
  name: channel.name,
  channelType: channel.channelType,
  members: channel.members.map(memberRecord),
  lastMessage: channel.lastMessage && messageRecord(channel.lastMessage),
  unreadMessageCount: channel.unreadMessageCount,
  createdAt: channel.createdAt,
  data: channel.data,
  isCutShort: channel.messageOffsetTimestamp > 0,
});
