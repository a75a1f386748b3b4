/*
 * Turns the SDK's objects into the plain records of `types.ts`, which keep their values when the
 * SDK later updates its own objects. Members build on the user's record, and channels include
 * their members and last message. The imports are erased when compiled, so the SDK isn't loaded
 * from here.
 */
import type { User } from '@sendbird/chat';
import type { GroupChannel as SendbirdChannel, Member } from '@sendbird/chat/groupChannel';
import type { AdminMessage, BaseMessage, FileMessage, UserMessage } from '@sendbird/chat/message';
import type { ChatMember, ChatMessage, ChatUser, GroupChannel } from './types';

export const toChatUser = ({ userId, nickname, profileUrl }: User): ChatUser => ({
  userId,
  nickname,
  profileUrl,
});

const toChatMember = (member: Member): ChatMember => ({
  ...toChatUser(member),
  connectionStatus: member.connectionStatus,
  isActive: member.isActive,
  isBlockedByMe: member.isBlockedByMe,
  isBlockingMe: member.isBlockingMe,
});

type SendbirdMessage = BaseMessage &
  Partial<Pick<UserMessage & FileMessage & AdminMessage, 'reqId' | 'sender' | 'url'>>;

export function toChatMessage(message: BaseMessage): ChatMessage {
  const { messageId, messageType, customType, createdAt, channelUrl, reqId, sender, url } =
    message as SendbirdMessage;
  // The request ID given when sending comes back as `clientId`: "one" stays "one", but an empty ID
  // becomes undefined, so that messages without an ID don't seem to share one.
  return {
    messageId,
    clientId: reqId || undefined,
    messageType: messageType as ChatMessage['messageType'],
    message: message.message,
    url,
    customType,
    createdAt,
    sender: sender && toChatUser(sender),
    mentionedUsers: message.mentionedUsers?.map(({ nickname }) => ({ nickname })),
    channelUrl,
  };
}

/**
 * An offset of 0 means that nothing is cut off.
 */
export const toGroupChannel = (channel: SendbirdChannel): GroupChannel => ({
  url: channel.url,
  name: channel.name,
  channelType: channel.channelType,
  members: channel.members.map(toChatMember),
  lastMessage: channel.lastMessage && toChatMessage(channel.lastMessage),
  unreadMessageCount: channel.unreadMessageCount,
  createdAt: channel.createdAt,
  data: channel.data,
  isCutShort: channel.messageOffsetTimestamp > 0,
});
